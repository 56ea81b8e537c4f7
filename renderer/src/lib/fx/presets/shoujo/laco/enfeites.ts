// The sparkles and hearts that the flash, the bow and the wand shed.
import {
  aditivo,
  BRANCO,
  chance,
  desenharSprite,
  emissor,
  envelhecer,
  escalaDe,
  falaDe,
  mover,
  normal,
  type Ponto,
  pick,
  polar,
  rnd,
  spriteCoracao,
  spriteKira,
  TAU,
} from '../../../kit/index.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'
import type { Fase } from './fases.ts'

interface Kira {
  x: number
  y: number
  vx: number
  vy: number
  r: number
  rot: number
  vida: number
  dura: number
  /**
   * Picks the gold sprite whatever the size.
   */
  ouro: boolean
}

interface Coracao {
  /** The middle of its sway. */
  x: number
  y: number
  vy: number
  r: number
  fase: number
  vida: number
  dura: number
}

const MAX_KIRAS = 80
const MAX_CORACOES = 14
/** The wand leaves a sparkle this often along its stroke, before the card's scale. */
const PASSO_DA_VARINHA = 9

/**
 * Owns the two particle lists and the wand's last sample. Movement and ageing happen inside the
 * two drawing functions, so each must run just once a frame; a second call would double the speed.
 */
export function criarEnfeites() {
  const kiras: Kira[] = []
  const coracoes: Coracao[] = []
  const soltarKiras = emissor()
  const soltarCoracoes = emissor()
  let varinha: Ponto | null = null

  function estrela(
    x: number,
    y: number,
    esc: number,
    { r = rnd(3, 8), v = 0, ouro = false, dura = rnd(0.7, 1.5) } = {},
  ) {
    // At the cap a new sparkle is dropped, and those already alive are left alone.
    if (kiras.length >= MAX_KIRAS) return
    const [vx, vy] = polar(0, 0, v * esc, rnd(0, TAU))
    kiras.push({ x, y, vx, vy, r: r * esc, rot: rnd(-0.3, 0.3), vida: 0, dura, ouro })
  }

  function coracao(x: number, y: number, sobe: number, r: number, dura: number) {
    if (coracoes.length < MAX_CORACOES) coracoes.push({ x, y, vy: -sobe, r, fase: rnd(0, TAU), vida: 0, dura })
  }

  /** What rises from the tied bow and twinkles beside its tails. */
  function soltarDoLaco(f: QuadroFx) {
    const { w, h } = f.geo
    const esc = escalaDe(w)
    const fala = falaDe(f)
    const parte = f.q.particulas * f.dt
    // `parte` holds the frame's time, so this is a rate per second: 3 in silence and 17 when
    // `fala` is 1, with the other factors at 1.
    soltarKiras((3 + 14 * fala) * f.p.intensidade * parte, () => {
      // Just over half twinkle around the bow; the others appear 4 to 24 scaled pixels outside the
      // card's left or right edge.
      if (chance(0.55)) estrela(w / 2 + rnd(-60, 60) * esc, rnd(-36, 22) * esc, esc)
      else estrela(w / 2 + pick([-1, 1]) * (w / 2 + rnd(4, 24) * esc), rnd(0, 0.45 * h), esc, { r: rnd(2.5, 6) })
    })
    // The last argument is the room left under the cap, which `coracao` checks again for itself.
    soltarCoracoes(
      (0.5 + 2.2 * fala) * parte,
      () => coracao(w / 2 + rnd(-40, 40) * esc, rnd(-6, 8) * esc, rnd(16, 30) * esc, rnd(4, 7) * esc, rnd(2.2, 3.4)),
      MAX_CORACOES - coracoes.length,
    )
  }

  function seguirVarinha({ mouse }: QuadroFx, esc: number) {
    // Leaving clears the sample, so coming back elsewhere does not draw a line of sparkles across
    // the gap.
    varinha = mouse.dentro ? (varinha ?? [mouse.x, mouse.y]) : null
    if (!varinha) return
    const [x, y] = varinha
    const [dx, dy] = [mouse.x - x, mouse.y - y]
    // At scale 1 a stroke of 20 pixels gives 2 sparkles, and one of 50 gives 4 instead of 5,
    // spread over the whole stroke.
    const n = Math.min(4, Math.floor(Math.hypot(dx, dy) / (PASSO_DA_VARINHA * esc)))
    // The sample stays until the stroke is long enough, so a slow hand leaves a trail too.
    if (!n) return
    for (let j = 1; j <= n; j++) {
      const jeito = { r: rnd(2.5, 6), v: rnd(5, 25), dura: rnd(0.4, 0.8), ouro: chance(0.3) }
      estrela(x + (dx * j) / n, y + (dy * j) / n, esc, jeito)
    }
    if (chance(0.06)) coracao(mouse.x, mouse.y, rnd(20, 34) * esc, rnd(3.5, 5.5) * esc, rnd(1.2, 1.8))
    varinha = [mouse.x, mouse.y]
  }

  function desenharCoracoes(ctx: Ctx, dt: number, esc: number, fase: Fase) {
    const spr = spriteCoracao(fase.coracao)
    normal(ctx)
    envelhecer(coracoes, dt, (coracao, k) => {
      const { x, r, vida } = coracao
      coracao.fase += 2.2 * dt
      coracao.y += coracao.vy * dt
      const balanco = Math.sin(coracao.fase)
      // A small pop: the heart grows from 0.5 to 1.1 in a quarter of a second, then shrinks to 1
      // over the next tenth.
      const pulo = vida < 0.25 ? 0.5 + (0.6 * vida) / 0.25 : 1.1 - Math.min(0.1, vida - 0.25)
      // Fades in over the same quarter second, then out slowly at first: 0.75 is left when `k` is
      // 0.5.
      const alfa = Math.min(1, 4 * vida) * (1 - k * k)
      desenharSprite(ctx, spr, x + 7 * esc * balanco, coracao.y, r * pulo, 0.2 * balanco, alfa)
    })
  }

  function desenharKiras(ctx: Ctx, dt: number, esc: number, fase: Fase) {
    const [dourada, branca, colorida] = [spriteKira(fase.ouro), spriteKira(BRANCO), spriteKira(fase.kira)]
    // Drag for this frame: 0.02 seconds keeps 0.956 of the speed.
    const freio = 1 - 2.2 * dt
    aditivo(ctx)
    envelhecer(kiras, dt, (kira, k) => {
      mover(kira, dt)
      kira.vx *= freio
      // The drag balances the pull downwards, so a sparkle ends up sinking at about 8 / 2.2 = 3.6
      // pixels a second at scale 1.
      kira.vy = kira.vy * freio + 8 * esc * dt
      const luz = Math.sin(Math.PI * k)
      // `r` was scaled when the sparkle was made, so the limit is scaled as well. Small ones are
      // white.
      const comum = kira.r < 3.5 * esc ? branca : colorida
      desenharSprite(
        ctx,
        kira.ouro ? dourada : comum,
        kira.x,
        kira.y,
        kira.r * (0.4 + 0.8 * luz),
        kira.rot + 0.6 * k,
        luz,
      )
    })
  }

  return { estrela, soltarDoLaco, seguirVarinha, desenharCoracoes, desenharKiras }
}
