import { useJogandoLol, useTracker } from '../../lib/jogos/lol/useTracker.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useMembros } from '../../lib/presenca/useMembros.ts'
import { Contagem, GrupoDeLinhas, Linha } from '../base/tela/Linha.tsx'
import { IconMonitor, IconTrofeu } from '../icons/index.ts'
import { PontoAoVivo } from '../jogos/PontoAoVivo.tsx'

function MinhaPartida() {
  const aberta = useNavegacao((n) => Boolean(n.telaPartidas))
  const abrirPartidas = useNavegacao((n) => n.abrirPartidas)
  const jogando = useJogandoLol()
  const amigosJogando = useTracker((t) => t.doGrupo.length > 0)
  return (
    <Linha
      icone={<IconMonitor />}
      nome="Minha partida"
      title="CS2, League, PUBG, a loja do Fortnite e quem da galera está jogando agora"
      aberta={aberta && 'page'}
      onClick={() => abrirPartidas(jogando ? 'lol' : 'cs2')}
    >
      {(jogando || amigosJogando) && <PontoAoVivo />}
    </Linha>
  )
}

function Conquistas() {
  const aberta = useNavegacao((n) => n.telaAberta === 'conquistas')
  const abrirTela = useNavegacao((n) => n.abrirTela)
  const novas = useMembros((m) => m.conquistasNovas)
  return (
    <Linha
      icone={<IconTrofeu />}
      nome="Conquistas"
      title="Suas tags, o que falta para as próximas e quem mais tem cada uma"
      aberta={aberta && 'page'}
      onClick={() => abrirTela('conquistas')}
    >
      {novas > 0 && <Contagem>{novas}</Contagem>}
    </Linha>
  )
}

export function Jogos() {
  return (
    <GrupoDeLinhas titulo="Jogos">
      <MinhaPartida />
      <Conquistas />
    </GrupoDeLinhas>
  )
}
