// The badges that somebody may show on their card, and those that they chose.
import * as v from 'valibot'
import { cheio, listaDe, ouNulo, pontuacao, sim, talvez, texto } from '../limpeza.ts'
import { conquista } from './conquistas.ts'
import { type SeloDePerfil, selo } from './pessoa.ts'

const escolha = v.object({
  /** The main achievement: the only badge that member lists show. */
  conquista: ouNulo(cheio),
  lol: sim,
  rating: sim,
  faceit: sim,
  gc: sim,
})
export type EscolhaDeSelos = v.InferOutput<typeof escolha>
export type TipoDeRank = Exclude<keyof EscolhaDeSelos, 'conquista'>

const opcoes = v.object({
  conquistas: v.fallback(listaDe(conquista), []),
  rating: talvez(pontuacao),
  faceit: talvez(v.object({ nivel: pontuacao, elo: talvez(pontuacao) })),
  /** A linked account may have no level this season. */
  gc: talvez(v.object({ nivel: talvez(pontuacao), apelido: texto })),
  lol: talvez(v.object({ tier: cheio, divisao: texto, pontos: talvez(pontuacao), fila: texto })),
})
export type OpcoesDeSelos = v.InferOutput<typeof opcoes>

export const selosDoCartao = v.object({
  escolha,
  opcoes,
  /** What the choice shows. */
  selos: listaDe(selo),
  /** The achievements that the card features, chosen or not. */
  vitrine: listaDe(conquista),
})
export type SelosDoCartao = v.InferOutput<typeof selosDoCartao>

export const estadoDosSelos = v.object({
  ...selosDoCartao.entries,
  /** The featured achievements that were chosen; none leaves it to the service. */
  destaques: listaDe(cheio),
})
export type EstadoDosSelos = v.InferOutput<typeof estadoDosSelos>

type SeloDeRank = Extract<SeloDePerfil, { tipo: TipoDeRank }>

/** A badge for each rank that somebody has. */
export function ranksDasOpcoes({ rating, faceit, gc, lol }: Partial<OpcoesDeSelos> = {}): SeloDeRank[] {
  const ranks: SeloDeRank[] = []
  if (rating) ranks.push({ tipo: 'rating', valor: rating })
  if (faceit) ranks.push({ tipo: 'faceit', ...faceit })
  if (gc?.nivel) ranks.push({ tipo: 'gc', ...gc, nivel: gc.nivel })
  if (lol) ranks.push({ tipo: 'lol', ...lol })
  return ranks
}

export function selosDaEscolha(escolha: EscolhaDeSelos, opcoes: OpcoesDeSelos): SeloDePerfil[] {
  const principal = opcoes.conquistas
    .filter(({ id }) => id === escolha.conquista)
    .map(({ id, nome, raridade }): SeloDePerfil => ({ tipo: 'conquista', id, nome, raridade }))
  return [...principal, ...ranksDasOpcoes(opcoes).filter(({ tipo }) => escolha[tipo])]
}
