/*
 * Turns the collection into a heading with a progress bar and a row of labelled numbers. Hours and
 * ranks are optional in the data, so each has a fallback and the row keeps its eight places,
 * whatever the user has played.
 */
import type { Colecao } from '#comum/tipos/conquistas.ts'
import { horas } from '../../lib/conquistas/textos.ts'
import { num } from '../../lib/jogos/formato.ts'
import { IconTrofeu } from '../icons/index.ts'
import { Barra } from './Barra.tsx'

/**
 * Zero counts as absent here: both 0 and undefined become a dash, and other numbers go through
 * num.
 */
const ouTraco = (valor: number | undefined) => (valor ? num(valor) : '—')

/** How much of the collection the user holds, and the hours and ranks that it grows from. */
export function Resumo({ colecao: { conquistas, horas: tempo = {}, elo = {} } }: { colecao: Colecao }) {
  // This count feeds the title, the fraction and the bar. The bar divides by the length or by 1,
  // so an empty collection gives 0 / 1 = 0 and not NaN.
  const minhas = conquistas.filter((c) => c.desbloqueada).length
  // Pairs of value and label. The label is also the React key, so no two may be alike, and the
  // first pair gets the trophy because of its position.
  const numeros = [
    [horas(tempo.murel), 'horas no Murel'],
    [horas(tempo.cs2), 'horas em CS2'],
    [horas(tempo.lol), 'horas em LoL'],
    [horas(tempo.valorant), 'horas em Valorant'],
    [ouTraco(elo.cs2?.valor), 'CS Rating'],
    [elo.lol?.nome || '—', 'ranque na SoloQ'],
    [ouTraco(elo.gc?.nivel), 'level na GC'],
    [ouTraco(elo.faceit?.elo), 'Elo FACEIT'],
  ]
  return (
    <section className="cq-resumo" aria-label="Resumo">
      <div className="cq-resumo-topo">
        <p>Do CS2 ao Valorant, cada tier abre jogando. O cartão diz o que falta.</p>
        <div className="cq-colecao" title={`${minhas} de ${conquistas.length} conquistas`}>
          <span>
            <b>{minhas}</b> / {conquistas.length}
          </span>
          <small>da coleção</small>
          <Barra rotulo="Coleção" fracao={minhas / (conquistas.length || 1)} />
        </div>
      </div>
      <ul className="cq-numeros">
        {numeros.map(([valor, rotulo], i) => (
          <li key={rotulo}>
            <b>
              {i === 0 && <IconTrofeu />}
              {valor}
            </b>
            <small>{rotulo}</small>
          </li>
        ))}
      </ul>
    </section>
  )
}
