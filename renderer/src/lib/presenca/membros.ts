import { limpar, nome } from '#comum/limpeza.ts'
import { type PresenceUser, presenceUser } from '#comum/tipos/pessoa.ts'
import type { Elo } from '#comum/tipos/ranques.ts'
import type { Cargo } from '#comum/tipos/servidores.ts'
import { criarLista } from '../estado/lista.ts'
import { parseProfile } from '../sala/metadados.ts'

export type { PresenceUser }

/** A person as every screen shows them. */
export interface Membro extends PresenceUser {
  /** The shown name, never the account id. */
  exibicao: string
  me: boolean
  online: boolean
  voice: string | null
  sharing: boolean
  atividade?: string | null
  elo?: Elo | null
  /** Their roles in the open server, where they are shown as its member. */
  roles?: readonly Cargo[]
}

/** What is read of a participant of the call; the media client's own object fits. */
export interface Participante {
  identity: string
  name?: string | undefined
  metadata?: string | undefined
  isScreenShareEnabled: boolean
}

interface Contexto {
  me: string
  /** The user's call: its room and who is in it. */
  sala: string | null
  naCall: ReadonlyMap<string, Participante>
  elos: Readonly<Record<string, { elo: Elo }>>
}

function atividadeDe({ jogo, game, spotify }: PresenceUser): string | null {
  if (jogo) return jogo
  if (game) return `Jogando ${game}`
  return spotify ? `Escutando ${spotify.name}` : null
}

function vozDe({ name, voice = null }: PresenceUser, { me, sala, naCall }: Contexto): string | null {
  if (name === me || naCall.has(name)) return sala
  // The service still places them in the call that they have left.
  return voice === sala ? null : voice
}

export function membroDe(user: PresenceUser, contexto: Contexto): Membro {
  const { me, naCall, elos } = contexto
  const participante = naCall.get(user.name)
  // The first list may be from before the user's first heartbeat.
  const online = Boolean(user.online || participante || user.name === me)
  const { avatar, status } = parseProfile(participante?.metadata)
  const presenca = user.presenca && user.presenca !== 'offline' ? user.presenca : 'disponivel'
  return {
    ...user,
    voice: vozDe(user, contexto),
    me: user.name === me,
    online,
    presenca: online ? presenca : 'offline',
    avatar: avatar || (user.avatar ?? null),
    status: status || (user.status ?? null),
    sharing: participante?.isScreenShareEnabled ?? false,
    atividade: atividadeDe(user),
    elo: elos[user.name]?.elo ?? null,
    exibicao: user.apelido || user.nome || 'Alguém',
  }
}

/** Someone in the call whom the presence list doesn't know yet. */
function recemChegado({ identity, name, metadata, isScreenShareEnabled }: Participante, contexto: Contexto): Membro {
  const { avatar, status } = parseProfile(metadata)
  const { me, sala } = contexto
  return {
    name: identity,
    exibicao: limpar(nome, name) || 'Alguém',
    online: true,
    me: identity === me,
    avatar,
    status,
    voice: sala,
    sharing: isScreenShareEnabled,
  }
}

/**
 * Merges presence and call into the member list. A record whose sources are what they were stays the same object, and so
 * does the whole list, so that a page with hundreds of people redraws only the rows that changed.
 */
export function criarMescla() {
  type Guardado = { fonte: unknown; chave: string; elo: unknown; membro: Membro }
  let antes = new Map<string, Guardado>()
  let lista: readonly Membro[] = []

  return (users: readonly PresenceUser[], contexto: Contexto): readonly Membro[] => {
    const agora: typeof antes = new Map()
    const { me, sala, naCall, elos } = contexto
    const deTodos = `${me}\n${sala}`

    function chaveDe(participante: Participante | undefined): string {
      // Most people aren't in the call, and share one text.
      if (!participante) return deTodos
      const { metadata, name, isScreenShareEnabled } = participante
      return [deTodos, metadata, name, isScreenShareEnabled].join('\n')
    }

    const juntar = (id: string, fonte: unknown, fazer: () => Membro) => {
      const chave = chaveDe(naCall.get(id))
      const elo = elos[id]?.elo
      const guardado = antes.get(id)
      const serve = guardado && guardado.fonte === fonte && guardado.chave === chave && guardado.elo === elo
      const entrada = serve ? guardado : { fonte, chave, elo, membro: fazer() }
      agora.set(id, entrada)
      return entrada.membro
    }

    const nova = users.map((user) => juntar(user.name, user, () => membroDe(user, contexto)))
    for (const participante of naCall.values()) {
      const { identity } = participante
      if (!agora.has(identity)) nova.push(juntar(identity, null, () => recemChegado(participante, contexto)))
    }
    antes = agora
    if (nova.length !== lista.length || nova.some((membro, i) => membro !== lista[i])) lista = nova
    return lista
  }
}

/** Where the presence list enters: a person stays the same object until their entry says something new. */
export const criarAproveitamento = () => criarLista(presenceUser, 'name')
