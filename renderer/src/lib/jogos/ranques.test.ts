import { expect, test } from 'vitest'
import { resumoDeElo, resumoDoSeloLol } from './elo.ts'
import { corGc, corPremier, curto, numeroPremier } from './ranksCs.ts'
import { urlIconeTier } from './valorant.ts'

test('Counter-Strike’s colours and numbers at their edges', () => {
  expect([25, -3, 7.9].map(corGc)).toEqual(['#ff00c0', '#58597a', '#2967b0'])
  expect([29_999, 30_000].map(corPremier)).toEqual(['#eb4b4b', '#ffd700'])
  expect(numeroPremier(7005)).toEqual(['7', ',005'])
  expect([999, 1049, 1050, 9950, Number.NaN].map(curto)).toEqual(['999', '1k', '1,1k', '10k', ''])
})

test('a League rank in words', () => {
  const flex = { tier: 'GOLD', divisao: 'II', pontos: 40, vitorias: 6, derrotas: 4, taxa: 60 }
  expect(resumoDeElo({ flex })).toMatchObject({ casa: 'Ouro II', detalhe: '40 PDL · 60% em 10 · Flex' })
  expect(resumoDeElo({ flex, soloq: { tier: 'MASTER', divisao: 'I' } })).toMatchObject({ casa: 'Mestre', detalhe: '' })
  expect(resumoDoSeloLol({ tier: 'UNRANKED' })).toBeNull()
})

test.each<[string, number, string | undefined, string | null]>([
  ['GOLD', 2.5, undefined, '/12/largeicon.png'],
  ['RADIANT', 3, undefined, '/27/largeicon.png'],
  ['IRON', 1, 'https://media.valorant-api.com/meu.png', '/meu.png'],
  ['IMMORTAL', 9, 'https://media.valorant-api.com.example.org/meu.png', '/26/largeicon.png'],
  ['constructor', 1, undefined, null],
])('the Valorant icon of %s %s given %s', (tier, divisao, icone, fim) => {
  expect(urlIconeTier(tier, divisao, icone)).toEqual(
    fim && expect.stringMatching(`^https://media.valorant-api.com(/.*)?${fim}$`),
  )
})
