// Runs first in an app whose clock a test winds: waits from a quarter of a second on last until `adiantar`.

import { syncBuiltinESMExports } from 'node:module'
import promessas from 'node:timers/promises'

const MENOR_MS = 250

declare global {
  /** Ends all waits and tells how many there were. */
  var adiantar: () => number
}

const { setTimeout, clearTimeout } = globalThis
const presos = new Map<unknown, () => void>()

const esperar = (f: (...args: unknown[]) => void, ms = 0, ...args: unknown[]) => {
  if (ms < MENOR_MS) return setTimeout(f, ms, ...args)
  const id = setTimeout(() => {}, 2 ** 30)
  presos.set(id, () => f(...args))
  return id
}
const desistir = (id?: NodeJS.Timeout) => {
  presos.delete(id)
  clearTimeout(id)
}
const pausa = <T>(ms?: number, valor?: T) => new Promise((pronto) => esperar(pronto as () => void, ms, valor))

Object.assign(globalThis, {
  setTimeout: esperar,
  clearTimeout: desistir,
  adiantar() {
    const agora = [...presos]
    for (const [id, acabar] of agora) {
      desistir(id as NodeJS.Timeout)
      acabar()
    }
    return agora.length
  },
})
Object.assign(promessas, { setTimeout: pausa })
syncBuiltinESMExports()
performance.now = () => 0
