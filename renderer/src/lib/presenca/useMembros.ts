import type { Participant } from 'livekit-client'
import { definirStore, derivar } from '../estado/escopo.ts'
import { onConfigChange, useConfig } from '../preferencias/configuracao.ts'
import { useChamada } from '../sala/estado.ts'
import { criarPresenca, type PerfilProprio } from './laco.ts'
import { criarMescla, type Membro, type PresenceUser } from './membros.ts'

interface Membros {
  membros: readonly Membro[]
  /** The same records by account id. */
  porConta: ReadonlyMap<string, Membro>
  /** Who is in the user's call, by account id. */
  naCall: ReadonlyMap<string, Participant>
  conquistasNovas: number
}

const NINGUEM: Membros = { membros: [], porConta: new Map(), naCall: new Map(), conquistasNovas: 0 }
const VAZIO = {}
const DA_SALA = ['participantConnected', 'participantDisconnected', 'reconnected'] as const
/** Changes of the profile this close together are somebody typing: the service hears of them at the next pause. */
const RAJADA_MS = 500

const useMeuPerfil = derivar((ler): PerfilProprio => {
  const { avatar, status, steamId, apelido = '', cor = '', bio = '', capa = '', presenca, efeito = '' } = ler(useConfig)
  const { efeitoOpcoes = VAZIO, nomeEstilo = VAZIO } = ler(useConfig)
  return { avatar, status, steamId, apelido, cor, bio, capa, presenca, efeito, efeitoOpcoes, nomeEstilo }
})

/** Everybody whom the user knows, kept current for as long as the main screen lives. */
export const useMembros = definirStore(NINGUEM, ({ set, get, escopo }) => {
  const { api, ler, observar, aoFim } = escopo
  const mesclar = criarMescla()
  let users: readonly PresenceUser[] = []
  let elos = {}

  function juntar(naCall = get().naCall) {
    const sala = ler(useChamada).room?.name ?? null
    const membros = mesclar(users, { me: api.name, sala, naCall, elos })
    if (membros !== get().membros) set({ naCall, membros, porConta: new Map(membros.map((m) => [m.name, m])) })
    else if (naCall !== get().naCall) set({ naCall })
  }

  const presenca = criarPresenca(api, {
    perfil: () => ler(useMeuPerfil),
    sala: () => ler(useChamada).room?.name ?? null,
    onUsers(novos) {
      if (novos === users) return
      users = novos
      juntar()
    },
    onElos(novos) {
      elos = novos
      juntar()
    },
    onConquistas: (conquistasNovas) => set({ conquistasNovas }),
    onPerfilDoServidor: onConfigChange,
  })

  aoFim(presenca.parar)

  let anterior: { room: unknown; em: number } | undefined
  observar(
    (ler) => [ler(useMeuPerfil), ler(useChamada).room],
    ([, room]) => {
      const emRajada = anterior?.room === room && Date.now() - anterior.em < RAJADA_MS
      anterior = { room, em: Date.now() }
      if (!emRajada) return void presenca.mudou()
      const espera = setTimeout(presenca.mudou, RAJADA_MS)
      return () => clearTimeout(espera)
    },
  )
  observar(
    (ler) => ler(useChamada).room,
    (room) => {
      for (const evento of DA_SALA) room?.on(evento, presenca.puxar)
      return () => {
        for (const evento of DA_SALA) room?.off(evento, presenca.puxar)
      }
    },
  )
  observar(
    (ler) => [ler(useChamada).room, ler(useChamada).versao],
    ([room]) => {
      const presentes = room ? [room.localParticipant, ...room.remoteParticipants.values()] : []
      juntar(new Map(presentes.map((participante) => [participante.identity, participante])))
    },
  )
  return {
    /** The new achievements were shown: their count goes now, not at the next heartbeat. */
    verConquistas: () => set({ conquistasNovas: 0 }),
  }
})

/** One person; the component is drawn again only when they change. */
export const useMembro = (conta: string | null | undefined): Membro | undefined =>
  useMembros(({ porConta }) => porConta.get(conta ?? ''))

/** Asks for presence now, after something that changes what others see. */
export const atualizarPresenca = (): void => void window.dispatchEvent(new Event('murel:presence-refresh'))
