import { appendFileSync, renameSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { pastaDeDados } from '../../dados/pasta.ts'

const ARQUIVO = join(pastaDeDados, 'robrun-auto.log')
const MAIOR_BYTES = 512 * 1024

/** What the counter saw and read, for whoever wonders why a run counted as it did. */
export const diarioRobrun = (marca: 'auto' | 'ocr') => (texto: string) => {
  console.log(`[${marca}] ${texto}`)
  try {
    if ((statSync(ARQUIVO, { throwIfNoEntry: false })?.size ?? 0) > MAIOR_BYTES) renameSync(ARQUIVO, `${ARQUIVO}.old`)
    appendFileSync(ARQUIVO, `${new Date().toISOString()} [${marca}] ${texto}\n`)
  } catch {
    // The counting goes on without its diary.
  }
}
