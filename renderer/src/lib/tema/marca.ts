import { useSyncExternalStore } from 'react'

/** A mark on the page's root that screens follow: its current value, told to them whenever it is written. */
export function criarMarca(atributo: string, padrao: string) {
  const ouvintes = new Set<() => void>()
  const ler = () => document.documentElement.getAttribute(atributo) ?? padrao
  const assinar = (ouvir: () => void) => {
    ouvintes.add(ouvir)
    return () => {
      ouvintes.delete(ouvir)
    }
  }
  return {
    avisar: () => {
      for (const ouvir of ouvintes) ouvir()
    },
    usar: () => useSyncExternalStore(assinar, ler),
  }
}
