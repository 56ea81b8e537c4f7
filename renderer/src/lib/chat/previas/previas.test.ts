import { expect, test } from 'vitest'
import { nomeDoArquivo } from './links.ts'
import { previasDoTexto } from './previas.ts'

const ID = 'aB3_-xYz012'

test.each([
  [`https://youtu.be/${ID}?t=4`, { tipo: 'youtube', id: ID, vertical: false }],
  [`http://m.youtube.com/watch?v=${ID}sobra`, { tipo: 'youtube', id: ID }],
  [`(veja https://www.youtube-nocookie.com/embed/${ID}).`, { link: `https://www.youtube-nocookie.com/embed/${ID}` }],
  [`https://youtube.com/shorts/${ID}`, { id: ID, vertical: true }],
  ['https://allstar.gg/clip?clip=abc123', { tipo: 'allstar', id: 'abc123' }],
  ['https://www.allstar.gg/clip/abc-123/x', { tipo: 'allstar', id: 'abc-123' }],
  [`http://instagram.com/reels/${'a'.repeat(50)}`, { tipo: 'reels', id: 'a'.repeat(40), vertical: true }],
  ['https://www.tiktok.com/@a/video/1234567?x', { tipo: 'tiktok', id: '1234567' }],
  ['https://vt.tiktok.com/AbC1/', { tipo: 'tiktok', curto: 'https://vt.tiktok.com/AbC1/' }],
  ['https://tiktok.com/t/AbC1', { tipo: 'tiktok', curto: 'https://tiktok.com/t/AbC1' }],
  ['https://example.org/a.MP4?dl=1', { tipo: 'video', link: 'https://example.org/a.MP4?dl=1' }],
])('%s plays', (texto, previa) => {
  expect(previasDoTexto(texto)).toMatchObject([previa])
})

test.each([
  `https://youtube.com.example.org/watch?v=${ID}`,
  `https://youtube.com@example.org/watch?v=${ID}`,
  `https://notyoutube.com/watch?v=${ID}`,
  'https://youtube.com/watch?v=../../admin',
  'https://youtu.be/curto',
  'http://allstar.gg/clip/abc123',
  'https://allstar.gg/clip?clip=abc123%26x',
  'https://instagram.com/p/abcdef',
  'http://www.tiktok.com/@a/video/1234567',
  'https://www.tiktok.com/AbC1',
  'http://example.org/a.mp4',
  'https://example.org/?a.mp4',
  'https://[',
])('%s does not', (texto) => {
  expect(previasDoTexto(texto)).toEqual([])
})

test('a text shows its first two videos, each once, past links of any length', () => {
  const links = [
    `https://example.org/${'.'.repeat(4000)}a`,
    `https://youtu.be/${ID}`,
    `https://youtube.com/watch?v=${ID}`,
    'https://example.org/1.mov',
    'https://example.org/2.mov',
  ]
  expect(previasDoTexto(links.join(' ')).map(({ link }) => link)).toEqual([links[1], links[3]])
})

test.each([
  ['/a/meu%20clipe.mp4', 'meu clipe.mp4'],
  ['/100%zz.mp4', '100%zz.mp4'],
])('the file of %s is called %s', (caminho, nome) => {
  expect(nomeDoArquivo(new URL(caminho, 'https://example.org'))).toBe(nome)
})
