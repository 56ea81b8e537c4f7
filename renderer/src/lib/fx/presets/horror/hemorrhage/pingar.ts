import { type Corpo, fisica, PX } from '../../../fisica.ts'
import { beiraQuePinga, encher, opacidade, rnd, viver } from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { PINGO } from './cores.ts'
import { criarManchas } from './manchas.ts'
import type { P } from './params.ts'
import { traco } from './traco.ts'

/** A drop under an edge: its bead swells (`conta`), then its neck (`fio`) stretches until it is `cresce` long. */
interface Pendurada {
  x: number
  topo: number
  r: number
  conta: number
  fio: number
  cresce: number
}

const MAIS_PENDURADAS = 3
const GOTA = { vy: 60, densidade: 3, quica: 0, atrito: 0, amortece: 0.05, dura: 4, derrete: 8 }

function pendurar(f: QuadroFx): Pendurada {
  const [x, topo] = beiraQuePinga(f, 5, 0.65)
  return { x, topo, r: rnd(2.7, 3.8), conta: 0, fio: 0, cresce: rnd(12, 24) }
}

/** Fills a teardrop that hangs from `topo`, and whose round end touches `base`. */
function lagrima(ctx: Ctx, x: number, topo: number, base: number, r: number) {
  const colo = topo + 0.45 * (base - topo)
  ctx.beginPath()
  ctx.moveTo(x, topo)
  ctx.bezierCurveTo(x + 0.35 * r, colo, x + r, base - 1.2 * r, x + r, base - r)
  ctx.arc(x, base - r, r, 0, Math.PI)
  ctx.bezierCurveTo(x - r, base - 1.2 * r, x - 0.35 * r, colo, x, topo)
  encher(ctx, PINGO.base)
}

function desenharPendurada(ctx: Ctx, { x, topo, r: cheia, conta, fio, cresce }: Pendurada) {
  const r = cheia * (0.55 + 0.45 * conta)
  const esticada = fio / cresce
  opacidade(ctx, 0.95)
  ctx.beginPath()
  ctx.ellipse(x, topo, r * (1.6 - 0.6 * esticada), 0.6 * r * conta + 0.5, 0, 0, Math.PI)
  encher(ctx, PINGO.base)
  if (fio > 0.5) lagrima(ctx, x, topo, topo + fio + 1.4 * r, r * (0.7 + 0.3 * esticada))
  opacidade(ctx, 0.55)
  traco(ctx, PINGO.luz, 0.6, x - 0.45 * r, topo + fio + 0.2 * r, x - 0.35 * r, topo + fio + 0.9 * r)
}

function desenharCaindo(ctx: Ctx, { x, y, r, corpo }: Corpo) {
  const cauda = Math.min(22, 3 + 0.035 * Math.abs(corpo.getLinearVelocity().y * PX))
  opacidade(ctx, 0.95)
  ctx.beginPath()
  ctx.moveTo(x, y - cauda)
  ctx.quadraticCurveTo(x + 0.9 * r, y - r, x, y + 0.9 * r)
  ctx.quadraticCurveTo(x - 0.9 * r, y - r, x, y - cauda)
  encher(ctx, PINGO.base)
  opacidade(ctx, 0.5)
  traco(ctx, PINGO.luz, 0.5, x - 0.25 * r, y - 0.6 * cauda, x - 0.3 * r, y)
}

/** Drops gather under the panels, let go, and burst on whatever lies below. */
export const pingar: Cena<P> = (montagem) => {
  const penduradas: Pendurada[] = []
  const manchas = criarManchas()
  let proxima = 0.6

  return fisica<P>({
    gravidade: 1100,
    max: 20,
    mouse: 0,
    limiarBater: 150,
    colide: ['painel', 'botao', 'chip', 'avatar'],
    nascer(f, soltar) {
      const { dt, p } = f
      if (p.jorro <= 0) return
      proxima -= dt * (1 + p.fala) * (1 - p.mudo)
      if (proxima <= 0 && penduradas.length < MAIS_PENDURADAS) {
        proxima = rnd(0.6, 1.4)
        penduradas.push(pendurar(f))
      }
      viver(penduradas, (gota) => {
        gota.conta = Math.min(1, gota.conta + 1.4 * dt)
        if (gota.conta === 1) gota.fio += dt * (2.5 + 0.9 * gota.fio) * (1 - p.mudo)
        const { x, topo, r, fio, cresce } = gota
        if (fio < cresce) return true
        soltar({ ...GOTA, x, y: topo + cresce, r: 0.8 * r })
        manchas.recolher(x, topo, 0.5 * cresce, 0.5 * r)
        return false
      })
    },
    aoBater(contato) {
      // It may have touched two things in one step.
      if (contato.corpo.vida <= 0) return
      contato.corpo.vida = 0
      manchas.estourar(contato)
    },
    desenhar(ctx, caindo, { dt }) {
      ctx.lineCap = 'round'
      manchas.desenharPocasEFios(ctx, dt)
      for (const gota of penduradas) desenharPendurada(ctx, gota)
      for (const gota of caindo) desenharCaindo(ctx, gota)
      manchas.desenharRiscos(ctx, dt)
    },
  })(montagem)
}
