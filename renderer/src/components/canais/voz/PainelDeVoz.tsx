import { useCentro } from '../../../lib/centro.ts'
import { useControles } from '../../../lib/chamada/controles.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { useNomesDeVoz } from '../../../lib/nomesDeVoz.ts'
import { useAmpliacao } from '../../../lib/pagina/telaCheia.ts'
import { SEM_CANAIS_PX, useNarrow } from '../../../lib/pagina/useNarrow.ts'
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
import { BotoesDeVoz } from './BotoesDeVoz.tsx'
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

/** Whether there is no sidebar to stand in: the panel is then a strip below the centre. */
function useTira(): boolean {
  const naGaveta = useNavegacao((n) => Boolean(n.privado) && n.directListOpen)
  return useNarrow(SEM_CANAIS_PX) && !naGaveta
}

/**
 * The head of the call in the sidebar, wherever the user looks. As a strip it also has the microphone, and gives way to
 * a stage or a watch-together room, which have the same buttons.
 */
export function PainelDeVoz() {
  const room = useChamada((c) => c.room)
  const channel = useChamada((c) => c.channel ?? '')
  const camOn = useChamada((c) => c.camOn)
  const nome = useNomesDeVoz((n) => n.nomeDaSala(channel)) || 'Ligação'
  const { disconnect, toggleCam } = useControles()
  const efeitos = useBotaoDoSoundboard()
  const onCinema = useAmpliacao((a) => a.alternar)
  const tira = useTira()
  const comPalco = useCentro((c) => c.emChamadaVisivel)
  const naTv = useChamada((c) => Boolean(c.murelToken && c.tvRoom))
  if (!room || (tira && (comPalco || naTv))) return null
  return (
    <section className="painel-voz" data-tira={tira || undefined} data-deixa-escrever aria-label="Chamada em andamento">
      <VoiceConnectionStatus room={room} channel={nome} onLeave={() => disconnect()} />
      <div className="painel-voz-acoes">
        {tira && <BotoesDeVoz />}
        {efeitos && (
          <BotaoIcone {...efeitos}>
            <IconSoundboard size={17} />
          </BotaoIcone>
        )}
        <BotaoIcone rotulo="Câmera" ligado={camOn} data-cada-clique onClick={toggleCam}>
          <IconCamera size={17} />
        </BotaoIcone>
        <Tela />
        {!tira && (
          <BotaoIcone rotulo="Tela cheia (F)" disabled={!onCinema} onClick={() => onCinema?.()}>
            <IconMaximize size={17} />
          </BotaoIcone>
        )}
      </div>
    </section>
  )
}
