/*
 * Runs the text recognition script on one picture and joins its marked output lines into one text.
 * A script that can't start gives an empty text, and one that exits badly is logged but still
 * gives what it wrote.
 */
import { abrirScript } from '../../../sistema/powershell.ts'

const PRAZO_MS = 10_000
const PREFIXO = 'linha: '
const MAIOR_QUEIXA = 300

/** The text in a picture's file. Never fails; of a script that takes too long, what it wrote until then counts. */
export function rodarOcr(script: string, arquivo: string, log: (texto: string) => void, tempoMs = PRAZO_MS) {
  return new Promise<string>((pronto) => {
    const processo = abrirScript(script, ['-Arquivo', arquivo])
    processo.on('error', (erro) => {
      log(`OCR não abriu: ${erro.message}`)
      pronto('')
    })
    // Without a pid nothing has started: the error handler above answers, and no timer is set.
    if (!processo.pid) return
    // Killing doesn't answer by itself; the close event that follows does.
    const relogio = setTimeout(() => processo.kill(), tempoMs)
    const dito = { stdout: '', stderr: '' }
    for (const fluxo of ['stdout', 'stderr'] as const) {
      processo[fluxo].setEncoding('utf8').on('data', (texto) => {
        dito[fluxo] += texto
      })
    }
    processo.stdin.on('error', () => {}).end()
    processo.on('close', (codigo, sinal) => {
      clearTimeout(relogio)
      const queixa = (dito.stderr.trim() || dito.stdout.trim()).slice(0, MAIOR_QUEIXA)
      if (codigo !== 0) log(`OCR saiu com ${codigo ?? sinal}: ${queixa}`)
      // Two marked lines with 12 and 500 become "12 500", which lerValor takes as one number.
      const linhas = dito.stdout.split(/\r?\n/).filter((linha) => linha.startsWith(PREFIXO))
      pronto(linhas.map((linha) => linha.slice(PREFIXO.length)).join(' '))
    })
  })
}
