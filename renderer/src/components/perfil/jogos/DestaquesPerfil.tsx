/*
 * Turns a person's game ranks into a short row of highlights. Valorant's record and each badge are
 * mapped to one common shape, or to null when there is nothing to show. The nulls are dropped
 * before the row is cut to its limit, so an empty source takes no place, and an empty row draws no
 * section.
 */
import type { ReactNode } from 'react'
import type { PresenceUser, SeloDePerfil } from '#comum/tipos/pessoa.ts'
import { resumoDoSeloLol } from '../../../lib/jogos/elo.ts'
import { num } from '../../../lib/jogos/formato.ts'
import { corFaceit, corGc, corPremier } from '../../../lib/jogos/ranksCs.ts'
import { resumoValorant } from '../../../lib/jogos/valorant.ts'
import { seloDe } from '../../../lib/perfil/ranks.ts'
import { IconTrofeu } from '../../icons/index.ts'
import { Secao } from '../cartao/Secao.tsx'
import { EmblemaFaceit, EmblemaGc, EmblemaLol } from '../selos/Emblemas.tsx'
import { tingido } from '../selos/tingido.ts'
import { EmblemaValorant } from './EmblemaValorant.tsx'
import './DestaquesPerfil.css'

const MAIS_DESTAQUES = 4

interface Destaque {
  /**
   * Also the key in the list, so no two highlights may share it.
   */
  rotulo: string
  casa: string
  cor: string
  icone: ReactNode
}

function destaqueDoSelo(s: SeloDePerfil): Destaque | null {
  // Has no default, so the type checker complains here when a new type of badge is left without a
  // case.
  switch (s.tipo) {
    case 'faceit': {
      const icone = <EmblemaFaceit nivel={s.nivel} tamanho={28} />
      return { rotulo: 'FACEIT', casa: `Nível ${s.nivel}`, cor: corFaceit(s.nivel), icone }
    }
    case 'gc': {
      const icone = <EmblemaGc nivel={s.nivel} tamanho={28} />
      return { rotulo: 'Gamers Club', casa: `Nível ${s.nivel}`, cor: corGc(s.nivel), icone }
    }
    case 'lol': {
      // A missing summary is passed on as it is. Otherwise it brings `casa` and `cor`, and the
      // label comes after the spread so that it wins.
      const resumo = resumoDoSeloLol(s)
      return resumo && { ...resumo, rotulo: 'League', icone: <EmblemaLol tier={s.tier} tamanho={32} /> }
    }
    case 'rating':
      return { rotulo: 'Premier', casa: num(s.valor), cor: corPremier(s.valor), icone: <IconTrofeu size={26} /> }
    case 'conquista':
      return null
  }
}

function destaqueDoValorant(valorant: PresenceUser['valorant']): Destaque | null {
  const resumo = resumoValorant(valorant)
  return resumo && { ...resumo, rotulo: 'VALORANT', icone: <EmblemaValorant {...valorant} tamanho={30} /> }
}

/** Somebody's ranks at a glance: Valorant, which has no badge, and then their badges in their own order. */
export function DestaquesPerfil({ user: { selos = [], valorant } }: { user: PresenceUser }) {
  // Compares by identity: a badge stays only if it is the very object that `seloDe` picks for its
  // type. Of two 'faceit' badges one goes on, which also keeps the labels unique.
  const umDeCada = selos.filter((selo) => selo === seloDe(selos, selo.tipo))
  // Valorant goes first and so survives the cut. With it and all four kinds of rank badge there
  // are five, and the last badge falls off.
  const destaques = [destaqueDoValorant(valorant), ...umDeCada.map(destaqueDoSelo)]
    .filter((destaque) => destaque !== null)
    .slice(0, MAIS_DESTAQUES)
  if (!destaques.length) return null
  return (
    <Secao titulo="Destaques" rotulo="Destaques rápidos">
      <ul className="pj-destaques" data-quantos={destaques.length}>
        {destaques.map(({ rotulo, casa, cor, icone }) => (
          <li key={rotulo} {...tingido(cor)}>
            <span>{icone}</span>
            <small className="rubrica">{rotulo}</small>
            <b>{casa}</b>
          </li>
        ))}
      </ul>
    </Secao>
  )
}
