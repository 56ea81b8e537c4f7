// What the pointer, the wind and time do to the things that the 2D effects put on a card.
import { beforeEach, expect, onTestFinished, test } from 'vitest'
import { page } from 'vitest/browser'
import { type Ponto, varios } from '../../../renderer/src/lib/fx/kit/index.ts'
import { caixaDoCartao, SANGRIA } from '../../../renderer/src/lib/fx/motor/geometria.ts'
import { novoBando } from '../../../renderer/src/lib/fx/presets/anime/verao/bando.ts'
import { FASES } from '../../../renderer/src/lib/fx/presets/shoujo/sakura/fases.ts'
import { criarPetalas } from '../../../renderer/src/lib/fx/presets/shoujo/sakura/petalas.ts'
import type { Geo } from '../../../renderer/src/lib/fx/tipos.ts'
import { abrirBancada } from '../efeitos/bancada.tsx'
import { FICHAS } from '../efeitos/Cartao.tsx'

beforeEach(() => page.viewport(900, 1100))

/**
 * Looks at a square around the point, 4 by 4 pixels for a margin of 2, and wants one pixel with
 * alpha above 100 of 255; fainter glow does not count. Without a context the answer is undefined,
 * not false.
 */
const temTinta = (ctx: CanvasRenderingContext2D | null | undefined, x: number, y: number, folga: number) =>
  ctx?.getImageData(x - folga, y - folga, 2 * folga, 2 * folga).data.some((alfa, i) => i % 4 === 3 && alfa > 100)

async function abrir(id: string, reduzido = false) {
  const ficha = FICHAS.find((ficha) => ficha.id === id)
  if (!ficha) throw new Error(`Não há efeito ${id}.`)
  // Without its moments, which would move things by themselves.
  const bancada = await abrirBancada({ ficha: { ...ficha, momentos: [] }, qualidade: 'medio', reduzido })
  onTestFinished(bancada.fechar)
  const { execucao, slots, mouse, avancar } = bancada
  onTestFinished(execucao.acompanhar(() => {}))
  return {
    f: execucao.f,
    // avancar takes a point in time and not a length, hence the sum.
    esperar: (segundos: number) => avancar(execucao.agora() + segundos),
    apontar: ([x, y]: Ponto) => Object.assign(mouse, { x, y, dentro: true }),
    sair: () => Object.assign(mouse, { dentro: false }),
    /** Whether one of the outside layers shows something there. */
    mostra: (camada: number, [x, y]: Ponto, folga = 2) =>
      temTinta(slots.fora?.querySelectorAll('canvas')[camada]?.getContext('2d'), x + SANGRIA, y + SANGRIA, folga),
  }
}

const MORADORES = [
  { nome: 'charm', id: 'kitsune-bi', camada: 0, lugar: ({ w, capa }: Geo): Ponto => [w - 2, capa + 46] },
  {
    nome: 'sparrow',
    id: 'ceu-de-verao',
    camada: 1,
    // The perch of the last bird in the flock, and 4 px above it, where the body is and not the
    // feet.
    lugar(geo: Geo): Ponto {
      const [x = 0, y = 0] = novoBando(geo, 'pousado').at(-1)?.poleiro ?? []
      return [x, y - 4]
    },
  },
]

test.for(MORADORES)('a $nome leaves under the pointer, and comes back by itself', async ({ id, camada, lugar }) => {
  const { f, esperar, apontar, sair, mostra } = await abrir(id)
  const ponto = lugar(f.geo)
  apontar([f.geo.w / 2, f.geo.h - 40])
  esperar(5)
  expect(mostra(camada, ponto)).toBe(true)
  // The pointer only brushes the spot for 0.1 s. The resident must be gone 3 s after that and back
  // 9 s later, with no further help.
  apontar(ponto)
  esperar(0.1)
  sair()
  esperar(3)
  expect(mostra(camada, ponto)).toBe(false)
  esperar(9)
  expect(mostra(camada, ponto)).toBe(true)
})

test.for(MORADORES)('in reduced motion a $nome stays under the pointer', async ({ id, camada, lugar }) => {
  const { f, esperar, apontar, mostra } = await abrir(id, true)
  apontar(lugar(f.geo))
  esperar(2.7)
  expect(mostra(camada, lugar(f.geo))).toBe(true)
})

test('a bubble pops under the pointer', async () => {
  const { f, esperar, apontar, mostra } = await abrir('manga-shoujo')
  esperar(5)
  const { w, h } = f.geo
  // Six columns at and beyond the sides of the card, with a point every 4 px down its height. The
  // first with ink is taken for a bubble; if none has any, the fallback at the corner fails the
  // next check.
  const beiradas = [-40, -20, 0, w, w + 20, w + 40].flatMap((x) => varios(h / 4, (i): Ponto => [x, 4 * i]))
  const bolha = beiradas.find((ponto) => mostra(0, ponto)) ?? [0, 0]
  expect(mostra(0, bolha)).toBe(true)
  apontar(bolha)
  // Long enough for the ticks of its pop to fade; a whole bubble would have risen a little.
  esperar(0.4)
  // The square reaches from 18 to 2 px above the old place, which is where a bubble that had gone
  // on rising would show.
  expect(mostra(0, [bolha[0], bolha[1] - 10], 8)).toBe(false)
})

test.for([
  ['moves over the cover', 60, 8, true],
  ['rests on the cover', 60, 0, false],
  ['moves under the cover', 200, 8, false],
] as const)('a pointer that %s (y %i, %i px a step) bursts a firework: %s', async ([, y, passo, estoura]) => {
  const { f, esperar, apontar } = await abrir('hanabi')
  // Between the opening's two bursts and the first rocket the sky is dark.
  esperar(2.2)
  // The first turn puts the pointer down and the second moves it, so the speed comes from passo
  // alone: 8 px in 1/30 s is 240 px/s, and 0 is a pointer at rest.
  for (const x of [150, 150 + passo]) {
    apontar([x, y])
    esperar(1 / 30)
  }
  expect(Number(Reflect.get(f.p, 'clarao')) > 0).toBe(estoura)
})

test.for([
  ['sakura petals', 'sakura-fubuki', 1],
  ['burning petals', 'tempestade-oni', 0],
  ['the dragon', 'dragao-astral', 0],
] as const)('the face is never hidden by %s', async ([, id, camada]) => {
  const { f, esperar, mostra } = await abrir(id)
  const { x, y, r } = f.geo.av
  esperar(2)
  // Sixty looks 0.2 s apart cover 12 s. The square's half side of 0.6 r puts its corners at 0.85
  // r, so it stays within the round face.
  const rostos = varios(60, () => {
    esperar(0.2)
    return mostra(camada, [x, y], 0.6 * r)
  })
  expect(rostos).not.toContain(true)
})

/** As when the card opens in full, or gains a row. */
function descerBlocos(geo: Geo) {
  geo.blocos = geo.blocos.map((bloco) => ({ ...bloco, y: bloco.y + 60 }))
}

test('a bat does not stay in mid-air when its panel moves', async () => {
  const { f, esperar, mostra } = await abrir('eclipse')
  const el = f.geo.cartao.appendChild(document.createElement('div'))
  f.geo.blocos = [{ x: 100, y: 200, w: 70, h: 40, r: 8, tipo: 'painel', el }]
  // Seven squares side by side span the panel's whole width, x 100 to 170, just under its foot at
  // y 240. They stay at the old height after the panel has gone down 60 px, so ink there is a bat
  // left behind.
  const pendurado = () => varios(7, (i) => mostra(0, [105 + 10 * i, 244], 5)).includes(true)
  esperar(3)
  expect(pendurado()).toBe(true)
  descerBlocos(f.geo)
  esperar(3)
  expect(pendurado()).toBe(false)
})

test.for([
  ['lie there in still air', () => 0, true],
  ['are blown off by a gust', () => 1, false],
  ['fall on when it leaves the card', (geo: Geo): number => geo.blocos[0]?.el.remove() ?? 0, false],
  ['fall on when it moves away', (geo: Geo): number => descerBlocos(geo) ?? 0, false],
] as const)('petals that fell on a panel %s', async ([, acontecer, ficam]) => {
  const { f } = await abrir('sakura-fubuki')
  const el = f.geo.cartao.appendChild(document.createElement('div'))
  // A copy with one panel of its own: the petals are stepped by hand on a plain canvas, and the
  // card that the bench runs keeps its blocks.
  const geo: Geo = { ...f.geo, blocos: [{ x: 20, y: 100, w: 260, h: 40, r: 8, tipo: 'painel', el }] }
  const ctx = document.createElement('canvas').getContext('2d')
  const petalas = criarPetalas()
  function soprar(segundos: number, rajada: number) {
    for (let t = 0; ctx && t < segundos; t += 0.05) {
      // Wiped before each step, so that the ink looked at afterwards is that of the last step
      // alone.
      ctx.reset()
      petalas.quadro(ctx, { ...f, geo, dt: 0.05 }, { vento: 0, rajada }, FASES[0].petala)
    }
    // Points from x 30 to 266 along the panel's top edge at y 100; one petal lying there is
    // enough.
    return Array.from({ length: 60 }, (_, i) => temTinta(ctx, 30 + 4 * i, 99, 2)).includes(true)
  }

  for (let i = 0; i < 12; i++) petalas.nascerPetala(100 + 10 * i, 80, 1)
  expect(soprar(3, 0)).toBe(true)
  // The argument is evaluated first, so the event happens before the 5 s begin. It gives the
  // strength of the gust, which is 0 for the two that change the card instead.
  expect(soprar(5, acontecer(geo))).toBe(ficam)
})

test('the railing stands along the foot of what can be seen of a card that scrolls, and gives a shock', async () => {
  await page.viewport(900, 420)
  const { f, esperar, apontar, mostra } = await abrir('tolva')
  const caixa = caixaDoCartao(f.geo.cartao)
  const { clientHeight, scrollHeight } = caixa
  // The rest means nothing unless the card really scrolls, by more than the 60 px used below.
  expect(scrollHeight).toBeGreaterThan(clientHeight + 100)
  const meio = f.geo.w / 2
  /** Heights above the foot that all have ink, once the card's new place is known. */
  const temLuz = (...alturas: number[]) =>
    expect.poll(() => {
      // Each try of the poll moves the engine on a little, because the browser reports a scroll
      // only later and the drawing can follow only at a step after that.
      esperar(0.1)
      return alturas.every((altura) => mostra(0, [meio, clientHeight - altura]))
    })
  await temLuz(4, 12, 20).toBe(true)
  // Ink is looked for at the same heights as before, counted from the foot of the visible part:
  // the railing must not scroll away with the card.
  caixa.scrollTop = 60
  await temLuz(4, 12, 20).toBe(true)
  await temLuz(64).toBe(false)
  // The pointer is told where it is on the whole card.
  apontar([meio, 60 + clientHeight - 64])
  await temLuz(64).toBe(true)
})

test('a large drop bends what lies behind it, until it is wiped off', async () => {
  const { f, esperar, apontar } = await abrir('chuva-na-vidraca')
  const lentes = () => [...f.geo.cartao.querySelectorAll<HTMLElement>('.fx-lentes > i')]
  const lugarDe = ({ style }: HTMLElement): Ponto => {
    const { e, f } = new DOMMatrix(style.transform)
    return [e, f]
  }
  esperar(8)
  // Taken down before the first wipe, so each place is checked against where the lenses are after
  // it. At least two are needed.
  const lugares = lentes().map(lugarDe)
  expect(lugares.length).toBeGreaterThan(1)
  for (const [x, y] of lugares) {
    apontar([x, y])
    esperar(1 / 30)
    expect(lentes().map(lugarDe)).not.toContainEqual([x, y])
  }
})

/** Points all along the owner’s name. */
function pontosDoNome({ blocos }: Geo): Ponto[] {
  const { x, y, w, h } = blocos.find(({ tipo }) => tipo === 'nome') ?? { x: 0, y: 0, w: 0, h: 0 }
  // Without a name block the width is 0 and the test stops here, where an empty list of points
  // would let it pass.
  expect(w).toBeGreaterThan(50)
  // A point every 8 px at half height, clear of both ends: a width of 100 gives 11 points, from x
  // + 8 to x + 88.
  return varios(Math.floor(w / 8) - 1, (i) => [x + 8 * i + 8, y + h / 2])
}

test('for reduced motion the chains hang straight down beside the name, also on a card that has grown since', async () => {
  const { f, esperar, mostra } = await abrir('correntes', true)
  const penduradas = () => [10, f.geo.w - 10].map((x) => mostra(0, [x, f.geo.av.y + f.geo.av.r + 20], 4))
  esperar(2)
  expect(penduradas()).toEqual([true, true])
  // The right-hand place is worked out anew from the wider card. No time passes before the next
  // look, so the chain must be there at once and cannot swing into place.
  f.geo.w += 20
  esperar(0)
  expect(penduradas()).toEqual([true, true])
})

test('fox fires go out over the name', async () => {
  const { f, esperar, mostra } = await abrir('kitsune-bi')
  // Thirty seconds in steps of 0.1 s; the name's place is read again at each one.
  for (let vez = 0; vez < 300; vez++) {
    esperar(0.1)
    expect(
      pontosDoNome(f.geo).filter((ponto) => mostra(1, ponto, 4)),
      `aos ${f.t} s`,
    ).toEqual([])
  }
})
