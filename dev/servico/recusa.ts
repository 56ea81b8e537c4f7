import type { Context } from 'hono'
import * as v from 'valibot'

/** An answer that is no success: words for the user, and a reason that the app can act on. */
export class Recusa extends Error {
  readonly status: 400 | 401 | 403 | 404 | 409 | 413 | 415 | 429 | 501
  readonly motivo: string | undefined
  constructor(status: Recusa['status'], texto: string, motivo?: string) {
    super(texto)
    this.status = status
    this.motivo = motivo
  }
}

/** The JSON body, if it is what this path takes. Anything else is refused aloud, so that the app's mistakes show. */
export async function corpo<T extends v.GenericSchema>(c: Context, forma: T): Promise<v.InferOutput<T>> {
  if (!c.req.header('content-type')?.startsWith('application/json')) throw new Recusa(415, 'Envie JSON.')
  const lido = await c.req.json().catch(() => {
    throw new Recusa(400, 'O corpo não é JSON.')
  })
  const { success, output, issues } = v.safeParse(forma, lido)
  if (success) return output
  const [falha] = issues
  throw new Recusa(400, falha?.message ?? 'Corpo inválido.')
}
