// A run: from leaving a safe place until the money is brought back, or lost.
import type { AcaoDePartida } from './contadores.ts'

export interface ContasDaCorrida {
  /** Read off the screen. */
  dinheiro: number
  vendas: number
  /** How many of the sales had their amount read. */
  lidas: number
  itens: number
  /** Knock-downs. */
  quedas: number
  /** Rooms joined. */
  areas: number
  ladrao: boolean
}

export interface Corrida extends ContasDaCorrida {
  id: number
  inicio: number
}

export type Motivo = 'extraiu' | 'morreu' | 'preso' | 'fechou'

export interface FimDeCorrida extends ContasDaCorrida {
  /** Null for a death or an arrest outside any run. */
  id: number | null
  motivo: Motivo
  extraiu: boolean
  emGrupo: boolean
  duracaoMs: number
}

export interface RetratoDoJogador {
  papel: string | null
  sala: string | null
  emGrupo: boolean
  /** At the motel or at home. */
  seguro: boolean
  corrida: (Corrida & { duracaoMs: number }) | null
}

export interface EstadoRobrunAuto extends RetratoDoJogador {
  /** The game's log is being followed. */
  ligado: boolean
  lerTela: boolean
  lendoTela: boolean
  ultima: { acao: AcaoDePartida; fim: FimDeCorrida; em: number } | null
}
