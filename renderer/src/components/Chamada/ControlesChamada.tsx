import type { ComponentProps, ComponentType } from 'react'
import { useControles } from '../../lib/chamada/controles.ts'
import { atalhosDe } from '../../lib/preferencias/atalhos.ts'
import { useConfig } from '../../lib/preferencias/configuracao.ts'
import { comAtalho, nomeDoAtalho } from '../../lib/preferencias/teclas.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { useBotaoDoSoundboard } from '../../lib/soundboard/acesso.ts'
import {
  IconCamera,
  IconCameraOff,
  IconChat,
  IconHeadphones,
  IconHeadphonesOff,
  IconMaximize,
  IconMic,
  IconMicOff,
  IconMonitor,
  IconMonitorOff,
  IconPhoneOff,
  IconSoundboard,
  IconUserPlus,
} from '../icons/index.ts'
import { useBotaoDaTela } from './tela/useBotaoDaTela.ts'
import './ControlesChamada.css'

interface PropsDoControle extends ComponentProps<'button'> {
  rotulo: string
  Icone: ComponentType<{ size: number }>
  /** `corta` takes something away while it is pressed, and shows that as a warning. */
  estilo?: 'liga' | 'corta' | 'leve' | 'sair'
  onClick: () => unknown
}

/** One round button of the toolbar. */
function Controle({ rotulo, Icone, estilo = 'liga', onClick, ...resto }: PropsDoControle) {
  return (
    <button
      type="button"
      className="controles-botao"
      data-estilo={estilo}
      aria-label={rotulo}
      title={rotulo}
      onClick={() => onClick()}
      {...resto}
    >
      <Icone size={19} />
    </button>
  )
}

function Microfone() {
  const micOn = useChamada((c) => c.micOn)
  const pttApertado = useChamada((c) => c.pttApertado)
  const { modo, ptt, mutar } = useConfig(atalhosDe)
  const acao = micOn ? 'Mutar' : 'Desmutar'
  const tecla = nomeDoAtalho(ptt) || 'escolha a tecla nas configurações'
  return (
    <Controle
      estilo="corta"
      Icone={micOn ? IconMic : IconMicOff}
      rotulo={micOn ? 'Mutar microfone' : 'Desmutar microfone'}
      title={modo === 'ptt' ? `${acao} · aperte para falar: ${tecla}` : comAtalho(acao, mutar)}
      aria-pressed={!micOn}
      data-no-ar={(modo === 'ptt' && micOn && pttApertado) || undefined}
      data-cada-clique
      onClick={useControles((c) => c.toggleMic)}
    />
  )
}

function Fone() {
  const deafened = useChamada((c) => c.deafened)
  return (
    <Controle
      estilo="corta"
      Icone={deafened ? IconHeadphonesOff : IconHeadphones}
      rotulo={deafened ? 'Reativar o áudio' : 'Desligar o áudio'}
      title={deafened ? 'Reativar o áudio' : 'Desligar o áudio (ninguém ouvido, e você fica mudo)'}
      aria-pressed={deafened}
      data-cada-clique
      onClick={useControles((c) => c.toggleDeafen)}
    />
  )
}

function Camera() {
  const camOn = useChamada((c) => c.camOn)
  return (
    <Controle
      Icone={camOn ? IconCamera : IconCameraOff}
      rotulo={camOn ? 'Desligar a câmera' : 'Ligar a câmera'}
      aria-pressed={camOn}
      data-cada-clique
      onClick={useControles((c) => c.toggleCam)}
    />
  )
}

function Tela() {
  const { sharing, salaDeAssistir, eventos } = useBotaoDaTela()
  if (salaDeAssistir) return null
  return (
    <Controle
      Icone={sharing ? IconMonitorOff : IconMonitor}
      rotulo={sharing ? 'Parar de compartilhar a tela' : 'Compartilhar a tela'}
      title={sharing ? 'Parar de compartilhar' : 'Compartilhar a tela'}
      aria-pressed={sharing}
      {...eventos}
    />
  )
}

function Efeitos() {
  const botao = useBotaoDoSoundboard()
  return botao && <Controle Icone={IconSoundboard} {...botao} />
}

/** Not `hidden`, which takes the focus away before the cinema view has seen where it was. */
const FORA_DE_VISTA = { display: 'none' }

/** A button whose action is missing isn't drawn. */
interface Props {
  chatVisivel: boolean
  /** The button that led there is only hidden meanwhile, so that the focus can return to it. */
  noCinema: boolean
  onAdicionar: (() => void) | undefined
  onChat: (() => void) | undefined
  onCinema: (() => void) | undefined
  onLeave: () => void
}

export function ControlesChamada({ chatVisivel, noCinema, onAdicionar, onChat, onCinema, onLeave }: Props) {
  return (
    <div className="controles" role="toolbar" aria-label="Controles da chamada" data-deixa-escrever>
      <Microfone />
      <Fone />
      <hr aria-orientation="vertical" />
      <Camera />
      <Tela />
      <Efeitos />
      {(onAdicionar || onChat || (onCinema && !noCinema)) && <hr aria-orientation="vertical" />}
      {onAdicionar && (
        <Controle estilo="leve" Icone={IconUserPlus} rotulo="Chamar um amigo para a ligação" onClick={onAdicionar} />
      )}
      {onChat && (
        <Controle
          estilo="leve"
          Icone={IconChat}
          rotulo={chatVisivel ? 'Esconder o chat e aumentar a chamada' : 'Mostrar o chat'}
          title={chatVisivel ? 'Esconder o chat' : 'Mostrar o chat'}
          aria-pressed={!chatVisivel}
          onClick={onChat}
        />
      )}
      {onCinema && (
        <Controle
          estilo="leve"
          Icone={IconMaximize}
          rotulo="Tela cheia"
          title="Tela cheia (F)"
          style={noCinema ? FORA_DE_VISTA : undefined}
          onClick={onCinema}
        />
      )}
      <Controle estilo="sair" Icone={IconPhoneOff} rotulo="Sair da chamada" data-saida onClick={onLeave} />
    </div>
  )
}
