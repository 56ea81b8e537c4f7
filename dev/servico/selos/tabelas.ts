/** The badges that each account chose to show. */
export const TABELAS_DE_SELOS = `
  CREATE TABLE IF NOT EXISTS escolhaDeSelos (
    conta TEXT PRIMARY KEY REFERENCES conta ON DELETE CASCADE, dados TEXT NOT NULL
  ) STRICT;`
