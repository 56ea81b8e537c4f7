/*
 * Pins down which sounds from outside are accepted, how an accepted one is cleaned, and which
 * message a refused one gets.
 */
import { expect, test } from 'vitest'
import { arquivoOk, soundboardSelection } from './soundboard.ts'

// The two long names sit on either side of the limit: 176 letters plus ".mp3" make exactly 180
// characters.
test.each([
  ['risada.mp3', true],
  ['Ação (1) 100%.MP3', true],
  [`${'a'.repeat(176)}.mp3`, true],
  [`${'a'.repeat(177)}.mp3`, false],
  ['risada.ogg', false],
  ['.mp3', false],
  ['a..mp3', false],
  ['.a.mp3', false],
  ['../a.mp3', false],
  ['a\\b.mp3', false],
  ['a%2Fb.mp3', false],
  ['a\u0000.mp3', false],
  ['a\u202e3pm.mp3', false],
  [['a.mp3'], false],
])('the file %j may be played: %s', (arquivo, pode) => {
  expect(arquivoOk(arquivo)).toBe(pode)
})

const som = { id: 'vine-boom', name: 'Vine boom', file: 'vine-boom.mp3' }

test('a sound keeps its four fields alone, with a name that fits on one line', () => {
  // These 217 characters pass the limit of 300 on the raw name. Cleaning then leaves "Vine boom "
  // (10 characters) and cuts the marks to 150, for 160 in all.
  const name = `  Vine\u0007 \n\t boom\u202e ${'!'.repeat(200)}`
  expect(soundboardSelection({ ...som, name, sourceUrl: 'javascript:alert(1)', volume: 9 })).toEqual({
    ...som,
    name: `Vine boom ${'!'.repeat(150)}`,
    sourceUrl: 'https://www.myinstants.com/en/instant/vine-boom/',
  })
})

// The last name passes the first check and is empty only after cleaning, hence its different
// message.
test.each([
  ['nothing', undefined, 'Efeito do Myinstants inválido.'],
  ['an id that climbs', { ...som, id: '../x' }, 'Efeito do Myinstants inválido.'],
  ['an id that looks like an option', { ...som, id: '-x' }, 'Efeito do Myinstants inválido.'],
  ['a file outside the folder', { ...som, file: '/x.mp3' }, 'Efeito do Myinstants inválido.'],
  ['a name of 301 characters', { ...som, name: 'a'.repeat(301) }, 'Efeito do Myinstants inválido.'],
  ['a name of control characters', { ...som, name: '\u0001\u202e\u007f ' }, 'O efeito precisa de um nome.'],
])('%s is refused', (_, valor, mensagem) => {
  expect(() => soundboardSelection(valor)).toThrow(expect.objectContaining({ status: 400, message: mensagem }))
})
