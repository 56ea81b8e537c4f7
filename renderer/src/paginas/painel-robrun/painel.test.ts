/*
 * Checks the texts that the card shows for different counters, and that its money and buttons
 * behave across states. Data goes through `limparDadosRobrun` first, so a case may hold only the
 * fields it is about.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { limparDadosRobrun } from '#comum/robrun/painel.ts'
import { criarPainel } from './painel.ts'

function abrir() {
  const acao = vi.fn()
  const { elemento, desenhar } = criarPainel({ acao, concluir() {} })
  document.body.append(elemento)
  onTestFinished(() => elemento.remove())
  // `haS` is how many seconds ago the session began: 3725 reads as 1:02:05.
  const mostrar = (dados: unknown, haS = 0) =>
    desenhar({
      dados: limparDadosRobrun(dados),
      editando: true,
      modo: 'segurar',
      inicioSessao: Date.now() - haS * 1000,
    })
  return { elemento, mostrar, acao }
}

// The cases include a value that is no object, kills without a death, and 4 extractions in 2
// matches, which still read as 100%.
test.each([
  ['nada', ['$ 0', 'Pronto para o saque', '0 runs', 'segure', '1:02:05']],
  [{ dinheiro: 999_999, saques: 1, maiorSaque: 2_500_000 }, ['$ 999.999', 'Média $ 1000k/saque', 'RECORDE $ 2,5M']],
  [{ saques: 4, partidas: 2, kills: 7 }, ['4 runs', 'K/D 7', '100% extr.']],
  [{ kills: 10, mortes: 3, saques: 1, partidas: 3 }, ['K/D 3,33', '33,3% extr.']],
  [{ historico: [{ dinheiro: 12_400, kills: 3 }] }, ['Último: +$ 12k (3K)']],
  [{ historico: [{ extraiu: false }] }, ['Última run: abatido (0K)']],
  [{ steam: { horasSteam: 12.5 } }, ['12,5h na Steam']],
])('the panel of %j', (dados, textos) => {
  const { elemento, mostrar } = abrir()
  mostrar(dados, 3725)
  for (const texto of textos) expect(elemento.textContent).toContain(texto)
})

test('the money pulses only when it changes, and the buttons outlive every state', () => {
  const { elemento, mostrar, acao } = abrir()
  const pulsos = [100, 100, 200].map((dinheiro) => {
    mostrar({ dinheiro })
    // Read right after drawing, while the short animation still runs.
    return elemento.querySelector('strong')?.getAnimations().length
  })
  // The first amount doesn't pulse, though it differs from the card's starting text.
  expect(pulsos).toEqual([0, 0, 1])
  // The button is clicked after three states, so its listener from the start must still be there.
  elemento.querySelector<HTMLElement>('.rapidos :last-child')?.click()
  expect(acao.mock.calls).toEqual([[{ tipo: 'somar', kills: 0, mortes: 0, saques: 0, dinheiro: 100_000 }]])
})
