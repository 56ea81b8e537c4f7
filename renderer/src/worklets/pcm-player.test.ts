import { expect, test, vi } from 'vitest'

const TAXA = 8000
const QUANTUM = 128

// The audio thread's globals; here a message arrives exactly when it is sent.
vi.stubGlobal('sampleRate', TAXA)
vi.stubGlobal(
  'AudioWorkletProcessor',
  class {
    port = {}
  },
)
vi.stubGlobal('registerProcessor', () => {})
const { PcmPlayer } = await import('./pcm-player.ts')

/** A block whose left samples are `valor` and whose right ones are its negative. */
const bloco = (valor: number, quadros: number) =>
  Float32Array.from({ length: quadros * 2 }, (_, i) => (i % 2 ? -valor : valor))

/** `1×100 0×28`: a hundred samples of 1, then silence. */
function resumir(amostras: number[]): string {
  const trechos: [valor: number, vezes: number][] = []
  for (const amostra of amostras) {
    const ultimo = trechos.at(-1)
    if (ultimo?.[0] === amostra) ultimo[1]++
    else trechos.push([amostra, 1])
  }
  return trechos.map(([valor, vezes]) => `${valor}×${vezes}`).join(' ')
}

/** Queues blocks, then plays; answers what each ear hears. */
function tocar(blocos: ArrayBufferView[], quanta: number, canais = 2): string[] {
  const tocador = new PcmPlayer({ outputChannelCount: [canais] })
  for (const { buffer, byteOffset, byteLength } of blocos) {
    const data = new Uint8Array(buffer, byteOffset, byteLength)
    tocador.port.onmessage?.(new MessageEvent('message', { data }))
  }
  const ouvidos = Array.from({ length: canais }, (): number[] => [])
  for (let i = 0; i < quanta; i++) {
    const saida = ouvidos.map(() => new Float32Array(QUANTUM))
    expect(tocador.process([], [saida])).toBe(true)
    for (const [canal, amostras] of saida.entries()) ouvidos[canal]?.push(...amostras)
  }
  return ouvidos.map(resumir)
}

test('blocks play in order and without gaps, each ear its own, then silence', () => {
  expect(tocar([bloco(1, 100), bloco(2, 3), new Float32Array(), bloco(3, 50)], 2)).toEqual([
    '1×100 2×3 3×50 0×103',
    '-1×100 -2×3 -3×50 0×103',
  ])
})

test.each([
  ['a second waits and another comes: the older goes', [bloco(1, TAXA), bloco(2, TAXA)], '2×8000 0×8000'],
  ['one block is longer than a second: it stays whole', [bloco(1, 12_000)], '1×12000 0×4000'],
  ['a little too much waits: one block goes', [bloco(1, 10), bloco(2, 7990), bloco(3, 10)], '2×7990 3×10 0×8000'],
])('%s', (_, blocos, esquerda) => {
  expect(tocar(blocos, 125)[0]).toBe(esquerda)
})

test('bytes that make no whole sample are left out', () => {
  expect(tocar([new Uint8Array(bloco(1, 1).buffer, 0, 7)], 1, 1)).toEqual(['1×1 0×127'])
})

test('told to end, it lets the audio thread drop it', () => {
  const tocador = new PcmPlayer({})
  tocador.port.onmessage?.(new MessageEvent('message', { data: null }))
  expect(tocador.process([], [[]])).toBe(false)
})
