// What lies on the card itself: the opening darkness, the runes, the ring's drops and the embers.
import {
  aditivo,
  brilho,
  clamp01,
  comParadas,
  desenharBrilho,
  elipse,
  emissor,
  envelhecer,
  longeDoNome,
  normal,
  opacidade,
  type Passageiro,
  polar,
  type Rgb,
  retangulo,
  rgba,
  rnd,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Cena, Desenho } from '../../../tipos.ts'
import type { P } from './params.ts'

const RUNAS = 'ᛉᛏᚦᛟᚱᛞᛗᚨᛊᚲᛇᛒᚹᛜ'
const NO_ARCO = 12
const FONTE_DAS_RUNAS = '600 10px "Segoe UI Symbol", "Noto Sans Runic", serif'
const BREU: Rgb = [4, 0, 3]
const CARMIM: Rgb = [235, 30, 70]

/** Black, with a hole at the avatar that opens to past the corners. */
const escuridao: Desenho<P> = (ctx, { p: { escuro }, geo: { w, h, av } }) => {
  if (escuro <= 0.01) return
  // The square makes the hole open slowly at first: at `escuro` 0.5 its radius is 0.275 of the
  // card's diagonal, and at 0 it is 1.1 of it, past the farthest corner wherever on the card the
  // avatar sits.
  const aberto = (1 - escuro) ** 2 * 1.1 * Math.hypot(w, h)
  const sombra = comParadas(ctx.createRadialGradient(av.x, av.y, 0.6 * aberto, av.x, av.y, aberto + 40), [
    [0, rgba(BREU, 0.9 * Math.max(0, escuro - 0.35))],
    [1, rgba(BREU, Math.min(1, 1.4 * escuro))],
  ])
  retangulo(ctx, sombra, 0, 0, w, h)
}

/** An arc over the avatar that lights up from the left; each rune is born white-hot. */
function criarRunas(): Desenho<P> {
  const luz = brilho(CARMIM)
  const runas = varios(NO_ARCO, (i) => ({ ch: RUNAS.charAt(i), fase: rnd(0, TAU), atraso: i / NO_ARCO }))
  return (ctx, { t, p, geo: { av } }) => {
    aditivo(ctx)
    ctx.font = FONTE_DAS_RUNAS
    ctx.textAlign = 'center'
    ctx.textBaseline = 'middle'
    for (const [i, { ch, fase, atraso }] of runas.entries()) {
      const idade = p.runas - 0.7 * atraso
      // Delays grow along the arc, so once one rune is unborn the rest are too, and the loop can
      // end. Rune 6, with a delay of 0.5, appears when `runas` passes 0.35.
      if (idade <= 0) return
      // From -1.02 PI to 0.08 PI, which is over the top from left to right, with both ends
      // slightly below the avatar's middle; the sine rocks the whole arc.
      const angulo = Math.PI * (-1.02 + (1.1 * i) / (NO_ARCO - 1)) + 0.05 * Math.sin(0.25 * t)
      const [x, y] = polar(av.x, av.y, av.r + 27, angulo)
      const nasc = Math.max(0, 1 - idade / 0.5)
      const acesa = 0.34 + 0.14 * Math.sin(2 * t + fase) + 0.7 * nasc + 0.25 * p.fala
      const alfa = clamp01(idade / 0.3) * acesa * (1 - 0.7 * p.mudo)
      desenharBrilho(ctx, luz, x, y, 9 + 8 * nasc, 0.5 * alfa)
      opacidade(ctx, alfa)
      ctx.fillStyle = nasc > 0.2 ? '#ffe3ea' : '#ff5a7a'
      ctx.fillText(ch, x, y)
    }
  }
}

/** Each swells under the ring for `cresce` seconds, and falls; its place is told from the avatar. */
function criarGotas(): Desenho<P> {
  const gotas: (Passageiro & { x: number; y: number; vy: number; cresce: number })[] = []
  let proxima = 1.6
  return (ctx, f) => {
    const { dt, p, geo } = f
    const { av } = geo
    proxima -= dt
    if (proxima <= 0 && p.sangue > 0.95) {
      proxima = rnd(2.5, 5)
      // A quarter turn is straight down, so drops form within 0.7 radians of the ring's lowest
      // point. Measuring from the avatar lets them follow it if the layout moves.
      const [x, y] = polar(0, 0, av.r + 7, TAU / 4 + rnd(-0.7, 0.7))
      const cresce = rnd(0.5, 1)
      gotas.push({ x, y, vy: 0, vida: 0, cresce, dura: cresce + 0.9 })
    }
    // The runes before this leave blending additive, which would turn the dark drops into faint
    // light.
    normal(ctx)
    envelhecer(gotas, dt, (gota) => {
      // Speed builds only after the swelling ends. The 0.9 seconds left give a fall of about 57
      // pixels.
      if (gota.vida > gota.cresce) gota.vy += 140 * dt
      gota.y += gota.vy * dt
      const { vy, vida, cresce, dura } = gota
      const [x, y] = [av.x + gota.x, av.y + gota.y]
      const tam = 2.1 * Math.min(1, vida / cresce)
      opacidade(ctx, Math.min((dura - vida) / 0.4, 3 * longeDoNome(f, x, y)))
      // The drop lengthens with speed, up to 2.4 times `tam`, which it reaches at 84 pixels a
      // second.
      elipse(ctx, '#7a0716', x, y, 0.8 * tam, tam * (1 + Math.min(1.4, vy / 60)))
      elipse(ctx, 'rgba(255,120,140,.7)', x - 0.25 * tam, y - 0.3 * tam, 0.25 * tam)
    })
  }
}

function criarBrasas(): Desenho<P> {
  const [luz, miolo] = [brilho(CARMIM), brilho([255, 220, 230], 0.2)]
  const brasas: (Passageiro & { x: number; y: number; vy: number; r: number; fase: number })[] = []
  const emitir = emissor()
  return (ctx, { dt, p, q, geo: { w, h } }) => {
    // A rate multiplied by `dt`, so the number of embers doesn't depend on the frame rate: with
    // full blood and `particulas` at 1, 5 a second in silence and 21 at full speech.
    emitir((5 + 16 * p.fala) * q.particulas * p.sangue * dt, () => {
      const jeito = { vy: -rnd(18, 42), dura: rnd(2.5, 4.5), r: rnd(1, 2.4), fase: rnd(0, TAU) }
      brasas.push({ x: rnd(8, w - 8), y: h + 4, vida: 0, ...jeito })
    })
    aditivo(ctx)
    envelhecer(brasas, dt, (brasa, k) => {
      brasa.y += brasa.vy * dt
      brasa.x += 10 * Math.sin(2 * brasa.vida + brasa.fase) * dt
      // Zero at birth and at death, so embers neither pop in nor vanish suddenly.
      const alfa = Math.sin(Math.PI * k)
      desenharBrilho(ctx, luz, brasa.x, brasa.y, 3.4 * brasa.r, 0.65 * alfa)
      desenharBrilho(ctx, miolo, brasa.x, brasa.y, 1.1 * brasa.r, 0.5 * alfa)
    })
  }
}

export const frente: Cena<P> = () => {
  // The list's order is the painting order: the darkness goes first so that the rest shows over
  // it. The factories run once per scene, because each holds its own runes, drops or embers.
  const partes = [escuridao, criarRunas(), criarGotas(), criarBrasas()]
  return (ctx, f) => {
    for (const desenhar of partes) desenhar(ctx, f)
  }
}
