import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { abrirComo, mundoDeExemplo } from './murel.ts'

const linha = (pagina: Page, texto: string) =>
  pagina.locator('.message', { has: pagina.locator('.message-texto', { hasText: texto }) })

const abrirCanal = (pagina: Page, nome: string) => pagina.locator(`[data-text-channel=${nome}]`).click()

async function escolher(pagina: Page, texto: string, acao: string) {
  await linha(pagina, texto).hover()
  await linha(pagina, texto).getByRole('button', { name: 'Opções da mensagem' }).click()
  await pagina.getByRole('menuitem', { name: acao }).click()
}

test('two people mention, answer, edit, attach, forward and delete', async () => {
  const { pessoas } = await mundoDeExemplo()
  const apps = await Promise.all([abrirComo(pessoas.ana), abrirComo(pessoas.bia)])
  const [{ pagina: ana }, { pagina: bia }] = apps
  await linha(bia, 'entro na call').waitFor()

  await abrirCanal(ana, 'jogos')
  const caixa = ana.getByLabel('Mensagem em jogos')
  await caixa.pressSequentially('@bi')
  await ana.getByRole('option', { name: /Bia Tanaka/ }).click()
  await caixa.pressSequentially('bora?\n')
  await bia.getByLabel('1 menção em #jogos').waitFor()
  await abrirCanal(bia, 'jogos')
  await bia.locator('.message[data-mentioned]', { hasText: '@Bia Tanaka bora?' }).waitFor()

  await escolher(bia, 'bora?', 'Responder')
  await bia.getByLabel('Mensagem em jogos').pressSequentially('vamso\n')
  await linha(ana, 'vamso').getByTitle('Ir para a mensagem original').waitFor()
  await bia.getByText('enviando…').waitFor({ state: 'detached' })
  await escolher(bia, 'vamso', 'Editar')
  await bia.getByLabel('Editar mensagem').fill('vamos')
  await bia.keyboard.press('Enter')
  await linha(ana, 'vamos (editada)').waitFor()

  await ana
    .locator('.composer input')
    .setInputFiles({ name: 'plano.txt', mimeType: 'text/plain', buffer: Buffer.from('B') })
  await caixa.pressSequentially('o plano\n')
  await escolher(bia, 'o plano', 'Encaminhar')
  await bia.getByRole('option', { name: /papo/ }).click()
  await bia.getByRole('button', { name: 'Encaminhar', exact: true }).click()

  await escolher(ana, 'bora?', 'Excluir para todos')
  await ana.getByRole('button', { name: 'Excluir para todos' }).click()
  await linha(bia, 'vamos').getByText('Mensagem original apagada').waitFor()
  expect(await linha(bia, 'bora?').count()).toBe(0)

  await ana.getByTitle('Novas mensagens em #papo').waitFor()
  await abrirCanal(ana, 'papo')
  await expect.poll(() => linha(ana, 'o plano').innerText()).toMatch(/Encaminhada\s+plano\.txt/)
  expect(apps.flatMap(({ erros }) => erros)).toEqual([])
})
