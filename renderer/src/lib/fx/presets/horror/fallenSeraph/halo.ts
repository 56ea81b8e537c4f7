/*
 * Draws the gapped ring over the avatar, back to front: a dark glow for contrast, a light glow,
 * the ring's strokes, then the chips. The outer call makes the glows and the random chips once;
 * the function it returns reads them without changing them, so all their motion comes from t. The
 * halo parameter gates the work: at 0 nothing is drawn, below 1 the ring is partial, and from 1 on
 * the chips join in.
 */
import {
  aditivo,
  brilho,
  caminhoPor,
  descobrirRosto,
  desenharBrilho,
  opacidade,
  polar,
  riscar,
  rnd,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Cena } from '../../../tipos.ts'
import type { P } from './params.ts'

const INCLINACAO = -0.1
/** The angles at which the gap opens and closes. */
const BRECHA = { de: 0.35, ate: 1 }
/** What is left of the ring, between hairline cracks. */
const PEDACOS = [
  [BRECHA.ate, 3.1],
  [3.15, 4.6],
  [4.65, 6.2],
  [6.25, TAU + BRECHA.de],
] as const
/**
 * Stroked in this order over one path, so the thin white core ends up on top of its wider, fainter
 * halos.
 */
const TRACOS = [
  { largura: 7, alfa: 0.12, cor: '#b48cff' },
  { largura: 3.2, alfa: 0.45, cor: '#d9c8ff' },
  { largura: 1.3, alfa: 1, cor: '#ffffff' },
]

/** A broken halo that draws itself in over the avatar; chips float out of its gap. */
export const halo: Cena<P> = () => {
  const luz = brilho([235, 225, 255], 0.15)
  // White light would be lost on a bright cover.
  const sombra = brilho([18, 10, 40], 0.55)
  const lascas = varios(4, (i) => ({
    a: BRECHA.de + 0.16 * i + rnd(-0.03, 0.03),
    sai: rnd(5, 13),
    gira: rnd(-0.6, 0.6),
    len: rnd(0.07, 0.13),
    fase: rnd(0, TAU),
  }))

  return (ctx, f) => {
    const { t, p } = f
    const { av } = f.geo
    if (p.halo <= 0) return
    const [cx, cy] = [av.x, av.y - av.r - 9 + 1.5 * Math.sin(1.1 * t)]
    const [rx, ry] = [0.78 * av.r, 0.2 * av.r]
    const forca = (1 + 0.5 * p.fala + 1.5 * p.clarao) * (1 - 0.6 * p.mudo)
    desenharBrilho(ctx, sombra, cx, cy - 4, 2.2 * rx, 0.75 * p.halo)
    descobrirRosto(ctx, f)
    aditivo(ctx)
    desenharBrilho(ctx, luz, cx, cy, 2.2 * rx, 0.2 * p.halo * forca)

    ctx.lineCap = 'round'
    // The angle drawn so far, from the gap's far side round to its near side. At halo 0.5 it is
    // about 3.82: the first piece is whole, the second is cut there, and the loop breaks at the
    // third.
    const fim = BRECHA.ate + (TAU + BRECHA.de - BRECHA.ate) * p.halo
    for (const [de, ate] of PEDACOS) {
      if (de >= fim) break
      ctx.beginPath()
      ctx.ellipse(cx, cy, rx, ry, INCLINACAO, de, Math.min(ate, fim))
      for (const { largura, alfa, cor } of TRACOS) {
        // The cap keeps fala and clarao from raising the strokes; they still swell the glow above,
        // while mudo can dim both.
        opacidade(ctx, alfa * Math.min(1, forca))
        riscar(ctx, cor, largura)
      }
    }
    if (p.halo < 1) return

    opacidade(ctx, 0.85 * forca)
    for (const { a, sai, gira, len, fase } of lascas) {
      const angulo = a + 0.03 * Math.sin(0.7 * t + fase)
      const longe = sai + 2 * Math.sin(0.9 * t + fase)
      const x = cx + (rx + longe) * Math.cos(angulo)
      const y = cy + (ry + 0.4 * longe) * Math.sin(angulo) - 0.3 * longe
      const rumo = angulo + TAU / 4 + gira + 0.2 * Math.sin(t + fase)
      caminhoPor(ctx, [polar(x, y, -len * rx, rumo), polar(x, y, len * rx, rumo)])
      riscar(ctx, '#f5f0ff', 1.4)
    }
  }
}
