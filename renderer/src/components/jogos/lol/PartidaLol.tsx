import { useState } from 'react'
import { emAndamento } from '../../../lib/jogos/lol/emAndamento.ts'
import { useTracker } from '../../../lib/jogos/lol/useTracker.ts'
import { type SecaoDoJogo, Secoes, Tela } from '../Tela.tsx'
import { type Aba, AbasDePartida } from './aoVivo/AbasDePartida.tsx'
import { AoVivo } from './aoVivo/AoVivo.tsx'
import { LolHistorico } from './depois/LolHistorico.tsx'
import { PerfilLol } from './depois/PerfilLol.tsx'
import { PosPartida } from './depois/PosPartida.tsx'
import { Nota } from './pecas.tsx'
import { Tracker } from './selecao/Tracker.tsx'

function SemPartida({ emJogo }: { emJogo: boolean }) {
  return (
    <>
      <Nota titulo="Nenhuma partida agora." esperando={emJogo}>
        {emJogo
          ? 'A partida começou — buscando os jogadores…'
          : 'A seleção de campeões e os dados da sua partida aparecem aqui quando você entra no League.'}
      </Nota>
      {!emJogo && <LolHistorico />}
    </>
  )
}

/** The tab of the live view: the first match at first, then what the user picks or asks for. */
function useAba() {
  const emJogo = useTracker((t) => t.emJogo)
  const posPartida = useTracker((t) => t.posPartida)
  const quantas = useTracker((t) => emAndamento(t.aoVivo, t.doGrupo).length)
  const [aba, setAba] = useState<Aba>(0)
  const [antes, setAntes] = useState({ emJogo, posPartida })
  if (antes.emJogo !== emJogo || antes.posPartida !== posPartida) {
    setAntes({ emJogo, posPartida })
    if (emJogo && !antes.emJogo) setAba(0)
    else if (antes.posPartida !== posPartida && posPartida?.gameId === null) setAba('passadas')
  }
  if (aba !== 'passadas' && aba > 0 && aba >= quantas) setAba(0)
  return { aba, setAba, emJogo, posPartida }
}

/**
 * The League screen: champion select, a live match (the user's or a friend's), or what is left of the past ones. The
 * live reads are for the views that show them: here they only count, or a career would be drawn again with each.
 */
export default function PartidaLol() {
  const { aba, setAba, emJogo, posPartida } = useAba()
  const [secao, setSecao] = useState<SecaoDoJogo>('partida')
  const selecao = useTracker((t) => t.selecao)
  /** Undefined without any live match. */
  const minutos = useTracker(({ aoVivo, doGrupo, partida }) => {
    const escolhida = emAndamento(aoVivo, doGrupo)[aba === 'passadas' ? 0 : aba]
    if (!escolhida && !partida) return undefined
    return Math.max(0, Math.round((escolhida?.estado.tempo ?? partida?.duracao ?? 0) / 60))
  })

  function vista() {
    if (secao === 'perfil') {
      return { legenda: 'partidas guardadas pelo Murel', miolo: <PerfilLol onAbriu={() => setSecao('partida')} /> }
    }
    if (selecao) return { legenda: 'Seleção de campeões', miolo: <Tracker selecao={selecao} /> }
    const passadas = aba === 'passadas'
    if (minutos !== undefined && !passadas) return { legenda: `${minutos} min`, miolo: <AoVivo atual={aba} /> }
    if (posPartida && (passadas || !emJogo)) {
      return { legenda: 'Pós-partida', miolo: <PosPartida pos={posPartida} /> }
    }
    return {
      legenda: 'Sua Partida',
      miolo: minutos === undefined ? <SemPartida emJogo={emJogo} /> : <LolHistorico />,
    }
  }

  const { legenda, miolo } = vista()
  return (
    <Tela legenda={legenda} vista={miolo.type} secoes={<Secoes atual={secao} onTrocar={setSecao} />}>
      {secao === 'partida' && !selecao && minutos !== undefined && <AbasDePartida atual={aba} onTrocar={setAba} />}
      {miolo}
    </Tela>
  )
}
