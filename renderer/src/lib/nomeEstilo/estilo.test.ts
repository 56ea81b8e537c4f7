import { expect, test } from 'vitest'
import { letrasDoNome } from '#comum/letras.ts'
import { COMBOS_NOME, EFEITOS_NOME, estiloDoNome, variaveisDoNome } from './index.ts'

test.each<[string, unknown, unknown]>([
  ['nothing', null, null],
  ['a text', 'coroa', null],
  ['an empty record', {}, null],
  ['ids that no table has', { fonte: 'arial', paleta: 'constructor', efeito: ['aura'] }, null],
  ['one bad field among good ones', { efeito: 'aura', fonte: 'coroa', paleta: 7 }, { fonte: 'coroa', efeito: 'aura' }],
  [
    'the first two good colours',
    { paleta: 'personalizada', cores: ['#FFAA00', 'red', ['#000000'], '#00ff00', '#123456'] },
    { paleta: 'personalizada', cores: ['#ffaa00', '#00ff00'] },
  ],
  ['own colours that are only one', { paleta: 'personalizada', cores: ['#ffaa00'] }, null],
  ['own colours with a ready palette', { paleta: 'ouro', cores: ['#ffaa00', '#00ff00'] }, { paleta: 'ouro' }],
])('of a style, only what is valid is kept: %s', (_, recebido, esperado) => {
  expect(estiloDoNome(recebido)).toEqual(esperado)
})

test('everything that is offered is a valid style, in the order in which styles are compared', () => {
  const vitrines = EFEITOS_NOME.map(({ id, vitrine }) => ({ ...vitrine, efeito: id }))
  for (const estilo of [...COMBOS_NOME.map((combo) => combo.estilo), ...vitrines]) {
    expect(JSON.stringify(estiloDoNome(estilo))).toBe(JSON.stringify(estilo))
  }
})

const LILAS_CLARO = 'color-mix(in oklab, #b28fff 45%, white)'

test.each([
  ['three colours', { paleta: 'sangue' }, '', '#ffb0b0, #ff2d4a, #a8001f, #ff2d4a, #ffb0b0', '#ff2d4a', '#a8001f'],
  ['the profile colour', { paleta: 'perfil' }, '#5fd0ff', '#5fd0ff, #5fd0ff, #5fd0ff', '#5fd0ff', '#5fd0ff'],
  ['a profile colour in short form', { paleta: 'perfil' }, '#abc', '#b28fff, #b28fff, #b28fff', '#b28fff', '#b28fff'],
  [
    'no colour under a moving gradient',
    { efeito: 'correnteza' },
    '',
    `#b28fff, ${LILAS_CLARO}, #b28fff`,
    LILAS_CLARO,
    LILAS_CLARO,
  ],
])('the gradient runs out and back over %s', (_, estilo, perfil, cores, brilho, fim) => {
  expect(variaveisDoNome(estilo, perfil)).toMatchObject({
    '--nf-grad': `linear-gradient(90deg, ${cores})`,
    '--nf-brilho': brilho,
    '--nf-fim': fim,
  })
})

test('a name without colours keeps those around it', () => {
  expect(variaveisDoNome({ fonte: 'coroa', efeito: 'aura' }, '#5fd0ff')).toBeNull()
})

test.each([
  [undefined, []],
  [42, ['4', '2']],
  ['Zé 👍🏽🇧🇷', ['Z', 'é', ' ', '👍🏽', '🇧🇷']],
])('the letters of %s are what people see', (nome, letras) => {
  expect(letrasDoNome(nome)).toEqual(letras)
})
