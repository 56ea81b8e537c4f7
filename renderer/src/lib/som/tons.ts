// Short two-note tones, made on the spot. They know no priorities and no pauses: only their own switch.
import { contextoQueDorme } from './contextoQueDorme.ts'

interface Tom {
  /** The peak of each note. */
  gain?: number
  /** The length of each note, in seconds. */
  dur?: number
  type?: OscillatorType
  /** With `destination`: where the tone plays, when not on the system's default output. */
  context?: BaseAudioContext
  destination?: AudioNode
  volume?: number
}

/** Each note begins when the one before has run this much of its length. */
const SOBREPOSICAO = 0.85
const ATAQUE_S = 0.012
const SOBRA_S = 0.02
const SILENCIO = 0.0001
const ACORDADO_MS = 20_000

let ligados = true

export function setSfxLigados(v?: boolean): void {
  ligados = v !== false
}

function acordar(context: BaseAudioContext) {
  if (context instanceof AudioContext && context.state === 'suspended') context.resume().catch(() => {})
}

export const getCtx = contextoQueDorme(ACORDADO_MS)

export function blip(freqs: readonly number[], tom: Tom = {}): void {
  if (!ligados) return
  try {
    const { gain = 0.09, dur = 0.09, type = 'sine', volume = 1, context = getCtx() } = tom
    acordar(context)
    const t0 = context.currentTime
    for (const [i, frequency] of freqs.entries()) {
      const inicio = t0 + i * dur * SOBREPOSICAO
      const nota = new OscillatorNode(context, { type, frequency })
      const envelope = new GainNode(context, { gain: 0 })
      envelope.gain
        .setValueAtTime(0, inicio)
        .linearRampToValueAtTime(gain * volume, inicio + ATAQUE_S)
        .exponentialRampToValueAtTime(SILENCIO, inicio + dur)
      nota.connect(envelope).connect(tom.destination ?? context.destination)
      nota.start(inicio)
      nota.stop(inicio + dur + SOBRA_S)
    }
  } catch {
    // A tone that can't sound is no reason to stop what it announces.
  }
}

export const sfxJoin = (tom?: Tom): void => blip([523.25, 659.25], { type: 'triangle', ...tom })
export const sfxLeave = (): void => blip([493.88, 349.23], { type: 'triangle' })
export const sfxSelfJoin = (tom?: Tom): void => blip([392, 523.25], { gain: 0.1, ...tom })
export const sfxSelfLeave = (): void => blip([523.25, 392], { gain: 0.1 })
export const sfxMessageSent = (): void => blip([660, 880], { gain: 0.045, dur: 0.05 })
