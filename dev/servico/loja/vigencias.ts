import type { Periodo } from '#comum/loja/pedido.ts'
import type { Banco } from '../banco.ts'
import { relogio } from '../relogio.ts'

const DIA_MS = 86_400_000
export const DURACAO_MS: Record<Periodo, number> = { mensal: 30 * DIA_MS, anual: 365 * DIA_MS }
const MESES: Record<Periodo, number> = { mensal: 1, anual: 12 }

export interface Vigencia {
  conta: string
  sku: string
  periodo: Periodo
  /** What was paid for the whole period. */
  centavos: number
  servidor?: string | null
}

/** Lets a period run from a moment on, and answers its end. */
export function vigorar(
  banco: Banco,
  { conta, sku, periodo, centavos, servidor = null }: Vigencia,
  de = relogio.agora(),
) {
  const ate = de + DURACAO_MS[periodo]
  const porMes = Math.round(centavos / MESES[periodo])
  banco.fazer('INSERT INTO vigencia VALUES (?, ?, ?, ?, ?, ?)', conta, sku, servidor, de, ate, porMes)
  return ate
}

/** What all that is running brings in a month, in reais. */
export function receitaAtual(banco: Banco): number {
  const soma = banco.um<{ centavos: number }>(
    'SELECT total(centavosPorMes) AS centavos FROM vigencia WHERE de <= ?1 AND ?1 < ate',
    relogio.agora(),
  )
  return (soma?.centavos ?? 0) / 100
}
