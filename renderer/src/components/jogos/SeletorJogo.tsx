import { ABAS_DE_JOGO } from '../../lib/jogos/abas.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { Abas } from '../base/controles/Abas.tsx'

export function SeletorJogo() {
  const jogo = useNavegacao((n) => n.telaPartidas)
  const mudar = useNavegacao((n) => n.mudar)
  if (!jogo) return null
  return (
    <div className="jogo-seletor">
      <Abas rotulo="Jogo" abas={ABAS_DE_JOGO} atual={jogo} onTrocar={(telaPartidas) => mudar({ telaPartidas })} />
    </div>
  )
}
