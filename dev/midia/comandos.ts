// What a service may tell the media server: the part of its RoomService that ours uses.
import { DataPacket, DisconnectReason, MuteRoomTrackRequest, SendDataRequest } from '@livekit/protocol'
import type { Sala } from './sala.ts'

export type Pedido = { room: string; identity?: string }

/** Answers nothing when the participant isn't there. */
type Comando = (sala: Sala, pedido: Pedido) => object | undefined

export const COMANDOS: Record<string, Comando> = {
  ListParticipants: (sala) => ({ participants: [...sala.participantes.values()].map(({ info }) => info.toJson()) }),

  RemoveParticipant(sala, { identity = '' }) {
    const alvo = sala.participantes.get(identity)
    if (alvo) sala.tirar(alvo, DisconnectReason.PARTICIPANT_REMOVED)
    return alvo && {}
  },

  DeleteRoom(sala) {
    const todos = [...sala.participantes.values()]
    // Everybody hears why before anybody sees the others go.
    for (const participante of todos) participante.despedir(DisconnectReason.ROOM_DELETED)
    for (const participante of todos) sala.tirar(participante, DisconnectReason.ROOM_DELETED)
    return {}
  },

  MutePublishedTrack(sala, pedido) {
    const { identity, trackSid, muted } = MuteRoomTrackRequest.fromJson(pedido)
    const alvo = sala.participantes.get(identity)
    alvo?.enviar({ case: 'mute', value: { sid: trackSid, muted } })
    alvo?.silenciar(trackSid, muted)
    return alvo && {}
  },

  SendData(sala, pedido) {
    const { kind, data, topic = '', destinationIdentities } = SendDataRequest.fromJson(pedido)
    sala.repassar(
      new DataPacket({ kind, destinationIdentities, value: { case: 'user', value: { payload: data, topic } } }),
    )
    return {}
  },
}
