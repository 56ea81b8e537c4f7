import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useSoundboard } from '../../lib/soundboard/useSoundboard.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { Faixa } from '../base/tela/Faixa.tsx'

/** The soundboard's failure as a banner, while its dialog isn't there to show it. */
export function FalhaDoSoundboard() {
  const error = useSoundboard((s) => s.error)
  const clearError = useSoundboard((s) => s.clearError)
  const noDialogo = useNavegacao((n) => n.soundboardOpen)
  if (!error || noDialogo) return null
  const fechar = (
    <Botao tamanho="pequeno" onClick={clearError}>
      Fechar
    </Botao>
  )
  return (
    <Faixa tipo="erro" acao={fechar}>
      {error}
    </Faixa>
  )
}
