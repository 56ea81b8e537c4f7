/*
 * Checks which addresses pass as Spotify's authorisation page: a query is accepted, while another
 * host, scheme, port or path, a user name, or text that is no web address gives undefined.
 */
import { expect, test } from 'vitest'
import { enderecoDeAutorizacao, PLATAFORMAS } from './plataformas.ts'

test.each([
  ['https://accounts.spotify.com/authorize?state=1', true],
  ['https://accounts.spotify.com.exemplo.com/authorize', false],
  ['http://accounts.spotify.com/authorize', false],
  ['https://accounts.spotify.com:8443/authorize', false],
  ['https://ana:x@accounts.spotify.com/authorize', false],
  ['https://accounts.spotify.com/authorize/', false],
  ['javascript:alert(1)', false],
  ['nada', false],
])('%s is opened: %s', (url, abre) => {
  expect(enderecoDeAutorizacao(url, PLATAFORMAS.spotify)).toBe(abre ? url : undefined)
})
