// A server's tournaments. `times` and `campeao` are a count and a name in the list, and records in the detail.
import * as v from 'valibot'
import { cheio, contagem, finito, listaDe, momento, nome, ouNulo, palavra, palavraAte, sim } from '../limpeza.ts'
import { nomeado } from './eventos.ts'

export const MAIOR_NOME_DE_TORNEIO = 60
export const MAIOR_NOME_DE_TIME = 32
export const MAIORES_REGRAS = 2000
/** How long before the start the check-in opens. */
export const CHECKIN_MS = 2 * 3_600_000

export const FORMATOS = { eliminatoria: 'Eliminatória', pontos: 'Pontos corridos' }
export type Formato = keyof typeof FORMATOS

export const SERIES = [1, 3, 5] as const
export const TAMANHOS_DE_TIME = [1, 2, 3, 5] as const
export const MAXIMOS_DE_TIMES = { eliminatoria: [4, 8, 16, 32], pontos: [3, 4, 5, 6, 8, 10] } as const

/** The score that wins a series. */
export const paraVencer = (melhorDe: number): number => Math.ceil(melhorDe / 2)

/** Teams can still be made, changed and checked in. */
export const inscrevendo = ({ estado }: { estado: string }): boolean => estado === 'inscricoes' || estado === 'checkin'

const comum = {
  id: cheio,
  nome,
  jogo: nome,
  formato: palavra,
  tamanhoTime: contagem,
  maxTimes: contagem,
  inicio: momento,
  /** "inscricoes", "checkin", "andamento", "encerrado", "cancelado", or one that a newer service has. */
  estado: palavra,
}

const resumo = v.object({ ...comum, times: contagem, campeao: nome })

const time = v.object({
  ...nomeado.entries,
  semente: ouNulo(finito),
  /** The mean rating of its players. */
  elo: ouNulo(finito),
  checkin: sim,
  capitao: ouNulo(v.object({ id: cheio })),
  jogadores: v.fallback(listaDe(nomeado), []),
})

const partida = v.object({
  id: cheio,
  /** From 1. */
  rodada: finito,
  /** Team ids; null while not known. */
  a: ouNulo(cheio),
  b: ouNulo(cheio),
  /** "pronta", "reportada", "contestada", "confirmada" or "folga"; any other waits. */
  estado: palavra,
  placarA: ouNulo(finito),
  placarB: ouNulo(finito),
  vencedor: ouNulo(cheio),
  reportadoPor: ouNulo(nomeado),
  /** Who vouched for the score: "faceit", anything else for Riot, or nobody. */
  conferida: palavra,
})

const colocado = v.object({
  ...nomeado.entries,
  pontos: contagem,
  jogos: contagem,
  vitorias: contagem,
  derrotas: contagem,
  saldo: contagem,
})

const torneio = v.object({
  ...comum,
  formatoNome: palavra,
  melhorDe: contagem,
  campeao: ouNulo(v.object({ nome })),
  organizo: sim,
  meuTime: ouNulo(cheio),
  souCapitao: sim,
  regras: palavraAte(MAIORES_REGRAS),
  rodadas: contagem,
  times: v.fallback(listaDe(time), []),
  partidas: v.fallback(listaDe(partida), []),
  classificacao: v.fallback(listaDe(colocado), []),
})

export type ResumoDeTorneio = v.InferOutput<typeof resumo>
export type Time = v.InferOutput<typeof time>
export type PartidaDeTorneio = v.InferOutput<typeof partida>
export type Colocado = v.InferOutput<typeof colocado>
export type Torneio = v.InferOutput<typeof torneio>

export interface FormaDeTorneio
  extends Pick<Torneio, 'nome' | 'jogo' | 'tamanhoTime' | 'maxTimes' | 'melhorDe' | 'inicio' | 'regras'> {
  formato: Formato
  canalVoz: string | null
}

export interface Placar {
  placarA: number
  placarB: number
  /** Where the game's own service shows the match; may be empty. */
  prova: string
}

export const listaDeTorneios = v.object({ torneios: listaDe(resumo), podeCriar: sim })
export const umTorneio = v.object({ torneio })
