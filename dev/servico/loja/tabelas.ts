/** Orders, and what they granted. Money is in whole centavos. */
export const TABELAS_DA_LOJA = `
  CREATE TABLE IF NOT EXISTS pedido (
    id TEXT PRIMARY KEY, conta TEXT NOT NULL REFERENCES conta ON DELETE CASCADE,
    sku TEXT NOT NULL, periodo TEXT NOT NULL, metodo TEXT NOT NULL, centavos INTEGER NOT NULL,
    servidor TEXT REFERENCES servidor ON DELETE SET NULL, mensagem TEXT NOT NULL, email TEXT NOT NULL,
    cobranca TEXT NOT NULL UNIQUE, expira INTEGER NOT NULL, compensaEm INTEGER,
    status TEXT NOT NULL DEFAULT 'pendente', presente TEXT
  ) STRICT;
  CREATE TABLE IF NOT EXISTS pagador (
    conta TEXT PRIMARY KEY REFERENCES conta ON DELETE CASCADE, nome TEXT NOT NULL, cpf TEXT NOT NULL, email TEXT NOT NULL
  ) STRICT;
  -- A stretch of time in which something that is paid by the month runs.
  CREATE TABLE IF NOT EXISTS vigencia (
    conta TEXT REFERENCES conta ON DELETE SET NULL, sku TEXT NOT NULL, servidor TEXT REFERENCES servidor ON DELETE SET NULL,
    de INTEGER NOT NULL, ate INTEGER NOT NULL, centavosPorMes INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX IF NOT EXISTS vigenciaPorConta ON vigencia (conta);
  CREATE TABLE IF NOT EXISTS inventario (
    conta TEXT NOT NULL REFERENCES conta ON DELETE CASCADE, tipo TEXT NOT NULL, PRIMARY KEY (conta, tipo)
  ) STRICT;
  -- A gift code lies here until it is redeemed.
  CREATE TABLE IF NOT EXISTS presente (codigo TEXT PRIMARY KEY) STRICT;
  CREATE TABLE IF NOT EXISTS vaga (
    conta TEXT PRIMARY KEY REFERENCES conta ON DELETE CASCADE, dono TEXT NOT NULL REFERENCES conta ON DELETE CASCADE
  ) STRICT;
  -- A bought boost has an end of its own; one without is a plan's, put on a server.
  CREATE TABLE IF NOT EXISTS impulso (
    id INTEGER PRIMARY KEY, conta TEXT NOT NULL REFERENCES conta ON DELETE CASCADE,
    servidor TEXT REFERENCES servidor ON DELETE SET NULL, ate INTEGER
  ) STRICT;
  CREATE TABLE IF NOT EXISTS racao (
    servidor TEXT NOT NULL REFERENCES servidor ON DELETE CASCADE, respostas INTEGER NOT NULL
  ) STRICT;`
