import type { Room } from 'livekit-client'
import { repetir } from '../../estado/gatilhos.ts'
import { nivelDaVoz } from '../microfone/escuta.ts'
import { naSala, publicacaoDe } from '../sala.ts'

/** RMS levels: speech begins at the first, and may end below the second. */
export const SUBIR = 0.018
export const DESCER = 0.01
export const SEGURAR_MS = 260
const PASSO_MS = 40

/** Whether the user speaks, from their own track: sooner and surer than the media server could tell. */
export interface MedidorLocal {
  /** Tells the state at once and each change after; answers what stops it. */
  assinar(ouvinte: (falando: boolean) => void): () => void
}

function criarMedidor(room: Room): MedidorLocal {
  const ouvintes = new Set<(falando: boolean) => void>()
  let falando = false
  let ultimoAlto = 0
  let pararDeMedir: (() => void) | undefined
  let largarSala: (() => void) | undefined

  function relatar(agora: boolean) {
    if (agora === falando) return
    falando = agora
    for (const ouvinte of ouvintes) ouvinte(agora)
  }

  function medir() {
    const track = publicacaoDe(room.localParticipant, 'microphone')?.track
    const rms = track ? nivelDaVoz(track.mediaStreamTrack) : 0
    if (rms >= SUBIR) {
      ultimoAlto = performance.now()
      relatar(true)
    } else if (rms < DESCER && performance.now() - ultimoAlto > SEGURAR_MS) relatar(false)
  }

  function sincronizar() {
    const microfone = publicacaoDe(room.localParticipant, 'microphone')
    if (ouvintes.size && microfone?.track && !microfone.isMuted) {
      pararDeMedir ??= repetir(medir, PASSO_MS)
      return
    }
    pararDeMedir?.()
    pararDeMedir = undefined
    ultimoAlto = 0
    relatar(false)
  }

  return {
    assinar(ouvinte) {
      largarSala ??= naSala(
        room,
        ['localTrackPublished', 'localTrackUnpublished', 'trackMuted', 'trackUnmuted'],
        sincronizar,
      )
      ouvintes.add(ouvinte)
      sincronizar()
      ouvinte(falando)
      return () => {
        ouvintes.delete(ouvinte)
        if (ouvintes.size) return
        largarSala?.()
        largarSala = undefined
        sincronizar()
      }
    },
  }
}

const medidoresLocais = new WeakMap<Room, MedidorLocal>()

/** One meter for each room, idle while nobody listens or the microphone is muted. */
export function obterMedidorLocal(room: Room): MedidorLocal {
  const medidor = medidoresLocais.get(room) ?? criarMedidor(room)
  medidoresLocais.set(room, medidor)
  return medidor
}
