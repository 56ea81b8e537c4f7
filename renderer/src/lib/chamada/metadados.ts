/** What a call participant publishes of themselves: short keys, and only those that say something. */
interface Metadados {
  avatar: string | null
  status: string
  deafened: boolean
}

const MAIOR_STATUS = 60

export const buildMetadata = ({ avatar, status, deafened = false }: Partial<Metadados>): string =>
  JSON.stringify({
    ...(avatar && { a: avatar }),
    ...(status && { s: status.slice(0, MAIOR_STATUS) }),
    ...(deafened && { d: 1 }),
  })

export function parseProfile(text: string | undefined): Metadados {
  let lido: { a?: string; s?: string; d?: unknown } | null = null
  try {
    lido = JSON.parse(text ?? '{}')
  } catch {
    // Written by another version, or by hand.
  }
  return { avatar: lido?.a || null, status: lido?.s || '', deafened: Boolean(lido?.d) }
}
