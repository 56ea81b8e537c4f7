// Speaks as native/murel-teclas/teclas.ps1 does.
import { createInterface } from 'node:readline'
import { acabarComOPai, apertadas } from './maquina.mjs'

acabarComOPai()

/** @type {Record<string, string[]>} */
let combos = {}
/** @type {Set<string>} */
const presas = new Set()

setInterval(() => {
  const agora = apertadas()
  for (const acao of ['ptt', 'mutar', 'ensurdecer']) {
    // Other keys may be held too. An action absent from the current combos counts as not held, so
    // one that was down gets its "u" on the next tick.
    const presa = combos[acao]?.every((codigo) => agora.includes(codigo)) ?? false
    if (presa === presas.has(acao)) continue
    if (presa) presas.add(acao)
    else presas.delete(acao)
    console.log(presa ? 'd' : 'u', acao)
  }
}, 10)

createInterface({ input: process.stdin })
  .on('line', (linha) => {
    // Each line replaces the whole set: "ptt:17,84;mutar:77" becomes ptt with 17 and 84, and mutar
    // with 77. What is held stays in presas, for the timer to compare.
    combos = Object.fromEntries(
      linha.split(';').map((parte) => {
        const [acao = '', codigos = ''] = parte.split(':')
        return [acao, codigos.split(',')]
      }),
    )
  })
  .on('close', () => process.exit())
