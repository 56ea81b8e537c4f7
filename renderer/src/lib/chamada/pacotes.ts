import type { Room, RoomEventCallbacks } from 'livekit-client'
import type * as v from 'valibot'
import { limpar } from '#comum/limpeza.ts'

const MAIOR_PACOTE_BYTES = 4096

const utf8 = new TextDecoder('utf-8', { fatal: true })

function lerJson(bytes: Uint8Array): unknown {
  try {
    return JSON.parse(utf8.decode(bytes))
  } catch {
    return null
  }
}

export type Receptor = RoomEventCallbacks['dataReceived']

interface Assunto<P> {
  topico: string
  forma: v.GenericSchema<unknown, P>
  /** How many ids are kept to know a repeat by. */
  lembrados: number
}

/** Hands on each packet that the service sends this room on one subject, once. Anything else is dropped in silence. */
export function pacotesDoServico<P extends { room: string; id: string }>(
  room: Pick<Room, 'name' | 'state'>,
  { topico, forma, lembrados }: Assunto<P>,
  receber: (pacote: P) => void,
): Receptor {
  const vistos = new Set<string>()
  return (payload, participant, _kind, topic) => {
    // Only the service's packets have no sender.
    if (participant || topic !== topico) return
    if (payload.length > MAIOR_PACOTE_BYTES || room.state !== 'connected') return
    const pacote = limpar(forma, lerJson(payload))
    if (!pacote || pacote.room !== room.name || vistos.has(pacote.id)) return
    vistos.add(pacote.id)
    for (const antigo of vistos) {
      if (vistos.size <= lembrados) break
      vistos.delete(antigo)
    }
    receber(pacote)
  }
}
