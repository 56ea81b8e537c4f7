import type { SeloDePerfil } from '#comum/tipos/pessoa.ts'
import { type RanqueLol, resumoDoSeloLol } from '../../../lib/jogos/elo.ts'
import { num } from '../../../lib/jogos/formato.ts'
import { ehSeloCs, type SeloCs, titulo } from '../../../lib/jogos/ranksCs.ts'
import { EmblemaFaceit, EmblemaGc, EmblemaLol, FaixaPremier } from './Emblemas.tsx'
import { tingido } from './tingido.ts'
import './Ranks.css'

const LogoGc = () => (
  <svg className="rank-logo" viewBox="0 0 84 11" width={84} height={11} role="img" aria-label="Gamers Club">
    <text y={10} textLength={83}>
      GAMERS<tspan fontWeight={400}>CLUB</tspan>
    </text>
  </svg>
)

function partesDe(s: SeloCs) {
  if (s.tipo === 'rating')
    return { emblema: <FaixaPremier valor={s.valor} />, plataforma: 'Premier', linha: 'CS Rating' }
  const nivel = `Nível ${s.nivel}`
  if (s.tipo === 'gc') {
    return { emblema: <EmblemaGc nivel={s.nivel} tamanho={30} />, plataforma: <LogoGc />, linha: s.apelido || nivel }
  }
  const linha = s.elo ? `${num(s.elo)} de elo` : nivel
  return { emblema: <EmblemaFaceit nivel={s.nivel} tamanho={30} />, plataforma: 'FACEIT', linha }
}

/** The Counter-Strike ranks among somebody's badges. */
export function RanksCs({ selos = [] }: { selos?: readonly SeloDePerfil[] | undefined }) {
  const ranks = selos.filter(ehSeloCs)
  if (!ranks.length) return null
  return (
    <ul className="rank-lista">
      {ranks.map((s) => {
        const { emblema, plataforma, linha } = partesDe(s)
        return (
          <li key={s.tipo} className="rank" data-tipo={s.tipo} title={titulo(s)}>
            {emblema}
            <div className="rank-texto">
              <b>{plataforma}</b>
              <small>{linha}</small>
            </div>
          </li>
        )
      })}
    </ul>
  )
}

export function RankLol({ rank }: { rank: RanqueLol | null | undefined }) {
  const resumo = resumoDoSeloLol(rank)
  if (!rank || !resumo) return null
  const linha = `${resumo.pontos} PDL · ${resumo.fila}`
  return (
    <div className="rank" title={`${resumo.casa} · ${linha}`} {...tingido(resumo.cor)}>
      <EmblemaLol tier={rank.tier} tamanho={60} />
      <div className="rank-texto">
        <b>{resumo.casa}</b>
        <small>{linha}</small>
      </div>
    </div>
  )
}
