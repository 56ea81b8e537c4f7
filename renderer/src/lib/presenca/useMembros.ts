import { useEffect, useRef, useState } from 'react'
import type { Api } from '../api/index.ts'
import { criarPresenca, type PerfilProprio, type Sala } from './laco.ts'
import { criarMescla, type Participante, type PresenceUser } from './membros.ts'

/** The user's call as the member list reads it. */
export interface SalaDeMembros extends Sala {
  localParticipant: Participante
  remoteParticipants: ReadonlyMap<string, Participante>
}

interface Entradas {
  api: Api
  room: SalaDeMembros | null
  /** The user's account id. */
  me: string
  profile: PerfilProprio
  /** Voice rooms by id. */
  voiceNames?: Readonly<Record<string, string>>
  onPerfilDoServidor: (campos: Record<string, unknown>) => void
}

const SEM_NOMES = {}

/** The member list, kept current for as long as the main screen lives. */
export function useMembros({ api, room, me, profile, voiceNames = SEM_NOMES, onPerfilDoServidor }: Entradas) {
  const [users, setUsers] = useState<readonly PresenceUser[]>([])
  const [elos, setElos] = useState({})
  const [conquistasNovas, setConquistasNovas] = useState(0)
  const [mesclar] = useState(criarMescla)
  const adotar = useRef(onPerfilDoServidor)
  useEffect(() => {
    adotar.current = onPerfilDoServidor
  })
  const [presenca] = useState(() =>
    criarPresenca(api, {
      onUsers: setUsers,
      onElos: setElos,
      onConquistas: setConquistasNovas,
      onPerfilDoServidor: (campos) => adotar.current(campos),
    }),
  )

  // A new record on every render: only what it says counts.
  const texto = JSON.stringify(profile)
  useEffect(() => presenca.rodar(JSON.parse(texto), room), [presenca, texto, room])

  const naCall = new Map<string, Participante>()
  if (room) {
    for (const participante of [room.localParticipant, ...room.remoteParticipants.values()]) {
      naCall.set(participante.identity, participante)
    }
  }
  const contexto = { me, sala: room?.name ?? null, naCall, voiceNames, elos }
  return { membros: mesclar(users, contexto), naCall, conquistasNovas }
}
