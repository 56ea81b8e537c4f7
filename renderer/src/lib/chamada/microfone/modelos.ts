import { GtcrnWorkletNode, loadGtcrn, loadRnnoise, RnnoiseWorkletNode } from '@sapphi-red/web-noise-suppressor'
import gtcrnWasm from '@sapphi-red/web-noise-suppressor/gtcrn.wasm?url'
import gtcrnWorklet from '@sapphi-red/web-noise-suppressor/gtcrnWorklet.js?url'
import rnnoiseWasm from '@sapphi-red/web-noise-suppressor/rnnoise.wasm?url'
import rnnoiseSimdWasm from '@sapphi-red/web-noise-suppressor/rnnoise_simd.wasm?url'
import rnnoiseWorklet from '@sapphi-red/web-noise-suppressor/rnnoiseWorklet.js?url'
import portasUrl from '../../../worklets/open-ports.ts?worker&url'
import type { NivelDeRuido } from '../../preferencias/audio.ts'

const ESPERA_MS = 3500

const MODELOS = {
  max: {
    No: GtcrnWorkletNode,
    worklet: gtcrnWorklet,
    baixar: (init: RequestInit) => loadGtcrn({ url: gtcrnWasm }, init),
  },
  strong: {
    No: RnnoiseWorkletNode,
    worklet: rnnoiseWorklet,
    baixar: (init: RequestInit) => loadRnnoise({ url: rnnoiseWasm, simdUrl: rnnoiseSimdWasm }, init),
  },
}

export type Modelo = keyof typeof MODELOS
export type Supressor = GtcrnWorkletNode | RnnoiseWorkletNode

/** The neural suppressors that each level tries, best first. */
export const MODELOS_DO_NIVEL: Record<NivelDeRuido, readonly Modelo[]> = {
  off: [],
  standard: [],
  strong: ['strong'],
  max: ['max', 'strong'],
}

const cargas = new Map<Modelo, Promise<ArrayBuffer>>()

async function baixar(modelo: Modelo): Promise<ArrayBuffer> {
  const bytes = await MODELOS[modelo].baixar({ signal: AbortSignal.timeout(ESPERA_MS) })
  // On the audio thread, bytes that don't compile would be silence without a word.
  await WebAssembly.compile(bytes)
  return bytes
}

/** A model's bytes, fetched once for the page; a load that failed is tried again by whoever asks next. */
export function carregarModelo(modelo: Modelo): Promise<ArrayBuffer> {
  let carga = cargas.get(modelo)
  if (!carga) {
    carga = baixar(modelo)
    cargas.set(modelo, carga)
    carga.catch(() => cargas.delete(modelo))
  }
  return carga
}

export async function criarSupressor(context: BaseAudioContext, modelo: Modelo): Promise<Supressor> {
  const { No, worklet } = MODELOS[modelo]
  const modulos = context.audioWorklet.addModule(portasUrl).then(() => context.audioWorklet.addModule(worklet))
  const [wasmBinary] = await Promise.all([carregarModelo(modelo), modulos])
  // Any context will do, whatever the library's types ask for.
  return new No(context as AudioContext, { wasmBinary, maxChannels: 1 })
}
