/*
 * Checks effects in a real browser by what they leave in the DOM. Most tests put the probe effect
 * ENSAIO on the gallery's card and poll its output element, whose text starts with the effect's
 * clock and its quality level. The others read canvases, inline transforms, videos and pixels.
 * Budget and ambient signals are published from outside React, so a test can change them while a
 * card stays mounted.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { EfeitoMotor, type PropsDoMotor } from '../../renderer/src/components/perfil/efeito/EfeitoMotor.tsx'
import { EfeitoPerfil } from '../../renderer/src/components/perfil/efeito/EfeitoPerfil.tsx'
import { publicarAmbiente } from '../../renderer/src/lib/fx/ambiente.ts'
import { criarPintura } from '../../renderer/src/lib/fx/hover/pintura.ts'
import { informarOrcamento } from '../../renderer/src/lib/fx/orcamento.ts'
import { EFEITOS } from '../../renderer/src/lib/fx/presets/index.ts'
import { Cartao, DONA } from './efeitos/Cartao.tsx'
import { ENSAIO } from './efeitos/ensaio.ts'

// Tests below change the focus, motion and sharing signals, so each one begins from the same
// values.
beforeEach(async () => {
  await page.viewport(600, 1100)
  informarOrcamento({ naFrente: true, reduzido: false, transmitindo: false })
})

/**
 * The profile is copied on every call, so a rerender passes an equal object that is not the same
 * one. The extra props come last and win over the defaults.
 */
const noCartao = (props: Partial<PropsDoMotor> = {}) => (
  <Cartao onde="compacto" pessoa={DONA} x={100} y={100}>
    <EfeitoMotor ficha={ENSAIO} teto="medio" perfil={{ ...DONA }} opcoes={{ fase: 1 }} {...props} />
  </Cartao>
)
const mostrador = () => document.querySelector('.fx-dom output')
/**
 * The text reads like "1.25 medio fala": parseFloat stops at the space and gives 1.25. Before the
 * effect mounts this is NaN, which fails every comparison, so a poll keeps waiting.
 */
const tempo = () => Number.parseFloat(mostrador()?.textContent ?? '')
const nivel = () => mostrador()?.textContent?.split(' ')[1]

test('an equal profile doesn’t restart an effect; a share lowers it at the same time; a new key plays it again', async () => {
  const { rerender } = await render(noCartao({ pausado: true }))
  await expect.poll(nivel).toBe('medio')
  // The element stands for the run: a restart builds a new one, so the same node later proves that
  // nothing restarted.
  const primeiro = mostrador()
  await rerender(noCartao())
  await expect.poll(tempo).toBeGreaterThan(1)
  await rerender(noCartao({ pausado: true }))
  expect(mostrador()).toBe(primeiro)

  await rerender(noCartao())
  // Read before the share, so that the lower level must carry on from this second. It is past 1 by
  // now, which leaves room for the restarted clock to fall below it.
  const antes = tempo()
  publicarAmbiente({ transmitindo: true })
  await expect.poll(nivel).toBe('baixo')
  expect(tempo()).toBeGreaterThanOrEqual(antes)
  await rerender(noCartao({ chave: 1 }))
  expect(tempo()).toBeLessThan(antes)
})

test('one lost context restarts an effect, and a second lowers it', async () => {
  // Looks the canvas up on each call, so the second loss hits the canvas of the restarted effect.
  // Asking again for "webgl2" returns the context that the canvas already has.
  const perder = () =>
    document
      .querySelector<HTMLCanvasElement>('.atras canvas')
      ?.getContext('webgl2')
      ?.getExtension('WEBGL_lose_context')
      ?.loseContext()
  await render(noCartao({ pausado: true }))
  await expect.poll(nivel).toBe('medio')
  const primeiro = mostrador()
  perder()
  // Waits for the new element first: the old one also says "medio", and would satisfy the next
  // check without any restart.
  await expect.poll(() => mostrador() === primeiro).toBe(false)
  expect(nivel()).toBe('medio')
  perder()
  await expect.poll(nivel).toBe('baixo')
})

test('while the graphics process gives no contexts a card shows its 2D twin, and the next one plays on the GPU again', async () => {
  const naGpu = () => document.querySelectorAll('.atras canvas').length
  const primeiro = await render(noCartao({ pausado: true }))
  await expect.poll(naGpu).toBe(1)
  await primeiro.unmount()

  // Taken before the spy replaces it, so the mock can forward to the real method without calling
  // itself.
  const { getContext } = HTMLCanvasElement.prototype
  const recusar = vi.spyOn(HTMLCanvasElement.prototype, 'getContext')
  // Puts the method back even when an assertion fails before the restore further down.
  onTestFinished(() => recusar.mockRestore())
  recusar.mockImplementation(function (this: HTMLCanvasElement, tipo: string, ...resto: unknown[]) {
    // Only WebGL is refused; the 2D layers still get their contexts, with the canvas kept as
    // `this`.
    return tipo === 'webgl2' ? null : Reflect.apply(getContext, this, [tipo, ...resto])
  })
  const segundo = await render(noCartao({ pausado: true }))
  await expect.poll(nivel).toBe('baixo')
  await segundo.unmount()

  recusar.mockRestore()
  await render(noCartao({ pausado: true }))
  await expect.poll(nivel).toBe('medio')
  expect(naGpu()).toBe(1)
})

test('the popup and what spills round it tilt as one', async () => {
  await render(noCartao({ teto: 'baixo', pausado: true }))
  await expect.poll(nivel).toBe('baixo')
  const giro = (seletor: string) => document.querySelector<HTMLElement>(seletor)?.style.transform
  await page.getByRole('dialog').hover({ position: { x: 330, y: 20 } })
  await expect.poll(() => giro('.uc-popup')).toMatch(/rotateX\(2\.\d+deg\) rotateY\(2\.\d+deg\)/)
  expect(giro('.fx-fora')).toBe(giro('.uc-popup'))
})

test('films rest on a telling frame without the focus, and are pictures in reduced motion', async () => {
  // Gives false for a film that plays and its time for one that rests, so [2, 2, 2, 2] means four
  // films stopped at second 2.
  const filmes = () => [...document.querySelectorAll('video')].map(({ paused, currentTime }) => paused && currentTime)
  informarOrcamento({ naFrente: false })
  await render(<EfeitoPerfil efeito="rengar" />)
  await expect.poll(filmes).toEqual([2, 2, 2, 2])
  informarOrcamento({ naFrente: true })
  await expect.poll(filmes).toEqual([false, false, false, false])
  informarOrcamento({ reduzido: true })
  await expect.poll(() => [filmes().length, document.images.length]).toEqual([0, 3])
})

// Width 0 only checks that nothing throws. At 224 the row is 44.8 px high, and the pixel at x =
// 164, y = 20 must have been painted by the last step.
test.each([0, 224])('every strip can be drawn on a row %i px wide', (w) => {
  const ctx = document.createElement('canvas').getContext('2d')
  for (const { id, lista } of EFEITOS) {
    const pintar = criarPintura(lista)
    for (let t = 0; ctx && t < 2; t += 0.05) {
      ctx.reset()
      pintar(ctx, { w, h: w / 5, t, dt: 0.05, v: 1 })
    }
    if (w) expect(ctx?.getImageData(w - 60, 20, 1, 1).data[3], id).toBeGreaterThan(0)
  }
})
