import { useControles } from '../../lib/chamada/controles.ts'
import { useDispositivos } from '../../lib/chamada/microfone/useDispositivos.ts'
import { useFaixas } from '../../lib/navegacao/useFaixas.ts'
import { audioDe } from '../../lib/preferencias/audio.ts'
import { useConfig } from '../../lib/preferencias/configuracao.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { Faixa } from '../base/tela/Faixa.tsx'
import { IconMic } from '../icons/index.ts'
import { AtalhosVoz } from './audio/AtalhosVoz.tsx'
import { EscolhaDeDispositivo } from './audio/EscolhaDeDispositivo.tsx'
import { MicTest } from './audio/MicTest.tsx'
import { QualidadeDaVoz } from './audio/QualidadeDaVoz.tsx'
import { Bloco } from './Bloco.tsx'
import { SonsMurel } from './SonsMurel.tsx'
import './audio/Audio.css'

/** The main screen's banner lies behind the settings, and it is here that a call's microphone is changed. */
function ErroDaChamada() {
  const { error, setError } = useFaixas()
  const emChamada = useChamada((c) => c.room !== null)
  if (!error || !emChamada) return null
  return (
    <div className="aba-audio-erro">
      <Faixa tipo="erro" onLimpar={() => setError(null)}>
        {error}
      </Faixa>
    </div>
  )
}

/** Devices, the treatment of the voice, the app's own sounds and the voice shortcuts. Every change applies at once. */
export default function Audio() {
  const audio = useConfig(audioDe)
  const { onAudioChange } = useControles()
  const { inputs, outputs, needPerm, outputSupported, grant } = useDispositivos()
  const { inputId, noise, echo, gain, gate, gateThreshold } = audio
  return (
    <div className="aba-audio">
      <ErroDaChamada />
      {needPerm && (
        <Botao estilo="cheio" className="aba-audio-permitir" icone={<IconMic size={16} />} onClick={grant}>
          Permitir acesso ao microfone para listar os dispositivos
        </Botao>
      )}
      <div className="aba-audio-colunas">
        <div className="aba-audio-coluna">
          <Bloco titulo="Dispositivos" descricao="Por onde a sua voz entra e por onde a call sai.">
            <EscolhaDeDispositivo
              rotulo="Microfone"
              semNome="Microfone"
              dispositivos={inputs}
              valor={audio.inputId}
              onMudar={(inputId) => onAudioChange({ inputId })}
            />
            <EscolhaDeDispositivo
              rotulo="Fone / alto-falante"
              semNome="Saída de áudio"
              dispositivos={outputs}
              valor={audio.outputId}
              disabled={!outputSupported}
              onMudar={(outputId) => onAudioChange({ outputId })}
            />
            {/* A take made with another treatment says nothing of this one. */}
            <MicTest key={JSON.stringify([inputId, noise, echo, gain, gate, gateThreshold])} audio={audio} />
          </Bloco>
          <SonsMurel />
        </div>
        <QualidadeDaVoz />
      </div>
      <AtalhosVoz />
    </div>
  )
}
