/** A report holds its own copy of the message (`prova`) and of its attachment: deleting the message erases neither. */
export const TABELAS_DE_DENUNCIAS = `
  CREATE TABLE IF NOT EXISTS denuncia (
    id TEXT PRIMARY KEY, alvo TEXT NOT NULL, alvoId TEXT NOT NULL, acusado TEXT REFERENCES conta ON DELETE SET NULL,
    denunciante TEXT REFERENCES conta ON DELETE SET NULL, categoria TEXT NOT NULL, prioridade INTEGER NOT NULL,
    detalhes TEXT NOT NULL, criadaEm INTEGER NOT NULL, prova TEXT NOT NULL,
    decisao TEXT, motivo TEXT, decididaPor TEXT REFERENCES conta ON DELETE SET NULL
  ) STRICT;
  CREATE TABLE IF NOT EXISTS anexoDenunciado (
    denuncia TEXT PRIMARY KEY REFERENCES denuncia, nome TEXT NOT NULL, mime TEXT NOT NULL, bytes BLOB NOT NULL
  ) STRICT;`
