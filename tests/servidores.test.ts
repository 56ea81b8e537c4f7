import { expect, test } from 'vitest'
import { aceitarConvite, botao, convidar, criarServidor, noMenu } from './gestos.ts'
import { abrirComo, mundoDeExemplo } from './murel.ts'

test('one person creates a server and invites; another joins and leaves, though both answers are lost; the owner deletes it', async () => {
  const { pessoas, servico } = await mundoDeExemplo()
  servico.perder('POST /convites/[^/]+/entrar')
  servico.perder('DELETE /servers/[^/]+/membros/eu')
  const [ana, bia] = await Promise.all([abrirComo(pessoas.ana), abrirComo(pessoas.bia)])

  await criarServidor(ana.pagina, '  Os Corujas ')
  await aceitarConvite(bia.pagina, await convidar(ana.pagina, 'Os Corujas'), 'Os Corujas')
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
