// Every viewer works a person's seed out alone: a change here shows people different pictures of the same effect.

export interface Semente {
  /** From 0 up to 1. */
  semente: number
  /** 0 to 3. */
  variante: number
  hash: number
  /** The same numbers, in the same order, at every start. */
  aleatorio: () => number
}

/** FNV-1a over UTF-16 code units. */
export function fnv1a(texto: string): number {
  let hash = 2166136261
  for (let i = 0; i < texto.length; i++) hash = Math.imul(hash ^ texto.charCodeAt(i), 16777619)
  return hash >>> 0
}

/** Mulberry32: numbers from 0 up to 1. */
export function gerador(inicio: number): () => number {
  let estado = inicio >>> 0
  return () => {
    estado = (estado + 0x6d2b79f5) >>> 0
    let t = Math.imul(estado ^ (estado >>> 15), estado | 1)
    t ^= t + Math.imul(t ^ (t >>> 7), t | 61)
    return ((t ^ (t >>> 14)) >>> 0) / 2 ** 32
  }
}

export function sementeDe(conta?: string | null): Semente {
  const hash = fnv1a(`murel:${conta ?? ''}`)
  return { semente: hash / 2 ** 32, variante: (hash >>> 8) % 4, hash, aleatorio: gerador(hash) }
}
