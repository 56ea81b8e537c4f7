import type { Room } from 'livekit-client'
import { conexaoDe } from '../../../lib/chamada/palco/conexao.ts'
import { useEventosDaSala } from '../../../lib/chamada/palco/useEventosDaSala.ts'
import { useReconectando } from '../../../lib/chamada/palco/useReconectando.ts'
import { BotaoIcone } from '../../base/controles/Botao.tsx'
import { IconLogout } from '../../icons/index.ts'

const EVENTOS = ['connectionStateChanged', 'connectionQualityChanged'] as const
/** From the inner arc to the outer. */
const ARCOS = ['M8.8 15.3a4.5 4.5 0 0 1 6.4 0', 'M5.6 12.1a9 9 0 0 1 12.8 0', 'M2.5 9a13.5 13.5 0 0 1 19 0']
const APAGADO = 0.18

interface Props {
  room: Room
  /** The room's shown name. */
  channel: string
  onLeave: () => void
}

export function VoiceConnectionStatus({ room, channel, onLeave }: Props) {
  useEventosDaSala(room, EVENTOS)
  const reconectando = useReconectando((r) => r.reconectando)
  const { bars, tone, label, title, word } = conexaoDe(
    reconectando ? 'reconnecting' : room.state,
    room.localParticipant.connectionQuality,
  )
  return (
    <div className="painel-voz-conexao" data-tom={tone}>
      <svg viewBox="0 0 24 24" role="img" aria-label={label}>
        <title>{label}</title>
        {ARCOS.map((d, i) => (
          <path key={d} d={d} opacity={i < bars ? 1 : APAGADO} />
        ))}
        <circle cx="12" cy="19" r="0.6" />
      </svg>
      <div role="status" title={label}>
        <strong>{title}</strong>
        <small>
          <span>{channel} ·</span> {word}
        </small>
      </div>
      <BotaoIcone rotulo="Sair do canal" data-saida onClick={onLeave}>
        <IconLogout size={18} />
      </BotaoIcone>
    </div>
  )
}
