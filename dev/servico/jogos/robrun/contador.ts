/*
 * Works out what one action does to a Robrun counter and gives back the resulting counter, storing
 * nothing itself. `aplicarAcao` is the way in: `mudar` picks the case, `somar` does the arithmetic
 * for three of the four, and the number of runs is corrected last. The counter passed in is left
 * untouched, so the caller must save the result.
 */
import { randomUUID } from 'node:crypto'
import type { AcaoRobrun, CorridaGuardada, Totais } from '#comum/robrun/contadores.ts'
import { relogio } from '../../relogio.ts'

const MAIOR_HISTORICO = 50

/** What is stored; averages and rates follow from it. */
export interface ContadorRobrun extends Totais {
  maiorSaque: number
  /** Newest first. */
  historico: CorridaGuardada[]
}

export const ZERADO: ContadorRobrun = {
  dinheiro: 0,
  kills: 0,
  mortes: 0,
  saques: 0,
  partidas: 0,
  maiorSaque: 0,
  historico: [],
}

function somar(antes: ContadorRobrun, parcelas: Partial<Totais>): ContadorRobrun {
  // An absent part adds nothing, and a total stops at zero: 0 kills with -1 stays 0.
  const soma = (campo: keyof Totais) => Math.max(0, antes[campo] + (parcelas[campo] ?? 0))
  return {
    ...antes,
    dinheiro: soma('dinheiro'),
    kills: soma('kills'),
    mortes: soma('mortes'),
    saques: soma('saques'),
    partidas: soma('partidas'),
  }
}

function mudar(antes: ContadorRobrun, acao: AcaoRobrun): ContadorRobrun {
  switch (acao.tipo) {
    case 'zerar':
      return ZERADO
    case 'somar':
      return somar(antes, acao)
    case 'definir':
      // Adding to zeros makes the given totals the new ones. The biggest haul and the history are
      // not among them, so they are carried over.
      return somar({ ...ZERADO, maiorSaque: antes.maiorSaque, historico: antes.historico }, acao)
    case 'partida': {
      const { tipo: _, ...corrida } = acao
      const { extraiu, kills, mortes } = corrida
      // The money of a failed run stays in its history entry but counts towards neither the total
      // nor the biggest haul.
      const dinheiro = extraiu ? corrida.dinheiro : 0
      return {
        ...somar(antes, { dinheiro, kills, mortes, saques: Number(extraiu), partidas: 1 }),
        maiorSaque: Math.max(antes.maiorSaque, dinheiro),
        historico: [{ ...corrida, id: randomUUID(), em: relogio.agora() }, ...antes.historico].slice(
          0,
          MAIOR_HISTORICO,
        ),
      }
    }
  }
}

/**
 * Adding an extraction doesn't add a run, so the runs are raised to match: 0 runs and 1 extraction
 * become 1 and 1.
 */
export function aplicarAcao(antes: ContadorRobrun, acao: AcaoRobrun): ContadorRobrun {
  const depois = mudar(antes, acao)
  // Every extraction was a run.
  return { ...depois, partidas: Math.max(depois.partidas, depois.saques) }
}
