// Satin: a ribbon that twists, and a bow.
import type { Ctx } from '../tipos.ts'
import { misturar, type Rgb, rgb } from './cores.ts'
import type { Ponto } from './numeros.ts'
import { caminhoCurva, caminhoPor, degradeLinear, encher, opacidade, riscar } from './pincel.ts'

/**
 * Each stretch of ribbon takes `frente` or `verso` as its base, and `brilho` is mixed over it
 * where light falls.
 */
export interface CoresDaFita {
  frente: Rgb
  verso: Rgb
  brilho: Rgb
}

/** The front shows where the twist's cosine is positive; `alfa` is that of the stretch that starts here. */
export type PontoDaFita = readonly [x: number, y: number, torcao: number, alfa?: number]

const SOMBRA: Rgb = [30, 0, 30]
/** Above this alpha a stretch reaches under the next, which closes their seam; below it, that would show as a rib. */
const COSTURA_VISIVEL = 0.8
/** How far, as a part of its length. */
const COSTURA = 0.15

const entre = ([x, y]: Ponto, [ateX, ateY]: Ponto, k: number): Ponto => [x + (ateX - x) * k, y + (ateY - y) * k]

/**
 * Each section's direction runs from the previous point to the next; an end point stands in for
 * its missing neighbour. The edges lie `meia` to either side, at right angles to it: heading right
 * with `meia` 10, `esquerda` is at y + 10 and `direita` at y - 10.
 */
function secoesDe(pontos: readonly PontoDaFita[], largura: number, afinar: number) {
  return pontos.map((ponto, i) => {
    const [x, y, torcao, alfa = 1] = ponto
    const [ax, ay] = pontos[i - 1] ?? ponto
    const [bx, by] = pontos[i + 1] ?? ponto
    const face = Math.cos(torcao)
    // The 0.12 floor keeps a thin strip visible where the ribbon is edge-on and the cosine is 0.
    const meia = (largura / 2) * Math.max(0.12, Math.abs(face)) * (i === pontos.length - 1 ? afinar : 1)
    // Where the neighbours coincide the length is 0; dividing by 1 then puts both edges on the
    // point instead of giving NaN.
    const k = meia / (Math.hypot(bx - ax, by - ay) || 1)
    const esquerda: Ponto = [x - (by - ay) * k, y + (bx - ax) * k]
    const direita: Ponto = [x + (by - ay) * k, y - (bx - ax) * k]
    // The sixth power keeps the sheen to where the ribbon is nearly flat to the viewer, on either
    // side; the result stays between 0 and 1.
    const luz = face ** 6 * (0.5 + 0.5 * Math.sin(2 * torcao + 0.6))
    const centro: Ponto = [x, y]
    return { centro, alfa, esquerda, direita, luz, deFrente: face >= 0 }
  })
}

export function desenharFita(
  ctx: Ctx,
  pontos: readonly PontoDaFita[],
  largura: number,
  cores: CoresDaFita,
  alfa = 1,
  { fimEmV = false } = {},
): void {
  if (pontos.length < 2 || alfa <= 0.01) return
  const secoes = secoesDe(pontos, largura, fimEmV ? 1 : 0.75)
  const trechos = secoes.slice(1).map((ate, i) => ({ de: secoes[i] ?? ate, ate }))
  ctx.save()
  ctx.lineJoin = 'round'
  for (const { de, ate } of trechos) {
    const [cor, reflete] = de.deFrente ? [cores.frente, 0.9] : [cores.verso, 0.35]
    // At most 0.85 of the sheen's colour goes in, so the side's own colour still shows.
    const sob = (luz: number) => rgb(misturar(cor, cores.brilho, Math.min(0.85, luz * reflete)))
    const ultimo = ate === secoes.at(-1)
    // At alpha 0.9 the edges run to 1.15 of the stretch. The gradient holds its end colour past
    // `ate`, and the next stretch is painted over the excess.
    const fim = !ultimo && alfa * de.alfa > COSTURA_VISIVEL ? 1 + COSTURA : 1
    // The notch's tip sits 35% along the last stretch, between its two far corners, which makes
    // the V.
    const entalhe = fimEmV && ultimo ? [entre(de.centro, ate.centro, 0.35)] : []
    opacidade(ctx, alfa * de.alfa)
    caminhoPor(ctx, [
      de.esquerda,
      entre(de.esquerda, ate.esquerda, fim),
      ...entalhe,
      entre(de.direita, ate.direita, fim),
      de.direita,
    ])
    encher(ctx, degradeLinear(ctx, de.centro, ate.centro, [0, sob(de.luz)], [1, sob(ate.luz)]))
  }
  ctx.strokeStyle = rgb(misturar(cores.verso, SOMBRA, 0.45), 0.55)
  ctx.lineWidth = 0.8
  // The edges come after all the fills, or the overlapping stretches would cover them. One path
  // for each alpha needs only one stroke.
  for (const [opaco, iguais] of Map.groupBy(trechos, ({ de }) => de.alfa)) {
    opacidade(ctx, alfa * opaco)
    ctx.beginPath()
    for (const { de, ate } of iguais) {
      for (const lado of ['esquerda', 'direita'] as const) {
        ctx.moveTo(...de[lado])
        ctx.lineTo(...ate[lado])
      }
    }
    ctx.stroke()
  }
  ctx.restore()
}

/** The right loop of a bow, `l` long and `a` high. */
function alca(ctx: Ctx, r: number, l: number, a: number, { frente, verso, brilho }: CoresDaFita, escura: Rgb) {
  const clara = rgb(misturar(frente, brilho, 0.7))
  ctx.beginPath()
  // The loop starts and ends at 0.3r, inside the knot's half width of 0.42r, so the knot hides its
  // roots.
  ctx.moveTo(0.3 * r, -0.25 * r)
  ctx.bezierCurveTo(0.55 * l, -1.35 * a, 1.08 * l, -0.9 * a, l, -0.05 * a)
  ctx.bezierCurveTo(0.98 * l, 0.85 * a, 0.5 * l, 1.15 * a, 0.3 * r, 0.25 * r)
  ctx.closePath()
  encher(
    ctx,
    degradeLinear(ctx, [0, -a], [0, a], [0, clara], [0.35, rgb(frente)], [0.75, rgb(verso)], [1, rgb(escura)]),
  )
  riscar(ctx, rgb(escura, 0.8), 1.1)

  ctx.beginPath()
  ctx.moveTo(0.55 * r, -0.05 * r)
  ctx.bezierCurveTo(0.55 * l, -0.55 * a, 0.88 * l, -0.35 * a, 0.86 * l, 0.05 * a)
  ctx.bezierCurveTo(0.7 * l, 0.15 * a, 0.5 * l, 0.12 * a, 0.55 * r, 0.08 * r)
  encher(ctx, rgb(escura, 0.55))

  caminhoCurva(ctx, [0.45 * r, 0.12 * r], [0.6 * l, 0.55 * a], [0.92 * l, 0.35 * a])
  riscar(ctx, rgb(escura, 0.45), 0.9)
  caminhoCurva(ctx, [0.6 * r, -0.45 * r], [0.55 * l, -a], [0.88 * l, -0.55 * a])
  riscar(ctx, rgb(brilho, 0.75), 1.6)
}

/** Two loops and a knot at the origin; the tails are the caller's. */
export function desenharLaco(ctx: Ctx, r: number, cores: CoresDaFita, { aperta = 0, balanco = 0 } = {}): void {
  const { frente, verso, brilho } = cores
  const escura = misturar(verso, SOMBRA, 0.4)
  for (const lado of [-1, 1]) {
    ctx.save()
    ctx.scale(lado, 1)
    // The mirroring makes -0.12 lift both tips, while `lado` makes the swing tilt the bow as a
    // whole: with `balanco` 1 the right loop turns by -0.04 and the left by -0.2.
    ctx.rotate(-0.12 + 0.08 * balanco * lado)
    // Tightening from 0 to 1 shortens a loop from 2.15r to 1.9r and raises it from 1.05r to 1.15r.
    alca(ctx, r, r * (2.15 - 0.25 * aperta), r * (1.05 + 0.1 * aperta), cores, escura)
    ctx.restore()
  }
  const clara = rgb(misturar(frente, brilho, 0.6))
  ctx.beginPath()
  ctx.roundRect(-0.42 * r, -0.55 * r, 0.84 * r, 1.1 * r, Math.max(0, 0.3 * r))
  encher(ctx, degradeLinear(ctx, [0, -0.6 * r], [0, 0.6 * r], [0, clara], [0.5, rgb(frente)], [1, rgb(verso)]))
  riscar(ctx, rgb(escura, 0.85), 1.1)
  caminhoCurva(ctx, [-0.2 * r, -0.38 * r], [0, -0.46 * r], [0.2 * r, -0.38 * r])
  riscar(ctx, rgb(brilho, 0.8), 1.3)
}
