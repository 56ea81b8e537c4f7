/*
 * Checks the layout of the stars: how achievements are counted, how many stars they give, where
 * these may stand and how they are joined. Each layout gets a fresh generator with a fixed seed,
 * so the outcome is the same on every run.
 */
import { expect, test } from 'vitest'
import { gerador } from '../../../semente.ts'
import { conquistasDe, distancia, mapear } from './mapa.ts'

const CAPA = { w: 344, capa: 112, av: { x: 52, y: 112, r: 36 } }

test('only achievements count among the badges', () => {
  const conquista = { tipo: 'conquista', id: 'murel_4', nome: 'Gárgula', raridade: 'lendario' } as const
  expect(conquistasDe({ selos: [conquista, { tipo: 'rating', valor: 21_050 }] })).toBe(1)
  expect(conquistasDe(null)).toBe(0)
})

test.each([
  [0, 5, 3],
  [1, 5, 1],
  [2, 6, 2],
  [8, 12, 8],
  [20, 12, 8],
])('%i achievements give %i stars, %i of them bright', (conquistas, todas, grandes) => {
  const { estrelas } = mapear(CAPA, -64, conquistas, gerador(7))
  expect([estrelas.length, estrelas.filter(({ grande }) => grande).length]).toEqual([todas, grandes])
})

test('stars keep off the face, and each is joined to its nearest neighbour', () => {
  const { estrelas, arestas } = mapear(CAPA, 10, 8, gerador(7))
  expect(arestas).toHaveLength(estrelas.length - 1)
  for (const estrela of estrelas) {
    expect(distancia(estrela, CAPA.av)).toBeGreaterThan(CAPA.av.r)
    // The first in the sorted list is the star itself, at distance 0, so the second is its
    // neighbour. A shortest tree holds a line from each point to its nearest one.
    const [, vizinha] = estrelas.toSorted((a, b) => distancia(a, estrela) - distancia(b, estrela))
    expect(arestas.some((aresta) => aresta.includes(estrela) && aresta.some((ponta) => ponta === vizinha))).toBe(true)
  }
})

test('a cover with room for one star has no lines', () => {
  // Both x and y have a range of only 8 here, so no second star can be 34 away from the first.
  const { estrelas, arestas } = mapear({ ...CAPA, w: 40, capa: 30 }, 10, 8, gerador(7))
  expect([estrelas.length, arestas.length]).toEqual([1, 0])
})
