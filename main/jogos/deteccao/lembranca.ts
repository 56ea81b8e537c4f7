const VALIDADE_MS = 30_000
/** How long the last good answer stands in for queries that fail. */
const TOLERANCIA_MS = 120_000

/** A costly question, asked once in a while and by one caller at a time. Never fails: `nada` is its last resort. */
export function criarLembranca<T>(consultar: () => Promise<T>, nada: T, agora: () => number) {
  let resposta = nada
  let respondidoEm = Number.NEGATIVE_INFINITY
  let acertadoEm = Number.NEGATIVE_INFINITY
  let emCurso: Promise<T> | undefined

  function guardar(nova: T): T {
    resposta = nova
    respondidoEm = acertadoEm = agora()
    return resposta
  }

  function falhar(): T {
    respondidoEm = agora()
    if (respondidoEm - acertadoEm >= TOLERANCIA_MS) resposta = nada
    return resposta
  }

  async function ler(): Promise<T> {
    if (agora() - respondidoEm < VALIDADE_MS) return resposta
    emCurso ??= consultar()
      .then(guardar, falhar)
      .finally(() => {
        emCurso = undefined
      })
    return emCurso
  }

  return { ler, guardar }
}
