// The numbers of a career.
import type { ReactNode } from 'react'
import { nomeDoMapa } from '#comum/cs2/aoVivo.ts'
import type { PerfilCs2 } from '#comum/cs2/leetify.ts'
import { decimal, graus, ms, patente, pct100, porcento, TRACO } from '../../../../lib/jogos/cs2/formato.ts'
import { num } from '../../../../lib/jogos/formato.ts'
import { corPremier } from '../../../../lib/jogos/ranksCs.ts'
import { EmblemaFaceit, EmblemaGc } from '../../../perfil/selos/Emblemas.tsx'
import { tingido } from '../../../perfil/selos/tingido.ts'
import { Secao } from '../../kit.tsx'
import { Grade, Nota, Numero, Numeros } from '../pecas.tsx'

const nivel = (Emblema: typeof EmblemaGc, qual: number | undefined): ReactNode =>
  qual ? (
    <>
      <Emblema nivel={qual} /> Nível {qual}
    </>
  ) : (
    TRACO
  )

export function Ranques({ ranks = { competitive: [] } }: Pick<PerfilCs2, 'ranks'>) {
  const { premier, faceit, faceit_elo: elo, gc, renown, wingman } = ranks
  const mapas = ranks.competitive.filter(({ rank }) => rank > 0).sort((a, b) => b.rank - a.rank)
  return (
    <Secao titulo="Ranques">
      <Grade>
        <Numero
          rotulo="Premier"
          valor={
            premier ? (
              <span className="cs-perfil-premier" {...tingido(corPremier(premier))}>
                {num(premier)}
              </span>
            ) : (
              TRACO
            )
          }
        />
        <Numero rotulo="FACEIT" valor={nivel(EmblemaFaceit, faceit)} detalhe={elo ? `${elo} elo` : undefined} />
        <Numero rotulo="Gamers Club" valor={nivel(EmblemaGc, gc)} />
        <Numero rotulo="Renown" valor={renown ? num(renown) : TRACO} />
        <Numero rotulo="Wingman" valor={wingman ? patente(wingman) : TRACO} />
        <Numero rotulo="Nota Leetify" valor={decimal(ranks.leetify)} ajuda="A nota geral do seu jogo na Leetify." />
      </Grade>
      {mapas.length > 0 && (
        <ul className="kit-fichas" aria-label="Patente por mapa">
          {mapas.map(({ map_name, rank }) => (
            <li key={map_name}>
              <span className="cs-mapa">{nomeDoMapa(map_name)}</span> <b>{patente(rank)}</b>
            </li>
          ))}
        </ul>
      )}
    </Secao>
  )
}

const Barra = ({ rotulo, valor, ajuda }: { rotulo: string; valor: number | undefined; ajuda: string }) => (
  <li title={ajuda}>
    <span>{rotulo}</span>
    <div aria-hidden="true">
      <i style={{ width: `${Math.min(100, Math.max(0, valor ?? 0))}%` }} />
    </div>
    <b>{valor === undefined ? TRACO : Math.round(valor)}</b>
  </li>
)

export const Notas = ({ rating = {} }: Pick<PerfilCs2, 'rating'>) => (
  <Secao titulo="Suas notas">
    <ul className="kit-cartao cs-perfil-barras">
      <Barra rotulo="Mira" valor={rating.aim} ajuda="Nota de mira, de 0 a 100." />
      <Barra rotulo="Posicionamento" valor={rating.positioning} ajuda="Nota de posicionamento, de 0 a 100." />
      <Barra rotulo="Utilitário" valor={rating.utility} ajuda="Nota de uso de granadas, de 0 a 100." />
    </ul>
    <Grade>
      <Numero
        rotulo="Clutch"
        valor={<Nota de={rating.clutch} />}
        ajuda="Quanto você soma nos rounds em que fica sozinho."
      />
      <Numero
        rotulo="Abertura"
        valor={<Nota de={rating.opening} />}
        ajuda="Quanto você soma nos primeiros duelos do round."
      />
      <Numero rotulo="De CT" valor={<Nota de={rating.ct_leetify} />} />
      <Numero rotulo="De TR" valor={<Nota de={rating.t_leetify} />} />
    </Grade>
  </Secao>
)

const pct = (valor: number | undefined) => porcento(pct100(valor))

export const Medias = ({ stats = {} }: Pick<PerfilCs2, 'stats'>) => (
  <Numeros titulo="Suas médias">
    <Numero rotulo="Mira prévia" valor={graus(stats.preaim)} ajuda="Menor é melhor." />
    <Numero rotulo="Reação" valor={ms(stats.reaction_time_ms)} />
    <Numero rotulo="Na cabeça" valor={pct(stats.accuracy_head)} />
    <Numero rotulo="Com inimigo à vista" valor={pct(stats.accuracy_enemy_spotted)} />
    <Numero rotulo="Rajada" valor={pct(stats.spray_accuracy)} />
    <Numero rotulo="Counter-strafe" valor={pct(stats.counter_strafing_good_shots_ratio)} />
    <Numero
      rotulo="Abertura como CT"
      valor={pct(stats.ct_opening_duel_success_percentage)}
      detalhe={`agressão ${pct(stats.ct_opening_aggression_success_rate)}`}
    />
    <Numero
      rotulo="Abertura como TR"
      valor={pct(stats.t_opening_duel_success_percentage)}
      detalhe={`agressão ${pct(stats.t_opening_aggression_success_rate)}`}
    />
    <Numero
      rotulo="Flashes por partida"
      valor={decimal(stats.flashbang_thrown)}
      detalhe={`${decimal(stats.flashbang_hit_foe_per_flashbang)} cegam inimigo`}
    />
    <Numero
      rotulo="Cega o próprio time"
      valor={decimal(stats.flashbang_hit_friend_per_flashbang)}
      detalhe="por flash"
    />
    <Numero
      rotulo="Dano de granada"
      valor={decimal(stats.he_foes_damage_avg)}
      detalhe={`${decimal(stats.he_friends_damage_avg)} no próprio time`}
    />
    <Numero
      rotulo="Jogou fora ao morrer"
      valor={decimal(stats.utility_on_death_avg)}
      ajuda="Utilitário não usado que morreu com você."
    />
    <Numero rotulo="Troca o abate" valor={pct(stats.trade_kills_success_percentage)} />
    <Numero rotulo="Morte trocada" valor={pct(stats.traded_deaths_success_percentage)} />
  </Numeros>
)
