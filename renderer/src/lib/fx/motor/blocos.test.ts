/*
 * Builds small cards in the document and checks which blocks `medirBlocos` finds, where they lie
 * and how wide they are, then checks `alfaDe` by itself. The sizes come from real layout, so the
 * tests need an environment that computes it.
 */
import { afterEach, expect, test } from 'vitest'
import { alfaDe, medirBlocos } from './blocos.ts'

afterEach(() => document.body.replaceChildren())

/**
 * `position: relative` makes the card the offset parent at which the walk up from a block ends,
 * and `.uc-body` keeps it from being read as a miniature. Elements are left out so that blocks of
 * two cards can be compared.
 */
function cartaoCom(corpo: string, estilo = '') {
  document.body.innerHTML = `<div style="position: relative; width: 300px; height: 500px; margin: 40px; ${estilo}">
    <div class="uc-body">${corpo}</div></div>`
  return medirBlocos(document.body.firstElementChild as HTMLElement).map(({ el: _, ...bloco }) => bloco)
}

const caixa = (w: number, h: number, estilo = '', dentro = '') =>
  `<div style="width: ${w}px; height: ${h}px; background: #222; ${estilo}">${dentro}</div>`

// The limits at work: a 30 px square with a radius of 15 is a badge, an alpha of 0.02 is under
// 0.025, and the list stops at 32.
test.each([
  ['a round badge', caixa(30, 30, 'border-radius: 50%'), []],
  ['a small square', caixa(30, 30, 'border-radius: 4px'), ['chip']],
  ['a panel with a chip', caixa(200, 60, '', caixa(50, 20)), ['painel', 'chip']],
  ['a button with parts', `<button style="background: #222">${caixa(50, 40)}</button>`, ['botao']],
  ['a box all but clear', caixa(200, 60, 'background: color-mix(in oklab, red 2%, transparent)'), []],
  ['200 panels', caixa(20, 14).repeat(200), Array(32).fill('chip')],
])('%s', (_, corpo, tipos) => {
  expect(cartaoCom(corpo).map(({ tipo }) => tipo)).toEqual(tipos)
})

test('a scaled, tilted card has the same blocks, and a card of no width has none', () => {
  const corpo = `<div class="uc-identity"><h3>Beatriz</h3></div>${caixa(200, 60, 'margin: 10px')}`
  const [nome, painel] = cartaoCom(corpo)
  expect(nome?.w).toBeLessThan(150)
  // Only the name is measured on screen, so only its width gets leeway: a precision of -0.7 allows
  // about 2.5 px.
  expect(cartaoCom(corpo, 'scale: 0.5; transform: perspective(1100px) rotateY(3deg)')).toEqual([
    { ...nome, w: expect.closeTo(nome?.w ?? 0, -0.7) },
    painel,
  ])
  expect(cartaoCom(corpo, 'width: 0')).toEqual([])
})

test('a block in a scrolled box is where it shows', () => {
  // The margin puts the box at 80, and scrolling by 50 leaves it at 30. Hidden overflow can still
  // be scrolled by script.
  cartaoCom(`<div id="rola" style="height: 100px; overflow: hidden">${caixa(200, 60, 'margin: 80px 0')}</div>`)
  document.getElementById('rola')?.scrollTo(0, 50)
  expect(medirBlocos(document.body.firstElementChild as HTMLElement)).toMatchObject([{ y: 30 }])
})

test.each([
  ['rgb(1, 2, 3)', 1],
  ['rgba(1, 2, 3, 0.25)', 0.25],
  ['color(srgb 1 0 0 / 0.02)', 0.02],
  ['oklab(0.5 -0.1 0.1)', 1],
  ['transparent', 0],
])('the alpha of %s', (cor, alfa) => expect(alfaDe(cor)).toBe(alfa))
