import { expect, test } from 'vitest'
import { emFrase } from '#comum/emFrase.ts'
import type { Parte } from '#comum/tipos/conquistas.ts'
import { criarDestaques } from './destaques.ts'
import { quantoFalta, quantosTem, romano, rotuloDaParte } from './textos.ts'

test.each<[Parte, string, string, string | null]>([
  [
    { chave: 'jogo', atual: 12, alvo: 1050, unidade: 'h', rotulo: 'de CS2' },
    '12 / 1.050h de CS2',
    '1.050h de CS2',
    'jogar mais 1.038h de CS2',
  ],
  [
    { chave: 'gc_top', alvo: 1000 },
    'fora do ranking · Top 1.000 da GC',
    'Top 1.000 da GC',
    'entrar no Top 1.000 da GC',
  ],
  [{ chave: 'nova', atual: 3, alvo: 3, rotulo: 'vitórias' }, '3 / 3 vitórias', '3 vitórias', null],
])('a requirement in words: %o', (parte, andando, feita, falta) => {
  expect([rotuloDaParte(parte), rotuloDaParte({ ...parte, ok: true }), quantoFalta(parte)]).toEqual([
    andando,
    feita,
    falta,
  ])
})

test('shares, numerals and lists', () => {
  expect([0.05, 3.456, 12.6, null].map(quantosTem)).toEqual(['menos de 0,1%', '3,5%', '13%', ''])
  expect([0, 9, 14].map(romano)).toEqual(['', 'IX', 'XIV'])
  expect(emFrase(['a', 'b', 'c'])).toBe('a, b e c')
})

// Two quick clicks save [a, b] and then [a, b, c]; their answers come in the given order.
test.each<[string, [save: number, aceito: boolean][], string, boolean]>([
  [
    'the older answer comes last',
    [
      [1, true],
      [0, true],
    ],
    'abc',
    false,
  ],
  [
    'the older one is refused',
    [
      [0, false],
      [1, true],
    ],
    'abc',
    false,
  ],
  [
    'the newer one is refused',
    [
      [0, true],
      [1, false],
    ],
    'ab',
    true,
  ],
  [
    'the newer one is refused before the older is accepted',
    [
      [1, false],
      [0, true],
    ],
    'ab',
    true,
  ],
  [
    'both are refused',
    [
      [0, false],
      [1, false],
    ],
    'a',
    true,
  ],
])('highlights when %s', async (_, respostas, fica, comErro) => {
  const saves: ((aceito: boolean) => void)[] = []
  const conquistasDestaque = (ids: string[]) =>
    new Promise<string[]>((sim, nao) => saves.push((aceito) => (aceito ? sim(ids) : nao(new Error('Recusado.')))))
  const { getState } = criarDestaques({ conquistasDestaque }, { conquistas: [], destaques: ['a'] })
  getState().alternarDestaque('b')
  getState().alternarDestaque('c')
  expect(getState().destaques).toEqual(['a', 'b', 'c'])
  for (const [save, aceito] of respostas) {
    saves[save]?.(aceito)
    await Promise.resolve()
  }
  expect(getState()).toMatchObject({ destaques: [...fica], erro: comErro ? 'Recusado.' : null })
})
