import { useSyncExternalStore } from 'react'
import { repetir } from '../estado/gatilhos.ts'

const TIQUE_MS = 30_000

const ouvintes = new Set<() => void>()
let parar = () => {}

function tique() {
  for (const ouvinte of ouvintes) ouvinte()
}

function ouvir(ouvinte: () => void) {
  if (!ouvintes.size) parar = repetir(tique, TIQUE_MS)
  ouvintes.add(ouvinte)
  return () => {
    ouvintes.delete(ouvinte)
    if (!ouvintes.size) parar()
  }
}

/** A value that follows the clock: worked out again every half minute, and drawn only when it is another. */
export const useNoTempo = <V>(calcular: () => V): V => useSyncExternalStore(ouvir, calcular)
