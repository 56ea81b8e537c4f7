import { useCallback, useState } from 'react'
import type { DadosDeAtividade } from '#comum/tipos/atividade.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { horaDoServico } from '../../../lib/estado/horaDoServico.ts'
import { useCarga } from '../../../lib/pagina/useCarga.ts'
import { Abas } from '../../base/controles/Abas.tsx'
import { Carregando, Falha } from '../../base/estados/Estado.tsx'
import { Biblioteca } from './Biblioteca.tsx'
import { ParaJogar } from './ParaJogar.tsx'
import { SeuDia } from './SeuDia.tsx'
import { UltimosDias } from './SeuMes.tsx'
import './PainelAtividade.css'

const ABAS = [
  { id: 'hoje', rotulo: 'Hoje' },
  { id: 'mes', rotulo: 'Últimos 30 dias' },
  { id: 'steam', rotulo: 'Biblioteca' },
] as const

type Aba = (typeof ABAS)[number]['id']

function Corpo({ aba, d }: { aba: Aba; d: DadosDeAtividade }) {
  if (aba === 'mes') return <UltimosDias trechos={d.murel} />
  if (aba === 'steam') return <Biblioteca d={d} />
  return (
    <>
      {d.hoje && <SeuDia hoje={d.hoje} />}
      <ParaJogar d={d} />
    </>
  )
}

/** The user's own day, month and library, as they stood when it opened. */
export default function PainelAtividade() {
  const { atividade } = useApi()
  const { carregando, dado, recarregar } = useCarga(useCallback(() => atividade(horaDoServico()), [atividade]))
  const [aba, setAba] = useState<Aba>('hoje')
  return (
    <aside className="atv" aria-label="Sua atividade">
      <header>
        <small className="rubrica">SÓ VOCÊ VÊ</small>
        <h2>Sua atividade</h2>
        <Abas rotulo="Atividade" abas={ABAS} atual={aba} onTrocar={setAba} />
      </header>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the month has no control, and must scroll by keyboard */}
      <div key={aba} className="atv-corpo" role="tabpanel" tabIndex={0}>
        {carregando && <Carregando texto="Montando o seu dia…" />}
        {!carregando && !dado && <Falha texto="Não consegui falar com o servidor." onTentar={recarregar} />}
        {dado && <Corpo aba={aba} d={dado} />}
      </div>
    </aside>
  )
}
