/*
 * Joins the page, the bubbles and the lighting of the panels into one preset. The intro's timeline
 * moves the numbers in PARAMS, and the scenes read them from the frame, so the tween names must
 * match the keys there.
 */
import { blocosDe } from '../../../kit/index.ts'
import type { Cena, Preset } from '../../../tipos.ts'
import { cenaBolhas } from './bolhas.ts'
import { cenaPagina } from './pagina.ts'
import { type Manga, PARAMS } from './params.ts'

const ENTRE_QUADROS_S = 0.055

/** Draws nothing: lights the card's panels one after another, once. */
const cenaQuadros: Cena<Manga> = () => {
  let inicio: number | undefined
  let acesos = 0
  return (_ctx, f) => {
    if (f.p.quadros <= 0) return
    inicio ??= f.t
    // The first block is due at once and another every 0.055 s: after 0.12 s three are due. A slow
    // frame lights all that fell due meanwhile.
    const devidos = Math.floor((f.t - inicio) / ENTRE_QUADROS_S) + 1
    for (const bloco of blocosDe(f, ['painel', 'botao']).slice(acesos, devidos)) {
      f.reacoes.acender(bloco, 0.5, 300)
      // Counts blocks really lit, so the next frame's slice starts after them and none is lit
      // twice.
      acesos++
    }
  }
}

/** The cover as the page of a romance comic at its big moment, among soap bubbles. */
export const mangaShoujo = (): Preset<Manga> => ({
  params: { ...PARAMS },
  quadroDaVitrine: 1.8,
  entrada(tl) {
    tl.tween('pagina', { em: 0, para: 1, dura: 0.45, curva: 'inOutCubic' })
    tl.tween('flash', { em: 0.25, para: 1, dura: 0.4, curva: 'outExpo' })
    tl.por('quadros', 0.3, 1)
    tl.tween('rosas', { em: 0.45, para: 1, dura: 1 })
    tl.tween('bolhas', { em: 0.6, para: 1, dura: 0.8 })
    tl.tween('estrelas', { em: 0.7, para: 1, dura: 0.5, curva: 'outCubic' })
    tl.esperar(1.8)
  },
  camadas: [
    { tipo: 'canvas', slot: 'frente', cena: cenaPagina },
    { tipo: 'canvas', slot: 'fora', cena: cenaBolhas },
    { tipo: 'canvas', slot: 'aura', cena: cenaQuadros },
  ],
})
