// What flies out of the pane: shards that tumble toward the viewer, and glittering dust.
import {
  aditivo,
  BRANCO,
  brilho,
  degradeLinear,
  desenharBrilho,
  em,
  encher,
  type Intervalo,
  mover,
  normal,
  opacidade,
  type Ponto,
  pick,
  polar,
  poligono,
  type Rgb,
  rgba,
  riscar,
  rnd,
  sortear,
  TAU,
  viver,
} from '../../../kit/index.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'
import { escalaMiuda } from '../escala.ts'
import type { Poligono, Teia } from './teia.ts'
import type { Fase } from './tema.ts'

const CLARO: Rgb = [240, 245, 255]
const AZULADO: Rgb = [200, 212, 255]
/** Below the card, where a shard is given up. */
const QUEDA_PX = 300
/** The narrowest that a shard gets as it flips. */
const DE_PERFIL = 0.08

/**
 * The centre is the mean of the corners, and `poli` is stored relative to it so that the shard
 * turns about its own middle instead of the card's corner. It leaves straight away from the impact
 * `P`, with an extra kick upward, since y grows downward. Speeds scale with `esc`; the spins do
 * not.
 */
function novoCaco(poli: Poligono, { P, esc }: Teia) {
  const x = poli.reduce((soma, [x]) => soma + x, 0) / poli.length
  const y = poli.reduce((soma, [, y]) => soma + y, 0) / poli.length
  const [vx, vy] = polar(0, 0, rnd(40, 120) * esc, Math.atan2(y - P[1], x - P[0]))
  return {
    poli: poli.map(([px, py]): Ponto => [px - x, py - y]),
    x,
    y,
    vx,
    vy: vy - rnd(50, 150) * esc,
    vr: rnd(-4, 4),
    /** Of its flip about its upright axis. */
    vv: rnd(3, 7) * pick([-1, 1]),
    idade: 0,
  }
}

type CacoVoando = ReturnType<typeof novoCaco>

function desenharCaco(ctx: Ctx, { poli, x, y, vr, vv, idade }: CacoVoando, esc: number) {
  // Both angles come from rate times age, so a frame adds nothing to them: only `idade` and the
  // position change between frames.
  const [rot, vira] = [vr * idade, vv * idade]
  // Growth stands for nearness: 1 at birth, 1.75 after half a second, and held at 2.6 from about
  // 1.07 s.
  const perto = Math.min(2.6, 1 + 1.5 * idade)
  const deFrente = Math.cos(vira)
  // The eighth power narrows the flash to a brief glint. The clamp comes first, because an even
  // power would turn the negative half into flashes too.
  const lampejo = Math.max(0, Math.sin(2 * vira + rot)) ** 8
  const luz = 0.1 + 0.16 * Math.max(0, deFrente) + 0.35 * lampejo
  em(ctx, x, y, rot, () => {
    normal(ctx)
    // A negative x scale mirrors the shard while its back shows. The floor `DE_PERFIL` keeps it
    // from collapsing to nothing edge-on.
    ctx.scale((deFrente < 0 ? -1 : 1) * Math.max(DE_PERFIL, perto * Math.abs(deFrente)), perto)
    poligono(ctx, degradeLinear(ctx, [-12, -12], [12, 12], [0, rgba(CLARO, luz)], [1, rgba(AZULADO, 0.35 * luz)]), poli)
    riscar(ctx, 'rgba(0,0,0,0.5)', 1.6 / perto)
    riscar(ctx, rgba(BRANCO, 0.7 + 0.3 * lampejo), 1 / perto)
  })
  // Outside the turned and squashed space, so the glow stays round however the shard is tilted.
  if (lampejo > 0.35) desenharBrilho(ctx, brilho(CLARO, 0.2), x, y, 12 * perto * esc, 0.4 * lampejo)
}

export function criarEstilhacos() {
  const cacosVoando: CacoVoando[] = []
  const faiscas: { x: number; y: number; vx: number; vy: number; r: number; giro: number; vida: number }[] = []

  function faiscar([x, y]: Ponto, [vx, vy]: Ponto, tamanho: Intervalo, vida: Intervalo) {
    faiscas.push({ x, y, vx, vy, r: sortear(tamanho), giro: rnd(0, TAU), vida: sortear(vida) })
  }

  return {
    soltar: (poli: Poligono, teia: Teia) => cacosVoando.push(novoCaco(poli, teia)),
    doImpacto({ P, esc }: Teia, quantas: number) {
      for (let i = 0; i < quantas; i++) {
        // The first two arguments shift the whole circle of directions upward: a speed of 100 to
        // the right with a lift of 50 gives [100, -50].
        faiscar(P, polar(0, -rnd(40, 160), rnd(60, 280) * esc, rnd(0, TAU)), [0.7, 2.2], [0.8, 1.8])
      }
    },
    doEstalo(onde: Ponto) {
      for (let i = 0; i < 5; i++) faiscar(onde, [rnd(-40, 40), rnd(-60, 0)], [0.6, 1.4], [0.6, 1.2])
    },
    desenhar(ctx: Ctx, { dt, geo }: QuadroFx, { linha }: Fase) {
      aditivo(ctx)
      opacidade(ctx, 1)
      viver(cacosVoando, (caco) => {
        caco.idade += dt
        mover(caco, dt, 1150)
        // Past the limit this yields false, while a live shard yields the undefined of
        // `desenharCaco`; the two must stay distinct.
        return caco.y <= geo.h + QUEDA_PX && desenharCaco(ctx, caco, escalaMiuda(geo.w))
      })
      const tinta = rgba(linha, 1)
      viver(faiscas, (faisca) => {
        faisca.vida -= dt
        if (faisca.vida <= 0) return false
        faisca.vx *= 1 - 0.8 * dt
        faisca.giro += 9 * dt
        mover(faisca, dt, 900)
        const { x, y, r, giro, vida } = faisca
        // Fading starts at about 0.71 s of life left, and `giro` only drives the twinkle, not the
        // triangle's angle. With 0.5 s left the first factor is 0.7, and the second swings between
        // 0.1 and 1.
        opacidade(ctx, Math.min(1, 1.4 * vida) * (0.55 + 0.45 * Math.sin(giro)))
        ctx.beginPath()
        ctx.moveTo(x, y - r)
        ctx.lineTo(x + 0.8 * r, y + 0.6 * r)
        ctx.lineTo(x - 0.8 * r, y + 0.5 * r)
        return encher(ctx, tinta)
      })
    },
  }
}
