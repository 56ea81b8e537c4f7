import { useState } from 'react'
import type { Trecho } from '#comum/tipos/atividade.ts'
import { emLinha } from '../../../lib/jogos/formato.ts'
import { type Dia, mesPorDia, somarPorNome } from '../../../lib/perfil/atividade/mes.ts'
import { diaCurto, duracao, maiuscula } from '../../../lib/perfil/atividade/textos.ts'
import { useNomeDoCanal } from '../../../lib/perfil/atividade/useNomeDoCanal.ts'
import { Bloco, Lista, Numero } from './pecas.tsx'
import './SeuMes.css'

/** In percent of the chart: the shortest day still shows. */
const MENOR_COLUNA = 6

const Dica = ({ dia: { ini, total, voz, jogo }, hoje }: { dia: Dia; hoje: boolean }) => (
  <p className="atv-mes-dica">
    <span>{hoje ? 'Hoje' : maiuscula(diaCurto(ini))}</span>
    <b>{total ? duracao(total) : 'nada'}</b>
    {total > 0 && (
      <small>{emLinha(voz > 0 && `${duracao(voz)} em chamada`, jogo > 0 && `${duracao(jogo)} jogando`)}</small>
    )}
  </p>
)

function Grafico({ dias, maior, rotulo }: { dias: Dia[]; maior: number; rotulo: string }) {
  // By its midnight: the days are made anew whenever the tab is drawn.
  const [meiaNoite, apontar] = useState<number>()
  const apontado = dias.find(({ ini }) => ini === meiaNoite)
  const altura = (total: number) => ({ height: `${Math.max(MENOR_COLUNA, Math.round((100 * total) / maior))}%` })
  return (
    <div className="atv-mes">
      <div className="atv-mes-colunas" role="img" aria-label={rotulo} onPointerLeave={() => apontar(undefined)}>
        {dias.map((dia) => (
          <div key={dia.ini} data-apontado={dia === apontado || undefined} onPointerEnter={() => apontar(dia.ini)}>
            {dia.total ? <i style={altura(dia.total)} /> : <i data-vazio />}
          </div>
        ))}
      </div>
      {apontado && <Dica dia={apontado} hoje={apontado === dias.at(-1)} />}
      <small>{dias[0] && diaCurto(dias[0].ini)}</small>
      <small>hoje</small>
    </div>
  )
}

function SeuMes({ trechos }: { trechos: Trecho[] }) {
  const dias = mesPorDia(trechos)
  const ativos = dias.filter(({ total }) => total > 0)
  const total = duracao(ativos.reduce((soma, dia) => soma + dia.total, 0))
  const [maior] = ativos.toSorted((a, b) => b.total - a.total)
  return (
    <Bloco titulo="Seu mês no Murel" nota="EM CHAMADA OU JOGANDO">
      <ul className="atv-numeros">
        <Numero valor={total} rotulo="nos últimos 30 dias" />
        <Numero valor={ativos.length} rotulo={ativos.length === 1 ? 'dia ativo' : 'dias ativos'} />
        <Numero
          valor={maior ? duracao(maior.total) : '—'}
          rotulo={maior ? `o maior: ${diaCurto(maior.ini)}` : 'o maior dia'}
        />
      </ul>
      <Grafico
        dias={dias}
        maior={maior?.total ?? 1}
        rotulo={`Minutos ativos por dia nos últimos 30 dias; total ${total} em ${ativos.length} dias`}
      />
    </Bloco>
  )
}

/** The last thirty days: when, at what and where. */
export function UltimosDias({ trechos }: { trechos: Trecho[] }) {
  const nomeDoCanal = useNomeDoCanal()
  const somar = (qual: string) => somarPorNome(trechos.filter(({ tipo }) => tipo === qual))
  const canais = somar('voz')
  return (
    <>
      <SeuMes trechos={trechos} />
      <Bloco titulo="O que você jogou" nota="DETECTADO PELO MUREL">
        <Lista
          itens={somar('jogo')}
          vazio="Nada ainda. O Murel anota o que você joga a partir de agora — esta lista enche com o uso."
        />
      </Bloco>
      {canais.length > 0 && (
        <Bloco titulo="Onde você fica">
          <Lista itens={canais} rotulo={(id) => `#${nomeDoCanal(id)}`} max={5} />
        </Bloco>
      )}
    </>
  )
}
