import type { SeloDe, SeloDePerfil } from '#comum/tipos/pessoa.ts'
import { COR_DO_TIER, type RanqueLol } from '../jogos/elo.ts'
import type { Membro } from '../presenca/membros.ts'

/** Whom a card shows. A preview of one's own also has `ranks`: every rank badge, chosen or not. */
export type PessoaDoCartao = Membro & { ranks?: readonly SeloDePerfil[] | undefined }

export const seloDe = <T extends SeloDePerfil['tipo']>(selos: readonly SeloDePerfil[] | undefined, tipo: T) =>
  selos?.find((selo): selo is SeloDe<T> => selo.tipo === tipo)

/** A rank for each League queue: the ranked record, else the badge. */
export function ranksLolDoPerfil({ elo, ranks, selos }: PessoaDoCartao): RanqueLol[] {
  const filas = (['soloq', 'flex'] as const).flatMap((fila): RanqueLol[] => {
    const rank = elo?.[fila]
    return rank && COR_DO_TIER.has(rank.tier) ? [{ ...rank, fila }] : []
  })
  const selo = seloDe(ranks, 'lol') ?? seloDe(selos, 'lol')
  const fila = selo?.fila === 'flex' ? 'flex' : 'soloq'
  return selo && COR_DO_TIER.has(selo.tier) && !filas.some((rank) => rank.fila === fila)
    ? [...filas, { ...selo, fila }]
    : filas
}
