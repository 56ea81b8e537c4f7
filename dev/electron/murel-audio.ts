// The native addon that captures the computer's sound. What plays here is a tone for each ear.
import { maquina } from './maquina.ts'

const TAXA = 48_000
const TONS_HZ = [440, 660]
const VOLUME = 0.2
const BLOCO_MS = 10

export const disponivel = true

let relogio: NodeJS.Timeout | undefined

/** Frames from here on, one sample per channel in each. */
function bloco(inicio: number, quadros: number): Buffer {
  const amostras = new Float32Array(quadros * TONS_HZ.length)
  for (let i = 0; i < amostras.length; i++) {
    const tempo = (inicio + Math.floor(i / TONS_HZ.length)) / TAXA
    amostras[i] = VOLUME * Math.sin(2 * Math.PI * (TONS_HZ[i % TONS_HZ.length] ?? 0) * tempo)
  }
  return Buffer.from(amostras.buffer)
}

export function start(_excludePid: number, onEvent: (tipo: string, a?: unknown, b?: unknown) => void): boolean {
  stop()
  if (!maquina.capturaSom) return false
  const partida = performance.now()
  let tocados = 0
  setImmediate(onEvent, 'format', TAXA, TONS_HZ.length)
  relogio = setInterval(() => {
    const quadros = Math.floor(((performance.now() - partida) * TAXA) / 1000) - tocados
    onEvent('data', bloco(tocados, quadros))
    tocados += quadros
  }, BLOCO_MS)
  relogio.unref()
  return true
}

export function stop(): void {
  clearInterval(relogio)
  relogio = undefined
}

export const capturandoSom = (): boolean => relogio !== undefined
