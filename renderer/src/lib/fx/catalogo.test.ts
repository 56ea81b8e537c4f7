/*
 * Checks the effects' pure parts with small tables: finding an effect by its stored id, cleaning
 * and resolving its options, seeds, avatar palettes and points on the card's outline. The option
 * cases go through real catalogue entries, so changing those effects' phases, colours or
 * intensities can break them.
 */
import { expect, test } from 'vitest'
import { normalizarOpcoes, opcoesParaGuardar, resolverOpcoes } from './ficha.ts'
import { pontoNaBorda } from './kit/index.ts'
import { corDeHex, paletaDoAvatar, paletaDosPixels, paletaPronta } from './paletaAvatar.ts'
import { fichaDe } from './presets/index.ts'
import { fnv1a, gerador, sementeDe } from './semente.ts'

// An old id may lead to another effect, while names that plain objects inherit, such as
// `constructor`, must find nothing.
test.each([
  ['hanabi', 'hanabi'],
  ['inferno', 'purple-hellfire'],
  ['constructor', undefined],
  ['__proto__', undefined],
  ['', undefined],
])('the stored id "%s" plays %s', (id, toca) => {
  expect(fichaDe(id)?.id).toBe(toca)
})

// Phases must be numbers that index the list, so '2', 4, -1 and 0.5 all fall back to 'auto'.
// Unknown keys vanish, since `toEqual` allows no extra ones.
test.each([
  null,
  7,
  'forte',
  [2],
  { fase: '2', voz: 'não', outra: 1 },
  { fase: 4 },
  { fase: -1 },
  { fase: 0.5 },
  { intensidade: 'forte' },
  { intensidade: 'constructor' },
])('options stored as %j are the defaults', (guardadas) => {
  expect(normalizarOpcoes(fichaDe('hanabi'), guardadas)).toEqual({ intensidade: 'normal', voz: true, fase: 'auto' })
})

// With variant 2, an automatic phase resolves to 2 % `nFases`. Eclipse offers no phase, so its 3
// plays as 0 and isn't stored.
test.each([
  ['hanabi', {}, { intensidade: 1, voz: true, fase: 2, cor: 'efeito' }, {}],
  ['supernova', { intensidade: 'forte', fase: 0 }, { intensidade: 1.35, fase: 0 }, { intensidade: 'forte', fase: 0 }],
  ['eclipse', { fase: 3, voz: false }, { fase: 0, voz: false }, { voz: false }],
  ['prisma-holografico', { cor: 'efeito' }, { cor: 'efeito' }, { cor: 'efeito' }],
  ['prisma-holografico', { cor: 'mistura' }, { cor: 'mistura' }, {}],
])('%s with %j plays as %j and stores %j', (id, opcoes, toca, guarda) => {
  expect(resolverOpcoes(fichaDe(id), opcoes, { ...sementeDe(), variante: 2 })).toMatchObject(toca)
  expect(opcoesParaGuardar(fichaDe(id), opcoes)).toEqual(guarda)
})

test('a seed is the published hash and generator, which every viewer must share', () => {
  expect(fnv1a('foobar')).toBe(0xbf9cf968)
  expect(gerador(1)()).toBe(0.6270739405881613)
  expect(sementeDe('ana').hash).toBe(fnv1a('murel:ana'))
  expect(sementeDe('ana').aleatorio()).toBe(sementeDe('ana').aleatorio())
})

/**
 * One opaque RGBA pixel for each colour.
 */
const imagem = (...cores: string[]) =>
  new Uint8ClampedArray(cores.flatMap((hex) => [...corDeHex(hex).rgb.map((c) => 255 * c), 255]))
const matiz = (hex: string) => corDeHex(hex).oklch.h

// Without a second hue far enough away, the accent is the dominant hue turned by 40.
test.each([
  ['one colour', ['#e02020'], matiz('#e02020') + 40],
  ['a second hue too near', ['#e02020', '#e02020', '#d06010'], matiz('#e02020') + 40],
  ['a second hue far away', ['#e02020', '#e02020', '#2060e0'], matiz('#2060e0')],
])('the accent of an avatar of %s', (_, cores, acento) => {
  const paleta = paletaDosPixels(imagem(...cores))
  expect(paleta?.dominante.oklch.h).toBeCloseTo(matiz('#e02020'))
  expect(paleta?.acento.oklch.h).toBeCloseTo(acento)
})

test('a grey avatar and a broken one give no palette', async () => {
  expect(paletaDosPixels(imagem('#777777', '#ffffff'))).toBeNull()
  // The order matters: undefined means not yet tried, and null that it was tried and gave nothing.
  expect(paletaPronta('data:,quebrado')).toBeUndefined()
  expect(await paletaDoAvatar('data:,quebrado')).toBeNull()
  expect(paletaPronta('data:,quebrado')).toBeNull()
})

// Each point is x, y and the outward direction. The sides' middles lie 0.25 apart although the
// sides measure 300 and 500, so `s` isn't a share of the length.
test.each([
  [0.875, [150, 0, 0, -1]],
  [0.125, [300, 250, 1, 0]],
  [0.375, [150, 500, 0, 1]],
  [0.625, [0, 250, -1, 0]],
])('the outline at %s', (s, ponto) => {
  expect(pontoNaBorda(300, 500, s)).toEqual(ponto.map((n) => expect.closeTo(n)))
})
