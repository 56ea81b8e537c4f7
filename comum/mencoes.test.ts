/*
 * Checks the three steps of a mention: who may be offered, which stretches of a finished text name
 * somebody, and what is being searched for while typing.
 */
import { expect, test } from 'vitest'
import { mentionCandidates, mentionQuery, resolveMentions } from './mencoes.ts'

/**
 * The account id is the place in the list, so the second name belongs to c1.
 */
const pessoas = (...nomes: string[]) => nomes.map((exibicao, i) => ({ name: `c${i}`, exibicao }))

test.each([
  ['@Ana Paula oi', ['Ana', 'Ana Paula'], ['@Ana Paula']],
  ['oi @ana, (@ANA)', ['Ana'], ['@ana', '@ANA']],
  ['@Bob Silvas', ['Bob', 'Bob Silva'], []],
  ['@Ana_1 @Ana-x bia@Ana', ['Ana'], []],
  ['https://x.example/@Ana @Ana', ['Ana'], ['@Ana']],
  ['@Ana', ['Ana', 'ANA'], []],
  ['@Everyone @a.b(c) @axb', ['a.b(c)', 'Everyone'], ['@Everyone', '@a.b(c)']],
  ['🎮 @João', ['João'], ['@João']],
])('%s, among %j, mentions %j', (texto, nomes, mencionados) => {
  expect(resolveMentions(texto, pessoas(...nomes)).map(({ start, end }) => texto.slice(start, end))).toEqual(
    mencionados,
  )
})

test('thousands of people and a name without end keep nobody from being mentioned', () => {
  const nomes = ['x'.repeat(60_000), ...Array.from({ length: 5000 }, (_, i) => `Pessoa ${i}`)]
  expect(resolveMentions('oi @pessoa 4999', pessoas(...nomes))).toEqual([{ id: 'c5000', start: 3, end: 15 }])
})

test('everyone comes first, one person once, and names that would break a mention never', () => {
  const ana = { id: 'a', nome: 'Ana' }
  expect(mentionCandidates([ana, ana, { id: 'b', nome: 'x@y' }, { id: 'c' }]).map(({ id }) => id)).toEqual([
    'everyone',
    'a',
    'c',
  ])
})

// The limit of 32 counts whole characters, so 32 emoji pass although they take 64 UTF-16 units.
test.each([
  ['oi @Jo', 'jo'],
  ['(@Ana P', 'ana p'],
  ['@', ''],
  ['ana@x', undefined],
  ['@a\nb', undefined],
  [`@${'🎮'.repeat(32)}`, '🎮'.repeat(32)],
  [`@${'a'.repeat(33)}`, undefined],
])('typing %j looks for %j', (texto, procura) => {
  expect(mentionQuery(`${texto} depois`, texto.length)?.query).toBe(procura)
})
