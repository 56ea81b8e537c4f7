// A sign sheds a burst of pixels as it lights, and keeps dripping them.
import { fisica } from '../../../fisica.ts'
import { aditivo, clamp01, emissor, opacidade, pick, pontoNoBloco, retangulo, rnd } from '../../../kit/index.ts'
import type { Cena, QuadroFx } from '../../../tipos.ts'
import { css } from '../kit.ts'
import { corDoLetreiro, desdeAVez, type Letreiro, letreiros, type P } from './letreiros.ts'

const LADO = 2
const PIXEL = { w: LADO, semGiro: true, quica: 0.55, atrito: 0.3, derrete: 2.5 }
/** A sign that lit longer ago than this, unseen, doesn't burst. */
const MAIOR_ATRASO_S = 1

/**
 * Snaps a centre to the grid and returns the square's near edge: 7.3 gives 7, for a square from 7
 * to 9. The pixels thus move in steps of LADO, however smooth the physics.
 */
const naGrade = (x: number) => Math.round(x / LADO) * LADO - LADO / 2

function pixelDe(f: QuadroFx, letreiro: Letreiro) {
  const [x, y] = pontoNoBloco(letreiro.b)
  return { ...PIXEL, x, y, cor: css(corDoLetreiro(f, letreiro)) }
}

export function pixelsComFisica(): Cena<P> {
  // Elements, since every measuring makes new blocks.
  const acesos = new WeakSet<Element>()
  const pingar = emissor()

  return fisica<P, { cor: string }>({
    gravidade: 700,
    max: 70,
    mouse: 14,
    limiarBater: Number.POSITIVE_INFINITY,
    // Lights are noticed here by comparing clocks, so a sign is marked before its lateness is
    // checked. One whose turn passed over a second ago is marked too and stays without a burst,
    // instead of being looked at again in later frames.
    nascer(f, soltar) {
      const todos = letreiros(f)
      for (const letreiro of todos) {
        const atraso = desdeAVez(f, letreiro)
        if (atraso < 0 || acesos.has(letreiro.b.el)) continue
        acesos.add(letreiro.b.el)
        if (atraso > MAIOR_ATRASO_S) continue
        for (let faltam = 3 + Math.round(3 * f.q.particulas); faltam > 0; faltam--) {
          const pixel = pixelDe(f, letreiro)
          // Keeps the burst within 2 of the sign's top edge, so it springs from there and not from
          // the middle.
          const y = Math.min(pixel.y, letreiro.b.y + 2)
          soltar({ ...pixel, y, vx: rnd(-90, 90), vy: rnd(-160, -60), dura: rnd(1.2, 2.2) })
        }
      }
      // Scaling by dt keeps the drip independent of the frame rate, and scaling by neon stops it
      // while the frame is dark. Speech raises the rate from 0.8 to 5.8. With no signs, pick has
      // nothing to give, hence the check inside.
      pingar((0.8 + 5 * f.p.fala + 2 * f.p.jogando) * f.dt * f.p.neon, () => {
        const letreiro = pick(todos)
        if (letreiro) soltar({ ...pixelDe(f, letreiro), vx: rnd(-50, 50), vy: rnd(-110, -30), dura: rnd(0.8, 1.6) })
      })
    },
    desenhar(ctx, corpos, { p }) {
      aditivo(ctx)
      for (const { x, y, vida, cor } of corpos) {
        opacidade(ctx, clamp01(vida) * p.intensidade)
        retangulo(ctx, cor, naGrade(x), naGrade(y), LADO, LADO)
      }
    },
  })
}
