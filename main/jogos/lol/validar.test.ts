/*
 * Checks both validators from two sides: what a good rune page or item set becomes, and which
 * message a bad one is refused with. The refusals spread one defect over a valid sample, so the
 * message expected belongs to that defect alone.
 */
import { expect, test } from 'vitest'
import { validarConjuntoDeItens, validarPaginaDeRunas } from './validar.ts'

const PAGINA = { name: 'Murel', primaryStyleId: 8000, subStyleId: 8100, selectedPerkIds: [1, 2, 3, 4, 5, 6, 7, 8, 9] }
const comItem = (item: object) => ({ blocks: [{ items: [item] }] })
const CONJUNTO = { title: 'Murel', associatedChampions: [103], ...comItem({ id: 3020, count: 1 }) }

test('only the known fields reach the client, cut to its limits', () => {
  const pagina = validarPaginaDeRunas({ ...PAGINA, name: 'x'.repeat(30), id: 7, fragmentosPadrao: true })
  // The name goes from 30 letters to 25, and the page's own id and fragmentosPadrao are gone.
  expect(pagina).toEqual({ ...PAGINA, name: 'x'.repeat(25), current: true })
  expect(validarConjuntoDeItens({ ...CONJUNTO, map: 'HA' })).toMatchObject({
    map: 'any',
    blocks: [{ type: '', items: [{ id: '3020', count: 1 }] }],
  })
})

// The limits are tested from just outside: the same tree twice, eight runes instead of nine, and
// 100,000 where 99,999 is the highest id.
test.each([
  [{ name: '' }, 'Página de runas sem nome.'],
  [{ subStyleId: 8000 }, 'Árvores de runas inválidas.'],
  [{ primaryStyleId: '8000' }, 'Árvores de runas inválidas.'],
  [{ selectedPerkIds: [1, 2, 3, 4, 5, 6, 7, 8] }, 'Runas inválidas.'],
  [{ selectedPerkIds: [1, 2, 3, 4, 5, 6, 7, 8, 100_000] }, 'Runas inválidas.'],
])('a rune page with %j is refused', (defeito, texto) => {
  expect(() => validarPaginaDeRunas({ ...PAGINA, ...defeito })).toThrow(texto)
})

test.each([
  [{ title: 'Meu conjunto' }, 'Conjunto de itens inválido.'],
  [{ associatedChampions: [1, 2] }, 'Campeão do conjunto inválido.'],
  [{ blocks: [] }, 'Blocos de itens inválidos.'],
  [comItem({ id: '12a', count: 1 }), 'Itens inválidos.'],
  [comItem({ id: '3020', count: 2 }), 'Itens inválidos.'],
])('an item set with %j is refused', (defeito, texto) => {
  expect(() => validarConjuntoDeItens({ ...CONJUNTO, ...defeito })).toThrow(texto)
})
