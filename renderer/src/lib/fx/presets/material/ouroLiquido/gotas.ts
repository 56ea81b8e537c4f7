// Drops swell under the panels, let go, and splash on what lies below.
import { type Contato, fisica, PX, type Soltar } from '../../../fisica.ts'
import {
  clamp01,
  comParadas,
  criarPenduradas,
  degradeLinear,
  elipse,
  encher,
  opacidade,
  type Pendurada,
  pick,
  rnd,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { css } from '../kit.ts'
import { type Liga, ligaDe, type P } from './ligas.ts'

interface Pingo {
  tipo: 'gota' | 'respingo'
}

const OURO = {
  r: [4, 5.6],
  solta: [8, 15],
  entre: [1.1, 2.6],
  primeira: 0.9,
  estica: [4, 0.7],
  parte: 0.6,
  sorteio: 3,
} as const
const RESPINGA_PX_S = 140
const GOTA = {
  tipo: 'gota',
  vy: 30,
  densidade: 4,
  quica: 0.08,
  atrito: 0.08,
  amortece: 0.1,
  dura: 5,
  derrete: 2,
} as const
const RESPINGO = { tipo: 'respingo', densidade: 2, quica: 0.1, dura: 0.9, derrete: 3 } as const

/**
 * Only a drop that hits at 140 px/s or faster splashes. A bead of splash returns at once, so beads
 * never breed beads. The count grows with v: 500 gives 1 + floor(2.27) = 3, and from 660 on it
 * stays at 4.
 */
function respingar({ corpo: gota, v }: Contato<Pingo>, _f: QuadroFx, soltar: Soltar<Pingo>) {
  if (gota.tipo !== 'gota' || v < RESPINGA_PX_S) return
  for (let faltam = Math.min(4, 1 + Math.floor(v / 220)); faltam > 0; faltam--) {
    const [x, y] = [gota.x + rnd(-2, 2), gota.y - gota.r]
    soltar({ ...RESPINGO, x, y, vx: rnd(-80, 80), vy: rnd(-150, -70), r: rnd(0.9, 1.5) })
  }
  // What is left of it slides off the block.
  gota.corpo.setLinearVelocity({ x: pick([-1, 1]) * rnd(1.2, 2.4), y: 0 })
  // Each splash takes 15% off the drop's r: 5 becomes 4.25.
  gota.r *= 0.85
}

/** The paints of a drop of radius 1 and of a thread, both at the origin. */
const tintasDe = (ctx: Ctx, { base, sombra, luz }: Liga) => ({
  gota: comParadas(ctx.createRadialGradient(-0.35, -0.4, 0.04, 0, 0, 1.2), [
    [0, css(luz)],
    [0.35, css(base)],
    [1, css(sombra)],
  ]),
  fio: degradeLinear(ctx, [-1.5, 0], [1.5, 0], [0, css(sombra)], [0.5, css(base)], [1, css(sombra)]),
})

function desenharGota(ctx: Ctx, tinta: CanvasGradient, x: number, y: number, r: number, estica = 1) {
  ctx.save()
  // The paint is made for radius 1 at the origin, so one transform both places and sizes it.
  // Stretching narrows the drop by the square root only: at 1.44 it is 1.44 times as tall and 1.2
  // times as thin.
  ctx.transform(r / Math.sqrt(estica), 0, 0, r * estica, x, y)
  elipse(ctx, tinta, 0, 0, 1)
  ctx.restore()
}

/** It flares where it leaves the edge. */
function desenharFio(ctx: Ctx, tinta: CanvasGradient, { x, y, fio }: Pendurada) {
  // The thread's paint is centred on x = 0, so the origin has to move to the hanging point. The
  // opposite translate at the end stands in for save and restore.
  ctx.translate(x, y)
  ctx.beginPath()
  ctx.moveTo(-3.2, -0.5)
  ctx.quadraticCurveTo(-0.8, 3, -0.9, fio)
  ctx.lineTo(0.9, fio)
  ctx.quadraticCurveTo(0.8, 3, 3.2, -0.5)
  encher(ctx, tinta)
  ctx.translate(-x, -y)
}

export function gotasComFisica(): Cena<P> {
  const penduradas = criarPenduradas(OURO)
  // Gradients need a ctx, so they are made on the first drawn frame and then kept, in that frame's
  // alloy.
  let tintas: ReturnType<typeof tintasDe> | undefined

  return fisica<P, Pingo>({
    gravidade: 1100,
    max: 28,
    mouse: 0,
    limiarBater: 180,
    colide: ['painel', 'botao', 'chip', 'avatar'],
    aoBater: respingar,
    nascer(f, soltar) {
      // Nothing hangs or falls until the pour has all but reached the bottom.
      if (f.p.ouro < 0.95) return
      // A ripe drop is drawn at y + solta + 0.9 r, so the free body starts just a tenth of a
      // radius lower and the hand-over hardly shows.
      penduradas.passo(f, ({ x, y, solta, r }) => soltar({ ...GOTA, x, y: y + solta + r, r }))
    },
    desenhar(ctx, corpos, f) {
      tintas ??= tintasDe(ctx, ligaDe(f))
      opacidade(ctx, f.p.intensidade)
      for (const gota of penduradas.lista) {
        const { x, y, fio, solta, r } = gota
        // Ripeness is the thread's length as a part of the length at which it lets go. It takes
        // the drop from half its radius to the whole.
        const madura = fio / solta
        desenharFio(ctx, tintas.fio, gota)
        desenharGota(ctx, tintas.gota, x, y + fio + 0.9 * r * madura, r * (0.5 + 0.5 * madura))
      }
      for (const { x, y, r, vida, corpo } of corpos) {
        // The body's speed is in metres, hence PX. A fall of 450 px/s draws the drop 1.5 times as
        // long; from 540 on it stays at 1.6.
        const queda = Math.abs(corpo.getLinearVelocity().y) * PX
        opacidade(ctx, clamp01(vida) * f.p.intensidade)
        desenharGota(ctx, tintas.gota, x, y, r, 1 + Math.min(0.6, queda / 900))
      }
    },
  })
}
