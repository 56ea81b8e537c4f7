import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { abrirComo, esperar, mundoDeExemplo } from './murel.ts'
import { faltasDaTela, JANELA_MINIMA } from './olhar.ts'

/** Wide enough for the channel column, which the smallest window lacks. */
const COM_CANAIS = { ...JANELA_MINIMA, width: 800 }

test('chat, servers, call and friends fit the smallest window, have sound roles, and give the focus back', async () => {
  const { pessoas } = await mundoDeExemplo()
  const { pagina } = await abrirComo(pessoas.ana, { config: { tema: 'dark' } })
  await pagina.emulateMedia({ reducedMotion: 'reduce' })
  const botao = (name: string | RegExp) => pagina.getByRole('button', { name, exact: true }).first()
  const focado = (alvo: Locator) => esperar(() => alvo.evaluate((elemento) => elemento.matches(':focus-within')))

  async function olhar(pronto: Locator) {
    await pronto.waitFor()
    expect(await faltasDaTela(pagina), String(pronto)).toEqual([])
  }

  /** Opens a box by keyboard, looks at it once it shows `pronto`, and leaves by Escape. */
  async function visitar(porta: Locator, pronto: Locator, caixa = pagina.getByRole('dialog')) {
    await porta.press('Enter')
    await focado(caixa)
    await olhar(pronto)
    await pagina.keyboard.press('Escape')
    await caixa.waitFor({ state: 'detached' })
    await focado(porta)
  }

  await pagina.setViewportSize(COM_CANAIS)
  await botao('Servidor Clube do CS').click()
  await olhar(pagina.getByRole('article', { name: 'Copa de Duplas' }))
  await visitar(pagina.getByTitle('Sua presença, seu perfil'), botao('Avisar a galera'))
  await visitar(botao('Cargos do servidor'), botao('Salvar cargo'))
  await botao(/^Mutar \(/).click()
  await botao('Resenha').click()
  await botao('Sair da chamada').waitFor()

  await pagina.setViewportSize(JANELA_MINIMA)
  await olhar(pagina.getByText('só você'))
  await visitar(botao('Compartilhar a tela'), botao('Tela inteira'))
  await botao('Ligar a câmera').click()
  await visitar(botao('Tela cheia'), botao('Sair (Esc)'))
  await botao('Sair da chamada').click()
  await botao('Sair da chamada').waitFor({ state: 'detached' })

  const gaveta = pagina.locator('.room-membros')
  await visitar(botao('Mostrar/ocultar membros'), gaveta.getByText('Bia Tanaka'), gaveta)
  await visitar(botao('Excluir histórico'), botao('Cancelar'))
  await visitar(botao('Adicionar um servidor'), botao('Ver convite'))
  await botao('Descobrir servidores').click()
  await olhar(pagina.getByRole('article', { name: 'Fenda Brasil' }))

  await botao('Mensagens diretas').click()
  await botao('Fechar a lista').press('Escape')
  await botao('Fechar a lista').waitFor({ state: 'hidden' })
  await olhar(botao('Aceitar Lia Monteiro'))
})
