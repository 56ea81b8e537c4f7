import { expect, test } from 'vitest'
import { EXEMPLO } from './exemplo.ts'
import { normalizarLayout } from './layout.ts'
import { montarPainel } from './modelo.ts'

test('the sample match without a catalogue has everything but gold', () => {
  expect(montarPainel(EXEMPLO, null)).toMatchObject({
    semPrecos: true,
    eu: { campeao: 'Ahri', csMin: 9.5, ouro: null },
    oponente: { campeao: 'Syndra', csMin: 7.5, voltaEm: 17 },
    rota: { nome: 'Meio', diff: { ouro: null, cs: 37, nivel: 2, abates: 4, mortes: 3, completos: 0 } },
    rotas: [9, 3, 37, -9, -6].map((cs) => ({ diff: { cs } })),
    times: {
      nos: { abates: 18, cs: 629, nivelMedio: 12.2, torres: 2, dragoes: ['Fire', 'Earth'], vastilarvas: 2 },
      eles: { abates: 10, cs: 595, nivelMedio: 11.6, torres: 1, dragoes: ['Water'], vastilarvas: 1, mortosAgora: 1 },
    },
  })
})

test.each([
  [{ blocos: ['rotas', 'rotas', 'x'] }, { blocos: ['rotas', 'duelo', 'times'] }],
  [{ ocultos: ['duelo', 'times', 'rotas'] }, { ocultos: [] }],
  [
    { escala: 2, largura: 200 },
    { escala: 1.4, largura: 340 },
  ],
  [
    { escala: 1.25, largura: 'larga' },
    { escala: 1.3, largura: 620 },
  ],
])('the layout %j becomes %j', (pedido, layout) => {
  expect(normalizarLayout(pedido)).toMatchObject(layout)
})
