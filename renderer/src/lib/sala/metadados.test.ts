import { expect, test } from 'vitest'
import { buildMetadata, parseProfile } from './metadados.ts'

test.each([
  [{ avatar: '', status: '   ' }, '{}'],
  [{ deafened: true, status: `  ${'x'.repeat(70)}`, avatar: 'foto' }, `{"a":"foto","s":"${'x'.repeat(60)}","d":1}`],
])('%j is published with only what says something', (perfil, texto) => {
  expect(buildMetadata(perfil)).toBe(texto)
})

test('a peer’s status is no longer than the app’s own', () => {
  expect(parseProfile(JSON.stringify({ s: 'a'.repeat(20_000) })).status).toBe('a'.repeat(60))
})

test.each([undefined, '', 'null', '[1]', '{', '{"d":0}', '{"s":{"x":1},"a":7}', '{"a":"data:,x"}'])(
  '%s reads as nothing',
  (texto) => {
    expect(parseProfile(texto)).toEqual({ avatar: null, status: '', deafened: false })
  },
)
