// The current jumps from a panel to its nearest neighbour, more often while the owner speaks and never while muted.
import {
  aditivo,
  brilho,
  desenharBrilho,
  envelhecer,
  galhos,
  type Passageiro,
  type Ponto,
  pick,
  pontoNoBloco,
  raio,
  rnd,
  tracarRaio,
} from '../../../kit/index.ts'
import type { Bloco } from '../../../motor/blocos.ts'
import type { Cena, QuadroFx } from '../../../tipos.ts'
import { paineisDe } from '../paineis.ts'
import { LILAS, VIOLETA } from './grade.ts'

/**
 * The points are kept, so the arc holds its shape while it flickers.
 */
type Arco = Passageiro & { pts: Ponto[]; galhos: Ponto[][]; pontas: Ponto[] }

/**
 * Picks a panel at random and the one whose top left corner lies nearest to its own; sizes don't
 * count. With fewer than two panels there is no pair.
 */
function vizinhos(f: QuadroFx): [Bloco, Bloco] | undefined {
  const paineis = paineisDe(f)
  const a = pick(paineis)
  if (!a) return undefined
  const distancia = ({ x, y }: Bloco) => Math.hypot(x - a.x, y - a.y)
  const [b] = paineis.filter((painel) => painel !== a).sort((um, outro) => distancia(um) - distancia(outro))
  return b && [a, b]
}

function arcoEntre(de: Ponto, ate: Ponto): Arco {
  // The jaggedness grows with the distance, 10 for a jump of 40 px, and stops at 18 from 72 px on.
  const pts = raio(...de, ...ate, Math.min(18, 0.25 * Math.hypot(ate[0] - de[0], ate[1] - de[1])), 4)
  return { pts, galhos: galhos(pts, 2, 14), pontas: [de, ate], vida: 0, dura: rnd(0.16, 0.3) }
}

/** Strikes, dips, strikes again and dies away. */
const tremular = (k: number) => (k < 0.3 ? 1 : k < 0.5 ? 0.3 : 2 * (1 - k))

export const tolvaNosPaineis = (): Cena => () => {
  const luz = brilho(VIOLETA)
  const arcos: Arco[] = []
  let proximo = 1.4

  return (ctx, f) => {
    // A countdown in seconds that runs 2.5 times as fast when `fala` is 1: a wait of 2 s then
    // takes 0.8.
    proximo -= f.dt * (1 + 1.5 * f.p.fala)
    // While muted or without a pair the countdown stays below zero, so the first frame that allows
    // it fires at once. The panels are searched only when a jump is due.
    const par = proximo <= 0 && f.p.mudo < 0.5 && vizinhos(f)
    if (par) {
      proximo = rnd(0.8, 2.2)
      arcos.push(arcoEntre(pontoNoBloco(par[0]), pontoNoBloco(par[1])))
      for (const painel of par) f.reacoes.bater(painel, 0.9, rnd(-0.5, 0.5))
      for (const painel of par) f.reacoes.acender(painel, 0.3, 220)
    }

    aditivo(ctx)
    envelhecer(arcos, f.dt, (arco, k) => {
      // Full until 0.3 of its life, 0.3 until the middle, then full again and falling evenly: at
      // 0.75 it is 0.5.
      const forca = tremular(k)
      tracarRaio(ctx, arco.pts, VIOLETA, forca, 0.7)
      for (const galho of arco.galhos) tracarRaio(ctx, galho, LILAS, 0.5 * forca, 0.45)
      for (const ponta of arco.pontas) desenharBrilho(ctx, luz, ...ponta, 12, 0.8 * forca)
    })
  }
}
