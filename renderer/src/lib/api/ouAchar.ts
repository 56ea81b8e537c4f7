/** Asks for a change. If that fails, its answer alone may have been lost: what `achar` finds of it counts as the answer. */
export async function ouAchar<R, T>(pedir: () => Promise<R>, achar: () => Promise<T | undefined>): Promise<R | T> {
  try {
    return await pedir()
  } catch (falha) {
    const achado = await achar().catch(() => undefined)
    if (achado) return achado
    throw falha
  }
}

interface Lista<T> {
  ver: () => readonly T[]
  reler: () => Promise<unknown>
  /** Knows what the change makes. */
  serve: (item: T) => boolean
}

/** The same for what shows up in a list: whatever fits there now and didn't before. */
export function ouAcharNaLista<R, T extends { id: string }>(
  pedir: () => Promise<R>,
  { ver, reler, serve }: Lista<T>,
): Promise<R | T> {
  const antes = new Set(ver().flatMap((item) => (serve(item) ? item.id : [])))
  return ouAchar(pedir, async () => {
    await reler()
    return ver().find((item) => !antes.has(item.id) && serve(item))
  })
}
