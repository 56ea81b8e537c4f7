/*
 * Runs the shared effect checks over the HORROR records, then pins down behaviour that belongs to
 * single effects. Those tests mount an effect through `abrir`, and most of them move it on with
 * `avancar`. What they judge is either the alpha painted in one of the card's slots, read through
 * `maiorAlfa`, or the calls that the effect makes on its reactions, caught by a spy.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { SANGRIA } from '../../../renderer/src/lib/fx/motor/geometria.ts'
import { HORROR } from '../../../renderer/src/lib/fx/presets/horror/fichas.ts'
import { criarRonda } from '../../../renderer/src/lib/fx/presets/horror/soulEater/ronda.ts'
import { abrirBancada, type Pedido } from '../efeitos/bancada.tsx'
import { provarEfeitos } from '../efeitos/provas.ts'

// Registers its own tests while the module loads, beside the ones written out below.
provarEfeitos(HORROR)

/**
 * An id that HORROR lacks throws here with its name, rather than failing later on an undefined
 * record.
 */
async function abrir(id: string, qualidade: Pedido['qualidade'] = 'baixo', onde: Pedido['onde'] = 'compacto') {
  const ficha = HORROR.find((ficha) => ficha.id === id)
  if (!ficha) throw new Error(`Não há efeito ${id}.`)
  const bancada = await abrirBancada({ ficha, qualidade, onde })
  // Bound to the running test, so the mount is closed even when an expectation fails, and a test
  // that opens two closes both.
  onTestFinished(bancada.fechar)
  return bancada
}

/** The highest alpha in a rectangle of one of a slot's canvases. */
function maiorAlfa(slot: HTMLElement | null, x: number, y: number, w: number, h: number, camada = 0): number {
  // Canvases are counted in document order inside the slot, 0 being the first.
  const tela = slot?.querySelectorAll('canvas')[camada]
  const copia = new OffscreenCanvas(w, h).getContext('2d')
  if (!tela || !copia) throw new Error('Sem tela.')
  // The negative offset brings the point (x, y) to the copy's origin. Drawing at the offset size
  // scales the canvas's own pixels to CSS pixels, so the coordinates hold at any backing
  // resolution.
  copia.drawImage(tela, -x, -y, tela.offsetWidth, tela.offsetHeight)
  // Image data runs red, green, blue, alpha, so the alphas sit at 3, 7, 11 and so on, each from 0
  // to 255.
  return Math.max(...copia.getImageData(0, 0, w, h).data.filter((_, i) => i % 4 === 3))
}

test('the seraph’s wings end before their canvas does', async () => {
  const { slots, avancar } = await abrir('fallen-seraph')
  avancar(0.85)
  // Both samples are columns one pixel wide: well painted at x = 30, and almost faded at the
  // canvas's left edge, so that no straight cut shows.
  expect(maiorAlfa(slots.fora, 30, 0, 1, 250)).toBeGreaterThan(150)
  expect(maiorAlfa(slots.fora, 0, 0, 1, 250)).toBeLessThan(40)
})

test('the particles’ light shines round the face, and not on it', async () => {
  const { slots, avancar, execucao } = await abrir('soul-eater', 'ultra')
  avancar(2)
  // SANGRIA shifts these card coordinates into the canvas's own. The first square starts 4 pixels
  // past x + r, and the second is centred on (x, y), 8 being half of its 16.
  const { x, y, r } = execucao.f.geo.av
  expect(maiorAlfa(slots.fora, SANGRIA + x + r + 4, SANGRIA + y - 8, 16, 16)).toBeGreaterThan(40)
  expect(maiorAlfa(slots.fora, SANGRIA + x - 8, SANGRIA + y - 8, 16, 16)).toBeLessThan(25)
})

test('in a preview the hellfire burns beside the text, and not over it', async () => {
  const { slots, avancar, cartao, execucao } = await abrir('purple-hellfire', 'medio', 'previa')
  avancar(3)
  const nome = execucao.f.geo.blocos.find(({ tipo }) => tipo === 'nome')
  if (!nome) throw new Error('Sem nome.')
  const altura = cartao.querySelector<HTMLElement>('.uc-identity')?.offsetHeight ?? 0
  // Layer 1 is the slot's second canvas. The first strip runs from the left edge up to where the
  // name begins, and the second covers 40 pixels from just inside it.
  expect(maiorAlfa(slots.frente, 0, nome.y, nome.x, altura, 1)).toBeGreaterThan(150)
  expect(maiorAlfa(slots.frente, nome.x + 2, nome.y, 40, altura, 1)).toBeLessThan(40)
})

test('each soul that is eaten is replaced by one from a panel, which dims', async () => {
  const { f } = (await abrir('soul-eater')).execucao
  const acender = vi.spyOn(f.reacoes, 'acender')
  const { almas, passo } = criarRonda()
  // A copy, so the mount's own frame stays as it was. At a `dt` of 1/30, the 60 * 30 steps below
  // add up to 60 units of time.
  const quadro = { ...f, dt: 1 / 30, p: { ...f.p, orb: 1, onda: 1, almas: 1 } }
  passo(quadro)
  // `passo` changes the `almas` array in place, so the first souls must be copied out to be
  // compared later by identity.
  const primeiras = [...almas]
  for (let i = 0; i < 60 * 30; i++) passo(quadro)
  expect(almas.filter(({ estado }) => estado === 'orbita')).toHaveLength(primeiras.length)
  expect(almas.filter((alma) => primeiras.includes(alma))).toEqual([])
  expect(acender).toHaveBeenCalledWith(expect.anything(), -0.6, 1100)
})

test('a muted owner’s tape doesn’t glitch, and does as soon as she is heard again', async () => {
  const { avancar, voz, execucao } = await abrir('possessed')
  avancar(2)
  // The spy goes in after the first advance, so that calls made before the mute don't count.
  const deslocar = vi.spyOn(execucao.f.reacoes, 'deslocar')
  voz({ mudo: true })
  avancar(15)
  expect(deslocar).not.toHaveBeenCalled()
  voz({})
  avancar(15.3)
  expect(deslocar).toHaveBeenCalledTimes(3)
})

test.each(['crimson-ascension', 'void-cathedral'])(
  'every mount of %s paints with a gradient of its own',
  async (id) => {
    await abrir(id)
    await abrir(id)
    // Ids are shared by the whole document: with equal ones, a reference from the second mount
    // would resolve to the first mount's gradient. Two mounts must therefore give two distinct
    // ids.
    const ids = [...document.querySelectorAll('.fx-dom linearGradient')].map(({ id }) => id)
    expect(new Set(ids).size).toBe(2)
  },
)
