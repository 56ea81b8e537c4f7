// The card sinks into the dark, and pairs of red eyes open on it, under its panels and around it.
import { caminhoCartao, comParadas, encher, opacidade, type Rgb, retangulo, rgba } from '../../../kit/index.ts'
import type { Cena, Preset } from '../../../tipos.ts'
import { luzEmVolta } from '../luz.ts'
import { bando } from './bando.ts'
import { foraDaBorda, naCapa, naFresta } from './lugares.ts'
import { type P, PARAMS } from './params.ts'
import { vfxWatchers } from './vfx.ts'

const BREU: Rgb = [3, 0, 1]

const escuro: Cena<P> =
  () =>
  (ctx, { p: { escuro: k }, geo: { w, h, av } }) => {
    // The clear circle round the avatar shrinks as the dark grows: 1.2 radii with k at 1, about 2
    // at the resting 0.45.
    const claro = av.r * (1.2 + 1.5 * (1 - k))
    const sombra = comParadas(ctx.createRadialGradient(av.x, av.y, claro, av.x, av.y, 0.8 * Math.hypot(w, h)), [
      [0, rgba(BREU, 0)],
      [1, rgba(BREU, Math.min(0.92, 0.55 + 0.4 * k))],
    ])
    opacidade(ctx, 1.2 * k)
    retangulo(ctx, sombra, 0, 0, w, h)
  }

/** The veil, and the cover's eyes, which glow out of it. */
const frente: Cena<P> = ({ q }) => {
  // A low particulas still leaves two pairs; at 1 there are three.
  const quantos = Math.max(2, Math.round(3 * q.particulas))
  // A pair first waits less than twice atrasoMax, here 1.1 s, which is ahead of the shared blink
  // at 1.25 s.
  const olhos = bando({ quantos, onde: naCapa, tamanho: [4.2, 6], atrasoMax: 0.55 })
  return (ctx, f) => {
    // The veil goes down before the eyes are drawn, or it would black them out.
    if (f.p.veu > 0.01) {
      caminhoCartao(ctx, f)
      encher(ctx, rgba(BREU, 0.94 * f.p.veu))
    }
    olhos(ctx, f)
  }
}

/** Shy eyes that peer out from under the panels, which hide the rest of them. */
const frestas: Cena<P> = ({ q }) => {
  const quantos = Math.max(2, Math.round(4 * q.particulas))
  const olhos = bando({ quantos, onde: naFresta, tamanho: [3.6, 4.8], atrasoMax: 1.2, timido: true })
  return (ctx, f) => {
    // Returning before olhos also holds back the pairs' clocks, so their staggered openings start
    // once the darkness has eased to 0.9.
    if (f.p.escuro > 0.9) return
    // Under the even-odd rule the big rectangle counts once and a panel inside it twice, so the
    // clip keeps the gaps and cuts the panels out. The margin of 50 keeps the card's edges inside
    // the clip.
    ctx.beginPath()
    ctx.rect(-50, -50, f.geo.w + 100, f.geo.h + 100)
    for (const { x, y, w, h, r } of f.geo.blocos) ctx.roundRect(x, y, w, h, r)
    ctx.clip('evenodd')
    olhos(ctx, f)
  }
}

const fora: Cena<P> = ({ q }) =>
  bando({ quantos: Math.max(4, Math.round(9 * q.particulas)), onde: foraDaBorda, tamanho: [5, 8], atrasoMax: 0.8 })

export const theWatchers = (): Preset<P> => ({
  params: PARAMS,
  entrada(tl, _p, { tremer }) {
    tl.tween('veu', { em: 0.75, para: 0, dura: 0.55, curva: 'inCubic' })
    tl.tween('escuro', { em: 0.75, para: 0.45, dura: 0.9, curva: 'outCubic' })
    // The jump to 1 shuts the eyes of all the bandos, sets off the claw in vfx.ts and comes with
    // the shake; 0.17 s later the drop to 0 lets them reopen.
    tl.por('piscada', 1.25, 1)
    tl.chamar(1.25, () => tremer(2))
    tl.por('piscada', 1.42, 0)
  },
  camadas: [
    luzEmVolta(vfxWatchers, { forca: 1.6, limiar: 0.12 }),
    { tipo: 'canvas', slot: 'atras', cena: escuro },
    { tipo: 'canvas', cena: frente },
    { tipo: 'canvas', cena: frestas },
    { tipo: 'canvas', slot: 'fora', cena: fora },
  ],
})
