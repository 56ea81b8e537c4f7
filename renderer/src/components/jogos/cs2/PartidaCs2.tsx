import { useEffect, useRef } from 'react'
import { SITE_DA_LEETIFY } from '../../../lib/jogos/cs2/formato.ts'
import { useLeetify } from '../../../lib/jogos/cs2/useLeetify.ts'
import { emLinha } from '../../../lib/jogos/formato.ts'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Carregando, Falha } from '../../base/estados/Estado.tsx'
import { Recado, Vincular } from '../kit.tsx'
import { Secoes, Tela } from '../Tela.tsx'
import { TempoReal } from './aoVivo/TempoReal.tsx'
import { Partida } from './leetify/Partida.tsx'
import { Perfil } from './leetify/Perfil.tsx'
import { LeetifyAtrasada } from './pecas.tsx'

function Guardadas({ dados, partida, aba, erro, abrirPartida }: ReturnType<typeof useLeetify>) {
  if (!dados) return null
  if (!dados.vinculada) {
    return (
      <Vincular
        conta="steam"
        titulo="Vincule a sua conta da Steam em Configurações → Segurança"
        texto="É por ela que a Leetify sabe quais partidas são suas — não precisa criar nada novo."
        botao="Vincular Steam"
      />
    )
  }
  const { perfil } = dados
  if (!perfil) {
    return (
      <Recado>
        A Leetify ainda não conhece a sua conta. Entre uma vez em <b>{SITE_DA_LEETIFY}</b> com a sua Steam: ela importa
        o seu histórico e, a partir daí, tudo aparece aqui.
      </Recado>
    )
  }
  if (aba === 'perfil') return <Perfil p={perfil} onAbrirPartida={abrirPartida} partidaAberta={partida?.id} />
  if (!perfil.recent_matches.length) {
    return <Recado>Nenhuma partida para mostrar ainda. Veja o seu perfil na outra aba.</Recado>
  }
  return (
    <>
      <LeetifyAtrasada partidas={perfil.recent_matches} />
      {partida && <Partida partida={partida} carreira={perfil.stats} />}
      {!partida && !erro && <Carregando texto="Carregando a partida…" />}
    </>
  )
}

/** The Counter-Strike screen: the live match on top, and below it what Leetify keeps of the past ones. */
export default function PartidaCs2() {
  const leetify = useLeetify()
  const { dados, aba, partida, erro, carregando, escolheu, escolherAba, recarregar } = leetify
  const guardadas = useRef<HTMLDivElement>(null)

  // What the user asks for may lie below the live cards, or far above the list that it was picked from.
  useEffect(() => {
    if (escolheu && (aba === 'perfil' || partida || erro))
      guardadas.current?.firstElementChild?.scrollIntoView({ block: 'nearest' })
  }, [escolheu, aba, partida, erro])

  const legenda = emLinha(
    dados?.perfil?.name,
    'dados da Leetify',
    dados?.comChave === false && 'sem chave de API: consultas limitadas',
  )
  return (
    <Tela legenda={legenda} secoes={<Secoes atual={aba} onTrocar={escolherAba} />}>
      <TempoReal perfil={dados?.perfil} />
      <div ref={guardadas} className="cs-guardadas">
        {erro && (dados ? <Alerta>{erro}</Alerta> : <Falha texto={erro} onTentar={recarregar} />)}
        {carregando ? <Carregando texto="Buscando na Leetify…" /> : <Guardadas {...leetify} />}
      </div>
    </Tela>
  )
}
