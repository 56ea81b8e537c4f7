/** The drafts that the staff has published, and the last version whose notes each account saw. */
export const TABELAS_DE_NOVIDADES = `
  CREATE TABLE IF NOT EXISTS notaPublicada (versao TEXT PRIMARY KEY) STRICT;
  CREATE TABLE IF NOT EXISTS notaVista (
    conta TEXT PRIMARY KEY REFERENCES conta ON DELETE CASCADE, versao TEXT NOT NULL
  ) STRICT;`
