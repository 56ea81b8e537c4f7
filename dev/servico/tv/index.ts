import * as v from 'valibot'
import { CINEMA, TOLERANCIA, type WatchCommand, type WatchState, watchCommand } from '#comum/tipos/tv.ts'
import { relogio } from '../relogio.ts'
import type { Salas } from '../salas.ts'
import type { Ligacao, Sockets } from '../sockets.ts'

/** A room outlives a lost connection, but whoever comes much later doesn't land in somebody's old video. */
const MEMORIA_MS = 60_000

interface Sessao {
  estado: WatchState
  /** When `estado` was true, and when the last viewer left, on the service's clock. */
  desde: number
  vaziaDesde: number
  ligacoes: Set<Ligacao>
}

function agora({ estado, desde }: Sessao) {
  const { position = 0, playing = false } = estado
  return { ...estado, playing, position: position + (playing ? (relogio.agora() - desde) / 1000 : 0) }
}

/** What a command makes of a room; nothing when it says what the room says, or slow players would echo for ever. */
function depoisDe(comando: WatchCommand, conta: string, antes: ReturnType<typeof agora>): WatchState | undefined {
  if (comando.t === 'load')
    return { mode: comando.mode, videoId: comando.videoId, position: 0, playing: true, host: conta }
  if (comando.t === 'ready' || !antes.videoId || (comando.t === 'tick' && conta !== antes.host)) return undefined
  const playing = comando.t === 'tick' ? antes.playing : comando.t === 'play'
  if (playing === antes.playing && Math.abs(comando.position - antes.position) <= TOLERANCIA) return undefined
  return { ...antes, playing, position: comando.position, host: conta }
}

/** The watch-together rooms, on `/watch`. They live in memory: a restart leaves them without a video. */
export function criarTv(sockets: Sockets, salas: Salas) {
  const sessoes = new Map<string, Sessao>()

  function sessaoDe(room: string): Sessao {
    const antiga = sessoes.get(room)
    if (antiga && (antiga.ligacoes.size || relogio.agora() - antiga.vaziaDesde < MEMORIA_MS)) return antiga
    const nova = { estado: {}, desde: 0, vaziaDesde: relogio.agora(), ligacoes: new Set<Ligacao>() }
    sessoes.set(room, nova)
    return nova
  }

  const quadroDe = (sessao: Sessao) => ({ t: 'state', ...agora(sessao) })

  function mudar(sessao: Sessao, estado: WatchState) {
    sessao.estado = estado
    sessao.desde = relogio.agora()
    const quadro = quadroDe(sessao)
    for (const { enviar } of sessao.ligacoes) enviar(quadro)
  }

  function contar({ ligacoes }: Sessao) {
    const viewers = [...new Set([...ligacoes].map(({ conta }) => conta))]
    for (const { enviar } of ligacoes) enviar({ t: 'viewers', viewers })
  }

  function atender(ligacao: Ligacao) {
    const { conta, room, enviar, fechar } = ligacao
    const sessao = sessaoDe(room)
    sessao.ligacoes.add(ligacao)
    enviar(quadroDe(sessao))
    contar(sessao)
    return {
      aoReceber(quadro: unknown) {
        const comando = v.parse(watchCommand, quadro)
        if (!salas.fala(conta, room)) return fechar()
        if (comando.t === 'ready') return enviar(quadroDe(sessao))
        const estado = room !== CINEMA && depoisDe(comando, conta, agora(sessao))
        if (estado) mudar(sessao, estado)
      },
      aoFechar() {
        sessao.ligacoes.delete(ligacao)
        sessao.vaziaDesde = relogio.agora()
        contar(sessao)
      },
    }
  }

  sockets.atender('/watch', atender, salas.fala)
  return {
    /** Sets a room's state, as the browser extension does for the cinema. */
    definir: (room: string, estado: WatchState) => mudar(sessaoDe(room), estado),
    ler: (room: string) => agora(sessaoDe(room)),
  }
}
