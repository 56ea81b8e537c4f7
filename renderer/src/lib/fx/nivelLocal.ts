// How loud the user's own microphone is: one reader for all cards, open only while one of them holds it.
import { salaAtual } from './ambiente.ts'
import { clamp01 } from './kit/numeros.ts'

export interface Leitura {
  nivel: number
  graves: number
  agudos: number
}

declare global {
  /** Set in the developer tools, it stands in for the microphone. */
  var __fxNivelFalso: number | undefined
}

const ZERO: Leitura = { nivel: 0, graves: 0, agudos: 0 }
const AMOSTRAS = 512
const VALIDADE_MS = 30

const onda = new Float32Array(AMOSTRAS)
const espectro = new Uint8Array(AMOSTRAS / 2)

let usos = 0
let atual: { faixa: MediaStreamTrack; audio?: AudioContext; analisador?: AnalyserNode } | null = null
let ultima = ZERO
let lidoEm = Number.NEGATIVE_INFINITY

function faixaLocal(): MediaStreamTrack | undefined {
  const publicadas = salaAtual()?.localParticipant.trackPublications.values()
  const microfone = [...(publicadas ?? [])].find(({ source }) => source === 'microphone')
  const faixa = microfone?.track?.mediaStreamTrack
  return !microfone?.isMuted && faixa?.readyState === 'live' ? faixa : undefined
}

function fechar() {
  atual?.audio?.close().catch(() => {})
  atual = null
}

function abrir(faixa: MediaStreamTrack) {
  fechar()
  atual = { faixa }
  try {
    atual.audio = new AudioContext()
    const analisador = new AnalyserNode(atual.audio, { fftSize: AMOSTRAS, smoothingTimeConstant: 0.6 })
    atual.audio.createMediaStreamSource(new MediaStream([faixa])).connect(analisador)
    atual.analisador = analisador
  } catch {
    // The level stays at zero until there is another track to try.
  }
}

const banda = (de: number, ate: number) =>
  espectro.subarray(de, ate + 1).reduce((soma, x) => soma + x, 0) / (ate + 1 - de) / 255

function ler(): Leitura {
  const faixa = faixaLocal()
  if (!faixa) fechar()
  else if (faixa !== atual?.faixa) abrir(faixa)
  if (!atual?.analisador) return ZERO
  atual.analisador.getFloatTimeDomainData(onda)
  atual.analisador.getByteFrequencyData(espectro)
  const rms = Math.sqrt(onda.reduce((soma, x) => soma + x * x, 0) / AMOSTRAS)
  return {
    nivel: clamp01((rms - 0.008) / 0.12) ** 0.7,
    graves: Math.min(1, 1.6 * banda(1, 3)),
    agudos: Math.min(1, 3 * banda(30, 89)),
  }
}

export function nivelLocal(): Leitura {
  const falso = globalThis.__fxNivelFalso
  if (falso !== undefined) return { nivel: falso, graves: falso, agudos: 0.6 * falso }
  if (!usos) return ZERO
  const agora = performance.now()
  if (agora - lidoEm < VALIDADE_MS) return ultima
  lidoEm = agora
  ultima = ler()
  return ultima
}

/** Holds the reader; answers what lets go of it, once however often it is called. */
export function usarNivelLocal(): () => void {
  let seguro = true
  usos++
  return () => {
    if (!seguro) return
    seguro = false
    if (--usos) return
    fechar()
    ultima = ZERO
  }
}
