// Windows' own programs, asked one thing at a time.
import { execFile } from 'node:child_process'
import { join } from 'node:path'
import { promisify } from 'node:util'

const MAIOR_SAIDA_BYTES = 4 * 1024 * 1024

/** A program of Windows by its whole path: a bare name is looked for in the working folder first. */
export const doSistema = (programa: string): string =>
  join(process.env['SystemRoot'] ?? 'C:\\Windows', 'System32', `${programa}.exe`)

/** Runs a program unseen and answers what it printed; fails when it does, or takes longer than `prazoMs`. */
export type Executar = (programa: string, args: string[], prazoMs: number) => Promise<string>

export const executarNoSistema: Executar = async (programa, args, timeout) => {
  const opcoes = { windowsHide: true, timeout, maxBuffer: MAIOR_SAIDA_BYTES }
  return (await promisify(execFile)(doSistema(programa), args, opcoes)).stdout
}

/** The same for a question that may go unanswered: nothing when it fails, and on other systems. */
export const perguntarAoWindows: Executar = async (programa, args, prazoMs) =>
  process.platform === 'win32' ? executarNoSistema(programa, args, prazoMs).catch(() => '') : ''

/** For `tasklist`, always this form: the table cuts names at 25 characters, and Valorant's has 27. */
export const EM_CSV = ['/FO', 'CSV', '/NH']

/** The image names in `tasklist`'s CSV, in lower case. */
export const nomesDosProcessos = (saida: string): Set<string> =>
  new Set(Array.from(saida.matchAll(/^"([^"\r\n]*)"/gm), ([, nome = '']) => nome.toLowerCase()))
