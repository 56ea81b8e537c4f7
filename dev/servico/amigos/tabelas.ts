/** A tie has a direction: a request and a block go one way, a friendship both. */
export const TABELAS_DE_AMIGOS = `
  CREATE TABLE IF NOT EXISTS laco (
    de TEXT NOT NULL REFERENCES conta ON DELETE CASCADE, para TEXT NOT NULL REFERENCES conta ON DELETE CASCADE,
    tipo TEXT NOT NULL CHECK (tipo IN ('pedido', 'amigo', 'bloqueio')), PRIMARY KEY (de, para)
  ) STRICT;
  CREATE TABLE IF NOT EXISTS etiqueta (
    conta TEXT PRIMARY KEY REFERENCES conta ON DELETE CASCADE, texto TEXT NOT NULL COLLATE NOCASE UNIQUE
  ) STRICT;

  CREATE TABLE IF NOT EXISTS conversa (
    id TEXT PRIMARY KEY, tipo TEXT NOT NULL, nome TEXT, criador TEXT REFERENCES conta, criada INTEGER NOT NULL
  ) STRICT;
  CREATE TABLE IF NOT EXISTS participante (
    conversa TEXT NOT NULL REFERENCES conversa ON DELETE CASCADE, conta TEXT NOT NULL REFERENCES conta ON DELETE CASCADE,
    lido INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (conversa, conta)
  ) STRICT;
  CREATE INDEX IF NOT EXISTS participantePorConta ON participante (conta);
  CREATE TRIGGER IF NOT EXISTS grupoVazio AFTER DELETE ON participante
    WHEN NOT EXISTS (SELECT 1 FROM participante WHERE conversa = old.conversa)
    BEGIN DELETE FROM conversa WHERE id = old.conversa; END;
  CREATE TRIGGER IF NOT EXISTS conversaApagada AFTER DELETE ON conversa
    BEGIN DELETE FROM mensagem WHERE sala = old.id; END;`
