import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { FUNDOS, hex, type Tocando, tocarFundo } from './index.ts'

/** Every picture that was drawn: its moment in seconds, its size and its pixels. */
let quadros: { tempo: number; tamanho: string; pixels: Uint8Array }[]
let abertos: Tocando[]

beforeEach(() => {
  quadros = []
  abertos = []
  const { drawArrays, uniform1f } = WebGL2RenderingContext.prototype
  let tempo = 0
  vi.spyOn(WebGL2RenderingContext.prototype, 'uniform1f').mockImplementation(function (this, lugar, valor) {
    tempo = valor
    uniform1f.call(this, lugar, valor)
  })
  vi.spyOn(WebGL2RenderingContext.prototype, 'drawArrays').mockImplementation(function (this, ...args) {
    drawArrays.apply(this, args)
    const { width, height } = this.canvas
    const pixels = new Uint8Array(4 * width * height)
    this.readPixels(0, 0, width, height, this.RGBA, this.UNSIGNED_BYTE, pixels)
    quadros.push({ tempo, tamanho: `${width}x${height}`, pixels })
  })
})

afterEach(() => {
  for (const tocando of abertos) tocando.parar()
  vi.restoreAllMocks()
  document.body.replaceChildren()
})

function tocar(id: string, opcoes?: Parameters<typeof tocarFundo>[2], largura = 320, altura = 200) {
  const tela = document.createElement('canvas')
  tela.style.cssText = `max-width: none; width: ${largura}px; height: ${altura}px`
  document.body.append(tela)
  const tocando = tocarFundo(tela, id, opcoes)
  abertos.push(tocando)
  return { tela, tocando, gl: tela.getContext('webgl2') as WebGL2RenderingContext }
}

const ate = (conferir: () => void) => vi.waitFor(conferir, 60_000)
const umPouco = () => new Promise((pronto) => setTimeout(pronto, 200))
const andou = () => {
  const antes = quadros.length
  return ate(() => expect(quadros.length).toBeGreaterThan(antes + 1))
}

test.each(Object.keys(FUNDOS))('%s draws a picture, and it moves', async (id) => {
  tocar(id, { cores: ['#ff8040', '#40ff80', '#302840'] })
  expect(new Set(quadros[0]?.pixels).size).toBeGreaterThan(5)
  await vi.waitFor(
    () => expect(quadros.some(({ pixels }) => `${pixels}` !== `${quadros[0]?.pixels}`)).toBe(true),
    10_000,
  )
})

test.each([
  ['veu', '300x180'],
  ['galaxia', '600x360'],
])('%s on 1000 × 600 draws into %s', (id, tamanho) => {
  tocar(id, {}, 1000, 600)
  expect(quadros[0]?.tamanho).toBe(tamanho)
})

test('a pause keeps the picture, follows the window and goes on from the same moment', async () => {
  const { tela, tocando } = tocar('veu')
  await andou()
  tocando.pausar(true)
  const parados = quadros.length
  await umPouco()
  expect(quadros.length).toBe(parados)

  tela.style.width = '640px'
  await ate(() => expect(quadros.length).toBe(parados + 1))
  expect(quadros.at(-1)?.tamanho).toBe('192x60')
  tocando.pausar(false)
  await andou()
  const tempos = quadros.slice(parados - 1, parados + 2).map(({ tempo }) => tempo)
  expect(new Set(tempos).size).toBe(1)
})

test('with reduced motion one picture is drawn, whatever is asked', async () => {
  const { tocando } = tocar('aurora', { reduzido: true })
  tocando.pausar(false)
  await umPouco()
  expect(quadros.length).toBe(1)
})

test('where every picture is slow it stands still until the next start; a slow moment changes nothing', async () => {
  let lentos = 99
  vi.spyOn(WebGL2RenderingContext.prototype, 'readPixels').mockImplementation(() => {
    const fim = performance.now() + (quadros.length < lentos ? 70 : 0)
    while (performance.now() < fim);
  })
  const { tocando } = tocar('veu')
  await ate(() => expect(quadros.length).toBe(6))
  tocando.pausar(true)
  tocando.pausar(false)
  await umPouco()
  expect(quadros.length).toBe(6)

  quadros = []
  lentos = 4
  tocar('veu')
  await ate(() => expect(quadros.length).toBeGreaterThan(10))
})

test('a lost context is told once, and its runner is over', async () => {
  const onPerdido = vi.fn()
  const { tela, tocando, gl } = tocar('raios', { onPerdido })
  gl.getExtension('WEBGL_lose_context')?.loseContext()
  await ate(() => expect(onPerdido).toHaveBeenCalledOnce())
  const parados = quadros.length
  tocando.pausar(false)
  await umPouco()
  expect(quadros.length).toBe(parados)
  expect(tela.checkVisibility()).toBe(false)
})

test('where no context comes nothing broken shows, and a fresh start is asked for a minute later, unless it was stopped', () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(null)
  const [fica, sai] = [vi.fn(), vi.fn()]
  expect(tocar('veu', { onPerdido: fica }).tela.checkVisibility()).toBe(false)
  tocar('veu', { onPerdido: sai }).tocando.parar()
  vi.advanceTimersByTime(59_000)
  expect(fica).not.toHaveBeenCalled()
  vi.advanceTimersByTime(300_000)
  expect([fica.mock.calls.length, sai.mock.calls.length]).toEqual([1, 0])
})

test('contexts are given back: after more than a page keeps, the first still lives', async () => {
  const { gl } = tocar('sakura', { reduzido: true }, 20, 20)
  for (let i = 0; i < 20; i++) tocar('sakura', { reduzido: true }, 20, 20).tocando.parar()
  await umPouco()
  expect([quadros.length, gl.isContextLost()]).toEqual([21, false])
})

test('a scene that does not compile says so and leaves nothing behind', () => {
  const aviso = vi.spyOn(console, 'warn').mockImplementation(() => {})
  FUNDOS['quebrada'] = { escala: 1, frag: '#version 300 es\nnada' }
  const { tela, gl } = tocar('quebrada')
  delete FUNDOS['quebrada']
  expect(aviso).toHaveBeenCalledWith('[fundo] shader:', expect.stringContaining('nada'))
  expect([gl.isContextLost(), tela.checkVisibility(), quadros.length]).toEqual([true, false, 0])
})

test.each([
  ['#7E58ff', [0x7e / 255, 0x58 / 255, 1]],
  ['000000', [0, 0, 0]],
  ['#fff', [1, 1, 1]],
  ['#12345g', [1, 1, 1]],
  ['', [1, 1, 1]],
])('the colour "%s" is %j', (texto, cor) => {
  expect(hex(texto)).toEqual(cor)
})
