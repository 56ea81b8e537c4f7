import { ABAS_DE_JOGO } from '../../lib/jogos/abas.ts'
import { useJogandoLol } from '../../lib/jogos/lol/useTracker.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { Abas } from '../base/controles/Abas.tsx'
import { EM_ANDAMENTO, PontoAoVivo } from './PontoAoVivo.tsx'

const aoVivo = (rotulo: string) => (
  <span title={EM_ANDAMENTO}>
    {rotulo}&ensp;
    <PontoAoVivo />
  </span>
)

export function SeletorJogo() {
  const jogo = useNavegacao((n) => n.telaPartidas)
  const mudar = useNavegacao((n) => n.mudar)
  const lolAtiva = useJogandoLol()
  if (!jogo) return null
  const abas = ABAS_DE_JOGO.map(({ id, rotulo }) => ({
    id,
    rotulo: id === 'lol' && lolAtiva ? aoVivo(rotulo) : rotulo,
  }))
  return (
    <div className="jogo-seletor">
      <Abas rotulo="Jogo" abas={abas} atual={jogo} onTrocar={(telaPartidas) => mudar({ telaPartidas })} />
    </div>
  )
}
