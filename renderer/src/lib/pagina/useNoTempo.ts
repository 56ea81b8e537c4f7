import { useSyncExternalStore } from 'react'
import { juntos, naJanela, repetir } from '../estado/gatilhos.ts'
import { RELOGIO_ACERTADO } from '../estado/horaDoServico.ts'

const TIQUE_MS = 30_000

const ouvintes = new Set<() => void>()
let parar = () => {}

function tique() {
  for (const ouvinte of ouvintes) ouvinte()
}

function ouvir(ouvinte: () => void) {
  if (!ouvintes.size) parar = juntos(repetir(tique, TIQUE_MS), naJanela([RELOGIO_ACERTADO], tique))
  ouvintes.add(ouvinte)
  return () => {
    ouvintes.delete(ouvinte)
    if (!ouvintes.size) parar()
  }
}

/** A value that follows the clock: worked out again every half minute, and drawn only when it is another. */
export const useNoTempo = <V>(calcular: () => V): V => useSyncExternalStore(ouvir, calcular)
