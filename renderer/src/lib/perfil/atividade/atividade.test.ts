/// <reference types="@vitest/browser-playwright" />
import { afterEach, expect, test, vi } from 'vitest'
import { cdp } from 'vitest/browser'
import type { Hoje, Trecho } from '#comum/tipos/atividade.ts'
import { comparar, feedbackDoDia } from './dia.ts'
import { mesPorDia, somarPorNome } from './mes.ts'
import { dataPorExtenso, duracao, lojaSteam, quando } from './textos.ts'

afterEach(() => void vi.useRealTimers())

test('the small texts', () => {
  expect([0, 0.5, 59, 60, 61].map(duracao)).toEqual(['menos de 1 min', 'menos de 1 min', '59 min', '1h', '1h01'])
  const haDias = [0.9, 1, 6.96, 8, 30, 60].map((dias) => quando(Date.now() - dias * 86_400_000))
  expect(haDias).toEqual(['hoje', 'ontem', 'há 6 dias', 'há 1 sem.', 'há 1 mês', 'há 2 meses'])
  expect(dataPorExtenso('2026-12-21')).toBe('Segunda-feira, 21 de dezembro')
  expect(['730', 12.5, 730].map(lojaSteam)).toEqual([undefined, undefined, 'https://store.steampowered.com/app/730'])
})

test.each([
  [115, 10, 'igual'],
  [85, 10, 'igual'],
  [116, 10, 'mais'],
  [84, 19, 'cedo'],
  [84, 20, 'menos'],
])('%i minutes at %i o’clock, against the usual 100, are "%s"', (minutos, hora, tom) => {
  expect(comparar(minutos, { vozPorDia: 100 }, hora)?.tom).toBe(tom)
})

const NADA: Hoje = {
  voz: { minutos: 0, canais: [] },
  jogos: [],
  mensagens: { servidor: 0, privado: 0 },
  com: [],
  ate: 0,
}
const normal = { vozPorDia: 100 }
const emCanais = (...tempos: number[]) => ({
  minutos: tempos.reduce((a, b) => a + b),
  canais: tempos.map((minutos, i) => ({ canal: `c${i}`, minutos })),
})

test.each<[Partial<Hoje>, string[]]>([
  [
    { normal },
    ['Bom dia! Seu dia no Murel ainda não começou.', 'Nos dias em que você aparece, costuma passar 1h40 em chamada.'],
  ],
  [
    { normal, mensagens: { servidor: 0, privado: 1 } },
    ['Hoje foi dia de conversa: 1 mensagem.', 'Mandou 1 mensagem no privado.'],
  ],
  [{ voz: emCanais(30), jogos: [{ jogo: 'CS2', minutos: 90 }] }, ['Hoje você jogou 1h30.']],
  [
    {
      normal,
      voz: emCanais(100, 16),
      jogos: ['CS2', 'PUBG'].map((jogo) => ({ jogo, minutos: 20 })),
      com: ['Bia', 'Caio', 'Gui'].map((nome) => ({ quem: nome, nome, minutos: 60 })),
      lol: { partidas: 3, vitorias: 1, melhor: { campeao: 'Lux', kda: '9/1/7' } },
      mensagens: { servidor: 2, privado: 3 },
    },
    [
      'Hoje você passou 1h56 em chamada — 16 min a mais que o seu normal.',
      'Seu canal do dia foi #C0 (1h40).',
      'Quem mais esteve com você: Bia (1h), depois Caio e Gui.',
      'Jogou 2 jogos, mais CS2 (20 min).',
      'No LoL: 3 partidas, 1 vitória e 2 derrotas — a melhor foi de Lux, 9/1/7.',
      'Mandou 5 mensagens: 2 nos canais e 3 no privado.',
    ],
  ],
])('a day is told %#', (hoje, textos) => {
  const { titulo, frases } = feedbackDoDia(
    { ...NADA, ...hoje },
    { horaAgora: 9, nomeDoCanal: (id) => id.toUpperCase() },
  )
  expect([titulo, ...frases]).toEqual(textos)
})

const em = (diaEHora: string) => Date.parse(`2026-03-${diaEHora}:00`)
const trecho = (tipo: string, de: string, ate?: string): Trecho => ({
  tipo,
  valor: tipo,
  minutos: 120,
  em: em(de),
  ate: ate ? em(ate) : undefined,
})

test('the month counts a game inside a call once, splits at midnight, and stops at now', () => {
  vi.setSystemTime(em('20T12:10'))
  const trechos = [
    trecho('jogo', '17T20:00', '17T21:00'),
    trecho('voz', '17T19:00', '17T22:00'),
    trecho('musica', '17T08:00', '17T09:00'),
    trecho('voz', '18T23:00', '19T01:00'),
    trecho('jogo', '20T12:00'),
  ]
  const dias = mesPorDia(trechos)
  expect(dias).toHaveLength(30)
  expect(dias.slice(-4).map(({ voz, jogo, total }) => `${voz} ${jogo} ${total}`)).toEqual([
    '180 60 180',
    '60 0 60',
    '60 0 60',
    '0 10 10',
  ])
  expect(somarPorNome(trechos).map(({ valor, vezes }) => valor + vezes)).toEqual(['jogo2', 'voz2', 'musica1'])
})

test('a day of 23 hours is one whole day', async ({ onTestFinished }) => {
  const viverEm = async (timezoneId: string) => void (await cdp().send('Emulation.setTimezoneOverride', { timezoneId }))
  await viverEm('America/New_York')
  onTestFinished(() => viverEm(''))
  vi.setSystemTime(em('09T12:00'))
  const dias = mesPorDia([trecho('voz', '07T00:00', '09T01:00')], 3)
  expect(dias.map(({ total }) => total / 60)).toEqual([24, 23, 1])
})
