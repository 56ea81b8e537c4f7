/** Stretches in a call or a game. `ate` is the last heartbeat that told of one; `aberto` says that the next may too. */
export const TABELAS_DE_ATIVIDADE = `
  CREATE TABLE IF NOT EXISTS trecho (
    id INTEGER PRIMARY KEY, conta TEXT NOT NULL REFERENCES conta ON DELETE CASCADE, tipo TEXT NOT NULL,
    valor TEXT NOT NULL, em INTEGER NOT NULL, ate INTEGER NOT NULL, aberto INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX IF NOT EXISTS trechoPorConta ON trecho (conta, aberto);`
