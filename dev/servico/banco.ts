import { DatabaseSync } from 'node:sqlite'

const TABELAS = `
  PRAGMA foreign_keys = ON;
  PRAGMA journal_mode = WAL;

  CREATE TABLE IF NOT EXISTS conta (
    id TEXT PRIMARY KEY, nome TEXT NOT NULL, email TEXT UNIQUE, fone TEXT UNIQUE, nascimento TEXT, senha TEXT,
    papel TEXT NOT NULL DEFAULT 'membro', totp TEXT, totpPasso INTEGER, apagaEm INTEGER, criada INTEGER NOT NULL
  ) STRICT;
  CREATE TABLE IF NOT EXISTS provedor (
    provedor TEXT NOT NULL, sujeito TEXT NOT NULL, conta TEXT NOT NULL REFERENCES conta ON DELETE CASCADE,
    PRIMARY KEY (provedor, sujeito)
  ) STRICT;
  CREATE TABLE IF NOT EXISTS recuperacao (
    conta TEXT NOT NULL REFERENCES conta ON DELETE CASCADE, codigo TEXT NOT NULL, PRIMARY KEY (conta, codigo)
  ) STRICT;
  CREATE TABLE IF NOT EXISTS sessao (
    id TEXT PRIMARY KEY, conta TEXT NOT NULL REFERENCES conta ON DELETE CASCADE,
    acesso TEXT NOT NULL UNIQUE, expira INTEGER NOT NULL, renovacao TEXT NOT NULL UNIQUE, usada TEXT,
    criada INTEGER NOT NULL, vista INTEGER NOT NULL, entrou INTEGER NOT NULL, confirmou INTEGER NOT NULL DEFAULT 0
  ) STRICT;
  CREATE TABLE IF NOT EXISTS bilhete (
    id TEXT PRIMARY KEY, tipo TEXT NOT NULL, conta TEXT REFERENCES conta ON DELETE CASCADE, dados TEXT NOT NULL,
    codigo TEXT, tentativas INTEGER NOT NULL DEFAULT 0, expira INTEGER NOT NULL
  ) STRICT;
  CREATE TABLE IF NOT EXISTS caixa (
    id INTEGER PRIMARY KEY, para TEXT NOT NULL, assunto TEXT NOT NULL, texto TEXT NOT NULL, quando INTEGER NOT NULL
  ) STRICT;

  CREATE TABLE IF NOT EXISTS servidor (id TEXT PRIMARY KEY, nome TEXT NOT NULL, dono TEXT REFERENCES conta) STRICT;
  CREATE TABLE IF NOT EXISTS canal (
    servidor TEXT NOT NULL REFERENCES servidor ON DELETE CASCADE, tipo TEXT NOT NULL, id TEXT NOT NULL,
    nome TEXT NOT NULL, protegido INTEGER NOT NULL DEFAULT 0, ordem INTEGER NOT NULL, PRIMARY KEY (servidor, tipo, id)
  ) STRICT;`

export const OFICIAL = 'murel'
const CANAIS = { text: ['geral', 'jogos', 'papo'], voice: ['geral', 'jogos', 'papo', 'musica'] }

type Valor = string | number | null

/** One file keeps everything; it starts with the official server and its channels. */
export function abrirBanco(arquivo: string) {
  const db = new DatabaseSync(arquivo)
  db.exec(TABELAS)
  const prontas = new Map<string, ReturnType<DatabaseSync['prepare']>>()
  const preparar = (sql: string) => {
    let pronta = prontas.get(sql)
    if (!pronta) {
      pronta = db.prepare(sql)
      prontas.set(sql, pronta)
    }
    return pronta
  }
  const banco = {
    um: <T>(sql: string, ...valores: Valor[]) => preparar(sql).get(...valores) as T | undefined,
    todos: <T>(sql: string, ...valores: Valor[]) => preparar(sql).all(...valores) as T[],
    /** Answers how many rows changed. */
    fazer: (sql: string, ...valores: Valor[]) => Number(preparar(sql).run(...valores).changes),
    juntos<T>(passos: () => T): T {
      db.exec('BEGIN IMMEDIATE')
      try {
        const resultado = passos()
        db.exec('COMMIT')
        return resultado
      } catch (erro) {
        db.exec('ROLLBACK')
        throw erro
      }
    },
    fechar: () => db.close(),
  }
  banco.fazer('INSERT OR IGNORE INTO servidor (id, nome) VALUES (?, ?)', OFICIAL, 'Murel')
  for (const [tipo, nomes] of Object.entries(CANAIS)) {
    for (const [ordem, nome] of nomes.entries()) {
      banco.fazer('INSERT OR IGNORE INTO canal VALUES (?, ?, ?, ?, 1, ?)', OFICIAL, tipo, nome, nome, ordem)
    }
  }
  return banco
}

export type Banco = ReturnType<typeof abrirBanco>
