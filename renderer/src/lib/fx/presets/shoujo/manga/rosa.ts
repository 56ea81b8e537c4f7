/*
 * Paints a rose into a square picture, from back to front: leaves, three rings of petals from the
 * widest to the narrowest, and a spiral for the heart. Each part is drawn round the origin and
 * turned into place. The picture's name holds the two phase colours that the painting uses; a
 * further colour used here would have to join that name.
 */
import {
  caminhoCurva,
  caminhoPor,
  degradeLinear,
  em,
  encher,
  polar,
  rgb,
  riscar,
  type Sprite,
  sprite,
  TAU,
} from '../../../kit/index.ts'
import type { Ctx } from '../../../tipos.ts'
import type { Fase } from './fases.ts'

const FOLHAS = [
  { giro: 2.3, comprimento: 50 },
  { giro: 0.6, comprimento: 44 },
  { giro: -2.6, comprimento: 40 },
]

/** From the outside in. */
const COROAS = [
  { petalas: 6, r: 34, giro: 0.1 },
  { petalas: 5, r: 25, giro: 0.75 },
  { petalas: 4, r: 16, giro: 0.3 },
]

const PASSO_DA_ESPIRAL = 0.15

/**
 * Drawn along the x axis, starting 18 from the centre so that the petals hide the stalk end. The
 * caller's rotation gives it its direction.
 */
function folha(ctx: Ctx, comprimento: number, tinta: string) {
  const meio = 18 + comprimento / 2
  caminhoCurva(ctx, [18, 0], [meio, -0.32 * comprimento], [18 + comprimento, 0])
  ctx.quadraticCurveTo(meio, 0.32 * comprimento, 18, 0)
  encher(ctx, '#fff')
  riscar(ctx, tinta, 1.6)
  caminhoPor(ctx, [
    [20, 0],
    [16 + 0.95 * comprimento, 0],
  ])
  riscar(ctx, tinta, 0.9)
}

/**
 * Points up, toward negative y, with its base near the origin, so turning the canvas is enough to
 * make a ring.
 */
function petala(ctx: Ctx, r: number, { rosa, tinta }: Fase) {
  ctx.beginPath()
  ctx.moveTo(-0.55 * r, -0.15 * r)
  ctx.bezierCurveTo(-0.75 * r, -1.05 * r, 0.75 * r, -1.05 * r, 0.55 * r, -0.15 * r)
  ctx.quadraticCurveTo(0, 0.12 * r, -0.55 * r, -0.15 * r)
  encher(ctx, degradeLinear(ctx, [0, -r], [0, 0], [0, '#fff'], [1, rgb(rosa)]))
  riscar(ctx, rgb(tinta), 1.5)
}

/** An inked rose on three leaves. */
export const spriteRosa = (fase: Fase): Sprite =>
  sprite(`rosa${fase.rosa}/${fase.tinta}`, 120, (ctx, tam) => {
    ctx.translate(tam / 2, tam / 2)
    ctx.lineJoin = 'round'
    ctx.lineCap = 'round'
    for (const { giro, comprimento } of FOLHAS) em(ctx, 0, 0, giro, () => folha(ctx, comprimento, rgb(fase.tinta)))
    for (const { petalas, r, giro } of COROAS) {
      for (let j = 0; j < petalas; j++) em(ctx, 0, 0, giro + (j / petalas) * TAU, () => petala(ctx, r, fase))
    }
    ctx.beginPath()
    // The spiral makes 2.3 turns. On the empty path the first lineTo acts as a moveTo, so no line
    // runs in from the centre.
    for (let a = 0; a < 4.6 * Math.PI; a += PASSO_DA_ESPIRAL) {
      const [x, y] = polar(0, 0, 1.5 + 1.25 * a, a)
      ctx.lineTo(x, 0.85 * y)
    }
    riscar(ctx, rgb(fase.tinta), 1.4)
  })
