import type { Room } from 'livekit-client'
import { OFICIAL } from '../../../../comum/tipos/servidores.ts'
import { definirStore } from '../estado/escopo.ts'

export interface Chamada {
  room: Room | null
  /** Grows whenever something changes inside `room`: participants, tracks, metadata. */
  versao: number
  /** The room of the call: a voice channel, a watch-together room or a conversation. */
  channel: string | null
  connectingTo: string | null
  /** The server on which the last server call was joined. */
  servidorDaChamada: string
  /** The app token of the last room joined; never cleared. */
  murelToken: string | null
  tvRoom: string | null
  micOn: boolean
  camOn: boolean
  deafened: boolean
  sharing: boolean
  pttApertado: boolean
  teclasGlobais: boolean
}

const FORA: Chamada = {
  room: null,
  versao: 0,
  channel: null,
  connectingTo: null,
  servidorDaChamada: OFICIAL,
  murelToken: null,
  tvRoom: null,
  micOn: true,
  camOn: false,
  deafened: false,
  sharing: false,
  pttApertado: false,
  teclasGlobais: false,
}

/** The user's one call. Anybody reads it, without loading the media client; only the modules beside it write. */
export const useChamada = definirStore(FORA, () => ({}))
