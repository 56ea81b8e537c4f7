import { memo } from 'react'
import { useAnelDeFala } from '../../lib/chamada/fala/useFala.ts'
import { horaDoServico } from '../../lib/estado/horaDoServico.ts'
import { useSalaDe } from '../../lib/nomesDeVoz.ts'
import { useNoTempo } from '../../lib/pagina/useNoTempo.ts'
import { VOLUME_NORMAL } from '../../lib/preferencias/pessoas.ts'
import type { Membro } from '../../lib/presenca/membros.ts'
import { nomeDaPresenca } from '../../lib/presenca/presencas.ts'
import { Avatar } from '../base/pessoa/Avatar.tsx'
import { Presenca } from '../base/pessoa/Presenca.tsx'
import { IconMusic, IconSpeaker, IconVolumeX } from '../icons/index.ts'
import { NomeFx } from '../NomeFx/index.tsx'
import { VerifiedBadge } from '../NomeFx/VerifiedBadge.tsx'
import { useCliquesDePessoa } from '../perfil/popup/useCliquesDePessoa.ts'
import { SeloPlano } from '../perfil/selos/SeloPlano.tsx'
import { Selos } from '../perfil/selos/Selos.tsx'

const ONDE = { twitch: 'na Twitch', youtube: 'no YouTube' }

/** The one thing most worth saying of somebody, and the colour that it is said in. */
function subtituloDe(
  user: Membro,
  procurando: boolean,
  onde: string,
): { texto: string; tom?: 'aoVivo' | 'squad' | 'atividade' } {
  const { aoVivo, squad, atividade, status, voice } = user
  if (!user.online) return { texto: 'Offline' }
  if (aoVivo) return { texto: aoVivo.titulo, tom: 'aoVivo' }
  if (squad && procurando) return { texto: `Procurando squad · ${squad.nome || squad.jogo}`, tom: 'squad' }
  if (atividade) return { texto: atividade, tom: 'atividade' }
  if (status) return { texto: status }
  return { texto: voice ? `Em ${onde}` : nomeDaPresenca(user.presenca) }
}

type PropsDoRetrato = Pick<Membro, 'name' | 'exibicao' | 'avatar' | 'cor' | 'online' | 'presenca'>

/** Drawn apart: most of what changes in a member leaves their picture as it is. */
const Retrato = memo(function Retrato({ name, exibicao, avatar, cor, online, presenca }: PropsDoRetrato) {
  return (
    <span className="mp-av" ref={useAnelDeFala(name)}>
      <Avatar name={exibicao} src={avatar ?? undefined} cor={cor} size={40} />
      {online && <Presenca presenca={presenca} className="mp-ponto" />}
    </span>
  )
})

type PropsDaIdentidade = Pick<
  Membro,
  'exibicao' | 'cor' | 'online' | 'nomeEstilo' | 'verified' | 'plano' | 'aoVivo' | 'selos'
>

/** The name and the badges, which change as seldom as the picture. */
const Identidade = memo(function Identidade(quem: PropsDaIdentidade) {
  const { exibicao, cor, online, nomeEstilo, verified, plano, aoVivo, selos } = quem
  return (
    <>
      <span className="mp-linha">
        <span className="mp-nome">
          <NomeFx nome={exibicao} estilo={nomeEstilo} cor={cor} />
        </span>
        {verified && <VerifiedBadge verified />}
        {plano && <SeloPlano plano={plano} compacto apagado={!online} />}
      </span>
      {aoVivo ? (
        <span className="mp-aovivo" data-plataforma={aoVivo.plataforma}>
          Ao vivo {ONDE[aoVivo.plataforma]}
        </span>
      ) : (
        selos && <Selos selos={selos} semCs className="mp-selos" />
      )}
    </>
  )
})

interface Props {
  user: Membro
  /** They are in the user's own call. */
  live: boolean
  volume: number
  /** Tab stops at one member of the list; the arrows reach the others. */
  parada: boolean
}

function Marcas({ user: { me, online, voice }, onde, live, volume }: Omit<Props, 'parada'> & { onde: string }) {
  return (
    <>
      {volume === 0 && !me && (
        <span className="mp-marca" data-tipo="mudo" title="silenciado por você">
          <IconVolumeX size={14} />
        </span>
      )}
      {volume > VOLUME_NORMAL && (
        <span className="mp-marca" data-tipo="alto" title={`volume ${volume}%`}>
          {volume}%
        </span>
      )}
      {online && voice && !live && (
        <span className="mp-marca" title={`em ${onde}`}>
          <IconSpeaker size={14} />
        </span>
      )}
    </>
  )
}

/** One member. Its class and `data-efeito` are what styled names and the list's hover effect look for. */
export const Row = memo(function Row({ user, live, volume, parada }: Props) {
  const { name, exibicao, avatar, cor, online, presenca, nomeEstilo, verified, plano, aoVivo, selos } = user
  const procurando = useNoTempo(() => (user.squad?.ate ?? 0) > horaDoServico())
  const sala = useSalaDe(user)
  const onde = sala ? `#${sala}` : 'chamada'
  const { texto, tom } = subtituloDe(user, procurando, onde)
  const cliques = useCliquesDePessoa(name)
  return (
    <button
      type="button"
      className={online ? 'mp-row' : 'mp-row offline'}
      data-efeito={user.efeito || undefined}
      title={user.atividade || exibicao}
      tabIndex={parada ? 0 : -1}
      {...cliques}
    >
      <Retrato {...{ name, exibicao, avatar, cor, online, presenca }} />
      <span className="mp-texto">
        <Identidade {...{ exibicao, cor, online, nomeEstilo, verified, plano, aoVivo, selos }} />
        <span className="mp-linha">
          {user.spotify && <IconMusic size={12} className="mp-nota" />}
          <span className="mp-sub" data-tom={tom}>
            {texto}
          </span>
          <Marcas user={user} onde={onde} live={live} volume={volume} />
        </span>
      </span>
    </button>
  )
})
