/*
 * Builds runs out of the log's events and the amounts read off the screen, and turns a finished
 * run into the action to be counted. One reader keeps the role, room, party and open run in its
 * closure, and aplicar changes them one event at a time, so the log's order matters. A sale
 * answers with lerTela and its run's id, and the amount comes back later through aplicar, with
 * that id. corridaParaAcao keeps no state and needs only the finished run.
 */
import { type AcaoDePartida, MAIOR_NOTA } from '#comum/robrun/contadores.ts'
import type { Corrida, FimDeCorrida, Motivo, RetratoDoJogador } from '#comum/robrun/corrida.ts'
import { contado, inteiro, moeda } from '#comum/robrun/formato.ts'
import type { EventoDoLog } from './linhas.ts'

/** At the motel, and at home. */
const PAPEIS_SEGUROS = new Set<string | null>(['hubber', 'settler'])
const LADRAO = 'robber'

/** An amount read off the screen for a sale of that run. */
interface Valor {
  tipo: 'valor'
  valor: number
  corridaId?: number
}

export type Resultado =
  /** Null: a run has ended with nothing to report. */
  | { fim?: FimDeCorrida | null }
  | { lerTela: true; corridaId: number }
  /** The amount belongs to a run that has ended. */
  | { tardio: true }

const corridaNova = (id: number, inicio: number, papel: string | null): Corrida => ({
  id,
  inicio,
  dinheiro: 0,
  vendas: 0,
  lidas: 0,
  itens: 0,
  quedas: 0,
  areas: 0,
  ladrao: papel === LADRAO,
})

/** Turns the events of the log into runs. */
export function criarLeitorRobrun({ agora = Date.now }: { agora?: () => number } = {}) {
  let papel: string | null = null
  let proximoPapel: string | null = null
  let sala: string | null = null
  let emGrupo = false
  let corrida: Corrida | null = null
  let ultimoId = 0

  const seguro = () => PAPEIS_SEGUROS.has(papel)
  // The clock may be set back during a run, and that must not give a negative duration.
  const duracaoDesde = (inicio: number) => Math.max(0, agora() - inicio)

  // A run opens at the first event that needs one, and only then is a number used up. While it
  // stays open, further calls give the same run.
  function aberta(): Corrida {
    corrida ??= corridaNova(++ultimoId, agora(), papel)
    return corrida
  }

  function encerrar(motivo: Motivo): Resultado {
    const acabada = corrida
    corrida = null
    // With no open run, as at a death outside one, the counts are all zero. The id 0 never gets
    // out, because the result below overwrites it with null.
    const { inicio, ...contas } = acabada ?? corridaNova(0, agora(), papel)
    // A death or an arrest counts even with empty hands.
    const vazia = !contas.dinheiro && !contas.vendas && !contas.itens
    if (vazia && (motivo === 'extraiu' || motivo === 'fechou')) return { fim: null }
    const duracaoMs = acabada ? duracaoDesde(inicio) : 0
    return { fim: { ...contas, id: acabada?.id ?? null, motivo, extraiu: motivo === 'extraiu', emGrupo, duracaoMs } }
  }

  function entrar(nova: string): Resultado {
    sala = nova
    // An announced role takes effect on joining, and just once. A room joined without an
    // announcement keeps the current role.
    papel = proximoPapel ?? papel
    proximoPapel = null
    if (seguro()) return encerrar('extraiu')
    aberta().areas++
    if (papel === LADRAO) aberta().ladrao = true
    return {}
  }

  function somar({ valor, corridaId }: Valor): Resultado {
    if (!inteiro(valor)) return {}
    // An amount read for run 1 is late once that run has ended, whether run 2 is open by then or
    // none. An amount without an id goes to the open run, or opens one.
    if (corridaId !== undefined && corridaId !== corrida?.id) return { tardio: true }
    aberta().dinheiro += inteiro(valor)
    aberta().lidas++
    // In a safe role the money is home already, so the amount itself closes the run: a sale of
    // 15_000 at home is reported at once.
    return seguro() ? encerrar('extraiu') : {}
  }

  return {
    aplicar(evento: EventoDoLog | Valor): Resultado {
      switch (evento.tipo) {
        case 'entrou':
          return entrar(evento.sala)
        case 'valor':
          return somar(evento)
        case 'fechou':
          return encerrar('fechou')
        case 'dinheiro':
          aberta().vendas++
          return { lerTela: true, corridaId: aberta().id }
        case 'estado':
          if (evento.para === 'Dead') return encerrar('morreu')
          if (evento.para === 'ArrestFinished') return encerrar('preso')
          if (evento.para === 'KnockedOut' && corrida) corrida.quedas++
          break
        case 'papel':
          // A change to a safe role doesn't end the run; that waits for a room to be joined.
          papel = evento.para
          if (papel === LADRAO) aberta().ladrao = true
          break
        case 'init-papel':
          proximoPapel = evento.papel
          break
        case 'grupo':
          emGrupo = evento.emGrupo
          break
        case 'item':
          aberta().itens++
          break
      }
      return {}
    },
    /** Forgets the player. The numbering goes on, so that a late amount finds no other run under its id. */
    reiniciar() {
      papel = proximoPapel = sala = corrida = null
      emGrupo = false
    },
    retrato: (): RetratoDoJogador => ({
      papel,
      sala,
      emGrupo,
      seguro: seguro(),
      corrida: corrida && { ...corrida, duracaoMs: duracaoDesde(corrida.inicio) },
    }),
  }
}

const NOTAS: Record<Motivo, (fim: FimDeCorrida) => string> = {
  extraiu({ vendas, lidas, itens }) {
    // With 3 sales and 2 amounts read, the note gets "1 sem valor lido". Items are named only when
    // the run had no sales.
    const semValor = vendas > lidas ? ` · ${vendas - lidas} sem valor lido` : ''
    return `automático · ${vendas ? contado(vendas, 'venda') : contado(itens, 'item', 'itens')}${semValor}`
  },
  morreu: ({ dinheiro }) => (dinheiro ? `perdeu ${moeda(dinheiro)} ao morrer` : 'morreu'),
  preso: ({ dinheiro }) => (dinheiro ? `perdeu ${moeda(dinheiro)} na prisão` : 'foi preso'),
  fechou: ({ dinheiro }) => (dinheiro ? `jogo fechado com ${moeda(dinheiro)}` : 'jogo fechado'),
}

export const corridaParaAcao = (fim: FimDeCorrida): AcaoDePartida => ({
  tipo: 'partida',
  dinheiro: fim.extraiu ? fim.dinheiro : 0,
  // The log doesn't tell of kills.
  kills: 0,
  mortes: fim.motivo === 'morreu' ? 1 : 0,
  extraiu: fim.extraiu,
  papel: 'criminoso',
  nota: NOTAS[fim.motivo](fim).slice(0, MAIOR_NOTA),
  automatico: true,
})
