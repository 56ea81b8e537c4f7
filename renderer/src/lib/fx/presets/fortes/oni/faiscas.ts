/*
 * Keeps rising embers and cut sparks in one array, so both age, move and are drawn by the same
 * code. The cuts scene calls aoLongoDe once for each new cut and desenhar on each frame, which
 * first adds embers and then paints everything.
 */
import { brilho, desenharBrilho, emissor, envelhecer, escalaDe, mover, type Ponto, rnd } from '../../../kit/index.ts'
import type { Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import type { Fase, Oni } from './tema.ts'

/** Embers wait while there are this many; a cut's sparks don't. */
const MAX_FAISCAS = 70
/**
 * Scaled by q.particulas and rounded, so a low setting throws fewer sparks, or none.
 */
const POR_CORTE = 20

function novaBrasa({ w, h }: Geo) {
  const esc = escalaDe(w)
  return {
    x: rnd(-10, w + 10),
    y: h + rnd(-10, 20),
    vx: rnd(-35, 15) * esc,
    vy: -rnd(45, 130) * esc,
    dura: rnd(0.8, 1.8),
    r: rnd(0.9, 2.1) * esc,
    vida: 0,
  }
}

/** Embers that rise from the card's foot, and the sparks of the cuts. */
export function criarFaiscas() {
  const faiscas: ReturnType<typeof novaBrasa>[] = []
  const emitir = emissor()

  return {
    /** Thrown the way that the blade went. */
    aoLongoDe([x0, y0]: Ponto, [x1, y1]: Ponto, { q, geo }: QuadroFx) {
      const esc = escalaDe(geo.w)
      for (let faltam = Math.round(POR_CORTE * q.particulas); faltam > 0; faltam--) {
        const u = Math.random()
        const rumo = Math.atan2(y1 - y0, x1 - x0) + rnd(-0.9, 0.9)
        const v = rnd(60, 240) * esc
        faiscas.push({
          x: x0 + (x1 - x0) * u,
          y: y0 + (y1 - y0) * u,
          vx: v * Math.cos(rumo),
          vy: v * Math.sin(rumo),
          dura: rnd(0.3, 0.75),
          r: rnd(1, 2.4) * esc,
          vida: 0,
        })
      }
    },
    desenhar(ctx: Ctx, { p, q, dt, geo }: QuadroFx<Oni>, fase: Fase) {
      // Embers per second: with the other factors at 1, 22 in silence and 46 when fala is 1.
      const taxa = p.petalas * (22 + 24 * p.fala) * q.particulas * p.intensidade
      emitir(taxa * dt, () => faiscas.push(novaBrasa(geo)), MAX_FAISCAS - faiscas.length)
      const halo = brilho(fase.secundaria, 0.25)
      const miolo = brilho(fase.cor, 0.25)
      envelhecer(faiscas, dt, (faisca, k) => {
        mover(faisca, dt)
        // Drag acts on the sideways speed only, so embers straighten up as they rise; at 60 frames
        // a second each step keeps 97.5% of it.
        faisca.vx *= 1 - 1.5 * dt
        const { x, y, r } = faisca
        // Zero at birth and at death and full at mid-life, so nothing pops in or out.
        const alfa = Math.sin(Math.PI * k) * p.intensidade
        desenharBrilho(ctx, halo, x, y, 3.2 * r, 0.75 * alfa)
        desenharBrilho(ctx, miolo, x, y, 1.4 * r, 0.9 * alfa)
      })
    },
  }
}
