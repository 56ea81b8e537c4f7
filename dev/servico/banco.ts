/*
 * Opens the SQLite file that the service keeps everything in and hands out a few query helpers
 * over it. A file of another version is put aside first; then the schema script runs, and the
 * seeding follows in one transaction. The helpers share one connection and one cache of prepared
 * statements, so a transaction begun by one of them covers what the others do meanwhile.
 */
import { renameSync } from 'node:fs'
import { DatabaseSync } from 'node:sqlite'
import { TABELAS_DE_AMIGOS } from './amigos/tabelas.ts'
import { TABELAS_DE_ATIVIDADE } from './atividade/tabelas.ts'
import { TABELAS_DO_CHAT } from './chat/tabelas.ts'
import { TABELAS_DE_CONQUISTAS } from './conquistas/tabelas.ts'
import { TABELAS_DE_CONTAS } from './contas/tabelas.ts'
import { TABELAS_DE_DENUNCIAS } from './denuncias/tabelas.ts'
import { TABELAS_DE_EVENTOS } from './eventos/tabelas.ts'
import { TABELAS_DE_JOGOS } from './jogos/tabelas.ts'
import { TABELAS_DA_LOJA } from './loja/tabelas.ts'
import { TABELAS_DO_MASCOTE } from './mascote/tabelas.ts'
import { TABELAS_DE_NOVIDADES } from './novidades/tabelas.ts'
import { TABELAS_DE_PRESENCA } from './presenca/tabelas.ts'
import { TABELAS_DE_SELOS } from './selos/tabelas.ts'
import { OFICIAL, TABELAS_DE_SERVIDORES } from './servidores/tabelas.ts'
import { TABELAS_DO_SOUNDBOARD } from './soundboard/tabelas.ts'
import { TABELAS_DE_TORNEIOS } from './torneios/tabelas.ts'

/** Raise it when a table changes its shape: a file of another version is set aside, not read wrongly. */
const VERSAO = 2

/**
 * Runs at every opening, so each statement in it has to bear a file that already has its tables.
 * The user_version written here is what abrirArquivo compares next time.
 */
const TABELAS = `
  PRAGMA busy_timeout = 5000; -- a game that is played beside the service writes here too
  PRAGMA foreign_keys = ON;
  PRAGMA journal_mode = WAL;
  PRAGMA user_version = ${VERSAO};
  ${TABELAS_DE_CONTAS} ${TABELAS_DE_SERVIDORES} ${TABELAS_DO_CHAT} ${TABELAS_DE_AMIGOS} ${TABELAS_DE_PRESENCA}
  ${TABELAS_DE_EVENTOS} ${TABELAS_DE_TORNEIOS} ${TABELAS_DE_DENUNCIAS} ${TABELAS_DO_MASCOTE}
  ${TABELAS_DE_SELOS} ${TABELAS_DE_NOVIDADES} ${TABELAS_DA_LOJA}
  ${TABELAS_DO_SOUNDBOARD} ${TABELAS_DE_JOGOS} ${TABELAS_DE_CONQUISTAS} ${TABELAS_DE_ATIVIDADE}`

/**
 * 'geral' is both a text and a voice channel, so an id names a channel only together with its
 * tipo.
 */
const CANAIS = { text: ['geral', 'jogos', 'papo'], voice: ['geral', 'jogos', 'papo', 'musica'] }
const SALAS_DE_TV = { youtube: 'YouTube', cinema: 'Cinema' }

type Valor = string | number | null | Uint8Array

/**
 * A new file has version 0 but no tables, so it is used as it is. A file with tables and version 1
 * becomes `<arquivo>.v1`, and an empty one takes its place.
 */
function abrirArquivo(arquivo: string): DatabaseSync {
  const db = new DatabaseSync(arquivo)
  const versao = db.prepare('PRAGMA user_version').get()?.['user_version']
  if (versao === VERSAO || !db.prepare('SELECT 1 FROM sqlite_schema').get()) return db
  // Closed before the renaming, so that no connection still holds the file under its old name.
  db.close()
  renameSync(arquivo, `${arquivo}.v${versao}`)
  return new DatabaseSync(arquivo)
}

/** One file keeps everything; it starts with the official server and its channels. */
export function abrirBanco(arquivo: string) {
  const db = abrirArquivo(arquivo)
  db.exec(TABELAS)
  // For searches: SQLite's own `lower` knows no accents.
  db.function('simples', { deterministic: true }, (texto) =>
    String(texto).normalize('NFD').replace(/\p{M}/gu, '').toLowerCase(),
  )
  // Keyed by the SQL text: values belong in placeholders, or each new value would add a statement
  // that is never dropped.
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
    // The steps must be synchronous, since COMMIT runs as soon as they return and would not wait
    // for a promise. They cannot call juntos again either: SQLite refuses a BEGIN inside a
    // transaction.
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
  banco.juntos(() => semear(banco))
  return banco
}

function semear(banco: Pick<Banco, 'fazer'>) {
  // Counts 1 on a fresh file and 0 once the server exists.
  const novo = banco.fazer(
    `INSERT OR IGNORE INTO servidor (id, nome, selo, listado) VALUES (?, 'Murel', 'oficial', 1)`,
    OFICIAL,
  )
  // Later its administrators decide which of them stay.
  if (!novo) return
  const canal = 'INSERT INTO canal (servidor, tipo, id, nome, protegido, sala) VALUES (?, ?, ?, ?, 1, ?)'
  for (const [tipo, nomes] of Object.entries(CANAIS)) {
    for (const nome of nomes) banco.fazer(canal, OFICIAL, tipo, nome, nome, null)
  }
  for (const [id, nome] of Object.entries(SALAS_DE_TV)) banco.fazer(canal, OFICIAL, 'voice', id, nome, 'youtube')
}

export type Banco = ReturnType<typeof abrirBanco>
