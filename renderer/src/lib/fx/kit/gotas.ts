// Drops that gather under an edge, stretch on their thread, and let go.
import type { QuadroFx } from '../tipos.ts'
import { blocosDe, sorteioDoBloco } from './cartao.ts'
import { type Intervalo, type Ponto, pick, rnd, sortear, viver } from './numeros.ts'

/** It hangs from (x, y). */
export interface Pendurada {
  x: number
  y: number
  r: number
  /** How full its bead is, from 0 to 1; only a full one stretches. */
  conta: number
  /** The thread's length, and the one at which it lets go. */
  fio: number
  solta: number
}

interface Liquido {
  r: Intervalo
  solta: Intervalo
  /** Seconds from one drop to the next, and to the first. */
  entre: Intervalo
  primeira: number
  /** What a bead gains in a second; a liquid without it comes full. */
  incha?: number
  /** What a thread gains in a second, and how much more for each pixel that it has. */
  estica: readonly [number, number]
  /** The part of the blocks that drip, and which draw of a person's picks them. */
  parte: number
  sorteio: number
}

const MAIS_PENDURADAS = 3

/** Under the card, or under one of the blocks that drip for this person. */
function beira(f: QuadroFx, { sorteio, parte }: Liquido): Ponto {
  const sobOsBlocos = blocosDe(f, ['painel', 'botao'])
    .filter((bloco) => bloco.w > 50 && sorteioDoBloco(f, bloco, sorteio) < parte)
    .map(({ x, y, w, h, r }): Ponto => [x + rnd(r + 3, w - r - 3), y + h])
  return pick<Ponto>([[rnd(20, f.geo.w - 20), f.geo.h], ...sobOsBlocos])
}

export function criarPenduradas(liquido: Liquido) {
  const { r, solta, entre, primeira, incha, estica } = liquido
  const lista: Pendurada[] = []
  let falta = primeira

  return {
    lista,
    /** `vivo` slows all of it down, and `pressa` brings the drops sooner. */
    passo(f: QuadroFx, aoSoltar: (gota: Pendurada) => void, { vivo = 1, pressa = 1 } = {}) {
      falta -= f.dt * vivo * pressa
      if (falta <= 0 && lista.length < MAIS_PENDURADAS) {
        falta = sortear(entre)
        const [x, y] = beira(f, liquido)
        lista.push({ x, y, r: sortear(r), conta: incha ? 0 : 1, fio: 0, solta: sortear(solta) })
      }
      viver(lista, (gota) => {
        if (gota.conta < 1) gota.conta = Math.min(1, gota.conta + (incha ?? 0) * f.dt)
        else gota.fio += f.dt * vivo * (estica[0] + estica[1] * gota.fio)
        if (gota.fio < gota.solta) return true
        aoSoltar(gota)
        return false
      })
    },
  }
}
