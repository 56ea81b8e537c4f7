/** As many as a browser opens to one host. One of them is left to all that is small. */
const CONEXOES = 6

/**
 * So many move each way in any case: pictures don't wait minutes for a film. Over TLS, where one connection mostly
 * carries everything (HTTP/2), a second one costs little; on a slow line each further one keeps messages waiting.
 */
const sempreAndam = (url: string) => (url.startsWith('https:') ? 2 : 1)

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
  while (fila.andando >= sempreAndam(url) && ocupadas >= CONEXOES - 1) {
    await new Promise<void>((vez) => fila.esperando.push(vez))
  }
  fila.andando++
  const devolver = ocuparConexao()
  try {
    return await mover()
  } finally {
    fila.andando--
    devolver()
  }
}
