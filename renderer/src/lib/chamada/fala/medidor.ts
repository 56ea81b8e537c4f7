import type { Room } from 'livekit-client'
import { juntos, repetir } from '../../estado/gatilhos.ts'
import { naSala, publicacaoDe } from '../sala.ts'

/** RMS levels: speech begins at the first, and may end below the second. */
export const SUBIR = 0.018
export const DESCER = 0.01
export const SEGURAR_MS = 260
const PASSO_MS = 40
const JANELA = 1024

/** Whether the user speaks, from their own track: sooner and surer than the media server could tell. */
export interface MedidorLocal {
  /** Tells the state at once and each change after; answers what stops it. */
  assinar(ouvinte: (falando: boolean) => void): () => void
}

/** Reads a track's level at a fixed pace; answers what stops it. */
function medir(track: MediaStreamTrack, onNivel: (rms: number) => void): () => void {
  const context = new AudioContext()
  const fechar = () => void context.close().catch(() => {})
  try {
    const analisador = new AnalyserNode(context, { fftSize: JANELA })
    const fonte = context.createMediaStreamSource(new MediaStream([track]))
    const amostras = new Float32Array(JANELA)
    fonte.connect(analisador)
    const ler = () => {
      analisador.getFloatTimeDomainData(amostras)
      let soma = 0
      for (let i = 0; i < JANELA; i++) soma += (amostras[i] ?? 0) ** 2
      onNivel(Math.sqrt(soma / JANELA))
    }
    return juntos(repetir(ler, PASSO_MS), () => fonte.disconnect(), fechar)
  } catch (falha) {
    fechar()
    throw falha
  }
}

function criarMedidor(room: Room): MedidorLocal {
  const ouvintes = new Set<(falando: boolean) => void>()
  let falando = false
  let ultimoAlto = 0
  let medida: { track: MediaStreamTrack; parar(): void } | undefined
  let largarSala: (() => void) | undefined

  function relatar(agora: boolean) {
    if (agora === falando) return
    falando = agora
    for (const ouvinte of ouvintes) ouvinte(agora)
  }

  function onNivel(rms: number) {
    if (rms >= SUBIR) {
      ultimoAlto = performance.now()
      relatar(true)
    } else if (rms < DESCER && performance.now() - ultimoAlto > SEGURAR_MS) relatar(false)
  }

  function sincronizar() {
    const microfone = publicacaoDe(room.localParticipant, 'microphone')
    const track = ouvintes.size && !microfone?.isMuted ? microfone?.track?.mediaStreamTrack : undefined
    const viva = track?.readyState === 'live' ? track : undefined
    if (viva && viva === medida?.track) return
    medida?.parar()
    medida = undefined
    ultimoAlto = 0
    try {
      medida = viva && { track: viva, parar: medir(viva, onNivel) }
    } catch {
      // Without a meter the user's own ring stays dark; the voice goes out all the same.
    }
    if (!medida) relatar(false)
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
