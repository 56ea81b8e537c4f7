/** The wait list is not stored: of those who said "vou", in the order they did, the first `vagas` have a seat. */
export const TABELAS_DE_EVENTOS = `
  CREATE TABLE IF NOT EXISTS evento (
    id TEXT PRIMARY KEY, servidor TEXT NOT NULL REFERENCES servidor ON DELETE CASCADE,
    criador TEXT NOT NULL REFERENCES conta, titulo TEXT NOT NULL, jogo TEXT, inicio INTEGER NOT NULL,
    duracaoMin INTEGER NOT NULL, fim INTEGER NOT NULL AS (inicio + duracaoMin * 60000), canalVoz TEXT, vagas INTEGER,
    descricao TEXT NOT NULL, estado TEXT NOT NULL DEFAULT 'agendado', lembrado INTEGER NOT NULL DEFAULT 0
  ) STRICT;
  CREATE TABLE IF NOT EXISTS respostaAoEvento (
    ordem INTEGER PRIMARY KEY AUTOINCREMENT, evento TEXT NOT NULL REFERENCES evento ON DELETE CASCADE,
    servidor TEXT NOT NULL, conta TEXT NOT NULL, resposta TEXT NOT NULL,
    UNIQUE (evento, conta), FOREIGN KEY (servidor, conta) REFERENCES membro ON DELETE CASCADE
  ) STRICT;`
