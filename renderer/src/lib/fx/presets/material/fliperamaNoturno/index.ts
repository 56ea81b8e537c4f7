// The cover as an arcade monitor, the frame as a neon tube, and every block as a sign.
import { aditivo, blocosDe, clamp01, criarGatilho, faseDe, opacidade, pick, rnd } from '../../../kit/index.ts'
import type { Cena, Ctx, Geo, Params, Preset } from '../../../tipos.ts'
import { css, gemea, material } from '../kit.ts'
import { FASES, type P } from './letreiros.ts'
import { pixelsComFisica } from './pixels.ts'
import { TELA } from './tela.glsl.ts'
import { tela2d } from './tela2d.ts'

const ENTRE_LAMPADAS = 12
const RECUO = 3
const INTRO_S = 4

const glitch = (p: Params<P>) => p.momento['glitch'] ?? 0

/** The bulb that stands so far along the frame, clockwise from its top left corner. */
function lampada(ctx: Ctx, { w, h }: Geo, s: number) {
  const acender = (x: number, y: number) => ctx.fillRect(x - 1.5, y - 1.5, 3, 3)
  if (s < w) acender(s, RECUO)
  else if (s < w + h) acender(w - RECUO, s - w)
  else if (s < 2 * w + h) acender(2 * w + h - s, h - RECUO)
  else acender(RECUO, 2 * (w + h) - s)
}

/** While its owner plays, lights chase round the frame. */
const placar: Cena<P> = () => (ctx, f) => {
  const { t, p, geo } = f
  const k = clamp01(p.jogando) * p.neon
  if (k < 0.01) return
  const { a, b } = faseDe(FASES, f)
  const apagada = css(a, 0.18 * k)
  const acesa = css(b, 0.95 * k)
  aditivo(ctx)
  for (let i = 0; i * ENTRE_LAMPADAS < 2 * (geo.w + geo.h); i++) {
    ctx.fillStyle = (i + Math.floor(8 * t)) % 3 ? apagada : acesa
    lampada(ctx, geo, i * ENTRE_LAMPADAS)
  }
  ctx.font = '700 9px "Press Start 2P", Consolas, monospace'
  ctx.textBaseline = 'top'
  ctx.fillStyle = css(b)
  opacidade(ctx, k * (0.75 + 0.25 * Math.sin(6 * t)))
  ctx.fillText('EM JOGO', 12, 10)
}

/** Draws nothing; jolts a few blocks as a glitch begins. */
const trancos: Cena<P> = () => {
  const comecou = criarGatilho(0.05)
  return (_ctx, f) => {
    if (!comecou(glitch(f.p))) return
    const blocos = blocosDe(f)
    for (let faltam = Math.min(3, blocos.length); faltam > 0; faltam--) {
      const bloco = pick(blocos)
      if (bloco) f.reacoes.deslocar(bloco, pick([-1, 1]) * rnd(3, 7), 160)
    }
  }
}

export const fliperamaNoturno = (): Preset<P> => ({
  params: { liga: 0, neon: 0, relogio: 0 },
  entrada(tl, _p, { tremer }) {
    tl.tween('relogio', { em: 0, para: INTRO_S, dura: INTRO_S, curva: 'linear' })
    tl.tween('liga', { em: 0.05, para: 1, dura: 0.45, curva: 'outQuart' })
    tl.chamar(0.08, () => tremer(1.2))
    // The tube strikes once before it holds.
    tl.tween('neon', { em: 0.5, para: 0.4, dura: 0.05 })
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
