import type { Participant } from 'livekit-client'
import { type ReactNode, useEffect, useMemo, useState } from 'react'
import { useAnelDeFala } from '../../../lib/chamada/fala/useFala.ts'
import { publicacaoDe } from '../../../lib/chamada/sala.ts'
import type { Membro } from '../../../lib/presenca/membros.ts'
import { nomeDe, SEM_NOME, usePerfil } from '../../../lib/presenca/usePerfil.ts'
import { parseProfile } from '../../../lib/sala/metadados.ts'
import { Avatar } from '../../base/pessoa/Avatar.tsx'
import { IconHeadphonesOff, IconMicOff, IconMonitor, IconMusic } from '../../icons/index.ts'
import { NomeFx } from '../../NomeFx/index.tsx'
import { VerifiedBadge } from '../../NomeFx/VerifiedBadge.tsx'
import { useCliquesDePessoa } from '../../perfil/popup/useCliquesDePessoa.ts'
import { useDragProps } from './arrasto.ts'
import './VoiceUser.css'

const AVATAR_PX = 26
const SINAL_PX = 14
const ESPERA_PELO_MICROFONE_MS = 12_000

function Sinal({ diz, tom, children }: { diz: string; tom?: 'perigo' | 'alerta'; children: ReactNode }) {
  return (
    <span className="vc-member-sinal" data-tom={tom} role="img" aria-label={diz} title={diz}>
      {children}
    </span>
  )
}

const SinalDeTela = () => (
  <Sinal diz="compartilhando tela" tom="perigo">
    <IconMonitor size={SINAL_PX} />
  </Sinal>
)

function relatarSemMicrofone(p: Participant): void {
  console.warn('[voz] sem microfone há 12s', {
    quem: p.identity,
    publicacoes: [...p.trackPublications.values()].map(({ source, kind, trackSid, isSubscribed, isMuted }) => ({
      source,
      kind,
      sid: trackSid,
      assinada: isSubscribed,
      muda: isMuted,
    })),
    conexao: p.connectionQuality,
    metadata: Boolean(p.metadata),
  })
}

/** Stands in a row for as long as its participant has no microphone: first patient, then a warning. */
function SemMicrofone({ p, nome }: { p: Participant; nome: string }) {
  const [demorou, setDemorou] = useState(false)
  useEffect(() => {
    const relogio = setTimeout(() => {
      setDemorou(true)
      relatarSemMicrofone(p)
    }, ESPERA_PELO_MICROFONE_MS)
    return () => clearTimeout(relogio)
  }, [p])

  if (p.isLocal) return null
  return demorou ? (
    <Sinal diz={`${nome} está sem microfone publicado — pode ser que não tenha aberto aí do lado dele`} tom="alerta">
      <IconMicOff size={SINAL_PX} />
    </Sinal>
  ) : (
    <Sinal diz="ligando o microfone…">
      <span className="giro" />
    </Sinal>
  )
}

/** Somebody in the user's own call. Whoever lists them draws the row again when the participant changes. */
export function VoiceUser({ p, sala, size = AVATAR_PX }: { p: Participant; sala?: string; size?: number }) {
  const perfil = usePerfil(p.identity)
  const { spotify, cor } = perfil
  const nome = nomeDe(perfil, p)
  const { avatar, deafened } = useMemo(() => parseProfile(p.metadata), [p.metadata])
  const microfone = publicacaoDe(p, 'microphone')
  const dragProps = useDragProps(p.identity, sala)
  return (
    <button
      ref={useAnelDeFala(p.identity)}
      type="button"
      className="vc-member"
      data-voice-user={p.identity}
      title={dragProps.draggable ? 'Arraste para outra chamada' : undefined}
      {...useCliquesDePessoa(p.identity)}
      {...dragProps}
    >
      <Avatar
        className="vc-member-avatar"
        name={nome}
        src={avatar ?? perfil.avatar ?? undefined}
        cor={cor}
        size={size}
      />
      <span className="vc-member-nome">
        <NomeFx nome={nome} estilo={perfil.nomeEstilo} cor={cor} />
        <VerifiedBadge verified={perfil.verified} />
      </span>
      {p.isLocal && <small> (você)</small>}
      <span className="vc-member-sinais">
        {spotify?.name && (
          <Sinal diz={`${nome} está ouvindo: ${spotify.name}${spotify.artist ? ` — ${spotify.artist}` : ''}`}>
            <IconMusic size={SINAL_PX} />
          </Sinal>
        )}
        {publicacaoDe(p, 'screen_share') && <SinalDeTela />}
        {microfone?.isMuted && (
          <Sinal diz="microfone desligado">
            <IconMicOff size={SINAL_PX} />
          </Sinal>
        )}
        {deafened && (
          <Sinal diz={`${nome} não está ouvindo (áudio desligado)`}>
            <IconHeadphonesOff size={SINAL_PX} />
          </Sinal>
        )}
        {!microfone && <SemMicrofone p={p} nome={nome} />}
      </span>
    </button>
  )
}

/** Somebody in another room, of whom only presence tells. */
export function VoiceUserPresenca({ u, sala, size = AVATAR_PX }: { u: Membro; sala: string; size?: number }) {
  const nome = u.exibicao || SEM_NOME
  const dragProps = useDragProps(u.name, sala)
  return (
    <button
      type="button"
      className="vc-member"
      data-presenca
      data-voice-user={u.name}
      title={dragProps.draggable ? `${nome} — arraste para outra chamada` : nome}
      {...useCliquesDePessoa(u.name)}
      {...dragProps}
    >
      <Avatar name={nome} src={u.avatar || undefined} cor={u.cor || undefined} size={size} />
      <span className="vc-member-nome">
        {nome}
        <VerifiedBadge verified={u.verified} />
      </span>
      <span className="vc-member-sinais">{u.sharing && <SinalDeTela />}</span>
    </button>
  )
}
