import type * as v from 'valibot'
import { ehRegistro } from '#comum/json.ts'
import { limpar } from '#comum/limpeza.ts'
import { igual } from './igual.ts'

/**
 * Reads one list of the service's, again and again; `chave` is the field that tells its entries apart. Only an entry
 * that changed is cleaned anew; the others stay the same objects, and so does a list in which nothing moved.
 */
export function criarLista<T>(forma: v.GenericSchema<unknown, T>, chave: keyof T & string) {
  const lidos = new Map<unknown, { cru: unknown; limpo: T | null; vez: number }>()
  let lista: readonly T[] = []
  let ultimos: readonly unknown[] | undefined
  let vez = 0

  return (crus: readonly unknown[]): readonly T[] => {
    if (crus === ultimos) return lista
    ultimos = crus
    vez++
    const nova: T[] = []
    let vistos = 0
    for (const cru of crus) {
      if (!ehRegistro(cru)) continue
      let lido = lidos.get(cru[chave])
      if (lido?.vez === vez) continue
      if (!lido || !igual(cru, lido.cru)) {
        lido = { cru, limpo: limpar(forma, cru), vez }
        lidos.set(cru[chave], lido)
      }
      lido.vez = vez
      vistos++
      if (lido.limpo) nova.push(lido.limpo)
    }
    if (vistos < lidos.size) for (const [id, lido] of lidos) if (lido.vez !== vez) lidos.delete(id)
    if (nova.length !== lista.length || nova.some((item, i) => item !== lista[i])) lista = nova
    return lista
  }
}
