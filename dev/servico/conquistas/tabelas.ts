/** Time played, what it has unlocked, since when a rank is held, and what each account chose to show. */
export const TABELAS_DE_CONQUISTAS = `
  CREATE TABLE IF NOT EXISTS tempoJogado (
    conta TEXT REFERENCES conta ON DELETE CASCADE, jogo TEXT, ms INTEGER NOT NULL, PRIMARY KEY (conta, jogo)
  ) STRICT;
  CREATE TABLE IF NOT EXISTS desbloqueio (
    conta TEXT REFERENCES conta ON DELETE CASCADE, conquista TEXT, em INTEGER NOT NULL,
    vista INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (conta, conquista)
  ) STRICT;
  CREATE TABLE IF NOT EXISTS patamar (
    conta TEXT REFERENCES conta ON DELETE CASCADE, conquista TEXT, desde INTEGER NOT NULL, PRIMARY KEY (conta, conquista)
  ) STRICT;
  CREATE TABLE IF NOT EXISTS destaque (
    conta TEXT PRIMARY KEY REFERENCES conta ON DELETE CASCADE, ids TEXT NOT NULL
  ) STRICT;`
