import { createInterface } from 'node:readline'
import { setTimeout } from 'node:timers/promises'
import { moeda } from '#comum/robrun/formato.ts'
import type { Jogar } from '../mesa.ts'
import { abrirRobrun } from './index.ts'

/** These two are the app's own pace, which no speed changes: finding the game (two heartbeats), and reading a notice. */
const ATE_O_APP_VER_MS = 45_000
const AVISO_NA_TELA_MS = 5000

const dizer = (texto: string) => console.log(`[robrun] ${texto}`)

/** An evening: a run brought back, a death, and the game closed with money in hand. */
export const jogar: Jogar = async ({ dados, velocidade, fim }) => {
  const jogo = abrirRobrun({ dados })
  const esperar = (ms: number) => setTimeout(ms, undefined, { signal: fim })

  function fazer(texto: string, passo: () => void) {
    dizer(texto)
    passo()
    return esperar(30_000 / velocidade)
  }

  async function correr(vendas: number) {
    await fazer('na cidade', jogo.irParaACidade)
    await fazer('roubando', jogo.roubar)
    for (let i = 0; i < vendas; i++) {
      await fazer('pegou um item', jogo.pegarItem)
      const valor = 50 * (20 + Math.floor(Math.random() * 900))
      dizer(`vendeu por ${moeda(valor)}`)
      jogo.vender(valor)
      await esperar(AVISO_NA_TELA_MS)
      jogo.apagarAvisos()
    }
  }

  try {
    dizer("Enter segura e solta a tecla ' (com o app aberto com MUREL_COMO_WINDOWS=1).")
    let toques = 0
    createInterface({ input: process.stdin }).on('line', () =>
      toques++ % 2 ? jogo.soltarTecla() : jogo.segurarTecla(),
    )
    dizer('carregando, enquanto o app acha o jogo')
    await esperar(ATE_O_APP_VER_MS)
    await correr(3)
    await fazer('de volta ao motel', jogo.irParaOMotel)
    await correr(1)
    await fazer('derrubado', jogo.cair)
    await fazer('morreu', jogo.morrer)
    await correr(1)
    dizer('fechou o jogo')
  } finally {
    jogo.fechar()
  }
}
