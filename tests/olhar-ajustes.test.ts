import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { abrirComo, esperar, mundoDeExemplo } from './murel.ts'
import { faltasDaTela, JANELA_MINIMA } from './olhar.ts'

/** Each tab, and a text that it shows once it has loaded. */
const AJUSTES = {
  Perfil: 'Ranks em destaque',
  Segurança: 'Excluir conta',
  Conexões: 'Spotify',
  'Aparência do app': 'Gótico',
  Áudio: 'Microfone',
  Vídeo: 'Vídeo',
  Jogos: 'Roblox',
  Windows: 'Windows',
  Sobre: 'Versão',
}

const LOJA = { Efeitos: 'Kitsune-bi', Nomes: 'Pacotes', Servidor: 'Impulsos ativos', Planos: 'Lado a lado' }

/** A shortcut's "Limpar" is named for what it takes away, since there are several. */
const LIMPAR_ATALHO = /^label-content-name-mismatch: .*atalho/

test('settings, shop, agenda and pet fit the smallest window and have sound roles', async () => {
  const { pessoas } = await mundoDeExemplo()
  const { pagina } = await abrirComo(pessoas.ana, { config: { tema: 'dark' } })
  await pagina.emulateMedia({ reducedMotion: 'reduce' })
  const botao = (name: string | RegExp) => pagina.getByRole('button', { name, exact: true }).first()
  const caixa = pagina.getByRole('dialog')

  async function olhar(dentro: Locator, texto: string) {
    await dentro.getByText(texto).filter({ visible: true }).first().waitFor()
    await pagina.setViewportSize(JANELA_MINIMA)
    const faltas = await faltasDaTela(pagina)
    expect(
      faltas.filter((falta) => !LIMPAR_ATALHO.test(falta)),
      texto,
    ).toEqual([])
  }

  async function fechar() {
    await esperar(() => caixa.evaluate((elemento) => elemento.matches(':focus-within')))
    await pagina.keyboard.press('Escape')
    await caixa.waitFor({ state: 'detached' })
  }

  /** The smallest window has no channel column. */
  async function pelaColuna(porta: Locator) {
    await pagina.setViewportSize({ ...JANELA_MINIMA, width: 800 })
    await porta.press('Enter')
  }

  await botao('Servidor Clube do CS').click()
  await pelaColuna(botao(/^Clube do CS/))
  await pagina.getByRole('menuitem', { name: 'Mascote do servidor' }).press('Enter')
  await olhar(caixa, 'Criar mascote')
  await fechar()

  await pelaColuna(botao(/^Eventos/))
  await olhar(caixa, 'Inhouse do clube')
  await fechar()

  await pelaColuna(botao(/^Campeonatos/))
  await caixa.getByRole('button', { name: 'Copa de Duplas' }).press('Enter')
  await olhar(caixa, 'Smoke na Janela')
  await fechar()

  await botao('Configurações').press('Enter')
  for (const [aba, texto] of Object.entries(AJUSTES)) {
    await caixa.getByRole('navigation').getByRole('button', { name: aba }).press('Enter')
    await olhar(pagina.locator('.cfg-painel > :not(header)'), texto)
  }
  await fechar()

  await botao(/^Loja/).press('Enter')
  for (const [name, texto] of Object.entries(LOJA)) {
    await pagina.getByRole('tab', { name }).click()
    await olhar(pagina.getByRole('tabpanel', { name }), texto)
  }
  await botao('Assinar agora').press('Enter')
  await olhar(caixa, 'Gerar Pix')
  await fechar()
})
