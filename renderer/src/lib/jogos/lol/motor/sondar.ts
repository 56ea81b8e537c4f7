import { insistir } from '../../../api/insistir.ts'

/** Reads again and again, each time so long after the last answer as `aoLer` says. A failed read is null. */
export function sondar<T>(ler: () => Promise<T | null>, aoLer: (lido: T | null) => number): () => void {
  let vivo = true
  let relogio: ReturnType<typeof setTimeout> | undefined
  async function passo() {
    const lido = await ler().catch(() => null)
    if (!vivo) return
    const pausaMs = aoLer(lido)
    if (vivo) relogio = setTimeout(passo, pausaMs)
  }
  passo()
  return () => {
    vivo = false
    clearTimeout(relogio)
  }
}

/** Asks until there is something, and hands that on, unless what this returns was called before it came. */
export function obter<T>(
  pedir: () => Promise<T>,
  vale: (valor: T) => unknown,
  receber: (valor: T) => void,
): () => void {
  const fim = new AbortController()
  async function tentar() {
    const valor = await pedir()
    if (!vale(valor)) throw new Error('Ainda não há resposta.')
    return valor
  }
  insistir(tentar, fim.signal).then(
    (valor) => fim.signal.aborted || receber(valor),
    () => {},
  )
  return () => fim.abort()
}

/** Hands on an answer, unless what this returns was called before it came. */
export function aguardar<T>(resposta: Promise<T>, receber: (valor: T) => void): () => void {
  let vivo = true
  resposta.then((valor) => vivo && receber(valor))
  return () => {
    vivo = false
  }
}
