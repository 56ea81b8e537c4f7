import * as v from 'valibot'
import { limpar, ouNulo, palavraAte } from '#comum/limpeza.ts'
import { LIMITES_DO_PERFIL } from '#comum/perfil.ts'
import { foto } from '#comum/tipos/pessoa.ts'

/** What a call participant publishes of themselves: short keys, and only those that say something. */
interface Metadados {
  avatar: string | null
  status: string
  deafened: boolean
}

export const buildMetadata = ({ avatar, status, deafened }: Partial<Metadados>): string =>
  JSON.stringify({
    a: avatar || undefined,
    s: status?.trim().slice(0, LIMITES_DO_PERFIL.status) || undefined,
    d: deafened ? 1 : undefined,
  })

const lidos = v.object({
  a: ouNulo(v.pipe(v.string(), v.nonEmpty(), foto)),
  s: palavraAte(LIMITES_DO_PERFIL.status),
  d: v.optional(v.unknown()),
})

/** A peer may write anything here: a field of the wrong kind counts as absent. */
export function parseProfile(text: string | undefined): Metadados {
  let lido: unknown
  try {
    lido = JSON.parse(text || '{}')
  } catch {
    // Written by another version, or by hand.
  }
  const { a = null, s = '', d } = limpar(lidos, lido) ?? {}
  return { avatar: a, status: s, deafened: Boolean(d) }
}
