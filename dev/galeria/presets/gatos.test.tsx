import '../../../renderer/src/estilos/index.css'
import { expect, onTestFinished, test } from 'vitest'
import { page } from 'vitest/browser'
import { fichaDe } from '../../../renderer/src/lib/fx/presets/index.ts'
import { acomodar, agir, type Gato } from '../../../renderer/src/lib/fx/presets/noCartao/gatos/habitos.ts'
import { abrirBancada } from '../efeitos/bancada.tsx'

const DT = 0.05

/** Three cats on the real card, in a window that shows only its upper part. */
async function soltarGatos() {
  await page.viewport(720, 420)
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
  return { p: f.p, cartao, bando, passar }
}

test('cats roam for minutes and never sit on a word', async () => {
  const { cartao, passar } = await soltarGatos()
  const assentos = new Map<string, Pick<Gato, 'x' | 'y' | 's'>>()
  passar(180, ({ x, y, s, acao }) => acao.estado === 'sentado' && assentos.set(`${x} ${y}`, { x, y, s }))
  expect(assentos.size).toBeGreaterThan(10)

  const canto = cartao.getBoundingClientRect()
  const escala = canto.width / cartao.offsetWidth
  const textos = [...cartao.querySelectorAll('*')].flatMap((el) =>
    [...el.childNodes].filter((no) => no instanceof Text),
  )
  const cobertos = textos.filter((texto) => {
    const trecho = new Range()
    trecho.selectNode(texto)
    const { left, right, top, bottom } = trecho.getBoundingClientRect()
    return [...assentos.values()].some(({ x, y, s }) => {
      const [cx, cy] = [canto.x + x * escala, canto.y + (y - 0.6 * s) * escala]
      return cx > left && cx < right && cy > top && cy < bottom
    })
  })
  expect(cobertos.map(({ data }) => data)).toEqual([])
})

test('a muted owner’s cats stay where they are, but still flee from the pointer', async () => {
  const { p, bando, passar } = await soltarGatos()
  const lugares = () => bando.map(({ x, y }) => `${x} ${y}`)
  const antes = lugares()
  p.mudo = 1
  passar(30)
  expect(lugares()).toEqual(antes)

  Object.assign(p, { hover: 1, mx: bando[0]?.x, my: (bando[0]?.y ?? 0) - 15 })
  passar(0.25)
  expect(lugares()).toEqual(antes)
  passar(0.8)
  expect(lugares()[0]).not.toBe(antes[0])
})
