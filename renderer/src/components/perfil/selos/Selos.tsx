import type { SeloDe, SeloDePerfil } from '#comum/tipos/pessoa.ts'
import { resumoDoSeloLol } from '../../../lib/jogos/elo.ts'
import { corPremier, curto, titulo } from '../../../lib/jogos/ranksCs.ts'
import { EmblemaFaceit, EmblemaGc, EmblemaLol } from './Emblemas.tsx'
import { tingido } from './tingido.ts'
import '../../conquistas/tag/raridades.css'
import './Selos.css'

function SeloLol({ s }: { s: SeloDe<'lol'> }) {
  const resumo = resumoDoSeloLol(s)
  if (!resumo) return null
  const { casa, cor, pontos, fila } = resumo
  return (
    <span className="selo" title={`League of Legends: ${casa} · ${pontos} PDL · ${fila}`} {...tingido(cor)}>
      <EmblemaLol tier={s.tier} />
      <small>LoL</small>
      {casa}
    </span>
  )
}

export function Selo({ s }: { s: SeloDePerfil }) {
  switch (s.tipo) {
    case 'conquista':
      return (
        <span className="selo" data-raridade={s.raridade} title={`Conquista: ${s.nome}`}>
          <span className="selo-nome">{s.nome}</span>
        </span>
      )
    case 'lol':
      return <SeloLol s={s} />
    case 'rating':
      return (
        <span className="selo selo-premier" title={titulo(s)} {...tingido(corPremier(s.valor))}>
          {curto(s.valor)}
        </span>
      )
    case 'faceit':
    case 'gc': {
      const Emblema = s.tipo === 'gc' ? EmblemaGc : EmblemaFaceit
      return (
        <span className="selo" title={titulo(s)}>
          <Emblema nivel={s.nivel} tamanho={15} semNumero />
          <small className="selo-plataforma">{s.tipo.toUpperCase()}</small>
          {s.nivel}
        </span>
      )
    }
  }
}

interface Props {
  selos?: readonly SeloDePerfil[] | undefined
  /** "mini" is for rows of people. */
  tamanho?: 'mini' | 'grande'
  className?: string
  /** Without the ranks of any game. */
  semCs?: boolean
  max?: number
}

/** The badges that somebody shows, in their order. */
export function Selos({ selos = [], tamanho = 'mini', className = '', semCs = false, max }: Props) {
  const mostrados = selos.filter(({ tipo }) => !semCs || tipo === 'conquista').slice(0, max)
  if (!mostrados.length) return null
  return (
    <span className={`selo-fila ${className}`} data-tamanho={tamanho}>
      {mostrados.map((s, i) => (
        <Selo key={`${s.tipo} ${'id' in s ? s.id : i}`} s={s} />
      ))}
    </span>
  )
}
