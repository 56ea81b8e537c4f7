import type { Participant } from 'livekit-client'
import { definirStore } from '../estado/escopo.ts'
import type { ConfiguracaoDaPagina } from '../preferencias/carga.ts'
import { onConfigChange, useConfig } from '../preferencias/configuracao.ts'
import { useChamada } from '../sala/estado.ts'
import { criarPresenca, type Sala } from './laco.ts'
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
/** Changes of the profile this close together are somebody typing: the service hears of them at the next pause. */
const RAJADA_MS = 500

const perfilDe = (config: ConfiguracaoDaPagina) => ({
  avatar: config.avatar,
  status: config.status,
  steamId: config.steamId,
  apelido: config.apelido ?? '',
  cor: config.cor ?? '',
  bio: config.bio ?? '',
  capa: config.capa ?? '',
  presenca: config.presenca,
  efeito: config.efeito ?? '',
  efeitoOpcoes: config.efeitoOpcoes ?? VAZIO,
  nomeEstilo: config.nomeEstilo ?? VAZIO,
})

/** Everybody whom the user knows, kept current for as long as the main screen lives. */
export const useMembros = definirStore(NINGUEM, ({ set, get, escopo }) => {
  const { api, ler, observar } = escopo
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

  let anterior: { room: Sala | null; em: number } | undefined
  observar(
    (ler) => ({ ...perfilDe(ler(useConfig)), room: ler(useChamada).room }),
    ({ room, ...perfil }) => {
      const emRajada = anterior?.room === room && Date.now() - anterior.em < RAJADA_MS
      anterior = { room, em: Date.now() }
      if (!emRajada) return presenca.rodar(perfil, room)
      let parar = () => clearTimeout(espera)
      const espera = setTimeout(() => {
        parar = presenca.rodar(perfil, room)
      }, RAJADA_MS)
      return () => parar()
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
