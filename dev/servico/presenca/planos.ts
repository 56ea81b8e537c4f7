/*
 * Reads and writes an account's plan in `assinatura`; an account without a row has the plan
 * undefined.
 */
import type { Banco } from '../banco.ts'

/** Who subscribes to which paid plan. */
export function criarPlanos(banco: Banco) {
  return {
    de: (conta: string) => banco.um<{ plano: string }>('SELECT plano FROM assinatura WHERE conta = ?', conta)?.plano,
    // Values go in by position, so they must keep the order of the table's columns.
    definir: (conta: string, plano: string) =>
      void banco.fazer('INSERT OR REPLACE INTO assinatura VALUES (?, ?)', conta, plano),
  }
}

export type Planos = ReturnType<typeof criarPlanos>
