import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { cdp } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { informarOrcamento } from '../../../lib/fx/orcamento.ts'
import { aplicarFundo, aplicarTema } from '../../../lib/tema/index.ts'
import { FundoVivo } from './FundoVivo.tsx'

const desenhos = vi.spyOn(WebGL2RenderingContext.prototype, 'drawArrays')
// A machine that is busy with other tests counts as a fast one.
vi.spyOn(WebGL2RenderingContext.prototype, 'readPixels').mockReturnValue()
const foco = vi.spyOn(document, 'hasFocus')
const tela = () => document.querySelector<HTMLCanvasElement>('canvas.fundo-vivo')
const contexto = () => tela()?.getContext('webgl2') as WebGL2RenderingContext
const esperar = (ler: () => unknown) => expect.poll(ler)
const umPouco = () => new Promise((pronto) => setTimeout(pronto, 200))

/** How many pictures are drawn from now on, in a short while. */
async function desenhou(): Promise<number> {
  await umPouco()
  desenhos.mockClear()
  await umPouco()
  return desenhos.mock.calls.length
}
const anda = () => esperar(desenhou).toBeGreaterThan(0)
const parou = async () => expect(await desenhou()).toBe(0)

async function abrir() {
  const aberto = await render(<FundoVivo />)
  await anda()
  return aberto
}

const devtools = cdp() as unknown as { send(pedido: string, opcoes: object): Promise<void> }
const menosMovimento = (value: 'reduce' | '') =>
  devtools.send('Emulation.setEmulatedMedia', { features: [{ name: 'prefers-reduced-motion', value }] })

beforeEach(() => {
  foco.mockReturnValue(true)
  window.dispatchEvent(new Event('focus'))
  aplicarTema('aurora')
  aplicarFundo({ tipo: 'tema' })
})
afterEach(() => menosMovimento(''))

test('only a live theme with its own background has a canvas', async () => {
  await abrir()
  expect(tela()?.dataset['cena']).toBe('aurora')
  aplicarFundo({ tipo: 'liso' })
  await esperar(tela).toBeNull()
  aplicarFundo({ tipo: 'tema' })
  await esperar(tela).not.toBeNull()
  aplicarTema('gotico')
  await esperar(tela).toBeNull()
})

test('another scene has a fresh canvas, and the old one gives its context back', async () => {
  await abrir()
  const antes = contexto()
  aplicarTema('galaxia')
  await esperar(() => tela()?.dataset['cena']).toBe('galaxia')
  await anda()
  expect([antes.isContextLost(), contexto().isContextLost()]).toEqual([true, false])
})

test('it stands still while sharing, covered, unfocused or hidden, and then goes on', async () => {
  await abrir()
  for (const fato of ['transmitindo', 'coberto']) {
    informarOrcamento({ [fato]: true })
    await parou()
    informarOrcamento({ [fato]: false })
    await anda()
  }

  foco.mockReturnValue(false)
  window.dispatchEvent(new Event('blur'))
  await parou()
  foco.mockReturnValue(true)
  window.dispatchEvent(new Event('focus'))
  await anda()

  const oculto = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  document.dispatchEvent(new Event('visibilitychange'))
  await parou()
  oculto.mockRestore()
})

test('reduced motion stops it at once, and gives it back', async () => {
  await abrir()
  const antes = tela()
  await menosMovimento('reduce')
  await esperar(tela).not.toBe(antes)
  await parou()
  await menosMovimento('')
  await anda()
})

test('five lost contexts each bring a fresh canvas, the sixth none until the theme changes', async () => {
  await abrir()
  for (let perda = 1; perda <= 5; perda++) {
    const antes = tela()
    contexto().getExtension('WEBGL_lose_context')?.loseContext()
    await esperar(tela).not.toBe(antes)
    await anda()
  }
  const ultima = tela()
  contexto().getExtension('WEBGL_lose_context')?.loseContext()
  await esperar(() => ultima?.checkVisibility()).toBe(false)
  expect(tela()).toBe(ultima)
  aplicarTema('neon')
  await anda()
})
