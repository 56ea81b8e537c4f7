import { expect, test } from 'vitest'
import { botao } from './gestos.ts'
import { abrirComo, mundoDeExemplo } from './murel.ts'

test('an owner runs a server, and a member sees each change at once', async () => {
  const { pessoas, servidores } = await mundoDeExemplo()
  const { nome } = servidores.taverna
  const [caio, lia] = await Promise.all([abrirComo(pessoas.caio), abrirComo(pessoas.lia)])
  const [dono, membro] = [caio.pagina, lia.pagina]
  await pessoas.lia.fazer('DELETE /servers/murel/membros/eu')
  await dono
    .getByRole('list', { name: 'Seus servidores' })
    .getByRole('button', { name: /Taverna/ })
    .click()

  // A role gives the member a control, and takes it away again with the dialog that it opened.
  await botao(dono, 'Cargos do servidor').click()
  await dono.getByRole('tab', { name: 'Membros' }).click()
  await dono.getByRole('dialog').getByRole('button', { name: /Lia/ }).click()
  async function alternarCargo() {
    await dono.getByRole('checkbox', { name: 'Mestres' }).click()
    await botao(dono, 'Salvar cargos do membro').click()
  }
  await alternarCargo()
  await botao(membro, 'Criar canal de texto').click()
  await membro.getByLabel('Nome do canal').fill('tesouros')
  await membro.keyboard.press('Enter')
  await botao(dono, /^tesouros/).waitFor()
  await botao(membro, 'Criar canal de texto').click()
  await membro.getByRole('dialog').waitFor()
  await alternarCargo()
  await botao(membro, 'Criar canal de texto').waitFor({ state: 'detached' })
  expect(await membro.getByRole('dialog').count()).toBe(0)
  await botao(dono, 'Fechar').click()

  // Banned from her last server, she finds Descobrir, and no way back in.
  await dono.locator('.mp-row', { hasText: 'Lia' }).click({ button: 'right' })
  await botao(dono, 'Banir do servidor').dblclick()
  await botao(dono, 'Confirmar: banir?').click()
  await dono.getByText('Ban feito: Lia Monteiro não pode mais entrar neste servidor.').waitFor()
  await membro.getByText(`Você não está mais em ${nome}.`).waitFor()
  const entrar = membro.getByRole('article', { name: nome }).getByRole('button', { name: 'Entrar' })
  await entrar.click()
  await membro.getByText('Você foi banido deste servidor.').waitFor()

  await dono.locator('.cabeca-botao').click()
  await dono.getByRole('menuitem', { name: 'Membros banidos' }).click()
  await botao(dono, 'Desbanir').click()
  await dono.getByText(/Ninguém banido/).waitFor()
  expect(await dono.getByText(/^Ban feito/).count()).toBe(0)
  await entrar.click()
  await membro.locator('.mp-row', { hasText: 'Caio' }).waitFor()
  await dono.locator('.mp-row', { hasText: 'Lia' }).waitFor()
  expect(caio.erros).toEqual([])
})
