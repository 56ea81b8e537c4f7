import { type EstadoDeAmigos, formaDoAmigo, type ListasDeAmigos } from '#comum/tipos/amigos.ts'
import { igual } from '../estado/igual.ts'
import { criarLista } from '../estado/lista.ts'

export const AMIGOS_VAZIO: EstadoDeAmigos = {
  etiqueta: '',
  amigos: [],
  pedidos: { recebidos: [], enviados: [] },
  bloqueados: [],
}

/** Reads the four lists of people, keeping whatever didn't change. */
export function criarEstadoDeAmigos(): (resposta: ListasDeAmigos) => EstadoDeAmigos {
  const ler = {
    amigos: criarLista(formaDoAmigo, 'id'),
    recebidos: criarLista(formaDoAmigo, 'id'),
    enviados: criarLista(formaDoAmigo, 'id'),
    bloqueados: criarLista(formaDoAmigo, 'id'),
  }
  let { pedidos } = AMIGOS_VAZIO
  return ({ etiqueta, amigos, pedidos: { recebidos, enviados }, bloqueados }) => {
    const novos = { recebidos: ler.recebidos(recebidos), enviados: ler.enviados(enviados) }
    if (!igual(novos, pedidos)) pedidos = novos
    return {
      etiqueta,
      amigos: ler.amigos(amigos),
      pedidos,
      bloqueados: ler.bloqueados(bloqueados),
    }
  }
}
