// Shots at the card's real panels, with casings that fall among them.
import { fisica, type Soltar } from '../../../fisica.ts'
import {
  aditivo,
  desenharBrilho,
  elipse,
  envelhecer,
  mover,
  normal,
  opacidade,
  type Passageiro,
  pick,
  pontoNoBloco,
  rgb,
  riscar,
  rnd,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import type { Particula } from '../legado.ts'
import { paineisDe } from '../paineis.ts'
import { capsulaMiuda } from './figuras.ts'
import { ABERTURA, clarao, faiscasEm, fogo, riscarFaisca } from './tiro.ts'

const FURO_S = 9
const CAPSULA = { w: 5, h: 2, quica: 0.45, atrito: 0.4, densidade: 3, derrete: 1.5, forcaBater: 0.4 }

/**
 * `vida` counts the seconds since the hit, and `dura` is when the hole is gone.
 */
type Furo = Passageiro & Record<'x' | 'y' | 'r', number>

function furoEmBrasa(ctx: Ctx, { x, y, r, vida }: Furo, k: number) {
  // The ember cools in 2.5 s, long before the hole itself fades: its rim goes from green 220 to
  // 120.
  const brasa = Math.max(0, 1 - vida / 2.5)
  // The hole before this one left the additive mode on, in which a near-black disc would hardly
  // show.
  normal(ctx)
  opacidade(ctx, 1 - k)
  elipse(ctx, '#050403', x, y, r)
  aditivo(ctx)
  opacidade(ctx, (0.35 + 0.6 * brasa) * (1 - k))
  riscar(ctx, rgb([255, 120 + 100 * brasa, 60]), 1.1)
  desenharBrilho(ctx, fogo(), x, y, 4 * r, 0.7 * brasa)
  desenharBrilho(ctx, clarao(), x, y, 26, 1 - vida / 0.12)
}

export const rajadaNosPaineis = (): Cena => (montagem) => {
  const furos: Furo[] = []
  const faiscas: Particula[] = []
  // A copy, because `shift` empties it as the shots are fired and `ABERTURA` is shared.
  const agenda: number[] = [...ABERTURA]
  /** Its own clock, which waits for the physics. */
  let t = 0
  let proximo = 6

  function atirar(f: QuadroFx, soltar: Soltar) {
    const painel = pick(paineisDe(f))
    // With no panel to hit the shot is lost, not put off: `nascer` has its time removed all the
    // same.
    if (!painel) return
    const [x, y] = pontoNoBloco(painel)
    furos.push({ x, y, r: rnd(2.2, 3.2), vida: 0, dura: FURO_S })
    f.reacoes.bater(painel, 2.4, x < painel.x + painel.w / 2 ? 0.6 : -0.6)
    faiscas.push(...faiscasEm(x, y, { quantas: 12, velocidade: [80, 240], salto: 50, dura: [0.2, 0.5] }))

    const { w, capa } = f.geo
    // The casing starts at the side away from the hit and flies inward: a hit right of the middle
    // throws it from x = 14 to the right.
    const daEsquerda = x > w / 2
    const vx = (daEsquerda ? 1 : -1) * rnd(50, 120)
    soltar({
      ...CAPSULA,
      x: daEsquerda ? 14 : w - 14,
      y: rnd(0.3, 1) * capa,
      vx,
      vy: -rnd(100, 180),
      va: rnd(-14, 14),
      dura: rnd(4, 6),
    })
  }

  return fisica({
    gravidade: 900,
    max: 16,
    mouse: 16,
    limiarBater: 220,
    nascer(f, soltar) {
      t += f.dt
      // A loop, so that a long frame fires every shot that fell due in it; once the list is empty,
      // infinity ends it.
      for (; t >= (agenda[0] ?? Number.POSITIVE_INFINITY); agenda.shift()) atirar(f, soltar)
      if (t <= proximo) return
      proximo = t + rnd(4.5, 8)
      atirar(f, soltar)
    },
    desenhar(ctx, capsulas, { dt }) {
      envelhecer(furos, dt, (furo, k) => furoEmBrasa(ctx, furo, k))
      // Needed even after the holes: with none of them alive, nothing above has set the mode.
      aditivo(ctx)
      envelhecer(faiscas, dt, (faisca) => {
        mover(faisca, dt, 500)
        riscarFaisca(ctx, faisca, '#ffd27a', 1, 0.02)
      })
      normal(ctx)
      // Here `vida` serves as the casing's opacity, not as its age in seconds.
      for (const { x, y, a, vida } of capsulas) capsulaMiuda(ctx, x, y, a, vida)
    },
  })(montagem)
}
