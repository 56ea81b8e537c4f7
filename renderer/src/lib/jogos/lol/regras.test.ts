import { expect, test } from 'vitest'
import { partidaDeTeste, TABELA } from '../../../teste/lol.ts'
import { resumirComposicao, sugerirContra } from './composicao.ts'
import { conselhos } from './conselhos.ts'
import { conjuntoDeItens, paginaDeRunas } from './exportar.ts'
import { adversarioDaRota, confrontosPorRota, designarRotas } from './rotas.ts'

const COM_FERIMENTOS = { Garen: { itens: [10] } }
const COM_VEUS = { ...COM_FERIMENTOS, Syndra: { itens: [14] }, Leona: { itens: [14] } }
const morto = (voltaEm: number) => ({ morto: true, voltaEm })

test.each([
  ['gold short of an item', partidaDeTeste(COM_FERIMENTOS, { ouro: 1999 }), []],
  ['resistance bought against the user', partidaDeTeste(COM_VEUS), ['penetracao']],
  ['the same with 35 % of penetration', partidaDeTeste(COM_VEUS, { penetracaoMagicaPct: -35 }), []],
  ['an opponent about to be back', partidaDeTeste({ ...COM_FERIMENTOS, Syndra: { ...morto(8), cs: 85 } }), ['rota']],
  ['a lead in levels', partidaDeTeste({ ...COM_FERIMENTOS, Ahri: { nivel: 11 } }), ['rota-frente']],
  [
    'more than fits',
    partidaDeTeste({ Ahri: morto(20), Syndra: morto(9), Viego: morto(30), Leona: morto(2) }, { ouro: 2000 }),
    ['time-morto', 'adversario-morto', 'grievous'],
  ],
])('the coach on %s', (_, partida, chaves) => {
  expect(conselhos(partida, TABELA).map(({ chave }) => chave)).toEqual(chaves)
})

test('against healers the coach names the cheapest item that suits the champion', () => {
  expect(conselhos(partidaDeTeste(), TABELA)[0]?.texto).toBe('Darius e Viego se curam — Morello custa 2850.')
})

test('counter items cover new threats before they repeat one', () => {
  const inimigos = Object.values(TABELA.campeoes).slice(5)
  const sugerir = (jaNaBuild: number[]) =>
    sugerirContra({ inimigos, jaNaBuild, eu: TABELA.campeoes[3], itens: TABELA.itens }).map(({ nome }) => nome)
  expect(sugerir([])).toEqual(['Zhonya', 'Véu', 'Morello'])
  expect(sugerir([11])).toEqual(['Zhonya', 'Véu', 'Braçadeira'])
  expect(resumirComposicao(inimigos)).toBe('dano dividido · muita cura · 2 tanques')
})

test('the other team’s lanes are the likeliest order, of five known champions only', () => {
  const chances = { 1: { mid: 0.6, top: 0.4 }, 2: { mid: 0.9 }, 3: { jungle: 1 }, 4: { support: 0.7 }, 5: { adc: 1 } }
  expect(designarRotas([1, null, 2, 3, 4, 5], chances)).toEqual({
    top: 1,
    jungle: 3,
    mid: 2,
    adc: 5,
    support: 4,
    confianca: 0.8,
  })
  expect(designarRotas([1, 2, 3, 4], chances)).toBeNull()
  expect(designarRotas([1, 2, 3, 4, 6], chances)).toBeNull()
})

test('a lane that two allies claim has neither of them, and no duel', () => {
  const partida = partidaDeTeste({ Garen: { posicaoCrua: 'MIDDLE' } })
  const { linhas, semRota } = confrontosPorRota(partida.jogadores, partida, TABELA)
  expect(linhas[2]).toMatchObject({ nome: 'Meio', aliado: null, inimigo: { campeao: 'Syndra' } })
  expect(semRota.aliados.map(({ campeao }) => campeao)).toEqual(['Garen', 'Ahri'])
  expect(adversarioDaRota(partida)).toBeNull()
})

test('a rune page needs four of one tree and two of another', () => {
  const pagina = (principaisIds: number[], secundariasIds: number[]) =>
    paginaDeRunas({ runas: { principaisIds, secundariasIds, modificadores: [5008] } }, TABELA.runas, null)
  expect(pagina([1, 2, 3, 4], [5, 6])).toMatchObject({
    name: 'Murel · build',
    selectedPerkIds: [1, 2, 3, 4, 5, 6, 5008, 5008, 5011],
    fragmentosPadrao: true,
  })
  expect([pagina([1, 2, 3], [5, 6]), pagina([1, 2, 3, 5], [5, 6]), pagina([1, 2, 3, 4], [1, 2])]).toEqual([
    null,
    null,
    null,
  ])
})

test('an item set holds each real item once, and late items by slot too', () => {
  const build = { botas: { ids: [3006, 3006, 0, -1, 2.5] }, quarto: [{ ids: [11] }], sexto: [{ ids: [12] }] }
  expect(
    conjuntoDeItens(build, 3, 'Ahri')?.blocks.map(({ type, items }) => [type, ...items.map(({ id }) => id)]),
  ).toEqual([
    ['Botas', '3006'],
    ['Opções de fim de jogo', '11', '12'],
  ])
})
