import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Locator } from 'playwright-core'
import { decodeQR } from 'qr/decode.js'
import { expect, test } from 'vitest'
import { CPF, noBanco } from '../dev/servico/loja/freguesia.ts'
import { abrirComo, mundoDeExemplo } from './murel.ts'

/** Reads the picture as a bank's app would. */
async function lerQr(imagem: Locator): Promise<string> {
  const { lado, pontos } = await imagem.evaluate(async (img: HTMLImageElement) => {
    await img.decode()
    const lado = img.naturalWidth
    const ctx = new OffscreenCanvas(lado, lado).getContext('2d')
    ctx?.drawImage(img, 0, 0)
    return { lado, pontos: ctx?.getImageData(0, 0, lado, lado).data.join() ?? '' }
  })
  return decodeQR({ width: lado, height: lado, data: Uint8Array.from(pontos.split(','), Number) })
}

function arquivosCom(texto: string, pasta: string): string[] {
  const arquivos = readdirSync(pasta, { recursive: true, withFileTypes: true }).filter((achado) => achado.isFile())
  return arquivos
    .map(({ parentPath, name }) => join(parentPath, name))
    .filter((arquivo) => {
      try {
        return readFileSync(arquivo).includes(texto)
      } catch {
        // The running browser's files come and go.
        return false
      }
    })
}

test('a year of the group plan is paid by the Pix on the screen, and given to two friends, who have it', async () => {
  const { servico, pessoas } = await mundoDeExemplo()
  const { pagina, murel, erros } = await abrirComo(pessoas.ana)
  const botao = (name: string | RegExp) => pagina.getByRole('button', { name })
  const plano = pagina.getByRole('article', { name: 'Zelvo Pro', exact: true })

  await botao(/^Loja/).click()
  await pagina.getByRole('tab', { name: 'Planos' }).click()
  await plano.getByRole('button', { name: 'Assinar agora' }).click()
  await botao(/^Anual/).click()
  await pagina.getByLabel('CPF').fill(CPF)
  await botao(/^Gerar Pix de R\$\s899,90$/).press('Enter')
  expect(await noBanco(servico, await lerQr(pagina.getByAltText(/^QR Code do Pix de R\$\s899,90/)))).toBe(200)
  await pagina.getByText('O Zelvo Pro está ligado.').waitFor()
  await pagina.keyboard.press('Enter')
  await plano.getByRole('button', { name: 'Plano ativo', disabled: true }).and(pagina.locator(':focus')).waitFor()

  for (const { id, nome } of [pessoas.bia, pessoas.caio]) {
    await pagina.getByLabel('Amigo para o seu Zelvo').selectOption(id)
    await botao('Adicionar ao Zelvo').press('Enter')
    await botao(`Remover ${nome} do Zelvo`).waitFor()
  }
  const { assinatura } = await pessoas.caio.fazer('GET /loja/estado')
  expect(assinatura).toMatchObject({ plano: 'zelvo-pro', viaZelvoDe: pessoas.ana.nome })
  const { users } = await pessoas.bia.fazer('GET /presence')
  for (const { id } of [pessoas.ana, pessoas.bia]) {
    expect(users).toContainEqual(expect.objectContaining({ name: id, plano: 'zelvo-pro' }))
  }
  expect(murel.saida()).not.toContain(CPF)
  expect(arquivosCom(CPF, murel.dados)).toEqual([])
  expect(erros).toEqual([])
})
