/*
 * Checks single lines against lerLinha, then whole runs from the log's lines to the action that is
 * counted. The runs go through jogar, which hands each line's event to one reader and keeps the
 * money, deaths and note of what has ended. An empty expectation means that no run was reported.
 */
import { expect, test } from 'vitest'
import { corridaParaAcao, criarLeitorRobrun } from './corridas.ts'
import { lerLinha } from './linhas.ts'

const usar = (alvo: string, fonte: string) => `[Info] Use target: ${alvo} via ${fonte}TargetProvider`
const SALA = '[EOS] battle-1F0a - successfully joined room.'
/**
 * The role comes before the room, since the reader holds an announced role back until a room is
 * joined.
 */
const CIDADE = ['[Info] Init role: Citizen', SALA]
const MOTEL = ['[Info] Init role: Hubber', SALA]
const VENDA = usar('Buyer', 'BuyerCashLootPoint')
const ITEM = usar('Relogio', 'CarTrunk')
const [MORTE, PRISAO] = ['[Info] Change state: Idle -> Dead', '[Info] Change state: Idle -> ArrestFinished']
const SAIDA = '[Info] Game.Quit'

test.each([
  [`  ${SALA}\r`, { tipo: 'entrou', sala: '1F0a' }],
  ['[Info] Role changed: Citizen -> Robber', { tipo: 'papel', de: 'citizen', para: 'robber' }],
  ['[Info] Has party changed: TRUE', { tipo: 'grupo', emGrupo: true }],
  [usar('Shop_CashBox', 'Door'), { tipo: 'dinheiro', alvo: 'Shop_CashBox', fonte: 'DoorTargetProvider' }],
  [usar('Box_Ammunition', 'LootNode'), null],
  [usar('Porta', 'Door'), null],
  [`chat: ${SAIDA}`, null],
])('the line %j', (linha, evento) => expect(lerLinha(linha)).toEqual(evento))

/** Lines of the log; a number is an amount read off the screen. */
function jogar(passos: (string | number)[]) {
  const leitor = criarLeitorRobrun()
  return passos.flatMap((passo) => {
    const evento = typeof passo === 'number' ? { tipo: 'valor' as const, valor: passo } : lerLinha(passo)
    const resultado = evento ? leitor.aplicar(evento) : {}
    // Without fim no run has ended, and a null one had nothing to report; neither adds anything.
    // Each reported run adds three values to one flat list, so a second report would show.
    if (!('fim' in resultado && resultado.fim)) return []
    const { dinheiro, mortes, nota } = corridaParaAcao(resultado.fim)
    return [dinheiro, mortes, nota]
  })
}

// Three sales and two amounts of 10_000 make 20_000 with one unread. In the death with money, the
// motel comes after the death has closed the run, and so adds no second report.
test.each([
  ['an empty-handed walk', [...MOTEL, ...CIDADE, ...MOTEL, ...CIDADE, SAIDA], []],
  [
    'sales brought back',
    [...CIDADE, VENDA, 10_000, VENDA, 10_000, VENDA, ...MOTEL],
    [20_000, 0, 'automático · 3 vendas · 1 sem valor lido'],
  ],
  ['an item brought back', [...CIDADE, ITEM, ...MOTEL], [0, 0, 'automático · 1 item']],
  ['a sale at home', ['[Info] Init role: Settler', SALA, VENDA, 15_000], [15_000, 0, 'automático · 1 venda']],
  ['a safe role without a room', [...CIDADE, ITEM, '[Info] Role changed: Citizen -> Hubber'], []],
  ['a death outside any run', [MORTE], [0, 1, 'morreu']],
  ['a death with money', [...CIDADE, VENDA, 1500, VENDA, MORTE, ...MOTEL], [0, 1, 'perdeu $ 1.500 ao morrer']],
  ['an arrest', [...CIDADE, VENDA, 900, PRISAO], [0, 0, 'perdeu $ 900 na prisão']],
  ['the game closed', [...CIDADE, VENDA, 2500, SAIDA], [0, 0, 'jogo fechado com $ 2.500']],
])('%s', (_, passos, acao) => expect(jogar(passos)).toEqual(acao))
