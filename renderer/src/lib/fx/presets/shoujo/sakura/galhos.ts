// The cherry branch: its shape, its wood as it grows, and its blossoms.
import {
  caminhoPor,
  chance,
  clamp01,
  degradeRadial,
  elipse,
  escalaDe,
  normal,
  type Ponto,
  pick,
  polar,
  rgb,
  riscar,
  rnd,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Ctx, Geo } from '../../../tipos.ts'
import type { Fase } from './fases.ts'

/**
 * A point on the wood together with its thickness there, so one list carries both the course and
 * the taper.
 */
type No = readonly [x: number, y: number, largura: number]

/** It grows while the intro's `galho` goes from `ini` to `ini + dur`. */
interface Galho {
  pts: No[]
  ini: number
  dur: number
}

export interface Flor {
  x: number
  y: number
  r: number
  rot: number
  /** On the scale of `galho`. */
  quando: number
  /** It never opens. */
  botao: boolean
  /**
   * Where in the sway this blossom starts, so that they do not all nod together.
   */
  balanco: number
}

const TRECHOS_DO_TRONCO = 34
const CRESCE_O_TRONCO = 0.62
/** Where side branches leave the trunk; all but every third carry a twig. */
const SAIDAS = [0.16, 0.3, 0.44, 0.57, 0.7, 0.84]

/**
 * A cubic Bézier curve: it starts at p0, ends at p3, and p1 and p2 only pull it. Halfway, the four
 * weigh 0.125, 0.375, 0.375 and 0.125.
 */
function bezier(p0: Ponto, p1: Ponto, p2: Ponto, p3: Ponto, t: number): Ponto {
  const u = 1 - t
  const eixo = (i: 0 | 1) => u ** 3 * p0[i] + 3 * u * u * t * p1[i] + 3 * u * t * t * p2[i] + t ** 3 * p3[i]
  return [eixo(0), eixo(1)]
}

/** The trunk first, then each side branch and its twig. */
function gerarMadeira(w: number, capa: number, av: Geo['av']): Galho[] {
  const esc = escalaDe(w)
  // The tip stops at least 28 short of the avatar's right edge, and never goes further left than
  // 30 % of the width.
  const ponta: Ponto = [Math.max(av.x + av.r + 28, 0.3 * w), 0.34 * capa]
  function noDoTronco(i: number): No {
    const t = i / TRECHOS_DO_TRONCO
    // The sixth power narrows the sine's humps into four knots along the trunk, each up to 18 %
    // thicker than the wood around it.
    const calo = 1 + 0.18 * Math.max(0, Math.sin(23 * t)) ** 6
    const lugar = bezier([w + 34 * esc, -30 * esc], [0.82 * w, 0.42 * capa], [0.6 * w, 0.02 * capa], ponta, t)
    // Tapers from 10 at the root to 2.6 at the tip, before scale and knots.
    return [...lugar, (10 - 7.4 * t) * esc * calo]
  }
  // Keeps the wood 6 above the cover's lower edge: a point that would hang lower is lifted, and
  // its x stays.
  const acimaDoFim = ([x, y]: Ponto, largura: number): No => [x, Math.min(y, capa - 6), largura]

  const laterais = SAIDAS.flatMap((parte, saida): Galho[] => {
    const base = Math.round(parte * TRECHOS_DO_TRONCO)
    const [x, y, grossura] = noDoTronco(base)
    // The next node gives the trunk's direction here. The last exit rounds to node 29 of 34, so
    // there is always one ahead.
    const [adianteX, adianteY] = noDoTronco(base + 1)
    // Alternates the side from one exit to the next; the bend and the twig's turn take their sign
    // from it too.
    const lado = saida % 2 ? 1 : -1
    const rumo = Math.atan2(adianteY - y, adianteX - x) + lado * rnd(0.55, 0.95)
    const comprimento = rnd(26, 52) * esc * (1 - 0.35 * parte)
    const barriga = lado * rnd(6, 14) * esc
    // The inner polar walks straight out along rumo, and the outer one pushes sideways by the
    // bend, which is 0 at both ends and largest midway. The thickness starts at 0.62 of the
    // trunk's and never drops below 0.7.
    const noDoRamo = (u: number) =>
      acimaDoFim(
        polar(...polar(x, y, comprimento * u, rumo), barriga * Math.sin(Math.PI * u), rumo + Math.PI / 2),
        Math.max(0.7, 0.62 * grossura * (1 - 0.8 * u)),
      )
    // Begins when the trunk's tip gets about this far: an exit at 0.3 starts at 0.186 and is done
    // at 0.486.
    const ramo = { pts: varios(11, (j) => noDoRamo(j / 10)), ini: CRESCE_O_TRONCO * parte, dur: 0.3 }
    if (saida % 3 === 2) return [ramo]

    const [forquilhaX, forquilhaY] = noDoRamo(0.6)
    // Turns back against the side the branch took, so the fork opens instead of following the
    // branch.
    const desvio = rumo - lado * rnd(0.5, 0.9)
    const noDoGraveto = (u: number) =>
      acimaDoFim(
        polar(forquilhaX, forquilhaY, 0.45 * comprimento * u, desvio),
        Math.max(0.6, 0.32 * grossura * (1 - 0.7 * u)),
      )
    // The fork is at 0.6 of the branch, which takes 0.3 to grow, so the wood gets there 0.18 after
    // its start, just as the twig sets out.
    return [ramo, { pts: varios(6, (j) => noDoGraveto(j / 5)), ini: ramo.ini + 0.18, dur: 0.18 }]
  })
  // The trunk must stay at index 0: the blossoms choose their spacing by it, and the fade at the
  // root reads its first point.
  return [{ pts: varios(TRECHOS_DO_TRONCO + 1, noDoTronco), ini: 0, dur: CRESCE_O_TRONCO }, ...laterais]
}

const FLORADA = {
  tronco: { desde: 8, passo: 4, odds: 0.45 },
  ramo: { desde: 3, passo: 2, odds: 0.75 },
}

/**
 * Each call gives a new random tree, so the caller has to keep the result. Blossoms are placed on
 * the finished wood, each with the moment it may appear.
 */
export function gerarGalhos(w: number, capa: number, av: Geo['av']): { galhos: Galho[]; flores: Flor[] } {
  const esc = escalaDe(w)
  const galhos = gerarMadeira(w, capa, av)
  const flores: Flor[] = []
  function florir(x: number, y: number, r: number, quando: number, botao: boolean) {
    // Leaves the avatar and a margin of 14 round it free of blossoms.
    if (Math.hypot(x - av.x, y - av.y) < av.r + 14) return
    flores.push({ x, y: Math.min(y, capa - 4), r: r * esc, rot: rnd(0, TAU), quando, botao, balanco: rnd(0, TAU) })
  }

  for (const [n, { pts, ini, dur }] of galhos.entries()) {
    // Index 0 is the trunk, which gets fewer blossoms, starting further from its root; twigs share
    // the side branches' numbers.
    const { desde, passo, odds } = n ? FLORADA.ramo : FLORADA.tronco
    const ultimo = pts.length - 1
    for (const [i, [x, y, largura]] of pts.entries()) {
      if (i >= desde && (i - desde) % passo === 0 && chance(odds)) {
        // Sets the blossom just outside the bark, above or below, by half the thickness plus a
        // small gap.
        const afasta = pick([-1, 1]) * (largura / 2 + rnd(2, 5) * esc)
        // The moment the wood reaches this node, plus a short wait: node 5 of 10 on a branch with
        // ini 0.186 and dur 0.3 gives 0.336, so the bud shows between 0.386 and 0.556.
        const quando = ini + (dur * i) / ultimo + rnd(0.05, 0.22)
        florir(x + rnd(-3, 3) * esc, y + afasta, rnd(6.5, 11.5), quando, chance(0.18))
      }
      // The ends of side branches and twigs get a blossom that can open, unless the avatar is in
      // the way; the trunk's end does not.
      if (n && i === ultimo) florir(x, y, rnd(8, 12), ini + dur + 0.06, false)
    }
  }
  // Lower blossoms lie over higher ones.
  return { galhos, flores: flores.sort((a, b) => a.y - b.y) }
}

/** How many of its stretches have grown, the last in part. */
const alcanceDe = ({ pts, ini, dur }: Galho, k: number) => clamp01((k - ini) / dur) * (pts.length - 1)

export function desenharGalhos(ctx: Ctx, galhos: readonly Galho[], k: number, fase: Fase, fala: number): void {
  ctx.lineCap = 'round'
  ctx.lineJoin = 'round'
  for (const galho of galhos) {
    const alcance = alcanceDe(galho, k)
    if (alcance <= 0) continue
    const { pts } = galho
    for (const [i, [x, y, largura]] of pts.entries()) {
      const proximo = pts[i + 1]
      // With a reach of 3.4, stretches 0 to 2 are drawn whole and stretch 3 to 0.4 of its length.
      const parte = Math.min(1, alcance - i)
      if (!proximo || parte <= 0) break
      caminhoPor(ctx, [
        [x, y],
        [x + (proximo[0] - x) * parte, y + (proximo[1] - y) * parte],
      ])
      // Stroked piece by piece, since one path can have just one width; the round caps hide the
      // joints.
      riscar(ctx, fase.galho, largura)
    }
    // Moonlight along its upper side.
    caminhoPor(
      ctx,
      pts.slice(0, Math.floor(alcance) + 1).map(([x, y, largura]) => [x, y - 0.36 * largura]),
    )
    riscar(ctx, rgb(fase.luzGalho, 0.38 + 0.2 * fala), 0.9)
  }
  // The trunk comes out of the dark, and shows no sawn end in mid-air.
  const raiz = galhos[0]?.pts[0]
  if (!raiz) return
  const [x, y, largura] = raiz
  // This mode erases what the canvas already holds, by the gradient's opacity and not its colour.
  // It therefore has to run before blossoms and petals are drawn, and normal must follow, or they
  // would erase too.
  ctx.globalCompositeOperation = 'destination-out'
  elipse(ctx, degradeRadial(ctx, [x, y], 4 * largura, [0.15, '#000'], [1, '#0000']), x, y, 4 * largura)
  normal(ctx)
}
