// The user's ROB RUN totals, which the service keeps, and the changes that can be made to them.
import * as v from 'valibot'
import { contagem, cru, listaDe, marca, numero, palavra, sim, talvez, talvezNulo, texto } from '../limpeza.ts'

export type Totais = Record<'dinheiro' | 'kills' | 'mortes' | 'saques' | 'partidas', number>

export interface AcaoDePartida {
  tipo: 'partida'
  /** What was brought back; 0 for a run that was lost. */
  dinheiro: number
  kills: number
  mortes: number
  extraiu: boolean
  papel: 'criminoso'
  nota: string
  automatico: boolean
}

export type AcaoRobrun =
  | ({ tipo: 'somar' } & Partial<Omit<Totais, 'partidas'>>)
  | ({ tipo: 'definir' } & Totais)
  | { tipo: 'zerar' }
  | AcaoDePartida

export const MAIOR_NOTA = 60

const corridaGuardada = v.object({
  id: v.union([cru, v.number()]),
  extraiu: v.fallback(v.boolean(), true),
  dinheiro: contagem,
  nota: palavra,
  kills: contagem,
  mortes: contagem,
  papel: texto,
  automatico: sim,
  em: numero,
})
export type CorridaGuardada = v.InferOutput<typeof corridaGuardada>

export const registroRobrun = v.object({
  /** A Steam account is linked. */
  vinculada: marca,
  apelido: texto,
  dinheiro: numero,
  saques: numero,
  maiorSaque: numero,
  mediaPorSaque: numero,
  kills: numero,
  mortes: numero,
  partidas: numero,
  kd: numero,
  taxaExtracao: numero,
  onlineNaSteam: talvezNulo(v.number()),
  /** `horasSteam` is null for a profile that isn't public; `horasRecentes` are those of the last two weeks. */
  steam: talvezNulo(v.object({ horasSteam: talvezNulo(v.number()), horasRecentes: numero })),
  horasSteam: numero,
  /** Played with the app open. */
  horasMurel: numero,
  /** Newest first. */
  historico: talvez(listaDe(corridaGuardada)),
})
/** What the service answers. */
export type RegistroRobrun = v.InferOutput<typeof registroRobrun>
