import { useFaixas } from '../../lib/navegacao/useFaixas.ts'
import { useCommunity } from '../../lib/servidores/useCommunity.ts'
import { TentarNovamente } from '../base/estados/TentarNovamente.tsx'
import { Faixa } from '../base/tela/Faixa.tsx'
import { FaixaDeEntrada, FaixaDeMudanca } from '../Chamada/avisos/FaixasDaChamada.tsx'
import { FalhaDoSoundboard } from '../soundboard/FalhaDoSoundboard.tsx'
import { OuvindoJunto } from './OuvindoJunto.tsx'

function FalhaDoCatalogo() {
  const error = useCommunity((c) => c.error)
  const refresh = useCommunity((c) => c.refresh)
  return (
    error && (
      <Faixa tipo="erro" acao={<TentarNovamente onClick={refresh} />}>
        {error}
      </Faixa>
    )
  )
}

/** The banners at the top of the centre, each while it has something to say. */
export function Faixas() {
  const { error, voiceNotice, setError, setVoiceNotice } = useFaixas()
  return (
    <div className="room-faixas">
      <FaixaDeEntrada />
      <FalhaDoCatalogo />
      <FaixaDeMudanca />
      {voiceNotice && <Faixa onLimpar={() => setVoiceNotice('')}>{voiceNotice}</Faixa>}
      <FalhaDoSoundboard />
      {error && (
        <Faixa tipo="erro" onLimpar={() => setError(null)}>
          {error}
        </Faixa>
      )}
      <OuvindoJunto />
    </div>
  )
}
