// The dragon from above. Its parts are drawn for the compact card, nose up.
import {
  aditivo,
  brilho,
  caminhoPor,
  degradeLinear,
  desenharBrilho,
  desenharSprite,
  elipse,
  em,
  escalaDe,
  figura,
  LADOS,
  lembrar,
  normal,
  opacidade,
  type Ponto,
  polar,
  poligono,
  rgba,
  riscar,
  varios,
} from '../../../kit/index.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'
import { espelhado } from '../comum.ts'
import { ELOS, type Elo, type Espinha } from './espinha.ts'
import type { Fase } from './tema.ts'

const CRANIO = espelhado('M0-17Q5.5-18 5.5-13.5Q3.5-9 5-6Q9-4 9 1L12 5L7.5 5Q6 9 0 7')
const FOCINHO = espelhado('M1.5-14.5L3-13.5M1.2-11V-4Q2.5 1 7 1.5')
const JUBA = espelhado('M4-8L11-7L8-4Q15-3 19 4L13 3Q18 8 18 16L12 11Q13 17 9 23L6 15L0 22V0Z')
const CHIFRES = espelhado('M3.7 1.6Q11 11.5 7.4 22M7.5 9L13.5 13M8.4 15L12 20')
// biome-ignore format: shoulder, elbow and wrist
const BRACO: readonly Ponto[] = [[0, 0], [10, 4], [15, -3]]
/**
 * All three claws start at [15, -3], the wrist where `BRACO` ends; move one and the other must
 * follow.
 */
const GARRAS = new Path2D('M15-3L14.5-9M15-3L19.5-7.5M15-3L21.5-2.5')
const CAUDA = espelhado('M0-4Q7 2 7 13L4 9Q4 16 0 23Z')

/** The links that carry a pair of legs. */
const COM_PATAS = [6, 19]
const ULTIMO_COM_CRINA = 33
/** The half side of the head's and a link's pictures, and the radius that the link's is drawn for. */
const ALCANCE_DA_CABECA = 25
/**
 * The link's ellipse reaches 1.25 * 6 = 7.5 and its rim about 0.7 more, so 9 leaves it room.
 */
const ALCANCE_DO_ELO = 9
const RAIO_DO_ELO = 6
const TAMANHO_DA_CABECA = 1.15

/**
 * Painted from the back forward: mane, horns, skull, snout, eyes. The horns are stroked dark and
 * then thinner in the mane's colour, which leaves them an outline.
 */
function pintarCabeca(ctx: Ctx, { corpo, crina, olho, escura, meio }: Fase) {
  ctx.lineJoin = 'round'
  ctx.lineCap = 'round'
  ctx.fillStyle = degradeLinear(ctx, [0, -8], [0, 23], [0, rgba(corpo, 0.9)], [1, rgba(corpo, 0.35)])
  ctx.fill(JUBA)
  ctx.strokeStyle = escura
  ctx.lineWidth = 3.4
  ctx.stroke(CHIFRES)
  ctx.strokeStyle = rgba(crina, 0.95)
  ctx.lineWidth = 1.9
  ctx.stroke(CHIFRES)
  ctx.fillStyle = degradeLinear(ctx, [0, -17], [0, 8], [0, meio], [1, escura])
  ctx.fill(CRANIO)
  ctx.strokeStyle = rgba(corpo, 0.98)
  ctx.lineWidth = 1.6
  ctx.stroke(CRANIO)
  ctx.lineWidth = 0.8
  ctx.stroke(FOCINHO)
  aditivo(ctx)
  for (const lado of LADOS) {
    desenharBrilho(ctx, brilho(crina, 0.28), 4.4 * lado, -2.4, 6, 0.9)
    elipse(ctx, rgba(olho, 1), 4.4 * lado, -2.4, 1.2, 2.6, -0.6 * lado)
  }
}

function pintarElo(ctx: Ctx, { corpo, crina, escura, meio }: Fase, i: number) {
  const r = RAIO_DO_ELO
  const volume = degradeLinear(ctx, [-r, 0], [r, 0], [0, escura], [0.5, meio], [1, escura])
  elipse(ctx, volume, 0, 0, 0.92 * r, 1.25 * r)
  riscar(ctx, rgba(i % 3 === 0 ? crina : corpo, 0.95), 1.35)
  // biome-ignore format: one triangle
  if (i % 2 === 0) poligono(ctx, rgba(crina, 0.92), [[0, -0.4 * r], [-0.35 * r, 0.9 * r], [0.35 * r, 0.9 * r]])
}

/** Rims repeat every three links and scales every two: six pictures dress the whole body. */
const pintarFiguras = (fase: Fase) => ({
  cabeca: figura(ALCANCE_DA_CABECA, TAMANHO_DA_CABECA, (ctx) => pintarCabeca(ctx, fase)),
  elos: varios(6, (i) => figura(ALCANCE_DO_ELO, 1, (ctx) => pintarElo(ctx, fase, i))),
})

/**
 * The figures point up, towards negative y. A quarter turn on top of the link's angle makes the
 * nose point along that angle.
 */
const narizDe = ({ ang }: Elo) => ang + Math.PI / 2

/** Draws in a link's own frame. */
function noElo(ctx: Ctx, elo: Elo, escala: number, desenhar: () => void) {
  em(ctx, elo.x, elo.y, narizDe(elo), () => {
    ctx.scale(escala, escala)
    desenhar()
  })
}

/**
 * Only builds the path, one line for each side; the caller strokes it. The head's link is skipped,
 * and link 1 starts a new line so that the two sides aren't joined.
 */
function crinas(ctx: Ctx, espinha: Espinha, t: number, esc: number) {
  ctx.beginPath()
  for (const lado of LADOS) {
    for (const [i, { x, y, ang, r }] of espinha.entries()) {
      if (i < 1 || i > ULTIMO_COM_CRINA) continue
      // The edge stands off at a right angle to the body. Since the phase falls with `i`, the
      // ripple runs towards the tail, one wave in about 11 links.
      const ponto = polar(x, y, (1.18 * r + 2.8 * Math.sin(9 * t - 0.55 * i)) * esc, ang + (lado * Math.PI) / 2)
      ctx[i === 1 ? 'moveTo' : 'lineTo'](...ponto)
    }
  }
}

/** They paddle in turn. */
function patas(ctx: Ctx, remada: number, { corpo, escura }: Fase) {
  for (const lado of LADOS) {
    ctx.save()
    ctx.scale(lado, 1)
    // The frame is already mirrored, so the sign of `lado` sets the legs against each other: at a
    // sine of 1 one side turns by 0.6 and the other by -0.3.
    ctx.rotate(0.15 + 0.45 * lado * Math.sin(remada))
    ctx.strokeStyle = rgba(corpo, 0.95)
    ctx.lineWidth = 2
    ctx.stroke(GARRAS)
    // The arm comes after the claws and covers their roots. Its one path is stroked twice, leaving
    // a rim 1.1 wide round the dark core.
    caminhoPor(ctx, BRACO)
    riscar(ctx, rgba(corpo, 0.95), 4.6)
    riscar(ctx, escura, 2.4)
    ctx.restore()
  }
}

function bigodes(ctx: Ctx, t: number, { corpo }: Fase) {
  ctx.beginPath()
  for (const lado of LADOS) {
    // The bends sway while root and tip stay put; adding `lado` keeps the two whiskers out of
    // step.
    const onda = 4 * Math.sin(8 * t + lado)
    ctx.moveTo(4 * lado, -13)
    ctx.bezierCurveTo((16 + onda) * lado, -20, (24 - onda) * lado, -4, 22 * lado, 12)
  }
  riscar(ctx, rgba(corpo, 0.88), 1.2)
}

export function criarCorpo() {
  // Made once for each body and not in the frame function, so that it lasts from frame to frame.
  const figurasDe = lembrar(pintarFiguras)

  return (ctx: Ctx, { t, p, geo }: QuadroFx, espinha: Espinha, fase: Fase, alfa: number) => {
    const esc = escalaDe(geo.w)
    const figuras = figurasDe(fase)
    const halo = brilho(fase.corpo, 0.25)
    for (const [i, { x, y, r }] of espinha.entries()) {
      // Every second link is enough for the halo, as each glow reaches 3.3 radii. Speech lifts its
      // strength from 0.42 to 0.67.
      if (i % 2) desenharBrilho(ctx, halo, x, y, 3.3 * r * esc, alfa * (0.42 + 0.25 * p.fala))
    }
    ctx.lineCap = 'round'
    ctx.lineJoin = 'round'
    opacidade(ctx, alfa)
    crinas(ctx, espinha, t, esc)
    riscar(ctx, rgba(fase.crina, 0.78), 1.6 * esc)

    // The halo and the mane are drawn in whatever blend mode the caller has set; the solid body
    // needs the normal one.
    normal(ctx)
    // The tail's links are too small to touch.
    ctx.beginPath()
    // On an empty path the first lineTo acts as a moveTo, so the head's link needs no case of its
    // own.
    for (const { x, y } of espinha) ctx.lineTo(x, y)
    riscar(ctx, rgba(fase.corpo, 0.9), 2.4 * esc)
    ctx.fillStyle = rgba(fase.crina, 0.85)
    // From tail to head, so that each link lies over the one behind it. Link 0 is left out because
    // the head is drawn last, on top of everything.
    for (let i = ELOS - 1; i > 0; i--) {
      const [elo, pele] = [espinha[i], figuras.elos[i % figuras.elos.length]]
      if (!elo || !pele) continue
      // Takes the fill colour set before the loop, so nothing in the loop may change it before
      // this first pass.
      if (i === ELOS - 1) noElo(ctx, elo, esc, () => ctx.fill(CAUDA))
      // Before the link's own picture, which then hides the shoulders. Adding `i` gives the two
      // pairs different strokes.
      if (COM_PATAS.includes(i)) noElo(ctx, elo, esc, () => patas(ctx, 6 * t + i, fase))
      // The picture's half side is 1.5 times the radius it is drawn for, so a link of radius 4
      // needs 6 to come out at its true size.
      desenharSprite(ctx, pele, elo.x, elo.y, (ALCANCE_DO_ELO / RAIO_DO_ELO) * elo.r * esc, narizDe(elo), 0.88 * alfa)
    }
    // The whiskers go first, so that their roots vanish under the head.
    noElo(ctx, espinha[0], TAMANHO_DA_CABECA * esc, () => {
      bigodes(ctx, t, fase)
      desenharBrilho(ctx, figuras.cabeca, 0, 0, ALCANCE_DA_CABECA, alfa)
    })
  }
}
