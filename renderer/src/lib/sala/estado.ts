import type { Room } from 'livekit-client'
import type { PreferenciasDePessoa } from '#comum/tipos/configuracao.ts'
import { OFICIAL } from '#comum/tipos/servidores.ts'
import { definirStore } from '../estado/escopo.ts'

/** Decides which remote tracks are received: voices and cameras always, a screen and its sound only while watched. */
export interface ScreenSubscriptions {
  /** Calls back after every change; answers what stops it. */
  subscribe(fn: () => void): () => void
  isWatching(sid: string): boolean
  isWatchingParticipant(identity: string): boolean
  getError(sid: string): string | undefined
  watch(sid: string): void
  stop(sid: string): void
  stopAll(): void
  setPrefs(value?: Readonly<Record<string, PreferenciasDePessoa | undefined>>): void
  dispose(): void
}

/** Where a sound goes to be heard with the call: on its output device, and silent while the user is deafened. */
export interface Mixer {
  context: AudioContext
  destination: AudioNode
}

/** A moderator took the user to another room. */
export interface Movido {
  id: string
  por: { nome: string; avatar?: string | null; cor?: string }
  /** The rooms' ids. */
  origem: string
  destino: string
}

/** What ends with the room that the user leaves. */
interface EstadoDaSala {
  room: Room | null
  /** Which screens of `room` are watched. */
  screenSubscriptions: ScreenSubscriptions | null
  /** The room of the call: a voice channel, a watch-together room or a conversation. */
  channel: string | null
  tvRoom: string | null
  camOn: boolean
  /** The push-to-talk key is held. */
  pttApertado: boolean
  /** The voice shortcuts are seen system-wide. */
  teclasGlobais: boolean
  /** The chosen output is away: the call is heard through the system's own. */
  saidaAusente: boolean
}

export interface Chamada extends EstadoDaSala {
  mixer: Mixer | null
  /** Grows whenever something changes inside `room`: participants, tracks, metadata. */
  versao: number
  connectingTo: string | null
  /** The server on which the last server call was joined. */
  servidorDaChamada: string
  /** The app token of the last room joined; never cleared. */
  murelToken: string | null
  /** The user wants to be heard; like `deafened`, it carries into the next call. */
  micOn: boolean
  deafened: boolean
  sharing: boolean
  movido: Movido | null
}

export const SEM_SALA: EstadoDaSala = {
  room: null,
  screenSubscriptions: null,
  channel: null,
  tvRoom: null,
  camOn: false,
  pttApertado: false,
  teclasGlobais: false,
  saidaAusente: false,
}

const FORA: Chamada = {
  ...SEM_SALA,
  mixer: null,
  versao: 0,
  connectingTo: null,
  servidorDaChamada: OFICIAL,
  murelToken: null,
  micOn: true,
  deafened: false,
  sharing: false,
  movido: null,
}

/** The user's one call. Anybody reads it, without loading the media client; only `lib/chamada` writes. */
export const useChamada = definirStore(FORA, () => ({}))
