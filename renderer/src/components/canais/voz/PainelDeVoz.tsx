import { useControles } from '../../../lib/chamada/controles.ts'
import { useNomesDeVoz } from '../../../lib/nomesDeVoz.ts'
import { useAmpliacao } from '../../../lib/pagina/telaCheia.ts'
import { useConfig } from '../../../lib/preferencias/configuracao.ts'
import { onToggleOwnShare, showOwnShare } from '../../../lib/preferencias/video.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { useBotaoDoSoundboard } from '../../../lib/soundboard/acesso.ts'
import { BotaoIcone } from '../../base/controles/Botao.tsx'
import { useBotaoDaTela } from '../../Chamada/tela/useBotaoDaTela.ts'
import {
  IconCamera,
  IconEye,
  IconEyeOff,
  IconMaximize,
  IconMonitor,
  IconMonitorOff,
  IconSoundboard,
} from '../../icons/index.ts'
import { VoiceConnectionStatus } from './VoiceConnectionStatus.tsx'
import './PainelDeVoz.css'

function Tela() {
  const { sharing, salaDeAssistir, eventos } = useBotaoDaTela()
  const vendo = useConfig(showOwnShare)
  if (salaDeAssistir) return null
  return (
    <>
      <BotaoIcone rotulo={sharing ? 'Parar de compartilhar' : 'Compartilhar tela'} ligado={sharing} {...eventos}>
        {sharing ? <IconMonitorOff size={17} /> : <IconMonitor size={17} />}
      </BotaoIcone>
      {sharing && (
        <BotaoIcone
          rotulo={vendo ? 'Parar de ver minha própria tela (economiza processamento)' : 'Ver minha própria tela'}
          ligado={vendo}
          onClick={onToggleOwnShare}
        >
          {vendo ? <IconEye size={17} /> : <IconEyeOff size={17} />}
        </BotaoIcone>
      )}
    </>
  )
}

/** The head of the call in the sidebar, wherever the user looks. */
export function PainelDeVoz() {
  const room = useChamada((c) => c.room)
  const channel = useChamada((c) => c.channel ?? '')
  const camOn = useChamada((c) => c.camOn)
  const nome = useNomesDeVoz((n) => n.nomeDaSala(channel)) || 'Ligação'
  const { disconnect, toggleCam } = useControles()
  const efeitos = useBotaoDoSoundboard()
  const onCinema = useAmpliacao((a) => a.alternar)
  if (!room) return null
  return (
    <section className="painel-voz" aria-label="Chamada em andamento">
      <VoiceConnectionStatus room={room} channel={nome} onLeave={() => disconnect()} />
      <div className="painel-voz-acoes">
        {efeitos && (
          <BotaoIcone {...efeitos}>
            <IconSoundboard size={17} />
          </BotaoIcone>
        )}
        <BotaoIcone rotulo="Câmera" ligado={camOn} onClick={toggleCam}>
          <IconCamera size={17} />
        </BotaoIcone>
        <Tela />
        <BotaoIcone rotulo="Tela cheia (F)" disabled={!onCinema} onClick={() => onCinema?.()}>
          <IconMaximize size={17} />
        </BotaoIcone>
      </div>
    </section>
  )
}
