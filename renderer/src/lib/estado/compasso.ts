import { repetir } from './gatilhos.ts'

const COMPASSO_MS = 2000

const passos = new Set<() => void>()
let parar: (() => void) | undefined

function bater() {
  for (const passo of [...passos]) if (passos.has(passo)) passo()
}

/**
 * As `repetir`, for what asks the service all day, at a pace of whole beats. On one clock, requests that fall due together
 * wake the machine once and share their token's trip. The first turn may come up to a beat early.
 */
export function noCompasso(fazer: () => void, ms: number): () => void {
  let esperado = 0
  function passo() {
    esperado += COMPASSO_MS
    if (esperado < ms) return
    esperado = 0
    fazer()
  }
  passos.add(passo)
  parar ??= repetir(bater, COMPASSO_MS)
  return () => {
    passos.delete(passo)
    if (passos.size) return
    parar?.()
    parar = undefined
  }
}
