import { limpar } from '#comum/limpeza.ts'
import { type WatchCommand, type WatchState, watchState } from '#comum/tipos/tv.ts'
import { abrirSocket, QUEDA } from '../api/socket.ts'

const PRIMEIRA_ESPERA_MS = 500
const MAIOR_ESPERA_MS = 15_000

export type Conexao = { ligado: true } | { ligado: false; motivo: string }

interface Opcoes {
  tokenUrl: string
  room: string
  onState: (state: WatchState) => void
  onViewers: (viewers: readonly unknown[]) => void
  onConexao: (conexao: Conexao) => void
}

const motivoDe = (codigo: number) =>
  codigo === QUEDA ? 'não consegui falar com o servidor' : `conexão encerrada (${codigo || '?'})`

export type WatchClient = ReturnType<typeof createWatchClient>

/**
 * A watch-together room's line to the service. It connects at once; what is said while it is down is lost,
 * and answered with `false`.
 */
export function createWatchClient({ tokenUrl, room, onState, onViewers, onConexao }: Opcoes) {
  const socket = abrirSocket({
    base: tokenUrl,
    path: '/watch',
    room,
    esperaMs: (tentativa) => Math.min(MAIOR_ESPERA_MS, PRIMEIRA_ESPERA_MS * 2 ** tentativa),
    aoAbrir: () => onConexao({ ligado: true }),
    aoCair: (codigo) => onConexao({ ligado: false, motivo: motivoDe(codigo) }),
    aoReceber({ t, viewers, ...state }) {
      if (t === 'state') onState(limpar(watchState, state) ?? {})
      if (t === 'viewers' && Array.isArray(viewers)) onViewers(viewers)
    },
  })
  const enviar = (comando: WatchCommand): boolean => socket.enviar(comando)
  return {
    load: (video: { mode: 'youtube'; videoId: string }) => enviar({ t: 'load', ...video }),
    play: (position: number) => enviar({ t: 'play', position }),
    pause: (position: number) => enviar({ t: 'pause', position }),
    tick: (position: number) => enviar({ t: 'tick', position }),
    ready: (ready: boolean) => enviar({ t: 'ready', ready }),
    close: socket.fechar,
  }
}
