import { contextoQueDorme } from '../som/contextoQueDorme.ts'

const FOLGA_S = 0.02
const SUBIDA_S = 0.12
const QUEDA_S = 0.5
const DURACAO_S = 0.75
const FIM_S = 0.8
/** Speech begins while the growl fades. */
const ANTECIPA_MS = 120

const FORCA = 0.55
const RUIDO = 0.35

/** Longer than the longest recorded line. */
const ACORDADO_MS = 45_000

/** Where the pet is heard outside a call's mix: made on first need, and kept for the page's life. */
export const contexto = contextoQueDorme(ACORDADO_MS)

function ruido(context: BaseAudioContext): AudioBufferSourceNode {
  const buffer = context.createBuffer(1, Math.ceil(context.sampleRate * DURACAO_S), context.sampleRate)
  const amostras = buffer.getChannelData(0)
  for (let i = 0; i < amostras.length; i++) amostras[i] = (Math.random() * 2 - 1) * RUIDO
  return new AudioBufferSourceNode(context, { buffer })
}

/** A low saw and breath, fluttering as a throat does, through a resonant chest. */
function montar(context: BaseAudioContext, destination: AudioNode, volume: number): void {
  const t0 = context.currentTime + FOLGA_S
  const envelope = new GainNode(context, { gain: 0 })
  envelope.gain
    .setValueAtTime(0, t0)
    .linearRampToValueAtTime(FORCA * volume, t0 + SUBIDA_S)
    .setValueAtTime(FORCA * volume, t0 + QUEDA_S)
    .exponentialRampToValueAtTime(0.0001, t0 + DURACAO_S)

  const peito = new BiquadFilterNode(context, { type: 'lowpass', frequency: 520, Q: 6 })
  const tremolo = new GainNode(context, { gain: 0.5 })
  const tremor = new OscillatorNode(context, { frequency: 23 })
  tremor.connect(new GainNode(context, { gain: 0.5 })).connect(tremolo.gain)
  tremolo.connect(peito).connect(envelope).connect(destination)

  const serra = new OscillatorNode(context, { type: 'sawtooth' })
  serra.frequency.setValueAtTime(68, t0).linearRampToValueAtTime(58, t0 + DURACAO_S)
  const sopro = ruido(context)
  serra.connect(tremolo)
  sopro.connect(tremolo)
  serra.onended = () => envelope.disconnect()
  for (const fonte of [serra, tremor, sopro]) {
    fonte.start(t0)
    fonte.stop(t0 + FIM_S)
  }
}

interface Opcoes {
  context?: BaseAudioContext | undefined
  destination?: AudioNode | undefined
  volume: number
}

/** Growls, and answers after how many milliseconds speech should start: at once, when it couldn't. */
export function rosnar({ context, destination, volume }: Opcoes): number {
  try {
    const onde = context ?? contexto()
    if (onde instanceof AudioContext && onde.state === 'suspended') onde.resume().catch(() => {})
    montar(onde, destination ?? onde.destination, volume)
    return DURACAO_S * 1000 - ANTECIPA_MS
  } catch {
    return 0
  }
}
