import type { DisconnectReason, Room } from 'livekit-client'
import { OFICIAL } from '#comum/tipos/servidores.ts'
import type { Escopo } from '../../estado/escopo.ts'
import { ateAbortar, juntos } from '../../estado/gatilhos.ts'
import { useFaixas } from '../../navegacao/useFaixas.ts'
import { useNavegacao } from '../../navegacao/useNavegacao.ts'
import { useConfig } from '../../preferencias/configuracao.ts'
import { uprefs } from '../../preferencias/pessoas.ts'
import { SEM_SALA, useChamada } from '../../sala/estado.ts'
import { ehTvFixa, isConversa } from '../../sala/salas.ts'
import { useCommunity } from '../../servidores/useCommunity.ts'
import { useSalasDeVoz } from '../../servidores/useSalasDeVoz.ts'
import { tem, useServidores } from '../../servidores/useServidores.ts'
import { sfxSelfLeave } from '../../som/tons.ts'
import { createScreenSubscriptions } from '../assinaturas/screenSubscriptions.ts'
import { ouvirSala } from '../sala.ts'
import { ouvirEventos } from './eventos.ts'

const TIRADO = 'Você saiu da chamada: entrou numa sala por outro aparelho, ou alguém te desconectou.'
const EXCLUIDA = 'Esta sala foi excluída. Você saiu da chamada.'
const CAIU = 'A conexão caiu e não voltou. Você saiu da chamada.'
const RECOMECOU = 'O Murel travou e recomeçou. Você saiu da chamada.'

/** Stands while there is a call. A page that finds it has taken the place of one that crashed in it. */
const EM_CHAMADA = 'murel:em-chamada'

/** How a join ends when the user left, or signed out, before it was through. */
export const CANCELADA = Symbol('entrada cancelada')

/** The user's own voice, as far as a join has to do with it. */
interface Voz {
  /** Fetches what the microphone will need, while the token is asked for. */
  preparar(): void
  /** Opens the microphone for a room that is connecting, and publishes it as soon as the room takes it. */
  abrir(room: Room, conexao: Promise<void>): Promise<unknown>
  fechar(): void
}

export type Sessao = ReturnType<typeof criarSessao>

/** Keeps the user in one media room at most. Reconnecting inside a room is the media client's business. */
export function criarSessao(escopo: Escopo, voz: Voz) {
  const { api, ler, observar } = escopo
  const { getState: get, setState: set } = escopo.store(useChamada)
  const { setError, falhou, setVoiceNotice } = ler(useFaixas)
  let entrada: AbortController | null = null
  /** The room that was made last, from before it connects, and what stops listening to it. */
  let aberta: { room: Room; soltar(): void } | null = null

  if (sessionStorage.getItem(EM_CHAMADA)) setVoiceNotice(RECOMECOU)
  // The mark stays until the notice was read: this page may crash as well.
  observar(
    (ler) => ler(useFaixas).voiceNotice === RECOMECOU,
    (porLer) => porLer || sessionStorage.removeItem(EM_CHAMADA),
  )

  /** The room stops being the call's, and so ends everything that lives with it. */
  async function fechar(): Promise<void> {
    const fechada = aberta
    aberta = null
    voz.fechar()
    fechada?.soltar()
    sessionStorage.removeItem(EM_CHAMADA)
    set(SEM_SALA)
    await fechada?.room.disconnect()
  }

  function sair(): Promise<void> {
    if (get().room) sfxSelfLeave()
    return fechar()
  }

  function cancelarEntrada() {
    entrada?.abort()
    entrada = null
    set({ connectingTo: null })
  }

  function servidorDe(id: string): string {
    const { server, voiceNames } = ler(useCommunity)
    if (server && Object.hasOwn(voiceNames, id)) return server
    return ehTvFixa(id) ? OFICIAL : get().servidorDaChamada
  }

  /** Losing the server has a notice of its own, which says enough. */
  function perdeuOServidor(sala: string): boolean {
    const { carregado, servidores } = ler(useServidores)
    return carregado && !isConversa(sala) && !tem(servidores, get().servidorDaChamada)
  }

  async function conectar(id: string, signal: AbortSignal): Promise<Room> {
    const pedidos = [sair(), api.roomToken(id), import('./cliente.ts')] as const
    set({ servidorDaChamada: servidorDe(id) })
    voz.preparar()
    // All settle first, so that a failure to leave is the one that is told.
    await ateAbortar(signal, Promise.allSettled(pedidos))
    const [, { url, token, murelToken = null }, cliente] = await ateAbortar(signal, Promise.all(pedidos))

    const room = cliente.criarSala()
    const screenSubscriptions = createScreenSubscriptions(room, uprefs(ler(useConfig)))
    function acabou(motivo?: DisconnectReason) {
      if (get().room !== room) return
      if (!perdeuOServidor(id)) {
        if (cliente.foiTirado(motivo)) setVoiceNotice(TIRADO)
        if (cliente.foiExcluida(motivo)) setVoiceNotice(EXCLUIDA)
      }
      // The media client names no reason when it gives up reconnecting; a join that fails tells of itself.
      if (motivo === undefined && !entrada) setVoiceNotice(CAIU)
      cancelarEntrada()
      fechar().catch(() => {})
    }
    aberta = {
      room,
      soltar: juntos(ouvirEventos(escopo, room), ouvirSala(room, 'disconnected', acabou), screenSubscriptions.dispose),
    }
    api.setRoom(id)
    set({ murelToken })

    const conexao = room.connect(url, token, { autoSubscribe: false })
    const microfone = voz.abrir(room, conexao)
    await ateAbortar(signal, conexao)
    set({ room, screenSubscriptions, channel: id })
    sessionStorage.setItem(EM_CHAMADA, id)
    await ateAbortar(signal, microfone)
    return room
  }

  async function entrar(id: string): Promise<Room | null | typeof CANCELADA> {
    if (escopo.fim.aborted) return CANCELADA
    if (entrada) return null
    if (get().channel === id) return get().room
    const esta = new AbortController()
    entrada = esta
    setError(null)
    if ([TIRADO, EXCLUIDA, CAIU, RECOMECOU].includes(ler(useFaixas).voiceNotice)) setVoiceNotice('')
    set({ connectingTo: id })
    try {
      return await conectar(id, esta.signal)
    } catch (falha) {
      if (esta.signal.aborted) return CANCELADA
      fechar().catch(() => {})
      falhou(falha)
      return null
    } finally {
      if (entrada === esta) {
        entrada = null
        set({ connectingTo: null })
      }
    }
  }

  /** Answers the room, or null when another join runs or this one didn't get there. Never fails. */
  async function join(id: string): Promise<Room | null> {
    const room = await entrar(id)
    return room === CANCELADA ? null : room
  }

  /** Leaves the call, and gives up a join that is still running. */
  function disconnect(): Promise<void> {
    cancelarEntrada()
    return sair()
  }

  observar(
    (ler) => {
      const { ready, server, voiceNames } = ler(useCommunity)
      const { channel, servidorDaChamada } = ler(useChamada)
      if (!channel || !ready || server !== servidorDaChamada) return false
      return !isConversa(channel) && !ehTvFixa(channel) && !Object.hasOwn(voiceNames, channel)
    },
    (excluida) => {
      if (!excluida) return
      disconnect().catch(() => {})
      setVoiceNotice(EXCLUIDA)
    },
  )
  escopo.aoFim(() => {
    cancelarEntrada()
    fechar().catch(() => {})
  })

  return {
    join,
    disconnect,
    /** Takes the user from one room to another of any kind, and leaves the screen as it is. */
    async irPara(id: string) {
      const room = await entrar(id)
      if (room && room !== CANCELADA && ler(useSalasDeVoz).ehSalaTv(id)) set({ tvRoom: id })
      return room
    },
    /** What picking a voice channel does: the centre makes room for its stage. */
    entrarNaSala(id: string): Promise<Room | null> {
      set({ tvRoom: null })
      ler(useNavegacao).mudar({ telaPartidas: null })
      return join(id)
    },
    async entrarTv(id: string): Promise<void> {
      setError(null)
      if (!(await join(id))) return
      ler(useNavegacao).mudar({ tvMinimizada: false })
      set({ tvRoom: id })
    },
  }
}
