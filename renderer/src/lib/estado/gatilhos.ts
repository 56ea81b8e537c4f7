/** Does something at a fixed pace; answers what stops it. */
export function repetir(fazer: () => void, ms: number): () => void {
  const relogio = setInterval(fazer, ms)
  return () => clearInterval(relogio)
}

/** Does something on each of these events of the window; answers what stops it. */
export function naJanela(eventos: readonly string[], fazer: (evento: Event) => void): () => void {
  for (const evento of eventos) window.addEventListener(evento, fazer)
  return () => {
    for (const evento of eventos) window.removeEventListener(evento, fazer)
  }
}

/** Several stops as one: one that fails keeps no other from running. */
export const juntos =
  (...parar: (() => void)[]) =>
  (): void => {
    for (const p of parar) {
      try {
        p()
      } catch (erro) {
        console.error('[murel] parada falhou:', erro)
      }
    }
  }

/** One load at a time: whoever asks while it runs gets that one's answer, and one more load follows. */
export function umaPorVez<T>(carregar: () => Promise<T>): () => Promise<T> {
  let emCurso: Promise<T> | undefined
  let deNovo = false
  return function pedir() {
    deNovo = Boolean(emCurso)
    emCurso ??= carregar().finally(() => {
      emCurso = undefined
      if (deNovo) pedir().catch(() => {})
    })
    return emCurso
  }
}

/** Does something when the signal is aborted, and at once if it is already. */
export function aoAbortar(signal: AbortSignal, fazer: () => void): void {
  if (signal.aborted) fazer()
  else signal.addEventListener('abort', fazer, { once: true })
}

/** A wait that an abort cuts short, with the signal's reason. What was waited for goes on by itself. */
export async function ateAbortar<T>(signal: AbortSignal, espera: Promise<T>): Promise<T> {
  const valor = await new Promise<T>((resolver, recusar) => {
    aoAbortar(signal, () => recusar(signal.reason))
    espera.then(resolver, recusar)
  })
  signal.throwIfAborted()
  return valor
}

/** A queue that runs at most this many jobs at once, in the order they came. */
export function criarFila(vagas: number): <T>(trabalho: () => Promise<T>) => Promise<T> {
  const esperando: (() => void)[] = []
  let livres = vagas
  return async (trabalho) => {
    if (livres) livres--
    else await new Promise<void>((vez) => esperando.push(vez))
    try {
      return await trabalho()
    } finally {
      const proximo = esperando.shift()
      if (proximo) proximo()
      else livres++
    }
  }
}
