import { ehRegistro } from '#comum/json.ts'
import { enderecoCabe } from '#comum/medirImagem.ts'

/** What a call participant publishes of themselves: short keys, and only those that say something. */
interface Metadados {
  avatar: string | null
  status: string
  deafened: boolean
}

const MAIOR_STATUS = 60

export const buildMetadata = ({ avatar, status, deafened }: Partial<Metadados>): string =>
  JSON.stringify({
    a: avatar || undefined,
    s: status?.trim().slice(0, MAIOR_STATUS) || undefined,
    d: deafened ? 1 : undefined,
  })

const texto = (valor: unknown) => (typeof valor === 'string' ? valor : '')

/** A peer may write anything here: a field of the wrong kind counts as absent. */
export function parseProfile(text: string | undefined): Metadados {
  let lido: unknown
  try {
    lido = JSON.parse(text || '{}')
  } catch {
    // Written by another version, or by hand.
  }
  const { a, s, d } = ehRegistro(lido) ? lido : {}
  const avatar = texto(a)
  return { avatar: avatar && enderecoCabe(avatar) ? avatar : null, status: texto(s), deafened: Boolean(d) }
}
