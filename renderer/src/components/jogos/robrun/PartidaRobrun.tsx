import { estaNaCidade } from '../../../lib/jogos/robrun/textos.ts'
import { useContadores } from '../../../lib/jogos/robrun/useContadores.ts'
import { useMembrosDoServidor } from '../../../lib/presenca/useMembrosDoServidor.ts'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Carregando, Falha } from '../../base/estados/Estado.tsx'
import { Pessoa, Secao, Vincular } from '../kit.tsx'
import { Tela } from '../Tela.tsx'
import { Automatico } from './Automatico.tsx'
import { Cofre, Estatisticas } from './Cofre.tsx'
import { Historico } from './Historico.tsx'
import { Hud } from './Hud.tsx'
import { Kills } from './Kills.tsx'
import './robrun.css'

const VincularSteam = () => (
  <Vincular
    conta="steam"
    titulo="Vincule sua conta da Steam"
    texto="Com a Steam vinculada em Segurança, o Murel puxa automaticamente suas horas jogadas de ROB RUN na Steam e identifica seu perfil. O contador e o overlay abaixo já funcionam agora."
    botao="Vincular Steam"
  />
)

function NaCidade() {
  const jogando = useMembrosDoServidor((s) => s.membrosDaTela).filter(estaNaCidade)
  if (!jogando.length) return null
  return (
    <Secao titulo={`Na cidade agora (${jogando.length})`}>
      <ul className="robrun-cidade">
        {jogando.map((m) => (
          <Pessoa key={m.name} m={m} destaque semCartao />
        ))}
      </ul>
    </Secao>
  )
}

/** The ROB RUN screen: the user's totals, the panel over the game, and the run that is being counted. */
export default function PartidaRobrun() {
  const { carregando, dados, erro, salvando, aplicarAcao, recarregar } = useContadores()
  return (
    <Tela legenda="overlay sem ban">
      {carregando && !dados && <Carregando texto="Carregando dados do ROB RUN…" />}
      {erro && (dados ? <Alerta aVista>{erro}</Alerta> : <Falha texto={erro} onTentar={recarregar} />)}
      {dados && (
        <>
          {dados.vinculada === false && <VincularSteam />}
          <Cofre dados={dados} />
          <Hud />
          <Estatisticas dados={dados} />
          <Automatico />
          <Kills dados={dados} salvando={salvando} onAcao={aplicarAcao} />
          <NaCidade />
          <Historico corridas={dados.historico ?? []} />
        </>
      )}
    </Tela>
  )
}
