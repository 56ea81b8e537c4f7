import type { Page } from 'playwright-core'

/** Takes a source from the picker to the air, in a call. */
export async function compartilhar(pagina: Page, fonte: string, { comSom = false } = {}) {
  const botao = (name: string) => pagina.getByRole('button', { name, exact: true })
  await botao('Compartilhar a tela').click()
  await botao(fonte).click()
  await pagina.getByRole('radio', { name: /^30 FPS/ }).check()
  await pagina.getByRole('checkbox', { name: /áudio do computador/ }).setChecked(comSom)
  await botao('Compartilhar').click()
  await botao('Ir ao vivo').click()
}
