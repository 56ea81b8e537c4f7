/*
 * Takes a drop through three stages: it hangs and swells under a panel, falls as a physics body,
 * and bursts into marks. The hanging drops come from penduradas, whose callback hands each
 * released one to the physics and its neck to manchas; a contact ends the body and leaves the
 * stain. These two stores are made anew for each mounting of the scene, so two cards do not share
 * blood.
 */
import { type Corpo, fisica, PX } from '../../../fisica.ts'
import { criarPenduradas, encher, opacidade, type Pendurada } from '../../../kit/index.ts'
import type { Cena, Ctx } from '../../../tipos.ts'
import { PINGO } from './cores.ts'
import { criarManchas } from './manchas.ts'
import type { P } from './params.ts'
import { traco } from './traco.ts'

const SANGUE = {
  r: [2.7, 3.8],
  solta: [12, 24],
  entre: [0.6, 1.4],
  primeira: 0.6,
  incha: 1.4,
  estica: [2.5, 0.9],
  parte: 0.65,
  sorteio: 5,
} as const
const GOTA = { vy: 60, densidade: 3, quica: 0, atrito: 0, amortece: 0.05, dura: 4, derrete: 8 }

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

function desenharPendurada(ctx: Ctx, { x, y: topo, r: cheia, conta, fio, solta }: Pendurada) {
  // Swells with conta from 55% to 100% of the full radius: at 0.5 it is 77.5%.
  const r = cheia * (0.55 + 0.45 * conta)
  // The thread's share of the length at which the drop lets go. As it grows, the patch on the
  // panel narrows and the drop fills out.
  const esticada = fio / solta
  opacidade(ctx, 0.95)
  ctx.beginPath()
  ctx.ellipse(x, topo, r * (1.6 - 0.6 * esticada), 0.6 * r * conta + 0.5, 0, 0, Math.PI)
  encher(ctx, PINGO.base)
  if (fio > 0.5) lagrima(ctx, x, topo, topo + fio + 1.4 * r, r * (0.7 + 0.3 * esticada))
  opacidade(ctx, 0.55)
  traco(ctx, PINGO.luz, 0.6, x - 0.45 * r, topo + fio + 0.2 * r, x - 0.35 * r, topo + fio + 0.9 * r)
}

function desenharCaindo(ctx: Ctx, { x, y, r, corpo }: Corpo) {
  // The body's velocity is scaled by PX to px/s. The tail is 10 px at 200 px/s and stops growing
  // at about 543.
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
  const penduradas = criarPenduradas(SANGUE)
  const manchas = criarManchas()

  return fisica<P>({
    gravidade: 1100,
    max: 20,
    mouse: 0,
    limiarBater: 150,
    colide: ['painel', 'botao', 'chip', 'avatar'],
    nascer(f, soltar) {
      const { jorro, fala, mudo } = f.p
      if (jorro <= 0) return
      function cair({ x, y, r, solta }: Pendurada) {
        // The body starts at the end of the stretched thread, where the hanging drop was last
        // seen, and half of that length stays behind as the neck that snaps back.
        soltar({ ...GOTA, x, y: y + solta, r: 0.8 * r })
        manchas.recolher(x, y, 0.5 * solta, 0.5 * r)
      }
      penduradas.passo(f, cair, { vivo: 1 - mudo, pressa: 1 + fala })
    },
    aoBater(contato) {
      // It may have touched two things in one step.
      if (contato.corpo.vida <= 0) return
      // Ends the drop and also marks it, so that a second contact in the same step is turned away
      // above.
      contato.corpo.vida = 0
      manchas.estourar(contato)
    },
    desenhar(ctx, caindo, { dt }) {
      ctx.lineCap = 'round'
      // Stains go down first, then hanging and falling drops, and the streaks of a burst over them
      // all.
      manchas.desenharPocasEFios(ctx, dt)
      for (const gota of penduradas.lista) desenharPendurada(ctx, gota)
      for (const gota of caindo) desenharCaindo(ctx, gota)
      manchas.desenharRiscos(ctx, dt)
    },
  })(montagem)
}
