// Speaks as native/murel-robrun/foco.ps1 does.
import { acabarComOPai, apertadas, janelaDaFrente, ler, TECLA_DO_APOSTROFO } from './maquina.mjs'

/**
 * No reading is empty, so the first poll prints a line, and later ones print only when something
 * has changed.
 */
let dito = ''

acabarComOPai()
setInterval(() => {
  const { titulo, bordas } = janelaDaFrente()
  const jogo = titulo === 'ROB RUN' ? `1 ${bordas}` : '0 0 0 0 0'
  const agora = `${Number(apertadas().includes(ler('leiaute') || TECLA_DO_APOSTROFO))} ${jogo}`
  if (agora !== dito) console.log(agora)
  dito = agora
}, 15)
