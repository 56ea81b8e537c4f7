// Windows' list of running programs. It is only read: no game's process is ever touched.
import { execFile } from 'node:child_process'
import { promisify } from 'node:util'
import { doSistema } from '../../sistema/powershell.ts'

const MAIOR_SAIDA_BYTES = 4 * 1024 * 1024

/** Runs a program unseen and answers what it printed; fails when it does, or takes longer than `prazoMs`. */
export type Executar = (programa: string, args: string[], prazoMs: number) => Promise<string>

export const executarNoSistema: Executar = async (programa, args, timeout) => {
  const opcoes = { windowsHide: true, timeout, maxBuffer: MAIOR_SAIDA_BYTES }
  return (await promisify(execFile)(doSistema(`${programa}.exe`), args, opcoes)).stdout
}

/** Always this form: the table cuts names at 25 characters, and Valorant's has 27. */
export const EM_CSV = ['/FO', 'CSV', '/NH']

/** The image names in `tasklist`'s CSV, in lower case. */
export const nomesDosProcessos = (saida: string): Set<string> =>
  new Set(Array.from(saida.matchAll(/^"([^"\r\n]*)"/gm), ([, nome = '']) => nome.toLowerCase()))
