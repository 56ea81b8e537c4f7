import { expect, test } from 'vitest'
import { limpar } from '#comum/limpeza.ts'
import { type Msg, pagina } from '#comum/tipos/mensagens.ts'
import { salaDoPacote } from './historico.ts'
import { criarBlocos } from './lista.ts'
import { continua, nomeVisivel, tamanho } from './mensagem.ts'
import { messageText } from './trechos.ts'

const fala = (ts: number, resto: Partial<Msg> = {}): Msg => ({
  id: `m${ts}`,
  room: 'geral',
  author: 'bia',
  kind: 'text',
  ts,
  ...resto,
})

test.each([
  [fala(299_999), true],
  [fala(300_000), false],
  [fala(1, { author: 'ana' }), false],
  [fala(1, { kind: 'gif' }), false],
  [fala(1, { forwarded: true }), false],
  [fala(1, { replyTo: { id: 'm0' } }), false],
])('%j goes on from a text at 0: %s', (msg, agrupada) => {
  expect(continua(msg, fala(0))).toBe(agrupada)
})

test.each([
  ['veja https://a.example/x. <b>', [], 'veja [https://a.example/x.] <b>'],
  ['http://a.example<i> javascript:alert(1)', [], '[http://a.example]<i> javascript:alert(1)'],
  ['@Ana oi', [0, 4, 2, 6], '{@Ana} oi'],
  ['@Ana oi', [0, 0.5, 5, 99], '@Ana oi'],
])('%s with spans %j reads %s', (texto, bordas, lido) => {
  const spans = [0, 2].map((i) => ({ id: 'ana', start: bordas[i] ?? 0, end: bordas[i + 1] ?? 0 }))
  const trechos = messageText(texto, spans).map(({ texto, link, mencao }) =>
    link ? `[${texto}]` : mencao ? `{${texto}}` : texto,
  )
  expect(trechos.join('')).toBe(lido)
})

test('sizes and names of files', () => {
  expect([0, 512, 1023, 1_048_575, 1_048_576].map(tamanho)).toEqual([
    'Arquivo',
    '0.5 KB',
    '1.0 KB',
    '1024.0 KB',
    '1.0 MB',
  ])
  expect(nomeVisivel('foto\u202egpj.exe\n')).toBe('foto�gpj.exe�')
})

test('a wrong field is dropped where a page enters, and the rest lives', () => {
  const torta = { ...fala(1), ts: 1e300, text: {}, pending: true, gif: { name: 'a', sourceUrl: 'javascript:alert(1)' } }
  expect(limpar(pagina, { messages: [null, { text: 'sem id' }, torta], removed: 'x' })).toEqual({
    messages: [{ ...fala(1), ts: 0, gif: { name: 'a' } }],
    removed: [],
    edited: [],
    readCursor: 0,
    canDeleteAll: false,
  })
})

test.each([
  ['{"t":"msg","msg":{"room":"geral"}}', 'geral'],
  ['{"t":"chat:changed","room":"geral"}', 'geral'],
  ['{"t":"msg"}', undefined],
  ['{', undefined],
])('the packet %s names %s', (pacote, sala) => {
  expect(salaDoPacote(new TextEncoder().encode(pacote))).toBe(sala)
})

test('blocks without news stay the same objects, whichever end the list grows at', () => {
  const lista = Array.from({ length: 121 }, (_, i) => fala(i))
  const cortar = criarBlocos()
  const antes = cortar(lista.slice(40, 120))
  const depois = cortar(lista)
  expect(depois.map((bloco) => antes.indexOf(bloco))).toEqual([-1, 0, 1, -1])
  expect(depois.flatMap(({ msgs }) => msgs)).toEqual(lista)
})
