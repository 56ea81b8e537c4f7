// The bare way to treat a voice: high-pass, a level's suppressor, limiter.
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Page } from 'playwright-core'

const PACOTE = '@sapphi-red/web-noise-suppressor'

export type Nivel = 'off' | 'strong' | 'max'

declare global {
  interface Window {
    tratarNua(fonte: AudioNode, destino: AudioNode, nivel: Nivel): Promise<void>
  }
}

const doPacote = (arquivo: string) =>
  readFileSync(createRequire(import.meta.url).resolve(`${PACOTE}/${arquivo}`), 'base64')

const modelo = (nome: string, wasm: string) => ({
  processador: `${PACOTE}/${nome}`,
  worklet: doPacote(`${nome}Worklet.js`),
  wasm: doPacote(wasm),
})

/** Gives a page `tratarNua`. */
export const ensinarVozNua = (pagina: Page): Promise<void> =>
  pagina.evaluate(
    (modelos) => {
      window.tratarNua = async (fonte, destino, nivel) => {
        const { context } = fonte
        let cauda = fonte.connect(new BiquadFilterNode(context, { type: 'highpass', frequency: 70, Q: Math.SQRT1_2 }))
        if (nivel !== 'off') {
          const { processador, worklet, wasm } = modelos[nivel]
          await context.audioWorklet.addModule(`data:text/javascript;base64,${worklet}`)
          const wasmBinary = await (await fetch(`data:application/wasm;base64,${wasm}`)).arrayBuffer()
          const processorOptions = { wasmBinary, maxChannels: 1 }
          cauda = cauda.connect(new AudioWorkletNode(context, processador, { processorOptions }))
        }
        const limitador = { threshold: -6, knee: 3, ratio: 12, attack: 0.003, release: 0.12 }
        cauda.connect(new DynamicsCompressorNode(context, limitador)).connect(destino)
      }
    },
    { strong: modelo('rnnoise', 'rnnoise_simd.wasm'), max: modelo('gtcrn', 'gtcrn.wasm') },
  )
