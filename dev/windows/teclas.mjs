// Speaks as native/murel-teclas/teclas.ps1 does. The keyboard is the file `teclado` in the user data folder: the
// virtual-key codes that are down now, separated by blanks.
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { createInterface } from 'node:readline'

const teclado = join(process.env['MUREL_DADOS'] ?? '', 'teclado')

const apertadas = () => {
  try {
    return readFileSync(teclado, 'utf8').split(/\s+/)
  } catch {
    return []
  }
}

/** @type {Record<string, string[]>} */
let combos = {}
/** @type {Set<string>} */
const presas = new Set()

setInterval(() => {
  const agora = apertadas()
  for (const acao of ['ptt', 'mutar', 'ensurdecer']) {
    const presa = combos[acao]?.every((codigo) => agora.includes(codigo)) ?? false
    if (presa === presas.has(acao)) continue
    if (presa) presas.add(acao)
    else presas.delete(acao)
    console.log(presa ? 'd' : 'u', acao)
  }
}, 10)

createInterface({ input: process.stdin })
  .on('line', (linha) => {
    combos = Object.fromEntries(
      linha.split(';').map((parte) => {
        const [acao = '', codigos = ''] = parte.split(':')
        return [acao, codigos.split(',')]
      }),
    )
  })
  .on('close', () => process.exit())
