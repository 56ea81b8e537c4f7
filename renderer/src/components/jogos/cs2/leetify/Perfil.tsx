import { nomeDoMapa } from '#comum/cs2/aoVivo.ts'
import type { PerfilCs2 } from '#comum/cs2/leetify.ts'
import { data, quando, SITE_DA_LEETIFY, TRACO } from '../../../../lib/jogos/cs2/formato.ts'
import { emLinha } from '../../../../lib/jogos/formato.ts'
import { Cabeca, Selo } from '../../Cabeca.tsx'
import { Recado, Secao } from '../../kit.tsx'
import { Aviso, LeetifyAtrasada, Nota } from '../pecas.tsx'
import { Medias, Notas, Ranques } from './Carreira.tsx'
import './Perfil.css'

const MAIS_COLEGAS = 8
const MAIS_PARTIDAS = 25

interface Props {
  p: PerfilCs2
  onAbrirPartida: (id: string) => void
  partidaAberta: string | undefined
}

const ehPublico = ({ privacy_mode = 'public' }: PerfilCs2) => privacy_mode === 'public'

function Ultimas({ p, onAbrirPartida, partidaAberta }: Props) {
  if (!p.recent_matches.length) {
    return ehPublico(p) ? (
      <Recado>
        A Leetify ainda não tem partidas suas. Entre em <b>{SITE_DA_LEETIFY}</b> com a sua Steam para ela importar.
      </Recado>
    ) : (
      <Recado>O histórico não aparece porque o seu perfil na Leetify não está público.</Recado>
    )
  }
  return (
    <div className="cs-perfil-partidas">
      {p.recent_matches.slice(0, MAIS_PARTIDAS).map(({ id, outcome, map_name, score, leetify_rating, finished_at }) => (
        <button
          key={id}
          type="button"
          className="kit-cartao"
          data-resultado={outcome}
          aria-current={id === partidaAberta || undefined}
          onClick={() => onAbrirPartida(id)}
        >
          <b className="cs-mapa">{nomeDoMapa(map_name || TRACO)}</b> <b>{score.join(' – ')}</b>{' '}
          <Nota de={leetify_rating} /> <small>{quando(finished_at)}</small>
        </button>
      ))}
    </div>
  )
}

export function Perfil(props: Props) {
  const { p } = props
  const bans = p.bans.map(({ platform, banned_since }) =>
    banned_since ? `${platform} (${data(banned_since)})` : platform,
  )
  return (
    <>
      <Cabeca
        tom="igual"
        figura={
          <Selo>
            <b>{p.winrate === undefined ? TRACO : `${Math.round(p.winrate * 100)}%`}</b> <small>de vitórias</small>
          </Selo>
        }
        titulo={p.name}
        linha={emLinha(
          `${p.total_matches} partidas`,
          p.first_match_date && `desde ${data(p.first_match_date)}`,
          p.atrasado && 'dados de alguns minutos atrás',
        )}
      />
      {!ehPublico(p) && (
        <Aviso>
          Seu perfil na Leetify está <b>{p.privacy_mode}</b>: ranques e médias aparecem, o histórico de partidas não. Em{' '}
          <b>{SITE_DA_LEETIFY}</b> → Settings → Privacy, deixe como <b>public</b>.
        </Aviso>
      )}
      {bans.length > 0 && <Aviso>Banimento: {bans.join(', ')}</Aviso>}
      <LeetifyAtrasada partidas={p.recent_matches} />
      <Ranques ranks={p.ranks} />
      <Notas rating={p.rating} />
      <Medias stats={p.stats} />
      {p.recent_teammates.length > 0 && (
        <Secao titulo="Com quem você mais joga">
          <ul className="kit-fichas">
            {p.recent_teammates.slice(0, MAIS_COLEGAS).map(({ steam64_id, murel, recent_matches_count }) => (
              <li key={steam64_id} data-destaque={murel ? '' : undefined}>
                {murel?.nome ?? `Steam ${steam64_id.slice(-4)}`} <b>{recent_matches_count}</b>
              </li>
            ))}
          </ul>
        </Secao>
      )}
      <Secao titulo="Últimas partidas">
        <Ultimas {...props} />
      </Secao>
    </>
  )
}
