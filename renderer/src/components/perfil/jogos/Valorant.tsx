import type { PartidaValorant, Valorant } from '#comum/tipos/ranques.ts'
import { COR_DO_VALORANT, daMidiaDoValorant, resumoValorant } from '../../../lib/jogos/valorant.ts'
import { tingido } from '../selos/tingido.ts'
import { EmblemaValorant } from './EmblemaValorant.tsx'
import { Figura, Marca } from './pecas.tsx'
import './Valorant.css'

const VITORIA = { letra: 'V', cor: '#4ad69b' }
const DERROTA = { letra: 'D', cor: '#ef5d77' }
const EMPATE = { letra: 'E', cor: '#ecc463' }
const AGENTES = 3
const PARTIDAS = 6

function SemRanque({ riotId, nivel }: Valorant) {
  if (!riotId) return null
  return (
    <div className="rank" {...tingido(COR_DO_VALORANT)}>
      <Marca cor={COR_DO_VALORANT}>V</Marca>
      <div className="rank-texto">
        <b>Sem ranque competitivo</b>
        <small>{nivel ? `${riotId} · Nível ${nivel}` : riotId}</small>
      </div>
    </div>
  )
}

export function RankValorant({ rank }: { rank: Valorant }) {
  const resumo = resumoValorant(rank)
  if (!resumo) return <SemRanque {...rank} />
  const { tier, divisao, icone, rr = 0, nivel, estatisticas: e, pico } = rank
  const noPico = resumoValorant(pico)
  return (
    <div className="rank" title={`${resumo.casa} · ${rr} RR · Competitivo`} {...tingido(resumo.cor)}>
      <EmblemaValorant tier={tier} divisao={divisao} icone={icone} tamanho={48} />
      <div className="rank-texto">
        <div className="val-casa">
          <b>{resumo.casa}</b>
          {nivel ? <span>Nv. {nivel}</span> : null}
        </div>
        <small>
          {rr} RR · Competitivo{e?.partidas ? ` · ${e.vitorias}V ${e.derrotas}D (${e.taxa}%)` : ''}
        </small>
        <div className="val-barra">
          <i style={{ width: `${Math.min(100, Math.max(0, rr))}%` }} />
        </div>
        {noPico && (
          <small>
            Pico da temporada:{' '}
            <span className="val-tinta" {...tingido(noPico.cor)}>
              {noPico.casa}
            </span>
            {pico?.episodio && ` (${pico.episodio})`}
          </small>
        )}
      </div>
    </div>
  )
}

export function EstatisticasValorant({ estatisticas: e }: { estatisticas: Valorant['estatisticas'] }) {
  if (!e?.partidas) return null
  const numeros = [
    { titulo: 'TAXA DE VITÓRIA', valor: `${e.taxa}%`, bom: e.taxa >= 50, abaixo: `${e.vitorias}V · ${e.derrotas}D` },
    {
      titulo: 'K/D RATIO',
      valor: e.kd?.toFixed(2) ?? '—',
      bom: (e.kd ?? 0) >= 1,
      abaixo: `${e.abates}/${e.mortes}/${e.assistencias}`,
    },
    { titulo: 'HEADSHOT', valor: `${e.hs ?? 0}%`, abaixo: 'precisão' },
    { titulo: 'COMBATE (ACS)', valor: e.acs || '—', abaixo: e.adr ? `${e.adr} ADR` : 'por partida' },
  ]
  return (
    <>
      <ul className="pj-numeros val-numeros" aria-label="Estatísticas competitivas de VALORANT">
        {numeros.map(({ titulo, valor, bom, abaixo }) => (
          <li key={titulo}>
            <span className="rubrica">{titulo}</span>
            <b {...(bom && { className: 'val-tinta', ...tingido(VITORIA.cor) })}>{valor}</b>
            <small>{abaixo}</small>
          </li>
        ))}
      </ul>
      {e.agentes?.length ? (
        <ul className="val-agentes" aria-label="Principais agentes">
          {e.agentes.slice(0, AGENTES).map(({ nome, icone, partidas, taxa, kd = '—' }) => (
            <li key={nome} title={`${nome} · ${partidas} jogos · ${taxa}% vitórias · K/D ${kd}`}>
              <Figura src={daMidiaDoValorant(icone)} letra={nome[0]} />
              <b>{nome}</b>
              <small>
                {taxa}% V · {kd} K/D
              </small>
            </li>
          ))}
        </ul>
      ) : null}
    </>
  )
}

function Partida({ partida: p }: { partida: PartidaValorant }) {
  const { letra, cor } = p.empate ? EMPATE : p.vitoria ? VITORIA : DERROTA
  return (
    <li className="pj-partida val-partida" {...tingido(cor)}>
      <Marca cor={cor}>{letra}</Marca>
      <Figura src={daMidiaDoValorant(p.agenteIcone)} letra={p.agente?.[0] ?? 'A'} />
      <div>
        <b>{p.agente}</b>
        <small>{p.mapa}</small>
      </div>
      <span>
        <b>
          {p.abates}/{p.mortes}/{p.assistencias}
        </b>
        <small>
          {p.acs ? `${p.acs} ACS` : 'K/D/A'}
          {p.hs !== undefined && ` · ${p.hs}% HS`}
        </small>
      </span>
      <span>
        <b>{p.placar}</b>
        {p.rrMudanca ? (
          <small>
            <span className="val-tinta" {...tingido(p.rrMudanca > 0 ? VITORIA.cor : DERROTA.cor)}>
              {p.rrMudanca > 0 ? `+${p.rrMudanca}` : p.rrMudanca} RR
            </span>
          </small>
        ) : null}
      </span>
    </li>
  )
}

export function PartidasValorant({ partidas }: { partidas: Valorant['partidas'] }) {
  if (!partidas?.length) return null
  return (
    <ul className="pj-partidas" aria-label="Partidas recentes de VALORANT">
      {partidas.slice(0, PARTIDAS).map((partida) => (
        <Partida key={partida.id} partida={partida} />
      ))}
    </ul>
  )
}
