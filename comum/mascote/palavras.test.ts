/*
 * Pins down the pet's spoken Portuguese: hours, dates, lists of names and the filling of
 * templates.
 */
import { expect, test } from 'vitest'
import { hoje, horaFalada, juntarNomes, preencher, varsDoAviso } from './palavras.ts'

// Hours are feminine and minutes masculine, hence "vinte e uma horas" but "vinte e um minutos".
test.each([
  [0, 0, 'meia-noite'],
  [0, 15, 'meia-noite e quinze minutos'],
  [1, 1, 'uma hora e um minuto'],
  [2, 0, 'duas horas'],
  [12, 2, 'meio-dia e dois minutos'],
  [20, 59, 'vinte horas e cinquenta e nove minutos'],
  [21, 30, 'vinte e uma horas e trinta minutos'],
  [22, 21, 'vinte e duas horas e vinte e um minutos'],
])('%i:%i is said "%s"', (hh, mm, dito) => {
  expect(horaFalada(hh, mm)).toBe(dito)
})

test('the day is the one in Brasília', () => {
  // Brasília is at UTC-3, so 02:59Z is still 23:59 of the day before, and one minute later the
  // date turns.
  expect(hoje(Date.parse('2025-07-02T02:59Z'))).toBe('terça-feira, primeiro de julho')
  expect(hoje(Date.parse('2025-07-02T03:00Z'))).toBe('quarta-feira, dois de julho')
})

test('names are listed as people say them, and a preview makes up what it lacks', () => {
  expect([[], ['A'], ['A', 'B', 'C']].map(juntarNomes)).toEqual(['', 'A', 'A, B e C'])
  // `dia` is left out because it follows the real clock.
  expect(varsDoAviso('')).toMatchObject({ nomes: 'Bruno e Ana', hora: 'nove horas' })
})

test('only given keys are filled, and a value is never read as a pattern or a key', () => {
  // `$&` would insert the match if the replacement were a plain string, 0 must not count as
  // missing, and `constructor` is inherited, not given.
  const valores = { nome: '$& {hora}', hora: 0 }
  expect(preencher('{nome}, {hora} {outro} {constructor}', valores)).toBe('$& {hora}, 0 {outro} {constructor}')
})
