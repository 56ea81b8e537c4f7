/*
 * Sends a row of actions to a service held in memory and compares each answer with the expected
 * counters. The steps share one account and build on each other's totals, so their order can't be
 * changed freely.
 */
import { expect, onTestFinished, test } from 'vitest'
import { abrirServico } from '../../index.ts'
import { criarPessoa } from '../../pessoa.ts'

/**
 * A run that doesn't extract counts as one death, and one that does as none.
 */
const partida = (dinheiro: number, extraiu: boolean) => ({
  ...{ tipo: 'partida', kills: 0, papel: 'criminoso', nota: '', automatico: true },
  ...{ dinheiro, extraiu, mortes: Number(!extraiu) },
})

test('every action changes the counters as it says, and the card shows them without the history', async () => {
  const servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
  onTestFinished(servico.fechar)
  const [ana, bia] = [criarPessoa(servico, 'Ana'), criarPessoa(servico, 'Bia')]
  const contar = (acao: object) => ana.pedir('POST /jogos/robrun/contador', acao)
  expect((await ana.pedir('GET /jogos/minhas')).robrun).toMatchObject({ dinheiro: 0, vinculada: false })

  // The second step leaves 1 extraction with no money, so 9000 over 2 extractions averages 4500.
  // The failed run then makes it 2 of 3, or 66.7%.
  for (const [acao, depois] of [
    [{ tipo: 'somar', kills: -1 }, { kills: 0 }],
    [
      { tipo: 'somar', kills: 5, saques: 1 },
      { kd: 5, partidas: 1 },
    ],
    [partida(9000, true), { dinheiro: 9000, saques: 2, partidas: 2, maiorSaque: 9000, mediaPorSaque: 4500 }],
    [partida(0, false), { saques: 2, taxaExtracao: 66.7, historico: [{ extraiu: false }, { dinheiro: 9000 }] }],
    [
      { tipo: 'definir', dinheiro: 100, kills: 10, mortes: 3, saques: 1, partidas: 3 },
      { dinheiro: 100, kd: 3.33, historico: [{}, {}] },
    ],
    [{ tipo: 'somar', kills: 0.5 }, { status: 400 }],
    [{}, { status: 400 }],
  ] as const) {
    expect(await contar(acao)).toMatchObject(depois)
  }

  // Seen by another account: 1 extraction in 3 runs is 33.3%, so the two refused actions changed
  // nothing.
  const { robrun } = await bia.pedir(`GET /jogos/perfil/${ana.id}`)
  expect(robrun).toMatchObject({ apelido: 'Ana', dinheiro: 100, taxaExtracao: 33.3 })
  expect(robrun).not.toHaveProperty('historico')
  expect(await contar({ tipo: 'zerar' })).toMatchObject({ kills: 0, maiorSaque: 0, historico: [] })
})
