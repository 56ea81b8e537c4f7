/**
 * As many as a browser opens to one host. One of them is left to all that is small. Over TLS one connection carries
 * everything side by side (HTTP/2), and the limit only brings what the user looks at before the rest.
 */
const conexoesCom = (url: string) => (url.startsWith('https:') ? 12 : 6)

let ocupadas = 0
const novaFila = () => ({ andando: 0, esperando: [] as (() => void)[] })
const filas = { sobe: novaFila(), desce: novaFila() }

/** For an event stream, which holds its connection for good. Answers what gives it back. */
export function ocuparConexao(): () => void {
  ocupadas++
  return () => {
    ocupadas--
    for (const { esperando } of Object.values(filas)) esperando.pop()?.()
  }
}

/** Moves a file when it is its turn: the latest asked for goes first, since it is what the user looks at. */
export async function naVez<T>(url: string, sentido: keyof typeof filas, mover: () => Promise<T>): Promise<T> {
  const fila = filas[sentido]
  const livres = conexoesCom(url) - 1
  // One moves each way in any case: pictures don't wait minutes for a film that goes up.
  while (fila.andando && ocupadas >= livres) await new Promise<void>((vez) => fila.esperando.push(vez))
  fila.andando++
  const devolver = ocuparConexao()
  try {
    return await mover()
  } finally {
    fila.andando--
    devolver()
  }
}
