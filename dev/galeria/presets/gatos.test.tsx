/*
 * Tries the cats' habits on a real card, stepping them by hand and not through the engine.
 * soltarGatos opens the bench, lets acomodar seat the cats and returns passar, which calls agir
 * for each cat at every fixed step. The frame they get is a shallow copy: its dt is fixed, but
 * signals such as mute and pointer stay shared with the engine's frame, and the tests set them
 * there.
 */
import '../../../renderer/src/estilos/index.css'
import { expect, onTestFinished, test } from 'vitest'
import { page } from 'vitest/browser'
import { fichaDe } from '../../../renderer/src/lib/fx/presets/index.ts'
import { acomodar, agir, type Gato } from '../../../renderer/src/lib/fx/presets/noCartao/gatos/habitos.ts'
import { abrirBancada } from '../efeitos/bancada.tsx'

const DT = 0.05

/** Three cats on the real card. */
async function soltarGatos(alturaDaJanela = 1100) {
  await page.viewport(720, alturaDaJanela)
  const ficha = fichaDe('gatos-goticos')
  if (!ficha) throw new Error('Sem gatos.')
  const { execucao, cartao, fechar } = await abrirBancada({ ficha })
  onTestFinished(fechar)
  const f = { ...execucao.f, dt: DT }
  const bando = acomodar(f, 3)
  expect(bando.length).toBeGreaterThanOrEqual(2)
  function passar(segundos: number, olhar = (_: Gato) => {}) {
    for (let t = 0; t < segundos; t += DT) {
      for (const gato of bando) {
        agir(f, bando, gato, () => {})
        olhar(gato)
      }
    }
  }
  return { f, cartao, bando, passar }
}

test.for([
  ['all in view', 1100],
  ['partly out of view', 420],
] as const)('cats roam for minutes and never sit on a word of a card that is %s', async ([, altura]) => {
  const { cartao, passar } = await soltarGatos(altura)
  const assentos = new Map<string, Pick<Gato, 'x' | 'y' | 's'>>()
  // Keyed by place, so a cat that sits through hundreds of steps adds one seat.
  passar(180, ({ x, y, s, acao }) => acao.estado === 'sentado' && assentos.set(`${x} ${y}`, { x, y, s }))
  expect(assentos.size).toBeGreaterThan(10)

  const canto = cartao.getBoundingClientRect()
  const escala = canto.width / cartao.offsetWidth
  const textos = [...cartao.querySelectorAll('*')].flatMap((el) =>
    [...el.childNodes].filter((no) => no instanceof Text),
  )
  const cobertos = textos.filter((texto) => {
    const trecho = new Range()
    // A range gives the box of the words themselves; their element may be much wider.
    trecho.selectNode(texto)
    const { left, right, top, bottom } = trecho.getBoundingClientRect()
    return [...assentos.values()].some(({ x, y, s }) => {
      // From card to screen, at a point 0.6 s above the cat's feet: y 200 and s 20 at scale 0.5
      // give 94 px below the card's top.
      const [cx, cy] = [canto.x + x * escala, canto.y + (y - 0.6 * s) * escala]
      return cx > left && cx < right && cy > top && cy < bottom
    })
  })
  expect(cobertos.map(({ data }) => data)).toEqual([])
})

test('cats take their seats on a card that lies in a button, as a miniature does', async () => {
  const { f, cartao, bando } = await soltarGatos()
  const botao = document.createElement('button')
  // The button makes no box of its own, so the card keeps its layout and only its ancestors
  // change.
  botao.style.display = 'contents'
  cartao.before(botao)
  botao.append(cartao)
  expect(acomodar(f, 3)).toHaveLength(bando.length)
})

test('a muted owner’s cats stay where they are, but still flee from the pointer', async () => {
  const { f, bando, passar } = await soltarGatos()
  const { p } = f
  const lugares = () => bando.map(({ x, y }) => `${x} ${y}`)
  const antes = lugares()
  p.mudo = 1
  passar(30)
  expect(lugares()).toEqual(antes)

  // Puts the pointer 15 px above the first cat's feet. It must still be in place after 0.25 s and
  // have left by about 1 s.
  Object.assign(p, { hover: 1, mx: bando[0]?.x, my: (bando[0]?.y ?? 0) - 15 })
  passar(0.25)
  expect(lugares()).toEqual(antes)
  passar(0.8)
  expect(lugares()[0]).not.toBe(antes[0])
})
