import { useEffect, useReducer } from 'react'
import { fimDaEdicao, type Msg } from '#comum/tipos/mensagens.ts'
import { naJanela } from '../../../lib/estado/gatilhos.ts'
import { horaDoServico, RELOGIO_ACERTADO } from '../../../lib/estado/horaDoServico.ts'

/** Timers may fire a little early. */
const MARGEM_MS = 30
/** A longer wait overflows a timer, which then fires at once. */
const MAIOR_ESPERA_MS = 24 * 3_600_000

/** Milliseconds left to edit a message. Draws again when they run out, and every `passoMs` until then. */
export function usePrazoEdicao(msg: Msg, passoMs = MAIOR_ESPERA_MS): number {
  const [, redesenhar] = useReducer((vezes: number) => vezes + 1, 0)
  const resta = msg.canEdit ? Math.max(0, fimDaEdicao(msg) - horaDoServico()) : 0
  useEffect(() => naJanela([RELOGIO_ACERTADO], redesenhar), [])
  useEffect(() => {
    if (!resta) return
    const relogio = setTimeout(redesenhar, Math.min(passoMs, resta) + MARGEM_MS)
    return () => clearTimeout(relogio)
  })
  return resta
}
