import type { Context } from 'hono'
import * as v from 'valibot'

/** An answer that is no success: words for the user, and a reason that the app can act on. */
export class Recusa extends Error {
  readonly status: 400 | 401 | 403 | 404 | 409 | 413 | 415 | 429 | 501 | 502
  readonly motivo: string | undefined
  constructor(status: Recusa['status'], texto: string, motivo?: string) {
    super(texto)
    this.status = status
    this.motivo = motivo
  }
}

/** Anything that is not what a path takes is refused aloud, so that the app's mistakes show. */
export function conferir<T extends v.GenericSchema>(forma: T, valor: unknown): v.InferOutput<T> {
  const { success, output, issues } = v.safeParse(forma, valor)
  if (success) return output
  throw new Recusa(400, issues[0].message)
}

/** The JSON body. */
export async function corpo<T extends v.GenericSchema>(c: Context, forma: T): Promise<v.InferOutput<T>> {
  if (!c.req.header('content-type')?.startsWith('application/json')) throw new Recusa(415, 'Envie JSON.')
  const lido = await c.req.json().catch(() => {
    throw new Recusa(400, 'O corpo não é JSON.')
  })
  return conferir(forma, lido)
}

/** The query, a text for each key. */
export const consulta = <T extends v.GenericSchema>(c: Context, forma: T): v.InferOutput<T> =>
  conferir(forma, c.req.query())
