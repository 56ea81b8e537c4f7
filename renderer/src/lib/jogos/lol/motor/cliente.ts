import type { SelecaoLol } from '#comum/lol/cliente.ts'
import { murelApp } from '../../../../ponte.ts'
import { definirStore } from '../../../estado/escopo.ts'
import { igual } from '../../../estado/igual.ts'
import { sondar } from './sondar.ts'

const RITMO_NA_SELECAO = 2500
const RITMO_PARADO = 8000
const EM_JOGO = ['GameStart', 'InProgress', 'Reconnect']

interface Cliente {
  /** Only during champion select. */
  selecao: SelecaoLol | null
  emJogo: boolean
  /** The id of the game that the client last left, by its end or by closing. */
  acabado: string | null
}

const FECHADO: Cliente = { selecao: null, emJogo: false, acabado: null }

/** Where the League client stands. */
export const useCliente = definirStore(FECHADO, ({ set, get, escopo }) => {
  let ultimoJogo: string | null = null
  const parar = sondar(murelApp.lolSelecao, (lida) => {
    const selecao = lida?.fase === 'ChampSelect' ? lida : null
    const emJogo = EM_JOGO.includes(lida?.fase ?? '')
    if (emJogo && lida?.gameId) ultimoJogo = String(lida.gameId)
    const agora = { selecao, emJogo, acabado: emJogo ? get().acabado : ultimoJogo }
    if (!igual(agora, get())) set(agora)
    return selecao ? RITMO_NA_SELECAO : RITMO_PARADO
  })
  escopo.aoFim(parar)
  return {}
})
