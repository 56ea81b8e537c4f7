import { emAndamento } from '../../../../lib/jogos/lol/emAndamento.ts'
import { useTracker } from '../../../../lib/jogos/lol/useTracker.ts'
import { Abas } from '../../../base/controles/Abas.tsx'

/** A place among the live matches, or the user's past ones. */
export type Aba = number | 'passadas'

/** Beside a friend's match the user's own past ones keep a tab, also during a match once they were asked for. */
export function AbasDePartida({ atual, onTrocar }: { atual: Aba; onTrocar: (aba: Aba) => void }) {
  const emJogo = useTracker((t) => t.emJogo)
  const aoVivo = useTracker((t) => t.aoVivo)
  const doGrupo = useTracker((t) => t.doGrupo)
  const abas = emAndamento(aoVivo, doGrupo).map(({ minha, dono }, i) => ({
    id: String(i),
    rotulo: minha ? 'Sua partida' : dono || 'Alguém',
  }))
  if (!emJogo || atual === 'passadas') abas.push({ id: 'passadas', rotulo: 'Histórico' })
  if (abas.length < 2) return null
  return (
    <Abas
      rotulo="Partida em andamento"
      abas={abas}
      atual={String(atual)}
      onTrocar={(id) => onTrocar(id === 'passadas' ? id : Number(id))}
    />
  )
}
