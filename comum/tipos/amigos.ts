import * as v from 'valibot'
import { cheio, contagem, cru, listaCrua, listaDe, marca, nome, nomeCheio, palavra, talvez, texto } from '../limpeza.ts'

/** How many people a group holds, the user among them. */
export const MAX_GRUPO = 10

const pessoa = v.object({ id: cheio, nome })

export const formaDoAmigo = v.object({ id: cheio, nome, etiqueta: texto })

/** Somebody in one of the user's lists. Their picture, nickname and presence are in the member record of that `id`. */
export type Amigo = v.InferOutput<typeof formaDoAmigo>

const pessoas = v.fallback(listaCrua, [])

/** The user's lists of people, as the service sends them. */
export const listasDeAmigos = v.object({
  etiqueta: palavra,
  amigos: pessoas,
  pedidos: v.fallback(v.object({ recebidos: pessoas, enviados: pessoas }), { recebidos: [], enviados: [] }),
  bloqueados: pessoas,
})
export type ListasDeAmigos = v.InferOutput<typeof listasDeAmigos>

export interface EstadoDeAmigos {
  /** The user's own tag, "nome#0000". */
  etiqueta: string
  amigos: readonly Amigo[]
  pedidos: { recebidos: readonly Amigo[]; enviados: readonly Amigo[] }
  bloqueados: readonly Amigo[]
}

export const formaDaConversa = v.object({
  /** Also its chat room and the room of its call. */
  id: cheio,
  tipo: v.picklist(['dm', 'grupo']),
  nome,
  /** The other person of a direct conversation. */
  com: talvez(pessoa),
  membros: v.fallback(listaDe(pessoa), []),
  emChamada: v.fallback(listaCrua, []),
  naoLidas: contagem,
  /** Grows with each message that comes in for the user. */
  entradaSeq: contagem,
  /** False once the two are no longer friends. */
  podeEscrever: marca,
})

export type Conversa = v.InferOutput<typeof formaDaConversa>

/** What the stream of conversations tells; `t` says which of the fields come. */
export const formaDoAviso = v.object({
  t: cru,
  conversa: texto,
  de: texto,
  por: texto,
  nome: talvez(nomeCheio),
  grupo: talvez(nomeCheio),
})

export type AvisoPrivado = v.InferOutput<typeof formaDoAviso>
