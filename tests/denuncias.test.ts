import { test } from 'vitest'
import { abrirComo, mundoDeExemplo } from './murel.ts'

test('a picture is reported and deleted; staff give a code, still see it, and suspend its author, who is signed out', async () => {
  const { duda, helo } = (await mundoDeExemplo()).pessoas
  const [{ pagina }, autora] = await Promise.all([abrirComo(helo), abrirComo(duda)])
  const clicar = (name: string | RegExp) => pagina.getByRole('button', { name, exact: true }).last().click()
  const legenda = pagina.getByText('terminei o cenário da sessão de sexta').first()
  const linha = pagina.locator('[data-msg-id]', { has: legenda }).first()
  const id = await linha.getAttribute('data-msg-id')
  await linha.hover()
  await linha.getByRole('button', { name: 'Opções da mensagem' }).click()
  await pagina.getByRole('menuitem', { name: 'Denunciar' }).click()
  await pagina.getByLabel('Nudez ou intimidade sem consentimento').check()
  await clicar('Enviar denúncia')
  await pagina.getByText('A equipe do Murel vai analisar com prioridade.').waitFor()
  await clicar('Fechar')
  await duda.fazer(`DELETE /message/${id}`, { room: 'geral', scope: 'everyone' })

  await clicar(/^Descobrir/)
  await pagina.getByRole('tab', { name: 'Denúncias' }).click()
  await pagina.getByLabel('Código do autenticador').fill(helo.codigo())
  await clicar('Confirmar')
  await clicar('Ver anexo: serra-do-dragao.png')
  await pagina.getByRole('img', { name: 'serra-do-dragao.png' }).evaluate((img: HTMLImageElement) => img.decode())
  await clicar('Procedente')
  await pagina.getByLabel('Motivo (fica registrado)').fill('Imagem sem consentimento.')
  await clicar('Confirmar')
  await pagina.getByText('Nenhuma denúncia esperando. Bom sinal.').waitFor()
  await autora.pagina.locator('.room').waitFor({ state: 'detached' })
})
