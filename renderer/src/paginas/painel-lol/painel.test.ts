/*
 * Checks how gold is written, that a new state leaves the loaded pictures standing, and which
 * changes the edit buttons ask for. The panel is drawn from `estadoDe`, where one gold difference
 * feeds both the lane and the teams, and the bridge's functions are mocks.
 */
import { expect, test, vi } from 'vitest'
import { BLOCOS, type Cartao, type EstadoPainelLol, type Somas } from '#comum/lol/painel.ts'
import { comSinal, ouro } from './formato.ts'
import { criarPainel } from './painel.ts'

/**
 * Would close an attribute and add an image if it were written unescaped. It stands in a name, an
 * icon and a dragon's type.
 */
const MARCACAO = '"><img src=x>'

function estadoDe(diferencaDeOuro: number, editando = false): EstadoPainelLol {
  const numeros = { nivel: 0, abates: 0, mortes: 0, cs: 0, completos: 0, ouro: diferencaDeOuro }
  const eu: Cartao = {
    ...numeros,
    ...{ campeao: 'Ahri', nome: MARCACAO, icone: `data:,${MARCACAO}`, rota: 'MIDDLE', itens: [] },
    ...{ assistencias: 0, csMin: 0, morto: false, voltaEm: 0, eu: true },
  }
  const nos: Somas = {
    ...numeros,
    ...{ lado: 'azul', dragoes: [MARCACAO], nivelMedio: 0, mortosAgora: 0 },
    ...{ torres: 0, inibidores: 0, arautos: 0, vastilarvas: 0, baroes: 0, atakhan: 0 },
  }
  return {
    editando,
    exemplo: false,
    layout: { blocos: [...BLOCOS], ocultos: [], escala: 1, largura: 620 },
    estado: {
      ...{ tempo: 3725, modo: null, semPrecos: false, eu, oponente: eu, rotas: [] },
      rota: { rota: 'MIDDLE', nome: 'Meio', diff: numeros },
      times: { nos, eles: nos, diff: { ...numeros, torres: 0, dragoes: 0 } },
    },
  }
}

test('gold reads as in the game', () => {
  // 7940 rounds to 79 hundreds and 1250 to 13, hence "7,9k" and "1,3k".
  expect([7940, 450, -450, 1250, null].map(ouro)).toEqual(['7,9k', '450', '−450', '1,3k', '—'])
  expect([1000, 0, -151].map((n) => comSinal(n, ouro))).toEqual(['+1,0k', '0', '−151'])
})

test('new numbers leave the pictures in place, and names stay text', () => {
  const { elemento, desenhar } = criarPainel({ layout: vi.fn(), concluir: vi.fn() })
  desenhar(estadoDe(300))
  const imagens = [...elemento.querySelectorAll('img')]
  // The two portraits and nothing more: no item is held, and a third image would mean that a name
  // was parsed as markup.
  expect(imagens).toHaveLength(2)
  expect(elemento.textContent).toContain(MARCACAO)
  // 3725 seconds are 62 minutes and 5 seconds. 300 gold is exactly one point, and only more than
  // one counts as a lead.
  expect(elemento.textContent).toMatch(/62:05\s+Equilibrado na rota/)
  desenhar(estadoDe(301))
  expect(elemento.textContent).toContain('Vantagem na rota')
  expect(imagens.every((imagem) => elemento.contains(imagem))).toBe(true)
})

test('edit mode asks for changes, also of a block that has nothing to show', () => {
  const layout = vi.fn()
  const { elemento, desenhar } = criarPainel({ layout, concluir: vi.fn() })
  desenhar(estadoDe(0, true))
  // Four clicks, three requests: the first block can't go up, so its button is disabled. "Rota a
  // rota" has no lanes here but still has its controls.
  for (const nome of ['Subir Você × oponente', 'Subir Rota a rota', 'Esconder Time × time', 'Aumentar']) {
    elemento.querySelector<HTMLElement>(`[aria-label="${nome}"]`)?.click()
  }
  // Nothing is drawn between the clicks, so each request starts from the same first layout.
  expect(layout.mock.calls.flat()).toEqual([
    { blocos: ['duelo', 'rotas', 'times'], ocultos: [] },
    { blocos: BLOCOS, ocultos: ['times'] },
    { escala: 1.1 },
  ])
})
