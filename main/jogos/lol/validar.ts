// What a page wants written into the client is checked and built anew, field by field.

import { ehRegistro } from '#comum/json.ts'
import {
  type Bloco,
  type ConjuntoDoCliente,
  conjuntoDoCliente,
  NOME_MAX,
  type PaginaDoCliente,
  PREFIXO,
} from '#comum/lol/cliente.ts'

/**
 * Typed as unknown so that includes takes any value. It compares without converting, so the text
 * "8000" is not a tree.
 */
const ARVORES: unknown[] = [8000, 8100, 8200, 8300, 8400]

/**
 * Null and undefined become an empty text, which callers can refuse; other values are turned into
 * text before the cut.
 */
const cortado = (valor: unknown, maior: number) => String(valor ?? '').slice(0, maior)
const ehArvore = (valor: unknown): valor is number => ARVORES.includes(valor)
/**
 * Accepts whole numbers from 1 to maior; a number written as text fails at isInteger.
 */
const ehIdAte =
  (maior: number) =>
  (valor: unknown): valor is number =>
    Number.isInteger(valor) && Number(valor) >= 1 && Number(valor) <= maior
/**
 * With one limit given, the length must be exactly that.
 */
const ehLista = (valor: unknown, menor: number, maior = menor): valor is unknown[] =>
  Array.isArray(valor) && valor.length >= menor && valor.length <= maior

export function validarPaginaDeRunas(pagina: unknown): PaginaDoCliente {
  if (!ehRegistro(pagina)) throw new Error('Página de runas inválida.')
  const { primaryStyleId, subStyleId, selectedPerkIds: runas } = pagina
  const name = cortado(pagina['name'], NOME_MAX)
  if (!name) throw new Error('Página de runas sem nome.')
  if (!ehArvore(primaryStyleId) || !ehArvore(subStyleId) || primaryStyleId === subStyleId) {
    throw new Error('Árvores de runas inválidas.')
  }
  // The copy also turns the holes of a sparse list into undefined. The every below would skip
  // holes, but it refuses undefined.
  const selectedPerkIds = ehLista(runas, 9) ? [...runas] : null
  if (!selectedPerkIds?.every(ehIdAte(99_999))) throw new Error('Runas inválidas.')
  return { name, primaryStyleId, subStyleId, selectedPerkIds, current: true }
}

function validarItem(item: unknown): Bloco['items'][number] {
  // The id may come as a number or as text, and 3020 and "3020" both end as "3020". A wrong count
  // leaves it empty, which the pattern refuses.
  const id = ehRegistro(item) && item['count'] === 1 ? String(item['id']) : ''
  if (!/^\d{1,6}$/.test(id)) throw new Error('Itens inválidos.')
  return { id, count: 1 }
}

function validarBloco(bloco: unknown): Bloco {
  if (!ehRegistro(bloco) || !ehLista(bloco['items'], 1, 12)) throw new Error('Itens inválidos.')
  // Array.from visits holes too, where map would leave them unchecked.
  return { type: cortado(bloco['type'], 40), items: Array.from(bloco['items'], validarItem) }
}

export function validarConjuntoDeItens(conjunto: unknown): ConjuntoDoCliente {
  const { title, associatedChampions, blocks } = ehRegistro(conjunto) ? conjunto : {}
  const titulo = cortado(title, 60)
  if (!titulo.startsWith(PREFIXO)) throw new Error('Conjunto de itens inválido.')
  // A list without exactly one champion leaves this undefined, and the next check refuses it.
  const [campeaoId] = ehLista(associatedChampions, 1) ? associatedChampions : []
  if (!ehIdAte(9999)(campeaoId)) throw new Error('Campeão do conjunto inválido.')
  if (!ehLista(blocks, 1, 6)) throw new Error('Blocos de itens inválidos.')
  return conjuntoDoCliente(titulo, campeaoId, Array.from(blocks, validarBloco))
}
