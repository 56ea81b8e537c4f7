import { setTimeout } from 'node:timers/promises'
import { guardarPartida, vincularSteam } from '../../servico/cs2/guardadas.ts'
import { abrirProcesso, escrever } from '../../windows/maquina.mjs'
import type { Jogar } from '../mesa.ts'
import { abrirCs2, instalarSteam, mostrarJanela } from './index.ts'
import { inventarPartida, totaisDe } from './partida.ts'
import { NO_MENU, postsDa } from './posts.ts'

const BATIDA_S = 10
/** A person's time to accept, and the app's: it doesn't speed up. */
const PRAZO_DO_ACEITE_MS = 5000
const dizer = (texto: string) => console.log(`[cs2] ${texto}`)

/** One match, from the menu to the menu. */
export const jogar: Jogar = async ({ dados, conta, banco, velocidade, fim }) => {
  const jogo = abrirCs2(instalarSteam(dados))
  if (!jogo.ouvido) {
    return dizer(
      'instalado. Com o app aberto com MUREL_COMO_WINDOWS=1, abra de novo a aba CS2, ative o tempo real e repita este comando.',
    )
  }
  const partida = inventarPartida(Date.now() % 1000)
  async function ficar(post: object, batidas = 1) {
    for (let i = 0; i < batidas; i++) {
      await jogo.postar(post)
      await setTimeout((BATIDA_S * 1000) / velocidade, undefined, { signal: fim })
    }
  }

  const fechar = abrirProcesso(dados, 'cs2.exe')
  try {
    mostrarJanela(dados, 'menu')
    await ficar(NO_MENU, 3)
    dizer('partida achada')
    mostrarJanela(dados, 'partida achada')
    await setTimeout(PRAZO_DO_ACEITE_MS, undefined, { signal: fim })
    mostrarJanela(dados, 'menu')
    for (const post of postsDa(partida)) await ficar(post, post.map.phase === 'live' ? 1 : 4)

    const { meu, deles, abates, mortes, assistencias } = totaisDe(partida.rounds)
    dizer(`acabou: ${meu} a ${deles}, ${abates}/${mortes}/${assistencias}`)
    if (banco.um('SELECT 1 FROM conta WHERE id = ?', conta)) {
      vincularSteam(banco, conta)
      guardarPartida(banco, conta, partida)
    }
    await ficar(NO_MENU, 3)
  } finally {
    fechar()
    for (const parte of ['frente', 'tela'] as const) escrever(dados, parte, '')
  }
}
