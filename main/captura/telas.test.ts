import { type DesktopCapturerSource, desktopCapturer, type NativeImage } from 'electron'
import { beforeEach, expect, test, vi } from 'vitest'
import { escolha } from './escolha.ts'
import { listarTelas, miniaturaRapida } from './telas.ts'

const imagem = (jpeg: string | Error, vazia = false) =>
  ({
    isEmpty: () => vazia,
    toJPEG() {
      if (jpeg instanceof Error) throw jpeg
      return Buffer.from(jpeg)
    },
    toDataURL: () => 'data:image/png;base64,cG5n',
  }) as unknown as NativeImage

const fonte = (id: string, name: string) => ({ id, name, thumbnail: imagem('jpeg') }) as DesktopCapturerSource
const getSources = vi.spyOn(desktopCapturer, 'getSources')
const nomes = async () => (await listarTelas()).map(({ name }) => name)

// The last list stays in memory: each test begins with an old one.
vi.useFakeTimers()
beforeEach(() => {
  getSources.mockReset()
  vi.advanceTimersByTime(5000)
})

test('names the screens, and leaves out the app’s own window and nameless ones', async () => {
  getSources.mockResolvedValueOnce([
    fonte('screen:7:0', 'Screen 1'),
    fonte('window:1:0', 'Murel'),
    fonte('window:2:0', ''),
    fonte('window:3:0', 'Um jogo'),
    fonte('screen:9:0', 'Screen 2'),
  ])
  expect(await listarTelas()).toEqual([
    { id: 'screen:7:0', kind: 'screen', name: 'Tela 1', thumbnail: 'data:image/jpeg;base64,anBlZw==' },
    { id: 'window:3:0', kind: 'window', name: 'Um jogo', thumbnail: 'data:image/jpeg;base64,anBlZw==' },
    { id: 'screen:9:0', kind: 'screen', name: 'Tela 2', thumbnail: 'data:image/jpeg;base64,anBlZw==' },
  ])
  expect([...escolha.fontesCapturadas.keys()]).toHaveLength(5)

  vi.advanceTimersByTime(4000)
  getSources.mockResolvedValueOnce([fonte('screen:7:0', 'Entire screen')])
  expect(await nomes()).toEqual(['Tela inteira'])
})

test('answers from memory for 4 s, and looks again behind an answer older than 1.2 s', async () => {
  getSources.mockImplementation(async () => [fonte('window:1:0', `lista ${getSources.mock.calls.length}`)])
  expect(await Promise.all([nomes(), nomes()])).toEqual([['lista 1'], ['lista 1']])
  vi.advanceTimersByTime(500)
  expect(await nomes()).toEqual(['lista 1'])
  expect(getSources).toHaveBeenCalledTimes(1)
  vi.advanceTimersByTime(1500)
  expect(await nomes()).toEqual(['lista 1'])
  expect(await nomes()).toEqual(['lista 2'])
  expect(getSources).toHaveBeenCalledTimes(2)
})

test('a list that can’t be made fails, and the next one is made anew', async () => {
  getSources.mockRejectedValueOnce(new Error('sem acesso'))
  await expect(listarTelas()).rejects.toThrow('sem acesso')
  getSources.mockResolvedValueOnce([])
  expect(await listarTelas()).toEqual([])
})

test.each([
  ['nothing for no picture', undefined, ''],
  ['nothing for an empty one', imagem('jpeg', true), ''],
  ['a PNG when no JPEG comes out', imagem(''), 'data:image/png;base64,cG5n'],
  ['a PNG when making a JPEG fails', imagem(new Error('x')), 'data:image/png;base64,cG5n'],
])('a thumbnail is %s', (_, entrada, url) => {
  expect(miniaturaRapida(entrada)).toBe(url)
})
