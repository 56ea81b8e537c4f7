/**
 * A deleted message keeps its empty row, so that pages that still show it can be told. `quem` is an account on one
 * installation: what somebody hides for themselves stays hidden there. `autor` is an account, or a bot.
 */
export const TABELAS_DO_CHAT = `
  CREATE TABLE IF NOT EXISTS arquivo (
    id TEXT PRIMARY KEY, dono TEXT NOT NULL REFERENCES conta, nome TEXT NOT NULL, tipo TEXT NOT NULL,
    bytes BLOB NOT NULL
  ) STRICT;
  CREATE TABLE IF NOT EXISTS mensagem (
    seq INTEGER PRIMARY KEY AUTOINCREMENT, id TEXT NOT NULL UNIQUE, sala TEXT NOT NULL,
    autor TEXT NOT NULL, cliente TEXT, tipo TEXT NOT NULL, texto TEXT NOT NULL DEFAULT '',
    mencoes TEXT NOT NULL DEFAULT '[]', ts INTEGER NOT NULL, editada INTEGER, resposta TEXT,
    encaminhada INTEGER NOT NULL DEFAULT 0, arquivo TEXT REFERENCES arquivo, gif TEXT,
    apagada INTEGER NOT NULL DEFAULT 0, UNIQUE (autor, cliente)
  ) STRICT;
  CREATE INDEX IF NOT EXISTS mensagemPorSala ON mensagem (sala, ts, seq);
  CREATE INDEX IF NOT EXISTS mensagemPorArquivo ON mensagem (arquivo) WHERE arquivo IS NOT NULL;
  CREATE TRIGGER IF NOT EXISTS anexoSolto AFTER UPDATE OF arquivo ON mensagem WHEN old.arquivo IS NOT NULL
    BEGIN DELETE FROM arquivo WHERE id = old.arquivo
      AND NOT EXISTS (SELECT 1 FROM mensagem WHERE arquivo = old.arquivo); END;
  CREATE TRIGGER IF NOT EXISTS mensagemApagada AFTER DELETE ON mensagem WHEN old.arquivo IS NOT NULL
    BEGIN DELETE FROM arquivo WHERE id = old.arquivo
      AND NOT EXISTS (SELECT 1 FROM mensagem WHERE arquivo = old.arquivo); END;

  CREATE TABLE IF NOT EXISTS oculta (
    mensagem TEXT NOT NULL REFERENCES mensagem (id) ON DELETE CASCADE, quem TEXT NOT NULL, PRIMARY KEY (mensagem, quem)
  ) STRICT;
  CREATE TABLE IF NOT EXISTS limpeza (
    sala TEXT NOT NULL, quem TEXT NOT NULL, ate INTEGER NOT NULL, PRIMARY KEY (sala, quem)
  ) STRICT;

  CREATE VIEW IF NOT EXISTS acesso AS
    SELECT canal.id AS sala, canal.tipo, membro.conta FROM canal JOIN membro USING (servidor)
    UNION ALL SELECT conversa, 'text', conta FROM participante
    UNION ALL SELECT conversa, 'voice', conta FROM participante;`
