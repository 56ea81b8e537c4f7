import type * as v from 'valibot'
import { type EstadoDeAmigos, formaDoAmigo } from '../../../../comum/tipos/amigos.ts'
import { ehRegistro, type Registro } from '../../../../comum/tipos/configuracao.ts'
import { limpar } from '../../../../comum/tipos/limpeza.ts'
import { igual } from '../estado/igual.ts'

export const AMIGOS_VAZIO: EstadoDeAmigos = {
  etiqueta: '',
  amigos: [],
  pedidos: { recebidos: [], enviados: [] },
  bloqueados: [],
}

/**
 * Reads one list of the service's, again and again. Only an entry that changed is cleaned anew; the others stay the
 * same objects, and so does a list in which nothing moved.
 */
export function criarLista<T extends { id: string }>(forma: v.GenericSchema<unknown, T>) {
  let lidos = new Map<unknown, { cru: unknown; limpo: T | null }>()
  let lista: readonly T[] = []
  let ultimos: unknown
  return (crus: unknown): readonly T[] => {
    if (crus === ultimos) return lista
    ultimos = crus
    const antes = lidos
    const nova: T[] = []
    lidos = new Map()
    for (const cru of Array.isArray(crus) ? crus : []) {
      if (lidos.has(cru?.id)) continue
      let lido = antes.get(cru?.id)
      if (!lido || !igual(lido.cru, cru)) lido = { cru, limpo: limpar(forma, cru) }
      lidos.set(cru?.id, lido)
      if (lido.limpo) nova.push(lido.limpo)
    }
    if (nova.length !== lista.length || nova.some((item, i) => item !== lista[i])) lista = nova
    return lista
  }
}

/** The same for the four lists of people; what a reply lacks is empty. */
export function criarEstadoDeAmigos(): (resposta: Registro) => EstadoDeAmigos {
  const ler = {
    amigos: criarLista(formaDoAmigo),
    recebidos: criarLista(formaDoAmigo),
    enviados: criarLista(formaDoAmigo),
    bloqueados: criarLista(formaDoAmigo),
  }
  let { pedidos } = AMIGOS_VAZIO
  return ({ etiqueta, amigos, pedidos: crus, bloqueados }) => {
    const { recebidos, enviados }: Registro = ehRegistro(crus) ? crus : {}
    const novos = { recebidos: ler.recebidos(recebidos), enviados: ler.enviados(enviados) }
    if (!igual(novos, pedidos)) pedidos = novos
    return {
      etiqueta: typeof etiqueta === 'string' ? etiqueta : '',
      amigos: ler.amigos(amigos),
      pedidos,
      bloqueados: ler.bloqueados(bloqueados),
    }
  }
}
