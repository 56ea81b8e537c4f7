import type { SelecaoLol } from '#comum/lol/cliente.ts'
import { criarLeituraTolerante } from '#comum/lol/leituraTolerante.ts'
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
  /** The id of the game that the client last left, by its end or by closing; null while one runs. */
  acabado: string | null
}

const FECHADO: Cliente = { selecao: null, emJogo: false, acabado: null }

const idDe = (lida: SelecaoLol | null) => (lida?.gameId ? String(lida.gameId) : null)

/** Where the League client stands. One that is slow to answer still stands where it did. */
export const useCliente = definirStore(FECHADO, ({ set, get, escopo }) => {
  let ultimoJogo: string | null = null
  const leitura = criarLeituraTolerante<SelecaoLol>()
  const parar = sondar(murelApp.lolSelecao, (lida) => {
    // The client tells its phase before the team, and sometimes without it.
    const escolhendo = lida?.fase === 'ChampSelect'
    const { partida: onde } = leitura.registrar(escolhendo && !lida.time.length ? null : lida)
    const selecao = onde?.fase === 'ChampSelect' ? onde : null
    const emJogo = EM_JOGO.includes(onde?.fase ?? '')
    if (emJogo) ultimoJogo = idDe(onde) ?? (get().emJogo ? ultimoJogo : null)
    const agora = { selecao, emJogo, acabado: emJogo ? null : ultimoJogo }
    if (!igual(agora, get())) set(agora)
    return escolhendo || selecao ? RITMO_NA_SELECAO : RITMO_PARADO
  })
  escopo.aoFim(parar)
  return {}
})
