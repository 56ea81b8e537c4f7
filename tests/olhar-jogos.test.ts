import { expect, test } from 'vitest'
import { abrirComo, mundoDeExemplo } from './murel.ts'
import { faltasDaTela, JANELA_MINIMA } from './olhar.ts'

/** The tabs that lead to each game screen, and a text that it shows once it has loaded. */
const JOGOS = [
  [['CS2', 'Partida'], 'Seu time'],
  [['CS2', 'Perfil'], 'nuke'],
  [['League', 'Partida'], 'Nenhuma partida agora.'],
  [['PUBG'], 'Melhor colocação'],
  [['Fortnite'], 'troca às 21h'],
  [['ROB RUN'], 'Corrigir os totais'],
  [['Jogando agora'], 'Procurando squad'],
] as const

test('cards, achievements and game screens are whole and well named in the smallest window', async () => {
  const { pessoas } = await mundoDeExemplo()
  const { pagina, erros } = await abrirComo(pessoas.ana, { config: { tema: 'dark' } })
  const clicar = (name: string | RegExp) => pagina.getByRole('button', { name }).first().click()
  const aba = (name: string) => pagina.getByRole('tab', { name, exact: true }).click()

  /** The way to most screens is in columns that the smallest window hides. */
  async function olhar(onde: string, texto: string) {
    await pagina.locator(onde).getByText(texto).first().waitFor()
    await pagina.setViewportSize(JANELA_MINIMA)
    await expect.poll(() => faltasDaTela(pagina), { message: texto }).toEqual([])
    await pagina.setViewportSize({ width: 1200, height: 780 })
  }

  await pagina.locator('.mp-row', { hasText: 'Bia' }).press('Shift+F10')
  await olhar('.ucm', 'Enviar mensagem')
  await clicar('Ver perfil')
  await olhar('.user-card', 'Contas conectadas')
  await clicar('Abrir perfil completo')
  await aba('Valorant')
  await olhar('.user-card', 'RIOT ID')
  await pagina.keyboard.press('Escape')

  await clicar('Seu perfil e o que jogar hoje')
  await olhar('.atv', 'Para jogar hoje')
  await aba('Últimos 30 dias')
  await olhar('.atv', 'O que você jogou')
  await pagina.keyboard.press('Escape')

  await clicar(/^Conquistas/)
  await olhar('.cq', 'No seu perfil')

  await clicar(/^Minha partida/)
  for (const [abas, texto] of JOGOS) {
    for (const nome of abas) await aba(nome)
    await olhar('.jogo', texto)
  }
  await pagina.locator('.jogo').getByRole('button', { name: 'Fechar' }).press('Enter')
  await pagina.locator('.linha-botao:focus', { hasText: 'Minha partida' }).waitFor()
  expect(erros).toEqual([])
})
