// An electrified railing along the card's foot, also while the card scrolls: a current lights it, a bolt leaps from it,
// arcs crackle on, and whoever touches it gets a shock.
import {
  aditivo,
  blocosDe,
  brilho,
  CANTO,
  chance,
  degradeLinear,
  desenharBrilho,
  envelhecer,
  mover,
  opacidade,
  type Passageiro,
  type Ponto,
  pick,
  raio,
  retangulo,
  rgb,
  riscar,
  rnd,
  saida,
  trechoVisivel,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Ponteiro, QuadroFx } from '../../../tipos.ts'
import { type Particula, tracarRaio } from '../legado.ts'
import { ALTURA_DA_GRADE, desenharGrade, type Lanca, LILAS, lancasPara, VIOLETA } from './grade.ts'

/** The current has crossed the card, and the big bolt strikes. */
const DESCARGA_S = 0.9
const CLARAO_S = 0.5
/** Until then the arcs come in a burst. */
const CREPITA_ATE_S = 1.6
/** From a spear's tip to the pointer. */
const ALCANCE_DO_CHOQUE_PX = 22
/** How far up the card its blocks are lit from below. */
const ALCANCE_DA_LUZ_PX = 300

/**
 * Holds the spears themselves, not copies, so that an arc can charge the ones in the railing.
 * After a change of width it keeps the old ones until it dies.
 */
type Arco = Passageiro & { de: Lanca; ate: Lanca }
type Relampago = Passageiro & { tronco: Ponto[]; galhos: Ponto[][] }

function relampago(x: number, y: number, ateY: number, lado: number): Relampago {
  const tronco = raio(x, y, x + lado * rnd(6, 30), ateY, 26, 5)
  const galhos = Array.from({ length: 3 }, () => {
    // Branches leave the trunk away from its ends; a trunk of eight points or fewer has no such
    // middle, and they start at its foot.
    const [gx, gy] = pick(tronco.slice(4, -4)) ?? [x, y]
    return raio(gx, gy, gx + rnd(-50, 50), gy - rnd(20, 60), 12, 3)
  })
  return { tronco, galhos, vida: 0, dura: 0.38 }
}

/**
 * The caller passes the top of the visible stretch as `topo`, not the railing's top, so that the
 * flash covers all that shows of the card.
 */
function iluminar(ctx: Ctx, t: number, w: number, topo: number, h: number) {
  aditivo(ctx)
  opacidade(ctx, 0.8 + 0.2 * Math.sin(5 * t))
  retangulo(
    ctx,
    degradeLinear(ctx, [0, h], [0, h - 100], [0, rgb([126, 88, 255], 0.34)], [1, rgb([126, 88, 255], 0)]),
    0,
    h - 100,
    w,
    100,
  )
  const clarao = (t - DESCARGA_S) / CLARAO_S
  // The flash lasts from 0.9 to 1.4 s and only fades: at 1.15 s its opacity is 0.14.
  if (clarao <= 0 || clarao >= 1) return
  opacidade(ctx, 0.28 * (1 - clarao))
  retangulo(ctx, '#8c64ff', 0, topo, w, h - topo)
}

/** The railing's light on the lower edges of what stands above it, brighter over a spear that has just been struck. */
function iluminarBlocos(ctx: Ctx, f: QuadroFx, lancas: readonly Lanca[], topo: number) {
  ctx.lineCap = 'round'
  for (const { x, y, w, h, r } of blocosDe(f)) {
    const perto = 1 - (topo - y - h) / ALCANCE_DA_LUZ_PX
    // A gap of 150 px to the railing gives 0.5. From 300 px on there is no light, and a block that
    // reaches below the railing's top gives more than 1 and is left out too.
    if (perto <= 0 || perto > 1 || y + h > f.geo.fimDoCorpo) continue
    // The leading 0 matters when there are no spears, since `Math.max` of nothing is negative
    // infinity.
    const carga = Math.max(0, ...lancas.map((lanca) => (lanca.x >= x && lanca.x <= x + w ? lanca.carga : 0)))
    const luz = perto * (0.45 + 0.1 * Math.sin(5 * f.t) + 0.45 * carga)
    ctx.beginPath()
    ctx.moveTo(x + r, y + h)
    ctx.lineTo(x + w - r, y + h)
    opacidade(ctx, 0.3 * luz)
    riscar(ctx, rgb(VIOLETA), 6)
    opacidade(ctx, luz)
    riscar(ctx, rgb(LILAS), 1.3)
  }
}

export const cenaDaTolva: Cena = ({ tremer, fora }) => {
  const violeta = brilho(VIOLETA)
  const branco = brilho([235, 225, 255], 0.15)
  const lilas = brilho(LILAS, 0.2)
  const arcos: Arco[] = []
  const relampagos: Relampago[] = []
  const faiscas: Particula[] = []
  let lancas: Lanca[] = []
  // No card is this wide, so the first frame builds the spears.
  let largura = -1
  let descarregou = false
  let proximoArco = 1.1
  let proximoRelampago = 6

  // Starts the big bolt, the later small ones and the arcs, each by its own time. It only fills
  // the lists; drawing comes later in the same frame.
  function faiscar(t: number, alto: number, topo: number) {
    if (!descarregou && t > DESCARGA_S) {
      descarregou = true
      // Ends 10 px above the visible stretch, so that the clip cuts the bolt off and no tip shows.
      // It leans left because it rises near the right side.
      relampagos.push(relampago(lancas.at(-2)?.x ?? 0, topo, alto - 10, -1))
      tremer(2.4)
    }
    // The outermost spears are left out. If none remains, the time isn't moved on and the choice
    // is tried again at the next frame.
    const escolhida = t > proximoRelampago && pick(lancas.slice(1, -1))
    if (escolhida) {
      proximoRelampago = t + rnd(3.5, 6.5)
      escolhida.carga = 1
      relampagos.push(relampago(escolhida.x, topo, topo - rnd(60, 130), pick([-1, 1])))
    }
    if (t <= proximoArco) return
    proximoArco = t + (t < CREPITA_ATE_S ? rnd(0.03, 0.08) : rnd(0.18, 0.9))
    // Stops two short of the end, so that the longer jump still finds a spear: with 20 of them, 17
    // + 2 = 19 is the last. On a card with only two, the check below drops a longer jump.
    const i = Math.floor(rnd(0, lancas.length - 2))
    const [de, ate] = [lancas[i], lancas[i + (chance(0.3) ? 2 : 1)]]
    if (de && ate) arcos.push({ de, ate, vida: 0, dura: rnd(0.12, 0.32) })
  }

  /** Drawn anew at every frame, so that it crackles. */
  function crepitar(ctx: Ctx, { de, ate }: Arco, k: number, topo: number) {
    tracarRaio(ctx, raio(de.x, topo, ate.x, topo, 9, 4), VIOLETA, 1 - k)
    // Only ever raises the charge, so that an arc doesn't dim a spear that a bolt has just filled.
    for (const lanca of [de, ate]) lanca.carga = Math.max(lanca.carga, 0.6)
    if (chance(0.5)) saltarFaisca(rnd(de.x, ate.x), topo + rnd(-3, 3))
  }

  function saltarFaisca(x: number, y: number) {
    faiscas.push({ x, y, vx: rnd(-50, 50), vy: rnd(-80, 10), vida: 0, dura: rnd(0.3, 0.7) })
  }

  function darChoque(ctx: Ctx, { x, y, dentro }: Ponteiro, topo: number) {
    // Height counts only above the railing's top. A pointer 10 px aside and 15 above is about 18
    // away and gets the shock; 10 aside and anywhere lower counts as 10.
    const perto = dentro
      ? lancas.filter((lanca) => Math.hypot(lanca.x - x, Math.min(0, y - topo)) < ALCANCE_DO_CHOQUE_PX)
      : []
    for (const lanca of perto) {
      lanca.carga = 1
      tracarRaio(ctx, raio(lanca.x, topo, x, y, 7, 4), VIOLETA, rnd(0.3, 1))
    }
    if (!perto.length) return
    desenharBrilho(ctx, lilas, x, y, 24, rnd(0.5, 0.9))
    if (chance(0.4)) saltarFaisca(x, y)
  }

  return (ctx, f) => {
    const { t, dt, geo, mouse } = f
    const { w } = geo
    const [alto, h] = trechoVisivel(ctx, f, fora)
    const topo = h - ALTURA_DA_GRADE
    // Set before any drawing, as the bolts and glows reach past the visible part of the card.
    ctx.beginPath()
    ctx.roundRect(0, alto, w, h - alto, CANTO)
    ctx.clip()
    if (w !== largura) lancas = lancasPara(w)
    largura = w
    // Starts 20 px before the left side and ends 20 px past the right one, so that the glow enters
    // and leaves instead of popping up at the edge.
    const corrente = t < DESCARGA_S ? saida(t / DESCARGA_S) * (w + 40) - 20 : null
    for (const lanca of lancas) {
      if (corrente !== null && Math.abs(lanca.x - corrente) < 12) lanca.carga = 1
      // A full charge is gone in about 0.7 s. This runs before the arcs and the pointer add
      // theirs, which therefore light the spears' glow from the next frame on.
      lanca.carga = Math.max(0, lanca.carga - 1.4 * dt)
    }
    faiscar(t, alto, topo)

    desenharGrade(ctx, lancas, w, h)
    iluminar(ctx, t, w, alto, h)
    aditivo(ctx)
    iluminarBlocos(ctx, f, lancas, topo)
    for (const { x, carga } of lancas) {
      // What it lights of the card.
      desenharBrilho(ctx, violeta, x, topo, 70, 0.16 * carga)
      desenharBrilho(ctx, violeta, x, topo, 9 + 14 * carga, 0.35 + 0.65 * carga)
      desenharBrilho(ctx, branco, x, topo, 3, 0.4 + 0.6 * carga)
    }
    if (corrente !== null) {
      desenharBrilho(ctx, lilas, corrente, topo + 15, 26, 1)
      desenharBrilho(ctx, branco, corrente, topo + 15, 8, 1)
    }
    envelhecer(arcos, dt, (arco, k) => crepitar(ctx, arco, k, topo))
    darChoque(ctx, mouse, topo)
    envelhecer(relampagos, dt, ({ tronco, galhos, vida }, k) => {
      // The sine makes the bolt flicker about 14 times a second, between 0.2 and 1 of a strength
      // that fades with its age.
      const forca = (1 - k) * (0.6 + 0.4 * Math.sin(90 * vida))
      tracarRaio(ctx, tronco, VIOLETA, forca)
      for (const galho of galhos) tracarRaio(ctx, galho, VIOLETA, 0.6 * forca)
    })
    envelhecer(faiscas, dt, (faisca, k) => {
      mover(faisca, dt, 400)
      desenharBrilho(ctx, lilas, faisca.x, faisca.y, 3, 1 - k)
    })
  }
}
