import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { abrirComo, mundoDeExemplo } from './murel.ts'

const botao = (pagina: Page, name: string) => pagina.getByRole('button', { name, exact: true })

async function noMenu(pagina: Page, servidor: string, name: string) {
  await botao(pagina, servidor).click()
  await pagina.getByRole('menuitem', { name }).click()
}

test('one person creates a server and invites; another joins and leaves; the owner deletes it', async () => {
  const { pessoas } = await mundoDeExemplo()
  const [ana, bia] = await Promise.all([abrirComo(pessoas.ana), abrirComo(pessoas.bia)])

  await botao(ana.pagina, 'Adicionar um servidor').click()
  await ana.pagina.getByRole('tab', { name: 'Criar servidor' }).click()
  await ana.pagina.getByLabel('Nome do servidor').fill('  Os Corujas ')
  await ana.pagina.getByRole('checkbox').check()
  await botao(ana.pagina, 'Criar servidor').click()
  await noMenu(ana.pagina, 'Os Corujas', 'Convidar pessoas')
  await botao(ana.pagina, 'Gerar convite').click()
  const link = await ana.pagina.getByLabel('Link do convite').inputValue()
  await ana.pagina.getByText('0/10 usos').waitFor()
  await botao(ana.pagina, 'Fechar').click()

  await botao(bia.pagina, 'Adicionar um servidor').click()
  await bia.pagina.getByLabel('Convite', { exact: true }).fill(link)
  await bia.pagina.keyboard.press('Enter')
  await botao(bia.pagina, 'Entrar no servidor').click()
  await botao(bia.pagina, 'Servidor Os Corujas').and(bia.pagina.locator('[aria-current]')).waitFor()
  const biaNaLista = ana.pagina.locator('.room-membros').getByText('Bia Tanaka')
  await biaNaLista.waitFor()

  await noMenu(bia.pagina, 'Os Corujas', 'Sair do servidor')
  await botao(bia.pagina, 'Sair do servidor').click()
  await botao(bia.pagina, 'Menu do servidor oficial do Murel').waitFor()
  await botao(bia.pagina, 'Servidor Os Corujas').waitFor({ state: 'detached' })
  await biaNaLista.waitFor({ state: 'detached' })
  expect(ana.erros).toEqual([])

  await noMenu(ana.pagina, 'Os Corujas', 'Excluir servidor')
  await ana.pagina.getByLabel('Digite Os Corujas para confirmar').fill('Os Corujas')
  await botao(ana.pagina, 'Excluir servidor').click()
  await ana.pagina.getByLabel('Código do autenticador').fill(pessoas.ana.codigo())
  await botao(ana.pagina, 'Excluir servidor').click()
  await botao(ana.pagina, 'Servidor Os Corujas').waitFor({ state: 'detached' })
  await ana.pagina.getByRole('dialog').waitFor({ state: 'detached' })
})
