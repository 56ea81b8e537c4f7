import { beforeEach, describe, expect, test, vi } from 'vitest'
import { murelApp } from '../../teste/ponte.ts'
import {
  aplicarFundo,
  aplicarTema,
  corHex,
  esquecerFundoSalvo,
  normalizarFundo,
  prepararImagem,
  urlDoFundoSalvo,
} from './index.ts'

const raiz = document.documentElement
const marcas = () => raiz.getAttributeNames().filter((nome) => nome.startsWith('data-'))

beforeEach(() => {
  vi.clearAllMocks()
  esquecerFundoSalvo()
})

describe('a theme', () => {
  test.each([
    ['gotico', []],
    ['aurora', ['data-fundo-vivo']],
    ['light', ['data-claro', 'data-tema-liso']],
    ['dark', ['data-tema-liso']],
    ['sakura', ['data-fundo-vivo', 'data-claro']],
  ])('%s marks the root for its kind', (id, esperadas) => {
    aplicarTema('papel')
    aplicarTema(id)
    expect(marcas().sort()).toEqual(['data-tema', ...esperadas].sort())
    expect(raiz.dataset['tema']).toBe(id)
  })

  test('leaves nothing behind when the next one comes', () => {
    aplicarTema('gotico')
    const gotico = raiz.style.cssText
    aplicarTema('papel')
    expect(raiz.style.getPropertyValue('--font-display')).toContain('Inter')
    aplicarTema('gotico')
    expect([...raiz.style].sort()).toEqual(
      [...Object.assign(document.createElement('i').style, { cssText: gotico })].sort(),
    )
  })

  test.each(['', 'nada', 'constructor', '__proto__'])('that does not exist (%j) is the default one', (id) => {
    aplicarTema('papel')
    aplicarTema(id)
    expect(raiz.dataset['tema']).toBe('gotico')
    expect(raiz.style.getPropertyValue('--accent')).toBe('#7e58ff')
  })
})

test.each([
  ['#A0b1C2', '#a0b1c2'],
  [' #Fa0 ', '#ffaa00'],
  ['rgb(7, 10, 17)', '#070a11'],
  ['RGBA(300 0 17 / 0.5)', '#ff0011'],
  ['rgb(1.5, 2, 3)', null],
  ['color(srgb 0 0 0)', null],
  ['red', null],
  [undefined, null],
])('the colour %j in six digits is %j', (valor, hex) => {
  expect(corHex(valor)).toBe(hex)
})

test.each([
  [undefined, { tipo: 'tema', escuro: 0.55 }],
  [
    { tipo: 'proprio', escuro: 1.3 },
    { tipo: 'proprio', escuro: 0.85 },
  ],
  [{ escuro: 0.1 }, { tipo: 'tema', escuro: 0.2 }],
  [
    { tipo: 'foto', escuro: '0.5' },
    { tipo: 'tema', escuro: 0.55 },
  ],
  [
    { tipo: 'liso', escuro: Number.NaN },
    { tipo: 'liso', escuro: 0.55 },
  ],
  ['liso', { tipo: 'tema', escuro: 0.55 }],
])('the background %j is read as %j', (guardado, lido) => {
  expect(normalizarFundo(guardado)).toEqual(lido)
})

describe('an own picture', () => {
  const foto = async (largura: number, altura: number, type = 'image/png') => {
    const tela = new OffscreenCanvas(largura, altura)
    tela.getContext('2d')?.fillRect(0, 0, 1, 1)
    return new File([await tela.convertToBlob({ type })], 'foto', { type })
  }

  test.each([
    [6000, 3000, 2560, 1280],
    [1000, 800, 1000, 800],
    [9000, 1, 2560, 1],
  ])('of %i × %i is kept as a WebP of %i × %i', async (largura, altura, novaLargura, novaAltura) => {
    const webp = await prepararImagem(await foto(largura, altura))
    const { width, height } = await createImageBitmap(new Blob([webp as BlobPart], { type: 'image/webp' }))
    expect([width, height]).toEqual([novaLargura, novaAltura])
    expect(new TextDecoder('latin1').decode(webp).slice(0, 12)).toMatch(/^RIFF.{4}WEBP$/s)
  })

  const MIB = 1024 * 1024
  const arquivo = (type: string, tamanho: number) =>
    new File([new Uint8Array(MIB * 40), new Uint8Array(tamanho - MIB * 40)], 'foto', { type })
  test.each([
    ['nothing', () => undefined, 'Escolha uma imagem PNG, JPG, WebP, GIF ou BMP.'],
    [
      'a drawing',
      () => new File(['<svg/>'], 'a.svg', { type: 'image/svg+xml' }),
      'Escolha uma imagem PNG, JPG, WebP, GIF ou BMP.',
    ],
    ['one byte too many', () => arquivo('image/png', 40 * MIB + 1), 'Essa imagem é grande demais (até 40 MB).'],
    ['40 MB that are no picture', () => arquivo('IMAGE/PNG', 40 * MIB), 'Não consegui abrir essa imagem.'],
  ])('made of %s is refused in plain words', async (_, criar, falha) => {
    await expect(prepararImagem(criar())).rejects.toThrow(falha)
  })

  test('that is missing leaves the theme behind the app', async () => {
    expect(aplicarFundo({ tipo: 'proprio' }, await urlDoFundoSalvo())).toBe('tema')
    expect(raiz.dataset['fundo']).toBeUndefined()
  })

  test('has one address, whoever asks for it, until it is replaced', async () => {
    await murelApp.salvarFundo(await prepararImagem(await foto(10, 10)))
    const [url, outra] = await Promise.all([urlDoFundoSalvo(), urlDoFundoSalvo()])
    expect(outra).toBe(url)
    expect((await fetch(url as string)).ok).toBe(true)
    expect(aplicarFundo({ tipo: 'proprio', escuro: 0.3 })).toBe('proprio')
    expect(raiz.style.getPropertyValue('--fundo-img')).toBe(`url("${url}")`)

    const nova = await urlDoFundoSalvo({ recarregar: true })
    expect(nova).not.toBe(url)
    await expect(fetch(url as string)).rejects.toThrow()
    aplicarFundo({ tipo: 'liso' })
    expect(raiz.style.getPropertyValue('--fundo-img')).toBe('')
  })
})
