/*
 * Feeds limparEstado raw values and checks what is left: fields cut, replaced or blanked, surplus
 * people dropped, and null where nobody remains.
 */
import { expect, test } from 'vitest'
import { limparEstado } from './estado.ts'

/**
 * Already in its cleaned form, so it serves as input and as expected output: a row states only
 * what it changes and what then differs.
 */
const limpa = { id: 'a', nome: 'Ana', avatar: '', cor: '', falando: false, mudo: false, eu: false }

test.each([
  ['an avatar from elsewhere', { avatar: 'https://exemplo.invalid/rastro.png' }, {}],
  ['an avatar that runs something', { avatar: 'data:text/html,<script>' }, {}],
  ['an avatar that is too large', { avatar: `data:image/png,${'x'.repeat(400_000)}` }, {}],
  ['an avatar in the address itself', { avatar: 'data:image/png,x' }, { avatar: 'data:image/png,x' }],
  ['five digits of colour', { cor: '#A1b2c' }, { cor: '#A1b2c' }],
  ['the name of a colour', { cor: 'red' }, {}],
  ['a colour that carries on', { cor: '#fff;background:url(x)' }, {}],
  ['no name', { nome: '' }, { nome: 'Alguém' }],
  ['a long name', { nome: 'n'.repeat(1e6) }, { nome: 'n'.repeat(40) }],
  ['flags of any kind', { falando: 1, mudo: 'sim', eu: null, extra: {} }, { falando: true, mudo: true }],
])('of a person with %s only what may be drawn is kept', (_, mudanca, esperada) => {
  const estado = limparEstado({ titulo: 't'.repeat(99), pessoas: [{ ...limpa, ...mudanca }] })
  expect(estado).toEqual({ titulo: 't'.repeat(60), pessoas: [{ ...limpa, ...esperada }] })
})

test('the first 25 count, less those without an id', () => {
  // The cut to 25 comes before the ids are checked, so the three bad entries use up places: p0 to
  // p21 remain, 22 people.
  const pessoas = [null, 'x', { id: 7 }, ...Array.from({ length: 30 }, (_, i) => ({ id: `p${i}` }))]
  const ids = limparEstado({ titulo: 5, pessoas })?.pessoas.map(({ id }) => id)
  expect([ids?.length, ids?.at(-1)]).toEqual([22, 'p21'])
})

// The last row is a proper list, but its one person has no id; an emptied list counts as no call
// too.
test.each([[null], ['x'], [{ pessoas: 'x' }], [{ pessoas: { length: 3 } }], [{ pessoas: [{ nome: 'sem id' }] }]])(
  '%j is no call',
  (valor) => {
    expect(limparEstado(valor)).toBeNull()
  },
)
