import type { Room } from 'livekit-client'
import { naSala, ouvirSala } from '../chamada/sala.ts'
import type { Escopo } from '../estado/escopo.ts'
import { juntos } from '../estado/gatilhos.ts'
import { useChamada } from '../sala/estado.ts'
import { createMascoteVozReceiver, type Gravada } from './receptor.ts'
import { aquecerVoz, calarMascote, falarBaixinho, tocarGravado, tomarAVez } from './voz.ts'

/** Lets the pet speak in a room, and answers what stops that. `volume` is asked at each step; 0 forbids it. */
export function ouvirOMascote({ api, ler }: Escopo, room: Room, volume: () => number): () => void {
  const mixer = () => ler(useChamada).mixer

  async function falar(texto: string, voz: string, gravada: Gravada | null): Promise<void> {
    if (!volume()) return
    const sintetizar = () => falarBaixinho(texto, volume(), { voz, mixer: mixer() })
    if (!gravada) return sintetizar()
    const temAVez = tomarAVez()
    try {
      const bytes = await api.audioDoMascote(gravada.servidor, gravada.audio)
      if (volume() && room.state === 'connected') await tocarGravado(bytes, volume(), mixer(), temAVez)
    } catch {
      if (temAVez()) sintetizar()
    }
  }

  aquecerVoz()
  return juntos(
    ouvirSala(room, 'dataReceived', createMascoteVozReceiver({ room, falar })),
    naSala(room, ['disconnected', 'reconnecting'], calarMascote),
    calarMascote,
  )
}
