/** The sound that greets each person in a server's calls. */
export const TABELAS_DO_SOUNDBOARD = `
  CREATE TABLE IF NOT EXISTS somDeEntrada (
    servidor TEXT REFERENCES servidor ON DELETE CASCADE, conta TEXT REFERENCES conta ON DELETE CASCADE,
    som TEXT NOT NULL, PRIMARY KEY (servidor, conta)
  ) STRICT;`
