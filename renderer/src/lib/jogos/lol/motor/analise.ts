import type { Analise } from '#comum/lol/carreira.ts'
import { definirStore } from '../../../estado/escopo.ts'
import { useVinculos } from '../../vinculos.ts'
import { useCliente } from './cliente.ts'

/** Riot takes minutes to publish a result. */
const PRIMEIRA_ESPERA_MS = 15_000
const ESPERA_MS = 20_000
const ESPERA_NO_LIMITE_MS = 40_000
const TENTATIVAS = 30

export interface EstadoPosPartida {
  status: string
  /** Null for an analysis that the user asked for. */
  gameId: string | null
  analise: Analise | null
}

const SEM_ANALISE: { posPartida: EstadoPosPartida | null } = { posPartida: null }

/** The analysis of each game that ends, and of those that the user opens. */
export const usePosPartida = definirStore(SEM_ANALISE, ({ set, get, escopo }) => {
  let relogio: ReturnType<typeof setTimeout> | undefined
  let vez = 0

  function cancelar() {
    clearTimeout(relogio)
    return ++vez
  }

  function analisar(gameId: string | null) {
    const minhaVez = cancelar()
    const mostrar = (status: string, analise: Analise | null = null) => set({ posPartida: { status, gameId, analise } })
    async function tentar(tentativa: number) {
      const { status = 'erro', analise } = await escopo.api.lolAnalisar(gameId)
      if (minhaVez !== vez) return
      const passa = status === 'limite' || status === 'erro' || (status === 'aguardando' && gameId)
      if (passa && tentativa < TENTATIVAS) {
        relogio = setTimeout(() => tentar(tentativa + 1), status === 'limite' ? ESPERA_NO_LIMITE_MS : ESPERA_MS)
      } else if (status === 'aguardando') mostrar(gameId ? 'demorou' : 'sem-partida')
      else mostrar(status, analise)
    }
    mostrar('aguardando')
    relogio = setTimeout(() => tentar(1), gameId ? PRIMEIRA_ESPERA_MS : 0)
  }

  escopo.observar(
    (ler) => ler(useCliente).acabado,
    (gameId) => gameId && analisar(gameId),
  )
  escopo.observar(
    (ler) => ler(useVinculos),
    () => {
      const { posPartida } = get()
      if (posPartida?.status === 'nao-vinculado') analisar(posPartida.gameId)
    },
  )
  escopo.aoFim(cancelar)
  return {
    analisarUltima: () => analisar(null),
    /** Answers whether the stored analysis came. */
    async abrirAnalise(id: string): Promise<boolean> {
      const analise = await escopo.api.lolAnaliseGuardada(id)
      if (analise) set({ posPartida: { status: 'pronto', gameId: null, analise } })
      return Boolean(analise)
    },
    /** A request that runs goes on, and shows its end. */
    fecharPosPartida: () => set(SEM_ANALISE),
  }
})
