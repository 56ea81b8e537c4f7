// The storm beyond the glass.
import {
  aditivo,
  BRANCO,
  caminhoPor,
  clamp01,
  criarGatilho,
  degradeLinear,
  emissor,
  inicioDe,
  normal,
  opacidade,
  type Ponto,
  raio,
  retangulo,
  rgba,
  riscar,
  rnd,
  viver,
} from '../../../kit/index.ts'
import type { Ctx, Geo, QuadroFx, Tremer } from '../../../tipos.ts'
import { escalaMiuda } from '../escala.ts'
import type { Chuva, Fase, Tempo } from './tema.ts'

/** How far a streak goes sideways for each pixel that it falls. */
const VENTO = 0.14

/** A flicker, then a fade. */
function claraoAos(segundos: number): number {
  // Two hard steps, then 0.65 held until 0.2 s, since the clamp cuts off anything above 1. From
  // there it falls evenly to 0 at 0.75 s.
  if (segundos < 0.06) return 0.9
  if (segundos < 0.12) return 0.15
  return 0.65 * clamp01(1 - (segundos - 0.2) / 0.55)
}

/** From above the card down to about the cover's end, with one branch. */
function novoRaio({ w, capa }: Geo) {
  const x = rnd(0.2 * w, 0.8 * w)
  const tronco = raio(x, -6, x + rnd(-60, 60), capa * rnd(0.75, 1.05), 26)
  // The branch leaves the trunk a little above its middle: of 20 points, it takes the one at index
  // 9.
  const [fx, fy] = tronco[Math.floor(0.45 * tronco.length)] ?? [x, 0]
  return { tronco, ramo: raio(fx, fy, fx + rnd(-50, 50), fy + rnd(16, 40), 10, 3) }
}

function riscarRaio(ctx: Ctx, pts: readonly Ponto[], fase: Fase, grossura: number) {
  ctx.lineJoin = 'round'
  caminhoPor(ctx, pts)
  // One path is stroked three times, from wide and faint to thin and white, which gives a glow
  // around a hard core.
  riscar(ctx, rgba(fase.raio, 0.25), 7 * grossura)
  riscar(ctx, rgba(fase.raio, 0.8), 2.4 * grossura)
  riscar(ctx, rgba(BRANCO, 1), grossura)
}

/** Lightning, and its thunder a moment later. A frame answers how bright the flash is. */
export function criarRelampago(tremer: Tremer) {
  const primeiro = criarGatilho(0)
  const outro = inicioDe('relampago')
  let raioAtual: (ReturnType<typeof novoRaio> & { em: number }) | null = null
  // Infinity means that no thunder is due.
  let trovaoEm = Number.POSITIVE_INFINITY

  function relampago({ t, geo, reacoes }: QuadroFx) {
    // There is one slot for thunder, so a bolt that strikes before the last one's thunder replaces
    // it.
    trovaoEm = t + rnd(0.18, 0.4)
    raioAtual = { ...novoRaio(geo), em: t }
    for (const bloco of geo.blocos) reacoes.acender(bloco, 0.6, 520)
  }

  return (ctx: Ctx, f: QuadroFx<Chuva>, fase: Fase): number => {
    const { t, p } = f
    const { w, h } = f.geo
    if (primeiro(p.raio1) || outro(f)) relampago(f)
    if (t >= trovaoEm) {
      // Disarmed at once, or the card would shake on every later frame.
      trovaoEm = Number.POSITIVE_INFINITY
      tremer(1.3)
    }
    const clarao = raioAtual ? claraoAos(t - raioAtual.em) : 0
    // Once the flash has faded to 0 nothing is drawn, and the drops and streaks get no extra
    // light.
    if (!raioAtual || !clarao) return 0
    aditivo(ctx)
    opacidade(ctx, clarao)
    riscarRaio(ctx, raioAtual.tronco, fase, escalaMiuda(w))
    riscarRaio(ctx, raioAtual.ramo, fase, 0.6 * escalaMiuda(w))
    retangulo(
      ctx,
      degradeLinear(ctx, [0, 0], [0, h], [0, rgba(fase.raio, 0.3)], [1, rgba(fase.raio, 0.07)]),
      0,
      0,
      w,
      h,
    )
    // The drops are drawn next on the same context and must not inherit the additive blending.
    normal(ctx)
    return clarao
  }
}

function novoFio({ w }: Geo) {
  const esc = escalaMiuda(w)
  return { x: rnd(-80, w + 80), y: rnd(-120, -10), v: rnd(720, 1040) * esc, len: rnd(12, 28) * esc, a: rnd(0.14, 0.32) }
}

/** Rain slants past the card, and beside it. */
export function criarFios() {
  const fios: ReturnType<typeof novoFio>[] = []
  const emitir = emissor()

  return (ctx: Ctx, { p, q, dt, geo }: QuadroFx, { reflexo }: Fase, { forca, clarao }: Tempo) => {
    // The count is for this frame and seldom whole: with `forca` and `particulas` at 1 and a `dt`
    // of 1/60 it is about 1.37.
    emitir(forca * 82 * q.particulas * dt, () => fios.push(novoFio(geo)))
    // At the brightest flash and full speech this is 2.84, which still keeps the strongest streak,
    // 0.32, below full opacity.
    const luz = 1 + 1.6 * clarao + 0.4 * p.fala
    ctx.strokeStyle = rgba(reflexo, 1)
    ctx.lineWidth = 0.95
    viver(fios, (fio) => {
      fio.x += VENTO * fio.v * dt
      fio.y += fio.v * dt
      // Returning false takes the streak off the list; the undefined that `stroke` returns keeps
      // it.
      if (fio.y > geo.h + 100) return false
      opacidade(ctx, fio.a * luz)
      ctx.beginPath()
      ctx.moveTo(fio.x, fio.y)
      // The tail lies back along the way of the fall, so the slant matches the motion: 20 px of
      // height lean 2.8 px.
      ctx.lineTo(fio.x - VENTO * fio.len, fio.y - fio.len)
      return ctx.stroke()
    })
  }
}
