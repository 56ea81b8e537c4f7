// The oni's mask. Its shapes are the right half of it, round the point between the eyes.
import {
  aditivo,
  brilho,
  clamp01,
  degradeLinear,
  desenharBrilho,
  desenharSprite,
  LADOS,
  normal,
  opacidade,
  type Ponto,
  reduzirSemSerrilhar,
  rgba,
  sprite,
} from '../../../kit/index.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'
import { espelhado } from '../comum.ts'
import type { Fase } from './tema.ts'

const CHIFRES = espelhado('M16-2C26-18 42-32 36-50C30-34 18-24 10-8Z')
const ANEIS_DOS_CHIFRES = espelhado('M19-20.5Q22.5-16 26.5-16M24-26.5Q27-23 31.5-23M29-33.5Q31-31 35-31')
const JUBA = espelhado(
  'M0-27L5-21L11-26L13-18Q25-19 34-14L28-10Q37-6 42 2L33 1Q39 9 39 19L32 14Q35 24 30 34L26 26Q25 35 18 41L0 30Z',
)
const ROSTO = espelhado('M0-17Q13-18 21-11Q27-5 25 4L28 11Q27 18 23 21Q22 33 11 40Q6 44 0 44')
const FEICOES = espelhado(
  [
    'M2.5 1Q9-7 24-8', // brow
    'M2-4Q3-9 7-12', // frown
    'M3 4Q3 9 7 13Q6 16.5 3 15.5Q1.5 17 0 17', // nose
    'M10 9Q18 10 23 6', // cheekbone
    'M9 14Q17 14 20 20', // snarl
    'M0 38.5Q4 38.5 6 37', // chin
  ].join(''),
)
const BOCA = espelhado('M0 22Q9 22.5 18 18.5Q18 28 11 32Q6 34 0 34')
const PRESAS = espelhado(
  [
    'M8 21.7L12 20.7Q12 26 9.5 29.5Z',
    'M12 31.5L16 28Q20 22 18.5 14.5Q16.5 23 12 31.5Z',
    'M.4 22H3.6V25H.4ZM4.3 22L7.3 21.8V24.6L4.3 25Z',
    'M.4 34V31.4H3.6V33.9ZM4.3 33.8V31.2L7.3 30.7V33.2Z',
  ].join(''),
)
const OLHO = new Path2D('M-7 1.5Q0-4.5 8-2Q1 3.5-7 1.5Z')

/** Half the side of the square that holds the mask. */
const ALCANCE = 54
const LADO_DO_SPRITE = 256
/** The cover that it is drawn for. It grows and shrinks with the moon, so that its horns stay in a miniature. */
const CAPA_PX = 112

function pintarRosto(ctx: Ctx, { cor, secundaria, escura, meio, clara }: Fase) {
  ctx.lineJoin = 'round'
  ctx.lineCap = 'round'
  ctx.fillStyle = escura
  ctx.fill(JUBA)
  ctx.fill(CHIFRES)
  ctx.strokeStyle = rgba(cor, 0.9)
  ctx.lineWidth = 1.2
  ctx.stroke(CHIFRES)
  ctx.lineWidth = 0.7
  ctx.stroke(ANEIS_DOS_CHIFRES)

  ctx.fillStyle = degradeLinear(ctx, [0, -17], [0, 44], [0, escura], [0.45, meio], [1, escura])
  ctx.fill(ROSTO)
  ctx.lineWidth = 1
  ctx.stroke(ROSTO)
  ctx.stroke(FEICOES)

  // A fire burns behind the teeth.
  ctx.fillStyle = degradeLinear(ctx, [0, 19], [0, 34], [0, escura], [0.55, rgba(cor, 0.8)], [1, rgba(secundaria, 0.9)])
  ctx.fill(BOCA)
  ctx.stroke(BOCA)
  ctx.fillStyle = clara
  ctx.fill(PRESAS)
}

const spriteDoRosto = (fase: Fase) =>
  sprite(`oni${fase.cor}`, LADO_DO_SPRITE, (ctx, lado) => {
    const escala = lado / (2 * ALCANCE)
    ctx.setTransform(escala, 0, 0, escala, lado / 2, lado / 2)
    pintarRosto(ctx, fase)
  })

/** Toward the pointer, or slowly from side to side. */
const olharDe = ({ t, mouse, geo }: QuadroFx): Ponto =>
  mouse.dentro ? [clamp01(mouse.x / geo.w) - 0.5, clamp01(mouse.y / geo.h) - 0.3] : [0.2 * Math.sin(0.8 * t), 0]

export function desenharMascara(ctx: Ctx, f: QuadroFx, fase: Fase, [x, y]: Ponto, k: number): void {
  const { fala } = f.p
  const escala = f.geo.capa / CAPA_PX
  ctx.save()
  ctx.translate(x, y)
  ctx.scale(escala, escala)
  normal(ctx)
  reduzirSemSerrilhar(ctx)
  desenharSprite(ctx, spriteDoRosto(fase), 0, 0, ALCANCE, 0, 0.96 * k)

  aditivo(ctx)
  desenharBrilho(ctx, brilho(fase.secundaria, 0.25), 0, 28, 20, 0.55 * fala * k)
  const [ox, oy] = olharDe(f)
  const aceso = (0.75 + 0.4 * fala) * k
  opacidade(ctx, aceso)
  ctx.fillStyle = fase.clara
  for (const lado of LADOS) {
    ctx.save()
    ctx.transform(lado, 0, 0, 1, 13 * lado + 4 * ox, 2 + 3 * oy)
    desenharBrilho(ctx, brilho(fase.cor, 0.2), 0, 0, 14, aceso)
    ctx.fill(OLHO)
    desenharBrilho(ctx, brilho(fase.secundaria, 0.2), 0, -0.5, 9, 0.8 * aceso)
    ctx.restore()
  }
  ctx.restore()
}
