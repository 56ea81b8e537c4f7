// How the card itself moves: it shakes when an effect asks, and tilts toward the pointer.
import { animate, type JSAnimation } from 'animejs/animation'
import { spring } from 'animejs/easings/spring'
import { rnd } from '../../../lib/fx/kit/numeros.ts'
import { caixaDoCartao } from '../../../lib/fx/motor/geometria.ts'
import type { Ponteiro } from '../../../lib/fx/tipos.ts'
import type { Lugar } from './Slots.tsx'

const TREMOR_MS = 160

export function tremer(cartao: HTMLElement, forca: number): void {
  const translate = [1, 0.75, 0.5, 0.25, 0].map((k) => `${k * rnd(-forca, forca)}px ${k * rnd(-forca, forca)}px`)
  cartao.animate({ translate }, { duration: TREMOR_MS, easing: 'ease-out' })
}

/** Tells where the pointer is, in parts of the card's width and height, or that it left; answers what stops it. */
function ouvirPonteiro(cartao: HTMLElement, aoMover: (x: number, y: number) => void, aoSair: () => void) {
  const fim = new AbortController()
  function mover({ clientX, clientY }: PointerEvent) {
    const { left, top, width, height } = cartao.getBoundingClientRect()
    if (width && height) aoMover((clientX - left) / width, (clientY - top) / height)
  }
  cartao.addEventListener('pointermove', mover, { signal: fim.signal })
  cartao.addEventListener('pointerleave', aoSair, { signal: fim.signal })
  return () => fim.abort()
}

/** Keeps the record current, in the card's layout pixels; answers what stops it. */
export const apontar = (cartao: HTMLElement, mouse: Ponteiro): (() => void) =>
  ouvirPonteiro(
    cartao,
    (x, y) => Object.assign(mouse, { x: x * cartao.offsetWidth, y: y * cartao.offsetHeight, dentro: true }),
    () => Object.assign(mouse, { dentro: false }),
  )

/** Tilts the popup and what spills round it as one; answers what stops it. */
export function inclinar({ cartao, slots }: Lugar): () => void {
  const caixas = [caixaDoCartao(cartao), slots.fora]
  const graus = { x: 0, y: 0 }
  let mola: JSAnimation | undefined

  function por(transform: string) {
    for (const caixa of caixas) if (caixa) caixa.style.transform = transform
  }
  const girar = () => por(`perspective(1100px) rotateX(${graus.x.toFixed(3)}deg) rotateY(${graus.y.toFixed(3)}deg)`)
  function mirar(x: number, y: number) {
    mola?.cancel()
    mola = animate(graus, { x, y, ease: spring({ stiffness: 140, damping: 18 }), onUpdate: girar })
  }

  const soltar = ouvirPonteiro(
    cartao,
    (x, y) => mirar(-5 * (y - 0.5), 6 * (x - 0.5)),
    () => mirar(0, 0),
  )
  return () => {
    soltar()
    mola?.cancel()
    por('')
  }
}
