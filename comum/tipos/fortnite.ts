// Fortnite's item shop of the day.
import * as v from 'valibot'
import { cheio, contagem, listaDe, texto } from '../limpeza.ts'

const item = v.object({
  nome: cheio,
  imagem: texto,
  raridade: texto,
  tipo: texto,
  /** In V-Bucks; the item is on sale when `precoCheio` is more. */
  preco: contagem,
  precoCheio: contagem,
})
export type ItemDoFortnite = v.InferOutput<typeof item>

const colecao = v.object({ nome: cheio, itens: listaDe(item) })
export type Colecao = v.InferOutput<typeof colecao>

/** Names repeat, of items and of collections alike. */
export const lojaDoFortnite = v.object({ data: texto, secoes: listaDe(colecao) })
export type LojaDoFortnite = v.InferOutput<typeof lojaDoFortnite>
