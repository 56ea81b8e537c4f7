const MAIOR_TOTAL = 24 * 1024 * 1024
const MAIS_ENTRADAS = 100
const MAIS_CARGAS = 4

interface Entrada {
  valor: unknown
  tamanho: number
  expira: number
}

/** What to keep, for how long, and how large it is in bytes. */
interface Carga<T> {
  vida: number
  carregar: () => Promise<T>
  medir: (valor: T) => number
}

/** Keeps what was loaded for a while, the least recently used going first, and loads nothing twice at once. */
export function criarCache(agora: () => number) {
  /** From the least to the most recently used. */
  const entradas = new Map<string, Entrada>()
  const emCurso = new Map<string, Promise<unknown>>()
  let total = 0

  function tirar(chave: string) {
    total -= entradas.get(chave)?.tamanho ?? 0
    entradas.delete(chave)
  }

  function guardar(chave: string, entrada: Entrada) {
    for (const antiga of entradas.keys()) {
      if (total + entrada.tamanho <= MAIOR_TOTAL && entradas.size < MAIS_ENTRADAS) break
      tirar(antiga)
    }
    entradas.set(chave, entrada)
    total += entrada.tamanho
  }

  return async function cached<T>(chave: string, { vida, carregar, medir }: Carga<T>): Promise<T> {
    const entrada = entradas.get(chave)
    if (entrada && entrada.expira > agora()) {
      entradas.delete(chave)
      entradas.set(chave, entrada)
      return entrada.valor as T
    }
    tirar(chave)
    const outra = emCurso.get(chave)
    if (outra) return outra as Promise<T>
    if (emCurso.size >= MAIS_CARGAS) throw new Error('Aguarde os efeitos terminarem de carregar.')
    const carga = carregar()
    emCurso.set(chave, carga)
    try {
      const valor = await carga
      guardar(chave, { valor, tamanho: medir(valor), expira: agora() + vida })
      return valor
    } finally {
      emCurso.delete(chave)
    }
  }
}
