import type { WatchState } from '#comum/tipos/tv.ts'
import { definirStore } from '../estado/escopo.ts'
import { useConfig } from '../preferencias/configuracao.ts'
import { useChamada } from '../sala/estado.ts'
import { criarPlayer, type Player, SEM_PLAYER } from './player.ts'
import { type Conexao, createWatchClient, type WatchClient } from './watchClient.ts'

interface Sala {
  state: WatchState
  /** How many the service counts in the room. */
  viewers: number
  conexao: Conexao
}

const FECHADA: Sala = { state: {}, viewers: 0, conexao: { ligado: false, motivo: 'conectando…' } }

/** The watch-together room that the user is in. The service leads: the page shows and follows its latest state. */
export const useTv = definirStore({ ...FECHADA, player: SEM_PLAYER }, ({ set, get, escopo }) => {
  let cliente: WatchClient | undefined
  let player: Player | undefined

  function onState(state: WatchState) {
    player?.seguir(state)
    set({ state })
  }

  escopo.observar(
    (ler) => {
      const { tvRoom: room, murelToken } = ler(useChamada)
      return { room, murelToken, tokenUrl: ler(useConfig).tokenUrl }
    },
    ({ room, murelToken, tokenUrl }) => {
      if (!room || !murelToken || !tokenUrl) return undefined
      cliente = createWatchClient({
        tokenUrl,
        room,
        onState,
        onViewers: ({ length }) => set({ viewers: length }),
        onConexao: (conexao) => set({ conexao }),
      })
      return () => {
        cliente?.close()
        cliente = undefined
        set(FECHADA)
      }
    },
  )

  return {
    /** It plays here too only when the service says so. Answers whether there was a connection to ask by. */
    tocarParaTodos(videoId: string): boolean {
      const foi = cliente?.load({ mode: 'youtube', videoId }) ?? false
      if (foi) player?.trocar()
      return foi
    },
    /** The `ref` of the player's place: the player lives exactly as long as that element. */
    montarPlayer(lugar: HTMLElement | null) {
      if (!lugar || !cliente) return undefined
      player = criarPlayer({ lugar, sala: cliente, aoMudar: (situacao) => set({ player: situacao }) })
      player.seguir(get().state)
      return () => {
        player?.destruir()
        player = undefined
        set({ player: SEM_PLAYER })
      }
    },
  }
})
