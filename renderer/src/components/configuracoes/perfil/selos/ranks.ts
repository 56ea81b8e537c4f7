/*
 * Builds the Portuguese texts for the rank switches and for the links to accounts not yet
 * connected, all from the user's `OpcoesDeSelos`. The functions are pure: a missing rank becomes
 * an empty detail or an extra link.
 */
import type { OpcoesDeSelos, TipoDeRank } from '#comum/tipos/selos.ts'
import { resumoDoSeloLol } from '../../../../lib/jogos/elo.ts'
import { num } from '../../../../lib/jogos/formato.ts'

/**
 * Short names for the closed drop-down, keyed by the same `tipo` as the switches.
 */
export const NOMES_DOS_RANKS = { lol: 'League', rating: 'CS Rating', faceit: 'FACEIT', gc: 'Gamers Club' }

interface ChaveDeRank {
  tipo: TipoDeRank
  titulo: string
  /** Empty while the user has no such rank. */
  detalhe: string
  impedimento: string
}

/**
 * Falsy parts are dropped together with their separator: "Nível 8" with an elo of 0 or undefined
 * gives just "Nível 8".
 */
const juntar = (separador: string, ...partes: unknown[]) => partes.filter(Boolean).join(separador)

/** What each rank's switch says, in the order shown. */
export const chavesDeRank = ({ lol, rating, faceit, gc }: OpcoesDeSelos): ChaveDeRank[] => [
  {
    tipo: 'lol',
    titulo: 'Elo do League of Legends',
    detalhe: lol ? juntar(' · ', resumoDoSeloLol(lol)?.casa, lol.fila === 'flex' ? 'Flex' : 'Solo/Duo') : '',
    impedimento: 'Vincule a Riot em Conexões e jogue ranqueadas para mostrar seu elo.',
  },
  {
    tipo: 'rating',
    titulo: 'CS Rating do Premier',
    detalhe: rating ? `Hoje: ${num(rating)}` : '',
    impedimento: 'Vincule a Steam. O rating é consultado automaticamente a cada hora.',
  },
  {
    tipo: 'faceit',
    titulo: 'Nível da FACEIT',
    detalhe: faceit ? juntar(' — ', `Nível ${faceit.nivel}`, faceit.elo && `${faceit.elo} de elo`) : '',
    impedimento: 'Vincule a sua conta da FACEIT em Conexões para mostrar o nível.',
  },
  {
    tipo: 'gc',
    titulo: 'Nível da Gamers Club',
    detalhe: gc?.nivel ? juntar(' — ', `Nível ${gc.nivel}`, gc.apelido) : '',
    impedimento: gc
      ? 'Sua conta da GC está sem nível nesta temporada.'
      : 'Vincule a sua conta da GC em Conexões para mostrar o nível.',
  },
]

/** The words of each link to an account that is still missing. */
export function contasQueFaltam({ lol, faceit, gc }: OpcoesDeSelos): string[] {
  // Used only when exactly one of the two is missing. With `faceit` alone the link says "a Gamers
  // Club", with `gc` alone "a FACEIT", and with neither it names both in a single link.
  const uma = faceit ? 'a Gamers Club' : 'a FACEIT'
  return [
    ...(lol ? [] : ['Ver conta Riot em Conexões →']),
    ...(faceit && gc ? [] : [`Vincular ${faceit || gc ? uma : 'FACEIT e Gamers Club'} em Conexões →`]),
  ]
}
