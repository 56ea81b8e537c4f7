// The cover as an arcade monitor, the frame as a neon tube, and every block as a sign.
import { aditivo, clamp01, darTrancos, faseDe, inicioDe, naVolta, opacidade, retangulo } from '../../../kit/index.ts'
import type { Cena, Params, Preset } from '../../../tipos.ts'
import { css, gemea, material } from '../kit.ts'
import { FASES, type P } from './letreiros.ts'
import { pixelsComFisica } from './pixels.ts'
import { TELA } from './tela.glsl.ts'
import { tela2d } from './tela2d.ts'

const ENTRE_LAMPADAS = 12
const RECUO = 3
const INTRO_S = 4

const glitch = (p: Params<P>) => p.momento['glitch'] ?? 0

/** While its owner plays, lights chase round the frame. */
const placar: Cena<P> = () => (ctx, f) => {
  const { t, p, geo } = f
  const k = clamp01(p.jogando) * p.neon
  if (k < 0.01) return
  const { a, b } = faseDe(FASES, f)
  const apagada = css(a, 0.18 * k)
  const acesa = css(b, 0.95 * k)
  const moldura = { x: 0, y: 0, w: geo.w, h: geo.h }
  aditivo(ctx)
  // Walks the perimeter in steps of ENTRE_LAMPADAS: a card of 344 by 500 has 1688 to go round and
  // gets 141 lamps.
  for (let i = 0; i * ENTRE_LAMPADAS < 2 * (geo.w + geo.h); i++) {
    const [x, y] = naVolta(moldura, i * ENTRE_LAMPADAS, -RECUO)
    // One lamp in three is lit. The count goes up eight times a second, and each time the light
    // passes to the lamp with the next lower i.
    retangulo(ctx, (i + Math.floor(8 * t)) % 3 ? apagada : acesa, x - 1.5, y - 1.5, 3, 3)
  }
  ctx.font = '700 9px "Press Start 2P", Consolas, monospace'
  ctx.textBaseline = 'top'
  ctx.fillStyle = css(b)
  opacidade(ctx, k * (0.75 + 0.25 * Math.sin(6 * t)))
  ctx.fillText('EM JOGO', 12, 10)
}

/** Draws nothing; jolts a few blocks as a glitch begins. */
const trancos: Cena<P> = () => {
  // Made once per mount rather than per frame, since telling a beginning from a glitch that is
  // still running takes memory of earlier frames.
  const comecou = inicioDe('glitch')
  return (_ctx, f) => {
    if (comecou(f)) darTrancos(f, [3, 7], 160)
  }
}

export const fliperamaNoturno = (): Preset<P> => ({
  params: { liga: 0, neon: 0, relogio: 0 },
  entrada(tl, _p, { tremer }) {
    // The end value equals the duration and the curve is linear, so relogio reads as real seconds.
    // The signs are timed against it: number i starts at 0.62 + 0.07 * i, so a sign past number 48
    // would have its turn after the clock stops at 4.
    tl.tween('relogio', { em: 0, para: INTRO_S, dura: INTRO_S, curva: 'linear' })
    tl.tween('liga', { em: 0.05, para: 1, dura: 0.45, curva: 'outQuart' })
    tl.chamar(0.08, () => tremer(1.2))
    // The tube strikes once before it holds.
    tl.tween('neon', { em: 0.5, para: 0.4, dura: 0.05 })
    // The frame flashes to 0.4, goes dark again and then rises to 1, so these three tweens have to
    // keep their order and not overlap.
    tl.tween('neon', { em: 0.58, para: 0, dura: 0.05 })
    tl.tween('neon', { em: 0.66, para: 1, dura: 0.12 })
  },
  camadas: [
    material({
      frag: TELA,
      uniformes(p, f) {
        const { a, b, ceu } = faseDe(FASES, f)
        return { uLiga: p.liga, uNeon: p.neon, uGlitch: glitch(p), uRelogio: p.relogio, uA: a, uB: b, uCeu: ceu }
      },
    }),
    gemea(tela2d),
    { tipo: 'canvas', cena: placar },
    { tipo: 'canvas', slot: 'fora', cena: pixelsComFisica() },
    { tipo: 'canvas', cena: trancos },
  ],
})
