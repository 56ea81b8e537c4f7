import { expect, test } from 'vitest'
import { abrirComo, esperar, mundoDeExemplo } from './murel.ts'

test('accounts are linked through their own steps, and a link that the service keeps stays on its card', async () => {
  const { servico, pessoas } = await mundoDeExemplo()
  const { lia } = pessoas
  servico.pecas.jogos.guardar(lia.id, { steamName: 'lia' })
  const { pagina, murel } = await abrirComo(lia, { config: { tema: 'dark' } })
  const cartao = (name: string) => pagina.getByRole('region', { name, exact: true })
  const clicar = (onde: string, name: string) => cartao(onde).getByRole('button', { name, exact: true }).click()
  const ver = (onde: string, texto: string) => cartao(onde).getByText(texto).first().waitFor()
  await pagina.getByRole('button', { name: 'Configurações' }).first().click()
  await pagina.getByRole('button', { name: /^Contas conectadas/ }).click()

  for (const [onde, botao, depois] of [
    ['Spotify', 'Vincular Spotify', 'Desvincular Spotify'],
    ['Twitch', 'Vincular Twitch', 'Desvincular Twitch'],
    ['YouTube', 'Vincular YouTube', 'Desvincular YouTube'],
    ['Fortnite', 'Entrar com a Epic', 'Pronto: '],
  ] as const) {
    await clicar(onde, botao)
    const navegador = await murel.pagina('provedor')
    await navegador.getByRole('button', { name: 'Permitir' }).click()
    await navegador.getByText('Acesso permitido').waitFor()
    expect((await fetch(navegador.url(), { method: 'POST' })).status, 'a spent ticket').toBe(400)
    await navegador.close()
    await ver(onde, depois)
  }

  for (const [onde, digitado, depois] of [
    ['Meu elo no League', ' ana#br1 ', 'Conta vinculada!'],
    ['VALORANT', 'ana#BR1', 'Platina 2 · 47 RR'],
    ['Gamers Club', 'gamersclub.com.br/player/1001', 'Nível 18'],
    ['PUBG: Battlegrounds', 'FrangoFrito', 'Falta provar que'],
  ] as const) {
    await cartao(onde).getByRole('textbox').fill(digitado)
    await pagina.keyboard.press('Enter')
    await ver(onde, depois)
  }
  await clicar('FACEIT', 'Vincular FACEIT')
  await ver('FACEIT', '1612 de elo')
  const body = new URLSearchParams({ fato: 'Cumprir o desafio do PUBG' })
  await fetch(`${servico.endereco}/la-fora/contas/${lia.id}`, { method: 'POST', body })
  await clicar('PUBG: Battlegrounds', 'Já fiz, conferir')
  await ver('PUBG: Battlegrounds', 'Pronto, conta verificada!')

  for (const name of ['Vídeo', 'Conexões']) await pagina.getByRole('button', { name, exact: true }).click()
  await ver('Meu elo no League', 'Conta vinculada!')
  const rolagem = await pagina.locator('.cfg-painel').evaluate(({ scrollTop }) => scrollTop)
  expect(rolagem, 'an old message leaves the tab at its top').toBe(0)

  await clicar('Twitch', 'Desvincular Twitch')
  await esperar(() => !servico.pecas.jogos.ler(lia.id).twitch)
  await servico.fechar()
  await clicar('Meu elo no League', 'Desvincular')
  await cartao('Meu elo no League').getByRole('alert').waitFor()
  await ver('Meu elo no League', 'Vinculada · ana#BR1')
  await clicar('YouTube', 'Desvincular YouTube')
  await cartao('YouTube').getByRole('alert').waitFor()
})
