import { expect, test, vi } from 'vitest'
import { cortar } from '#comum/letras.ts'
import { escopoDeTeste } from '../../teste/tela.tsx'
import { useConfig } from '../preferencias/configuracao.ts'
import { compressAvatar, loadImage, MAX_CHARS } from './foto.ts'
import { useEdicao } from './useEdicao.ts'

const QUATRO_MB = 4 * 1024 * 1024

function pintar(largura: number, altura: number, tinta: (x: number, y: number) => number) {
  const tela = new OffscreenCanvas(largura, altura)
  const pixels = new Uint32Array(largura * altura).map(
    (_, i) => 0xff000000 | tinta(i % largura, Math.floor(i / largura)),
  )
  tela.getContext('2d')?.putImageData(new ImageData(new Uint8ClampedArray(pixels.buffer), largura), 0, 0)
  return tela.convertToBlob()
}

async function reduzida(imagem: Blob) {
  const foto = (await compressAvatar(imagem)) ?? ''
  expect(foto.length).toBeLessThanOrEqual(MAX_CHARS)
  return loadImage(await (await fetch(foto)).blob())
}

test.each([
  ['abc', 3, 'abc'],
  ['ab😀', 3, 'ab'],
  ['a👨‍👩‍👧b', 6, 'a'],
  ['a🇧🇷🇧🇷', 7, 'a🇧🇷'],
])('"%s" cut to %i units', (texto, maior, cortado) => {
  expect(cortar(texto, maior)).toBe(cortado)
})

test('a photo is the middle of its picture, and a busy one is made smaller to fit', async () => {
  const foto = await reduzida(await pintar(300, 200, (x) => (x < 50 || x >= 250 ? 0 : 0xffffff)))
  const pincel = new OffscreenCanvas(128, 128).getContext('2d')
  pincel?.drawImage(foto, 0, 0)
  expect(foto.width).toBe(128)
  expect([2, 125].map((x) => pincel?.getImageData(x, 64, 1, 1).data[0])).toEqual([255, 255])

  const ruido = await reduzida(await pintar(128, 128, () => (Math.random() < 0.5 ? 0 : 0xffffff)))
  expect(ruido.width).toBeLessThan(128)
})

test('a file that is no picture leaves the photo as it was', async () => {
  const { ler } = escopoDeTeste({}, { avatar: 'antiga' })
  await ler(useEdicao).trocarFoto(new File(['oi'], 'foto.png', { type: 'image/png' }))
  expect(ler(useEdicao)).toMatchObject({ fotoOcupada: false, erroDeMidia: expect.stringContaining('não abriu') })
  expect(useConfig.getState().avatar).toBe('antiga')
})

test('a cover of 4 MB is sent, and one byte more is not', async () => {
  const subirCapa = vi.fn(async () => 'nova')
  const { ler } = escopoDeTeste({ subirCapa })
  await ler(useEdicao).trocarCapa(new File([new Uint8Array(QUATRO_MB + 1)], 'capa.gif'))
  expect(subirCapa).not.toHaveBeenCalled()
  expect(ler(useEdicao).erroDeMidia).toContain('4 MB')
  await ler(useEdicao).trocarCapa(new File([new Uint8Array(QUATRO_MB)], 'capa.gif'))
  expect([useConfig.getState().capa, ler(useEdicao).erroDeMidia]).toEqual(['nova', ''])
})

test('a cover that arrives after the sign-out is dropped', async () => {
  const escopo = escopoDeTeste({ subirCapa: async () => 'nova' })
  const envio = escopo.ler(useEdicao).trocarCapa(new File([], 'capa.gif'))
  escopo.encerrar()
  await envio
  expect(useConfig.getState().capa).toBeUndefined()
})
