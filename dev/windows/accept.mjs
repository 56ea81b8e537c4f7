// Speaks as native/murel-cs2/accept.ps1 does. It takes the text of a box on the screen at its word, whatever its shape.
import { createInterface } from 'node:readline'
import { apertadas, escrever, janelaDaFrente, ler } from './maquina.mjs'

let [visto, clicado] = [false, false]

/** @param {boolean} vistoAntes */
function olhar(vistoAntes) {
  if (janelaDaFrente().titulo !== 'Counter-Strike 2') return 'background'
  const botao = ler('tela').match(/^(\S+) (\S+) (\S+) (\S+) \S+ (?:ACEITAR|ACCEPT)$/m)
  clicado &&= Boolean(botao)
  if (!botao) return 'waiting'
  if (clicado) return 'sent'
  visto = true
  if (!vistoAntes) return 'detected'
  if (apertadas().some(Boolean)) return 'input-blocked'
  const [x = 0, y = 0, largura = 0, altura = 0] = botao.slice(1).map(Number)
  escrever(process.env['MUREL_DADOS'] ?? '', 'cliques', `${ler('cliques')}${x + largura / 2} ${y + altura / 2}\n`)
  clicado = true
  return 'clicked'
}

/** @param {string} state */
const dizer = (state) => console.log(JSON.stringify({ state }))

dizer('ready')
createInterface({ input: process.stdin }).on('line', (comando) => {
  const vistoAntes = visto
  visto = false
  dizer(comando === 'scan' ? olhar(vistoAntes) : 'paused')
})
