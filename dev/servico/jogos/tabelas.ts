/** What games and streaming sites know of each account. */
export const TABELAS_DE_JOGOS = `
  CREATE TABLE IF NOT EXISTS jogos (
    conta TEXT PRIMARY KEY REFERENCES conta ON DELETE CASCADE, dados TEXT NOT NULL
  ) STRICT;
  CREATE TABLE IF NOT EXISTS partidaLol (id INTEGER PRIMARY KEY, estado TEXT NOT NULL, dados TEXT NOT NULL) STRICT;`
