import { useControles } from '../../../lib/chamada/controles.ts'
import { atalhosDe } from '../../../lib/preferencias/atalhos.ts'
import { audioDe, LIMIAR, limiarDe, type NivelDeRuido, nivelDe } from '../../../lib/preferencias/audio.ts'
import { useConfig } from '../../../lib/preferencias/configuracao.ts'
import { Campo, Interruptor } from '../../base/controles/Campo.tsx'
import { Bloco } from '../Bloco.tsx'

const NIVEIS: Record<NivelDeRuido, string> = {
  off: 'Desligado',
  standard: 'Básico — menor uso de CPU',
  strong: 'Voz equilibrada — preserva mais detalhes',
  max: 'Ambiente barulhento — recomendado',
}

const CHAVES = [
  { chave: 'gate', rotulo: 'Suavizar ruído nas pausas (opcional)' },
  { chave: 'echo', rotulo: 'Cancelamento de eco' },
  { chave: 'gain', rotulo: 'Ganho automático' },
] as const

function Limiar() {
  const limiar = useConfig((config) => limiarDe(audioDe(config)))
  const porTecla = useConfig((config) => atalhosDe(config).modo === 'ptt')
  const { onAudioChange } = useControles()
  return (
    <>
      <Campo
        rotulo={`Volume mínimo para abrir o microfone: ${limiar} dB`}
        dica="À direita, exige voz mais alta e barra sons distantes nas pausas. Se cortar palavras, mova para a esquerda ou desligue esta opção."
      >
        {(ligacao) => (
          <input
            {...ligacao}
            type="range"
            min={LIMIAR.min}
            max={LIMIAR.max}
            value={limiar}
            onChange={(e) => onAudioChange({ gateThreshold: e.target.valueAsNumber })}
          />
        )}
      </Campo>
      {porTecla && (
        <p className="cfg-dica">
          No <strong>aperte para falar</strong> este corte fica desligado: a tecla já decide quando a sua voz sai.
        </p>
      )}
    </>
  )
}

export function QualidadeDaVoz() {
  const audio = useConfig(audioDe)
  const { onAudioChange } = useControles()
  return (
    <Bloco titulo="Qualidade da voz" descricao="O tratamento que a sua voz recebe antes de chegar na call.">
      <Campo rotulo="Cancelamento de ruído">
        {(ligacao) => (
          <select {...ligacao} value={nivelDe(audio)} onChange={(e) => onAudioChange({ noise: e.target.value })}>
            {Object.entries(NIVEIS).map(([nivel, texto]) => (
              <option key={nivel} value={nivel}>
                {texto}
              </option>
            ))}
          </select>
        )}
      </Campo>
      <div>
        {CHAVES.map(({ chave, rotulo }) => (
          <Interruptor
            key={chave}
            rotulo={rotulo}
            ligado={Boolean(audio[chave])}
            onMudar={(ligado) => onAudioChange({ [chave]: ligado })}
          />
        ))}
      </div>
      {audio.gate && <Limiar />}
      <p className="cfg-dica">
        <strong>Ambiente barulhento</strong> prioriza a remoção de ruídos como ventilador e teclado. Se sua voz perder
        detalhes, experimente <strong>Voz equilibrada</strong>. O tratamento inclui filtro de graves e proteção contra
        picos de volume. Vozes próximas ou uma TV ainda podem ser captadas; mantenha o microfone perto da boca.
      </p>
    </Bloco>
  )
}
