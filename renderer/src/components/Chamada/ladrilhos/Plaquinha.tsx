import { ConnectionQuality, type Participant, Track } from 'livekit-client'
import { nomeDe, usePerfil } from '../../../lib/presenca/usePerfil.ts'
import { IconHeadphonesOff, IconMic, IconMicOff } from '../../icons/index.ts'
import { NomeFx } from '../../NomeFx/index.tsx'
import { VerifiedBadge } from '../../NomeFx/VerifiedBadge.tsx'

const FRACAS = [ConnectionQuality.Poor, ConnectionQuality.Lost]

/** The name on a person's tile, and what keeps them from talking or hearing. */
export function Plaquinha({ p, surdo }: { p: Participant; surdo: boolean }) {
  const perfil = usePerfil(p.identity)
  const microfone = p.getTrackPublication(Track.Source.Microphone)
  return (
    <div className="ladrilho-placa" data-escuro>
      {microfone?.isMuted && (
        <span className="ladrilho-corte" role="img" aria-label="microfone desligado">
          <IconMicOff size={14} />
        </span>
      )}
      {surdo && (
        <span className="ladrilho-corte" role="img" aria-label="áudio desligado">
          <IconHeadphonesOff size={14} />
        </span>
      )}
      <span className="ladrilho-nome">
        <NomeFx nome={nomeDe(perfil, p)} estilo={perfil.nomeEstilo} cor={perfil.cor} />
      </span>
      <VerifiedBadge verified={perfil.verified} />
      {p.isLocal && <small>você</small>}
      {!p.isLocal && !microfone && (
        <small className="ladrilho-espera" title="ainda sem microfone">
          <IconMic size={12} />…
        </small>
      )}
      {FRACAS.includes(p.connectionQuality) && (
        <small className="ladrilho-alerta" title="conexão instável">
          conexão fraca
        </small>
      )}
    </div>
  )
}
