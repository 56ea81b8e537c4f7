/*
 * Runs the rope simulation for three seconds without drawing, on two card widths and at two frame
 * rates. The hanging chains must not leap above their start on the way, and must end up hanging
 * below their anchors.
 */
import { expect, test } from 'vitest'
import type { Geo, QuadroFx } from '../../../tipos.ts'
import { montar, simular, soltar } from './corda.ts'

/**
 * Being outside, the pointer pushes no points away.
 */
const ponteiro = { x: 0, y: 0, dentro: false }

test.each([
  [344, 60],
  [344, 30],
  [660, 60],
  [660, 30],
])('on a card of %i px, at %i frames a second, the hanging chains fall and come to rest', (w, porSegundo) => {
  const geo = { w, h: 620, capa: 112 } as Geo
  const montagem = montar(geo, w)
  const pedacos = soltar(montagem)
  const pendurados = pedacos.filter(({ ancora }) => ancora)
  expect(pendurados).toHaveLength(2)
  const comeco = pendurados.map(({ pts }) => Math.min(...pts.map(({ y }) => y)))
  for (let t = 0; t < 3; t += 1 / porSegundo) {
    simular(pedacos, { t, dt: 1 / porSegundo, mouse: ponteiro, geo, p: { mudo: 0 } } as QuadroFx, montagem)
    for (const [i, { pts }] of pendurados.entries()) {
      // Checked after every step, with one link of tolerance, so a brief upward fling fails even
      // if the chain settles later.
      expect(Math.min(...pts.map(({ y }) => y)), `aos ${t} s`).toBeGreaterThan((comeco[i] ?? 0) - montagem.L)
    }
  }
  for (const { pts, ancora } of pendurados) {
    const ponta = pts.at(-1)
    expect(Math.abs((ponta?.x ?? 0) - (ancora?.x ?? 0))).toBeLessThan(40 * montagem.esc)
    expect(ponta?.y).toBeGreaterThan((ancora?.y ?? 0) + 10 * montagem.L)
  }
})
