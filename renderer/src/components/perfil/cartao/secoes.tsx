/*
 * Draws the sections of a person's card: live broadcast, highlighted achievements, presence, music
 * and linked accounts. They all read from one member record and keep no state of their own. The
 * broadcast, achievement and music sections answer null when the record has nothing for them,
 * while presence and accounts are drawn regardless. A preview shows the same facts without the
 * outside links and the listening button.
 */
import { num } from '../../../lib/jogos/formato.ts'
import { useSalaDe } from '../../../lib/nomesDeVoz.ts'
import { contasDe } from '../../../lib/perfil/contas.ts'
import type { Membro } from '../../../lib/presenca/membros.ts'
import { nomeDaPresenca } from '../../../lib/presenca/presencas.ts'
import { useOuvirJunto } from '../../../lib/presenca/useOuvirJunto.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Presenca } from '../../base/pessoa/Presenca.tsx'
import { IconHeadphones, IconMonitor, IconMusic, IconSpeaker } from '../../icons/index.ts'
import { Figura } from '../jogos/pecas.tsx'
import { RobloxEntrar } from '../jogos/RobloxEntrar.tsx'
import { SquadAviso } from '../jogos/SquadAviso.tsx'
import { Selos } from '../selos/Selos.tsx'
import { Secao } from './Secao.tsx'
import { Vitrine } from './Vitrine.tsx'
import './secoes.css'

interface Props {
  user: Membro
  previa: boolean
}

/**
 * Spread on the links that leave the app. `noreferrer` also implies `noopener`, so the opened page
 * gets neither the address it came from nor a handle on this window.
 */
const PARA_FORA = { target: '_blank', rel: 'noreferrer' }

/**
 * `online` wins over the stored presence: a record with `online` false gives 'offline' whatever
 * `presenca` still holds.
 */
export const presencaDe = ({ online, presenca }: Membro) => (online ? presenca : 'offline')

export function AoVivo({ user: { aoVivo }, previa }: Props) {
  if (!aoVivo) return null
  // `espectadores` is compared with null below because 0 is a real count: a plain truth test would
  // print a bare "0" without its words.
  const { plataforma, url, titulo, jogo, espectadores } = aoVivo
  // Carries its own preposition, since the label, the heading and the link all use it whole.
  // Anything but 'twitch' is worded as YouTube, so another platform needs its own case here.
  const lugar = plataforma === 'twitch' ? 'na Twitch' : 'no YouTube'
  return (
    <section className="uc-section uc-vivo" aria-label={`Ao vivo ${lugar}`} data-plataforma={plataforma}>
      <p className="uc-vivo-cabeca">
        <b>Ao vivo</b>
        {lugar}
        {espectadores !== null && <small>{num(espectadores)} assistindo</small>}
      </p>
      <p>
        <strong>{titulo}</strong>
        {jogo && <small>{jogo}</small>}
      </p>
      {!previa && (
        <a href={url} {...PARA_FORA}>
          Assistir {lugar}
        </a>
      )}
    </section>
  )
}

export function EmDestaque({ user: { tags = [], selos = [] } }: Pick<Props, 'user'>) {
  // Keeps the achievement badges that aren't already worn as tags, matched by `id`: with tags a
  // and b and badges b and c, only c is left. Badges of other types are ranks and don't belong in
  // this section.
  const outros = selos.filter((selo) => selo.tipo === 'conquista' && !tags.some(({ id }) => id === selo.id))
  if (!tags.length && !outros.length) return null
  return (
    <Secao titulo="Conquistas em destaque">
      <Vitrine tags={tags} />
      <Selos selos={outros} tamanho="grande" />
    </Secao>
  )
}

/** By itself, since a room's name needs every list of the main screen, which the galleries of cards don't have. */
function CanalDeVoz({ user }: Pick<Props, 'user'>) {
  return (
    <div>
      <dt className="rubrica">CANAL DE VOZ</dt>
      <dd>
        <IconSpeaker />
        {useSalaDe(user) || 'Em chamada'}
      </dd>
    </div>
  )
}

/**
 * `CanalDeVoz` is mounted only while `voice` is set, so its hook runs for people in a call alone.
 * A preview withholds `onMessage` from the squad notice even when the caller gives one.
 */
export function Agora({ user, previa, onMessage }: Props & { onMessage: (() => void) | undefined }) {
  const presenca = presencaDe(user)
  return (
    <Secao titulo="Presença" meia>
      <dl className="uc-agora">
        <div>
          <dt className="rubrica">STATUS</dt>
          <dd>
            <Presenca presenca={presenca} />
            {user.status || nomeDaPresenca(presenca)}
          </dd>
        </div>
        {user.voice && <CanalDeVoz user={user} />}
      </dl>
      {user.atividade && <p className="uc-atividade">{user.atividade}</p>}
      <RobloxEntrar roblox={user.roblox} eu={user.me} previa={previa} />
      <SquadAviso squad={user.squad} eu={user.me} onChamar={previa ? undefined : onMessage} />
      {user.sharing && (
        <p className="uc-tela">
          <IconMonitor />
          Compartilhando tela
        </p>
      )}
    </Secao>
  )
}

function OuvirJunto({ conta }: { conta: string }) {
  // Compared inside the selector, so that the button receives a plain yes or no for this account.
  // The same `alternar` both starts and stops, and only the words change.
  const ouvindo = useOuvirJunto((o) => o.alvo === conta)
  const alternar = useOuvirJunto((o) => o.alternar)
  return (
    <Botao tamanho="pequeno" icone={<IconHeadphones />} onClick={() => alternar(conta)}>
      {ouvindo ? 'Parar de ouvir junto' : 'Escutar junto'}
    </Botao>
  )
}

/**
 * The listening button goes by the account's `name`, not by the song, and is left out on one's own
 * card.
 */
export function Musica({ user: { spotify, me, name }, previa }: Props) {
  if (!spotify) return null
  return (
    <Secao titulo="Escutando no Spotify" meia>
      <div className="uc-musica">
        <Figura src={spotify.cover} letra={<IconMusic size={20} />} />
        <p>
          <b>{spotify.name}</b>
          {spotify.artist && <small>{spotify.artist}</small>}
        </p>
      </div>
      {!previa && !me && <OuvirJunto conta={name} />}
    </Secao>
  )
}

/**
 * An account is a link only if it has one and this is no preview; otherwise it is plain text whose
 * fuller title is read out in place of the name. `ligada || undefined` removes the attribute when
 * false, since React would write `data-ligada="false"`, which a selector for the bare attribute
 * still matches.
 */
export const Contas = ({ user, previa }: Props) => (
  <Secao titulo="Contas conectadas">
    <div className="uc-fila">
      {contasDe(user).map(({ nome, ligada, titulo, link }) =>
        link && !previa ? (
          <a key={nome} className="uc-conta" data-ligada href={link.url} title={link.titulo} {...PARA_FORA}>
            {nome}
          </a>
        ) : (
          <span key={nome} className="uc-conta" data-ligada={ligada || undefined} title={titulo}>
            <span aria-hidden="true">{nome}</span>
            <span className="so-leitor">{titulo}</span>
          </span>
        ),
      )}
    </div>
  </Secao>
)
