// The metalwork: links, rings and the padlock.
import {
  caminhoElipse,
  degradeLinear,
  desenharSprite,
  elipse,
  em,
  encher,
  figura,
  riscar,
  type Sprite,
} from '../../../kit/index.ts'
import type { Ctx } from '../../../tipos.ts'
import type { No } from './corda.ts'
import type { Fase } from './tema.ts'

/** Links are drawn for a spacing of 1. They are longer than that, so that neighbours overlap. */
const MEIO_ELO = 0.775
const MEIA_LARGURA = 0.39
/**
 * How far a sprite reaches from its centre, in link spacings. The widest stroke on the oval, the
 * 0.42 shadow, ends at 0.775 + 0.21 = 0.985, so 1.05 leaves a margin; a longer or thicker link
 * needs a larger value.
 */
const ALCANCE_DO_ELO = 1.05
const SOMBRA = 'rgba(0,0,0,0.42)'

/**
 * Closed, the legs end 2 below the body's top edge, and the body is painted afterwards, which
 * hides their ends.
 */
const ALCA = new Path2D('M-9 2V-7A9 9 0 0 1 9-7V2')
const FECHADURA = new Path2D('M-1.6 4.77A3.2 3.2 0 1 1 1.6 4.77L2.4 10H-2.4Z')

function caminhoDeBarra(ctx: Ctx, meia: number, y = 0) {
  ctx.lineCap = 'round'
  ctx.beginPath()
  ctx.moveTo(-meia, y)
  ctx.lineTo(meia, y)
}

function eloDeFrente(ctx: Ctx, { escuro, meio, claro }: Fase) {
  caminhoElipse(ctx, 0, 0, MEIO_ELO, MEIA_LARGURA)
  riscar(ctx, escuro, 0.36)
  riscar(ctx, meio, 0.22)
  ctx.beginPath()
  ctx.ellipse(0, -0.03, MEIO_ELO - 0.06, MEIA_LARGURA - 0.06, 0, 1.05 * Math.PI, 1.95 * Math.PI)
  riscar(ctx, claro, 0.08)
}

function eloDeLado(ctx: Ctx, { escuro, meio, claro }: Fase, L: number) {
  // Measures here are fractions of the spacing, so 1 / L is one pixel: at L = 20 the bar's half
  // length is 0.775 - 0.05 = 0.725, and the round cap adds half the stroke to that.
  caminhoDeBarra(ctx, MEIO_ELO - 1 / L)
  riscar(ctx, escuro, 0.44)
  riscar(ctx, meio, 0.28)
  caminhoDeBarra(ctx, MEIO_ELO - 2 / L, -0.1)
  riscar(ctx, claro, 0.08)
}

function argola(ctx: Ctx, { escuro, meio, claro }: Fase, L: number) {
  elipse(ctx, 'rgba(0,0,0,0.5)', 1.5 / L, 2.5 / L, 0.55)
  caminhoElipse(ctx, 0, 0, 0.45)
  riscar(ctx, escuro, 0.36)
  riscar(ctx, meio, 0.22)
  elipse(ctx, claro, 0, 0, 0.12)
}

/** The pictures of a chain whose links lie `L` apart. */
export function forjar(fase: Fase, L: number) {
  const peca = (pintar: (ctx: Ctx) => void) => figura(ALCANCE_DO_ELO, L, pintar)
  return {
    L,
    deFrente: peca((ctx) => eloDeFrente(ctx, fase)),
    deLado: peca((ctx) => eloDeLado(ctx, fase, L)),
    argola: peca((ctx) => argola(ctx, fase, L)),
    sombraDeFrente: peca((ctx) => {
      caminhoElipse(ctx, 0, 0, MEIO_ELO, MEIA_LARGURA)
      riscar(ctx, SOMBRA, 0.42)
    }),
    sombraDeLado: peca((ctx) => {
      caminhoDeBarra(ctx, MEIO_ELO - 1 / L)
      riscar(ctx, SOMBRA, 0.5)
    }),
  }
}

type Pecas = ReturnType<typeof forjar>

/** The even links are seen from the front; the odd ones from the side, passing through them. */
export function desenharCorrentes(ctx: Ctx, correntes: readonly (readonly No[])[], pecas: Pecas, esc: number): void {
  function passada(elo: Sprite, paridade: number, dx = 0, dy = 0) {
    for (const pts of correntes) {
      for (const [k, a] of pts.entries()) {
        // A link lies between a point and the next, so the last point starts none. Parity comes
        // from the point's own `i`, not its place `k`: a list that starts at i = 3 begins with a
        // side link.
        const b = pts[k + 1]
        if (!b || a.i % 2 !== paridade) continue
        const giro = Math.atan2(b.y - a.y, b.x - a.x)
        desenharSprite(ctx, elo, (a.x + b.x) / 2 + dx, (a.y + b.y) / 2 + dy, ALCANCE_DO_ELO * pecas.L, giro)
      }
    }
  }
  // Both shadow passes come first, or the shadow of one link would fall on the metal of another.
  // The offset is added to the midpoint and not turned with the link, so the shadows all lean the
  // same way.
  passada(pecas.sombraDeFrente, 0, 3 * esc, 5 * esc)
  passada(pecas.sombraDeLado, 1, 3 * esc, 5 * esc)
  passada(pecas.deFrente, 0)
  passada(pecas.deLado, 1)
}

export function desenharArgola(ctx: Ctx, x: number, y: number, { argola, L }: Pecas, escala = 1): void {
  desenharSprite(ctx, argola, x, y, ALCANCE_DO_ELO * L * escala)
}

function caminhoDoCorpo(ctx: Ctx, dx = 0, dy = 0) {
  ctx.beginPath()
  ctx.roundRect(-15 + dx, -9 + dy, 30, 26, 6)
}

/** `abre` lifts the shackle and swings it on its right leg. */
export function desenharCadeado(
  ctx: Ctx,
  { x, y, rot, escala, abre }: Record<'x' | 'y' | 'rot' | 'escala' | 'abre', number>,
  { escuro, meio, claro }: Fase,
): void {
  em(ctx, x, y, rot, () => {
    ctx.scale(escala, escala)
    caminhoDoCorpo(ctx, 3, 5)
    encher(ctx, 'rgba(0,0,0,0.45)')

    // The origin moves to the right leg and turns there, then the translate takes it back by 9, so
    // the shackle pivots on that leg. At `abre` = 1 it has risen 7 and turned half a radian
    // anticlockwise.
    em(ctx, 9, -9 - 7 * abre, -0.5 * abre, () => {
      ctx.translate(-9, 0)
      for (const [tinta, largura] of [
        [escuro, 6.2],
        [meio, 4],
        [claro, 1],
      ] as const) {
        ctx.strokeStyle = tinta
        ctx.lineWidth = largura
        ctx.stroke(ALCA)
      }
    })

    caminhoDoCorpo(ctx)
    encher(ctx, degradeLinear(ctx, [-15, -9], [15, 17], [0, claro], [0.35, meio], [1, escuro]))
    riscar(ctx, escuro, 1.4)
    ctx.fillStyle = '#050407'
    ctx.fill(FECHADURA)
    for (const rx of [-11, 11]) for (const ry of [-5, 13]) elipse(ctx, claro, rx, ry, 1.1)
  })
}
