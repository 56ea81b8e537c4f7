import { useControles } from '../../../lib/chamada/controles.ts'
import { useChamada } from '../../../lib/chamada/estado.ts'
import { nomeDaSala } from '../../../lib/chamada/salas.ts'
import { useNomesDeVoz } from '../../../lib/servidores/useNomesDeVoz.ts'
import { useBotaoDoSoundboard } from '../../../lib/soundboard/acesso.ts'
import { BotaoIcone } from '../../base/controles/Botao.tsx'
import { IconCamera, IconMaximize, IconSoundboard } from '../../icons/index.ts'
import { VoiceConnectionStatus } from './VoiceConnectionStatus.tsx'
import './PainelDeVoz.css'

/** Whatever shows the call takes this key as its own switch. */
const onCinema = () => window.dispatchEvent(new KeyboardEvent('keydown', { key: 'f' }))

/** The head of the call in the sidebar, wherever the user looks. */
export function PainelDeVoz() {
  const room = useChamada((c) => c.room)
  const channel = useChamada((c) => c.channel ?? '')
  const camOn = useChamada((c) => c.camOn)
  const nome = useNomesDeVoz((n) => nomeDaSala(channel, n.nomesDeVoz))
  const { disconnect, toggleCam } = useControles()
  const efeitos = useBotaoDoSoundboard()
  if (!room) return null
  return (
    <section className="painel-voz" aria-label="Chamada em andamento">
      <VoiceConnectionStatus room={room} channel={nome} onLeave={() => disconnect()} />
      <div className="painel-voz-acoes">
        <BotaoIcone rotulo="Câmera" ligado={camOn} onClick={toggleCam}>
          <IconCamera size={17} />
        </BotaoIcone>
        {efeitos && (
          <BotaoIcone {...efeitos}>
            <IconSoundboard size={17} />
          </BotaoIcone>
        )}
        <BotaoIcone rotulo="Tela cheia (F)" onClick={onCinema}>
          <IconMaximize size={17} />
        </BotaoIcone>
      </div>
    </section>
  )
}
