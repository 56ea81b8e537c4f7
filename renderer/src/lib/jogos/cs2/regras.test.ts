import { expect, test } from 'vitest'
import type { Como, EstadoCs2, ResumoCs2 } from '#comum/cs2/aoVivo.ts'
import { comoFoi, contra, padroes } from './analise.ts'
import { nomeDaArma } from './armas.ts'
import { atraso, comSinal, nota, patente, pct100, porcento, quando } from './formato.ts'
import { leitura } from './leitura.ts'

const CARREIRA = { ct_opening_duel_success_percentage: 50, t_opening_duel_success_percentage: 40 }
const PERFIL = { rating: { ct_leetify: 0.03, t_leetify: 0.02 } }
const comprando = (dinheiro: number, equipado = 0) => ({
  eu: { vivo: true, dinheiro, equipado },
  round: { fase: 'freezetime' },
})

test.each<[number, object, string[]]>([
  [13, { round: { bomba: 'planted' } }, ['bomba', 'lado', 'entrada']],
  [13, { round: { bomba: 'planted' }, placar: { meuLado: null } }, []],
  [1, comprando(800), ['lado']],
  [2, comprando(1999), ['eco']],
  [2, comprando(2000), ['forcado']],
  [2, comprando(4000), []],
  [2, { ...comprando(0), placar: { meu: 9, deles: 13 }, jogo: { fase: 'gameover', round: 21 } }, []],
  [2, comprando(2499, 2500), ['guardou']],
  [2, comprando(2500, 2500), []],
  [8, { resumo: { mortes: { cedo: 2, tarde: 3, total: 5 } } }, ['morre-tarde']],
  [7, { placar: { meu: 1, deles: 5 }, eu: { vivo: false } }, ['morto', 'atras']],
  [6, { placar: { meu: 4, deles: 0 }, eu: { vivo: true, abatesNoRound: 2 } }, ['quente']],
])('the tips of round %i with %j', (round, mudanca, chaves) => {
  const estado = { jogo: { fase: 'live', round }, placar: { meuLado: 'TR' }, ...mudanca } as EstadoCs2
  expect(leitura({ estado }, CARREIRA, PERFIL).map(({ chave }) => chave)).toEqual(chaves)
})

test('the verdict speaks of damage only when the game has told of it, and of headshots only after a kill', () => {
  const [multi, mortes] = [{ 2: 1, 3: 0, 4: 0, 5: 0 }, { total: 0 }]
  const resumo = { rounds: 5, abates: 12, hs: 0.5, adr: 92, multi, mortes } as ResumoCs2
  const carreira = { dpr: 100, accuracy_head: 25 }
  expect(comoFoi(resumo, carreira, { abates: 10, mortes: 0 })).toMatchObject({
    tom: 'igual',
    texto: expect.stringMatching(/^Você fez 92 de dano por round, abaixo dos 100 /),
  })
  expect(comoFoi({ ...resumo, adr: null }, carreira, { abates: 13, mortes: 10 })).toMatchObject({
    tom: 'acima',
    texto: 'Partida sua. A mira respondeu: 50% na cabeça contra 25% de costume.',
  })
  expect(comoFoi({ ...resumo, abates: 0, hs: 0, adr: null }, carreira, { abates: 0, mortes: 5 })).toMatchObject({
    tom: 'igual',
    texto: 'Partida dura.',
  })
  expect(comoFoi({ ...resumo, rounds: 4 })).toBeNull()
})

const vezes = (length: number, meu: boolean | null, como: Como) => Array.from({ length }, () => ({ meu, como }))

test.each([
  [['tempo', 'sequencia'], vezes(6, false, 'tempo')],
  [[], [...vezes(5, false, 'tempo'), ...vezes(3, null, 'tempo')]],
  [['planta'], [...vezes(4, true, 'bomba'), ...vezes(2, false, 'desarme')]],
  [[], [...vezes(3, true, 'bomba'), ...vezes(3, true, 'eliminação')]],
  [
    ['sem-planta', 'pos-plant'],
    [...vezes(12, true, 'eliminação'), ...vezes(3, false, 'desarme')],
  ],
])('the patterns %j', (chaves, rounds) => {
  expect(padroes(rounds, 'CT').map(({ chave }) => chave)).toEqual(chaves)
})

/** Rounds won and lost in each part of a match. */
const partes = (...tempos: [vitorias: number, derrotas: number][]) =>
  tempos.flatMap(([v, d]) => [...vezes(v, true, 'bomba'), ...vezes(d, false, 'eliminação')])

test.each([
  ['a 13–3', partes([10, 2], [3, 1]), undefined],
  ['a 13–5, as good after the change of sides', partes([9, 3], [4, 2]), undefined],
  ['a 12–6', partes([11, 1], [1, 5]), 'primeiro: 11 rounds na primeira metade contra 1 de 6 na segunda'],
  ['a 10–8', partes([5, 7], [5, 1]), 'segundo: 5 rounds na primeira metade contra 5 de 6 na segunda'],
  ['a 12–12', partes([4, 8], [8, 4]), 'segundo: 4 rounds na primeira metade contra 8 na segunda'],
  ['a 12–12 with overtime', partes([6, 6], [6, 6], [6, 6]), undefined],
])('the halves of %s', (_, rounds, esperado) => {
  const metade = padroes(rounds, 'CT').find(({ chave }) => chave === 'metade')
  const dito = metade && `${metade.titulo.split(' ')[1]}: ${metade.texto.split('.')[0]}`
  expect(dito).toBe(esperado)
})

test.each([
  ['m4a1_silencer', 'Rifle', 'M4A1-S'],
  ['awp', 'SniperRifle', 'AWP'],
  ['knife_karambit', 'Knife', 'Faca'],
  ['arma_nova', null, 'ARMA NOVA'],
])('the weapon %s is called %3$s', (nome, tipo, esperado) => {
  expect(nomeDaArma({ nome, tipo, balas: null })).toBe(esperado)
})

const ha = (horas: number) => new Date(Date.now() - horas * 3_600_000).toISOString()

test.each([
  [contra(10.4, 10)?.texto, 'como sempre'],
  [contra(12, 10)?.texto, 'melhor que o seu normal (2)'],
  [contra(12, 10, { melhorMenor: true })?.texto, 'pior que o seu normal (2)'],
  [[0, 0.0234, -0.015, -0.0001, undefined].map((n) => comSinal(nota(n))).join(' '), '0.0 +2.3 -1.5 0.0 —'],
  [[9.9, 9.96, 48.6].map((n) => porcento(pct100(n))).join(' '), '9.9% 10% 49%'],
  [[0.001, 1.5, 36].map((horas) => quando(ha(horas))).join(), 'há 1 min,há 2h,há 2 dias'],
  [[2, 3, 60, 729, 730].map((dias) => atraso(ha(24 * dias))).join(), ',3 dias,2 meses,24 meses,2 anos'],
  [[15, 18, 19].map(patente).join(), 'Falcão I,Global,19'],
])('%s is written as it should', (escrito, esperado) => expect(escrito).toBe(esperado))
