import { useState } from 'react'
import { useTracker } from '../../../lib/jogos/lol/useTracker.ts'
import { type SecaoDoJogo, Secoes, Tela } from '../Tela.tsx'
import { AoVivo, type PartidaNaLista } from './aoVivo/AoVivo.tsx'
import { LolHistorico } from './depois/LolHistorico.tsx'
import { PerfilLol } from './depois/PerfilLol.tsx'
import { PosPartida } from './depois/PosPartida.tsx'
import { Nota } from './pecas.tsx'
import { Tracker } from './selecao/Tracker.tsx'

function SemPartida() {
  const emJogo = useTracker((t) => t.emJogo)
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

/** The League screen: champion select, a live match (the user's or a friend's), or what is left of the past ones. */
export default function PartidaLol() {
  const { selecao, emJogo, aoVivo, partida, doGrupo, posPartida } = useTracker()
  const [secao, setSecao] = useState<SecaoDoJogo>('partida')
  const [aba, setAba] = useState(0)

  const listaGrupo: PartidaNaLista[] = [
    ...(aoVivo ? [{ id: aoVivo.id, estado: aoVivo, minha: true }] : []),
    ...doGrupo.filter(({ id }) => id !== aoVivo?.id).map((deOutro) => ({ ...deOutro, minha: false })),
  ]
  if (aba > 0 && aba >= listaGrupo.length) setAba(0)
  const escolhida = listaGrupo[aba]

  function vista() {
    if (secao === 'perfil') {
      return { legenda: 'partidas guardadas pelo Murel', miolo: <PerfilLol onAbriu={() => setSecao('partida')} /> }
    }
    if (selecao) return { legenda: 'Seleção de campeões', miolo: <Tracker selecao={selecao} /> }
    if (partida || escolhida) {
      const minutos = Math.max(0, Math.round((escolhida?.estado.tempo ?? partida?.duracao ?? 0) / 60))
      return { legenda: `${minutos} min`, miolo: <AoVivo partidas={listaGrupo} atual={aba} onTrocar={setAba} /> }
    }
    if (posPartida && !emJogo) return { legenda: 'Pós-partida', miolo: <PosPartida pos={posPartida} /> }
    return { legenda: 'Sua Partida', miolo: <SemPartida /> }
  }

  const { legenda, miolo } = vista()
  return (
    <Tela legenda={legenda} secoes={<Secoes atual={secao} onTrocar={setSecao} />}>
      {miolo}
    </Tela>
  )
}
