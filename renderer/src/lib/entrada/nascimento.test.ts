import { expect, test } from 'vitest'
import { nascimentoMaximo } from './nascimento.ts'

test.each([
  ['an ordinary day', '2026-07-09T15:00Z', '2013-07-09'],
  ['the last minute of a day in São Paulo', '2026-03-01T02:59Z', '2013-02-28'],
  ['the first minute of the next', '2026-03-01T03:00Z', '2013-03-01'],
  ['New Year’s Eve, already next year elsewhere', '2027-01-01T01:00Z', '2013-12-31'],
  ['a day that thirteen years ago did not have', '2028-02-29T15:00Z', '2015-02-28'],
])('on %s (%s) the latest birth date is %s', (_, agora, esperado) => {
  expect(nascimentoMaximo(new Date(agora))).toBe(esperado)
})
