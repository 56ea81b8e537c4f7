import type { RemoteTrack } from 'livekit-client'
import type { Mixer } from '../../sala/estado.ts'

/** The time constant of a change of volume. */
const SUAVE_S = 0.015
const RECOMECAR_MS = 500

/** Some microphones fill one side of two: summed, such a voice stands in the middle. */
type Canais = 'somados' | 'intactos'

/** One remote track on its way to the user's ears. */
export interface Saida {
  /** At once. */
  fixar(ganho: number): void
  /** Smoothly, for a slider that is being dragged. */
  levar(ganho: number): void
  ensurdecer(surdo: boolean): void
  soltar(): void
}

function pelaMistura(track: RemoteTrack, canais: Canais, { context, destination }: Mixer): Saida {
  const src = context.createMediaStreamSource(new MediaStream([track.mediaStreamTrack]))
  const volume = new GainNode(context, { gain: 0 })
  const split = canais === 'somados' ? new ChannelSplitterNode(context, { numberOfOutputs: 2 }) : null
  if (split) {
    src.connect(split).connect(volume, 0)
    split.connect(volume, 1)
  } else src.connect(volume)
  volume.connect(destination)
  return {
    fixar: (ganho) => void volume.gain.cancelScheduledValues(0).setValueAtTime(ganho, context.currentTime),
    levar: (ganho) => void volume.gain.setTargetAtTime(ganho, context.currentTime, SUAVE_S),
    // The mix has one gain for that.
    ensurdecer() {},
    soltar() {
      for (const no of [src, split, volume]) no?.disconnect()
    },
  }
}

/** The last resort: no louder than 100 %, and outside the mix. */
function peloElemento(el: HTMLMediaElement): Saida {
  const fixar = (ganho: number) => {
    el.volume = Math.min(Math.max(ganho, 0), 1)
  }
  return {
    fixar,
    levar: fixar,
    ensurdecer(surdo) {
      el.muted = surdo
    },
    soltar() {},
  }
}

/**
 * An output that fails ends the elements on it, also silent ones, and with them the sound that the graph gets. Some of them
 * go on as if nothing had happened, but the mix hears of it.
 */
function manterTocando(el: HTMLMediaElement, { context }: Mixer, fim: AbortSignal) {
  async function recomecar() {
    await el.setSinkId('').catch(() => {})
    if (!fim.aborted) el.load()
  }
  for (const quem of [el, context])
    quem.addEventListener('error', () => setTimeout(recomecar, RECOMECAR_MS), { signal: fim })
  navigator.mediaDevices.addEventListener('devicechange', () => el.paused && recomecar(), { signal: fim })
}

/** Starts playing a remote track, silent until it is given a gain. */
export function tocarFaixa(track: RemoteTrack, canais: Canais, mixer: Mixer): Saida {
  // Chromium hands a remote track's sound to an audio graph only while an element plays it too.
  const el = Object.assign(track.attach(), { hidden: true, muted: true, volume: 0 })
  const vida = new AbortController()
  manterTocando(el, mixer, vida.signal)
  // Outside the body, where React would look into each of its `timeupdate`s.
  document.documentElement.append(el)
  // The client would poll every voice's statistics for a bitrate that nothing here shows.
  track.stopMonitor()
  let saida: Saida
  try {
    saida = pelaMistura(track, canais, mixer)
  } catch {
    saida = peloElemento(el)
  }
  return {
    ...saida,
    soltar() {
      vida.abort()
      saida.soltar()
      track.detach(el)
      el.remove()
    },
  }
}
