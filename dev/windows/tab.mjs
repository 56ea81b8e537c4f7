// Speaks as native/murel-lol/tab.ps1 does.
import { acabarComOPai, apertadas, janelaDaFrente } from './maquina.mjs'

const [TAB, ALT] = ['9', '18']
let dito = ''

acabarComOPai()
setInterval(() => {
  const teclas = apertadas()
  const { titulo, bordas } = janelaDaFrente()
  const jogo = titulo === 'League of Legends (TM) Client' ? `1 ${bordas}` : '0 0 0 0 0'
  // Alt held with Tab gives 0, so switching windows does not count as Tab.
  const agora = `${Number(teclas.includes(TAB) && !teclas.includes(ALT))} ${jogo}`
  // Polling every 15 ms would flood the reader, so an unchanged state prints nothing.
  if (agora !== dito) console.log(agora)
  dito = agora
}, 15)
