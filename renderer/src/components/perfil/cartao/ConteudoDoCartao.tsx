import type { CSSProperties, ReactNode } from 'react'
import { useApi } from '../../../lib/estado/escopo.ts'
import { fichaDe } from '../../../lib/fx/presets/index.ts'
import { useCapa } from '../../../lib/perfil/capas.ts'
import type { PessoaDoCartao } from '../../../lib/perfil/ranks.ts'
import type { Membro } from '../../../lib/presenca/membros.ts'
import { Imagem } from '../../base/Imagem.tsx'
import { Avatar } from '../../base/pessoa/Avatar.tsx'
import { Presenca } from '../../base/pessoa/Presenca.tsx'
import { NomeFx } from '../../NomeFx/index.tsx'
import { VerifiedBadge } from '../../NomeFx/VerifiedBadge.tsx'
import { EfeitoPerfil } from '../efeito/EfeitoPerfil.tsx'
import { DestaquesPerfil } from '../jogos/DestaquesPerfil.tsx'
import { JogosPerfil } from '../jogos/JogosPerfil.tsx'
import { SeloPlano } from '../selos/SeloPlano.tsx'
import { Agora, AoVivo, Contas, EmDestaque, Musica, presencaDe } from './secoes.tsx'
import './ConteudoDoCartao.css'

function Banner({ user: { capa, cor } }: { user: Membro }) {
  const imagem = useCapa(useApi(), capa)
  return (
    <div className="uc-banner" style={{ '--cor': cor || undefined } as CSSProperties} aria-hidden="true">
      <span className="uc-arcos" />
      <Imagem fontes={[imagem]} />
      <span className="uc-assinatura">
        MUREL
        <i />
        PLAYER PROFILE
      </span>
    </div>
  )
}

function Retrato({ user, onExpandir }: { user: Membro; onExpandir: (() => void) | undefined }) {
  return (
    <div className="uc-av">
      <Avatar name={user.exibicao} src={user.avatar ?? undefined} cor={user.cor} size={72} />
      {onExpandir && (
        <button
          type="button"
          className="uc-av-seta"
          aria-label="Abrir perfil completo"
          title="Abrir perfil completo"
          onClick={onExpandir}
        >
          ↗
        </button>
      )}
      <Presenca className="uc-av-ponto" presenca={presencaDe(user)} />
    </div>
  )
}

/** The registered name under a nickname, else the one on Steam. */
function outroNome({ apelido, nome, steamName, exibicao }: Membro) {
  if (apelido && nome && apelido !== nome) return nome
  return steamName === exibicao ? undefined : steamName
}

function Identidade({ user }: { user: Membro }) {
  const outro = outroNome(user)
  return (
    <div className="uc-identity">
      <h3 aria-level={2}>
        <NomeFx nome={user.exibicao} estilo={user.nomeEstilo} cor={user.cor} vivo />
        <VerifiedBadge verified={user.verified} />
      </h3>
      <SeloPlano plano={user.plano} />
      {outro && <p className="uc-outro-nome">{outro}</p>}
      {user.bio && <p className="uc-bio">{user.bio}</p>}
      {user.roles?.length ? (
        <ul className="uc-fila uc-cargos" aria-label="Cargos">
          {user.roles.map(({ id, name, color }) => (
            <li key={id}>
              <i style={{ backgroundColor: color }} />
              {name}
            </li>
          ))}
        </ul>
      ) : null}
    </div>
  )
}

interface Props {
  user: PessoaDoCartao
  /** Only to be looked at: no links, no actions, and no game data is asked for. */
  previa?: boolean
  /** Another value plays the effect again. */
  chaveEfeito?: number
  efeitoPausado?: boolean
  /** Makes the avatar a button. */
  onExpandir?: (() => void) | undefined
  onMessage?: (() => void) | undefined
}

/** The body of a card, as direct children of `RaizDoCartao`. Effects measure it: its class names and nesting are fixed. */
export function ConteudoDoCartao({
  user,
  previa = false,
  chaveEfeito = 0,
  efeitoPausado = false,
  onExpandir,
  onMessage,
}: Props) {
  const api = useApi()
  return (
    <>
      <Banner user={user} />
      <Retrato user={user} onExpandir={onExpandir} />
      <div className="uc-body">
        <Identidade user={user} />
        <AoVivo user={user} previa={previa} />
        <EmDestaque user={user} />
        <DestaquesPerfil user={user} />
        <JogosPerfil key={user.name} user={user} api={previa ? undefined : api} />
        <Agora user={user} previa={previa} onMessage={onMessage} />
        <Musica user={user} previa={previa} />
        <Contas user={user} previa={previa} />
      </div>
      <EfeitoPerfil
        efeito={user.efeito}
        opcoes={user.efeitoOpcoes}
        chave={chaveEfeito}
        dono={user.name}
        perfil={user}
        contexto={previa ? 'previa' : 'popup'}
        pausado={efeitoPausado}
      />
    </>
  )
}

/** The element that every host puts a card's body in. */
export const RaizDoCartao = ({ efeito, children }: { efeito: string | undefined; children: ReactNode }) => (
  <div
    className="cartao-perfil perfil-expandido"
    data-effect={efeito || undefined}
    data-escuro={fichaDe(efeito) ? true : undefined}
  >
    {children}
  </div>
)
