import { useControles } from '../../../lib/chamada/controles.ts'
import { atalhosDe } from '../../../lib/preferencias/atalhos.ts'
import { useConfig } from '../../../lib/preferencias/configuracao.ts'
import { comAtalho, nomeDoAtalho } from '../../../lib/preferencias/teclas.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { BotaoIcone } from '../../base/controles/Botao.tsx'
import { IconHeadphones, IconHeadphonesOff, IconMic, IconMicOff } from '../../icons/index.ts'
import './BotoesDeVoz.css'

export function BotaoDoMicrofone() {
  const micOn = useChamada((c) => c.micOn)
  const deafened = useChamada((c) => c.deafened)
  const pttApertado = useChamada((c) => c.pttApertado)
  const toggleMic = useControles((c) => c.toggleMic)
  const { modo, ptt, mutar } = useConfig(atalhosDe)
  const aberto = micOn && !deafened
  const paraFalar =
    modo === 'ptt' ? ` · aperte para falar: ${nomeDoAtalho(ptt) || 'escolha a tecla em Configurações'}` : ''
  return (
    <BotaoIcone
      className="botao-voz"
      rotulo={comAtalho(micOn ? 'Mutar' : 'Desmutar', mutar) + paraFalar}
      data-cortado={!aberto || undefined}
      data-no-ar={(aberto && pttApertado) || undefined}
      data-cada-clique
      onClick={() => toggleMic()}
    >
      {aberto ? <IconMic size={18} /> : <IconMicOff size={18} />}
    </BotaoIcone>
  )
}

/** The microphone and deafen buttons of the user's panel. They work outside a call too, and carry into the next. */
export function BotoesDeVoz() {
  const deafened = useChamada((c) => c.deafened)
  const toggleDeafen = useControles((c) => c.toggleDeafen)
  const { ensurdecer } = useConfig(atalhosDe)
  return (
    <>
      <BotaoDoMicrofone />
      <BotaoIcone
        className="botao-voz"
        rotulo={comAtalho(deafened ? 'Reativar áudio' : 'Mutar tudo', ensurdecer)}
        data-cortado={deafened || undefined}
        data-cada-clique
        onClick={() => toggleDeafen()}
      >
        {deafened ? <IconHeadphonesOff size={18} /> : <IconHeadphones size={18} />}
      </BotaoIcone>
    </>
  )
}
