/*
 * Turns an untyped record of totals into the complete set of numbers the panel shows. Each field
 * is read defensively, so a missing or malformed one becomes 0, null or a default and nothing
 * throws. The average, ratio and rate are worked out here from the cleaned totals, and incoming
 * values for them are ignored.
 */
import { ehRegistro, type Registro } from '../json.ts'
import type { Totais } from './contadores.ts'
import { inteiro } from './formato.ts'

/** "sempre": a tap of the key hides the panel and the next one shows it. "segurar": it shows while the key is held. */
export type ModoDoPainel = 'sempre' | 'segurar'

export interface PrefsPainelRobrun {
  ativo: boolean
  modo: ModoDoPainel
  /** Where the user last dragged it. */
  x?: number
  y?: number
}

export type MudancaDoPainel = Partial<Pick<PrefsPainelRobrun, 'ativo' | 'modo'>>

export interface DadosRobrun extends Totais {
  maiorSaque: number
  mediaPorSaque: number
  kd: number
  /** Per cent. */
  taxaExtracao: number
  ultimo: { dinheiro: number; kills: number; extraiu: boolean; papel: 'policial' | 'criminoso' } | null
  horasSteam: number | null
  horasMurel: number
}

export interface EstadoPainelRobrun {
  dados: DadosRobrun
  editando: boolean
  modo: ModoDoPainel
  inicioSessao: number
}

const registro = (valor: unknown): Registro => (ehRegistro(valor) ? valor : {})
/**
 * Keeps null apart from 0, so unknown Steam hours don't read as none played.
 */
const finito = (valor: unknown) => (typeof valor === 'number' && Number.isFinite(valor) ? valor : null)
const arredondar = (valor: number, casas: number) => Math.round(valor * 10 ** casas) / 10 ** casas

/**
 * Only the first entry counts, so the history must arrive newest first. A run counts as extracted
 * unless `extraiu` is exactly false.
 */
function ultimoDe(historico: unknown): DadosRobrun['ultimo'] {
  if (!Array.isArray(historico) || !ehRegistro(historico[0])) return null
  const { dinheiro, kills, extraiu, papel } = historico[0]
  return {
    dinheiro: inteiro(dinheiro),
    kills: inteiro(kills),
    extraiu: extraiu !== false,
    papel: papel === 'policial' ? papel : 'criminoso',
  }
}

/** What the panel shows, out of whatever arrives. */
export function limparDadosRobrun(entrada: unknown): DadosRobrun {
  const dito = registro(entrada)
  const dinheiro = inteiro(dito['dinheiro'])
  const kills = inteiro(dito['kills'])
  const mortes = inteiro(dito['mortes'])
  const saques = inteiro(dito['saques'])
  // Runs can't be fewer than extractions, which keeps the rate within 100: 3 extractions with 2
  // runs count as 3 runs.
  const partidas = Math.max(saques, inteiro(dito['partidas']))
  // Zero divisors are caught first: 7 kills give a `kd` of 2.33 with 3 deaths, and 7 with none.
  return {
    dinheiro,
    kills,
    mortes,
    saques,
    partidas,
    maiorSaque: inteiro(dito['maiorSaque']),
    mediaPorSaque: saques ? Math.round(dinheiro / saques) : 0,
    kd: mortes ? arredondar(kills / mortes, 2) : kills,
    taxaExtracao: partidas ? arredondar((100 * saques) / partidas, 1) : 0,
    ultimo: ultimoDe(dito['historico']),
    horasSteam: finito(dito['horasSteam'] ?? registro(dito['steam'])['horasSteam']),
    horasMurel: finito(dito['horasMurel']) ?? 0,
  }
}
