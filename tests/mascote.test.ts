import { readFile } from 'node:fs/promises'
import { expect, test } from 'vitest'
import { escutar } from '../dev/midia/ensaio/ouvido.ts'
import { adiantarAte } from '../dev/servico/exemplo/mascote.ts'
import { criarMorador } from '../dev/servico/exemplo/morador.ts'
import { abrirComo, mundoDeExemplo } from './murel.ts'

/** The clip is a tone of amplitude 0.47 at 2000 Hz; the pet has half of the effects' usual volume. */
const CLIPE = new URL('../dev/fora/sons/tom-25.mp3', import.meta.url)
const NIVEL = 0.47 * 0.2

test('a pet is made, greets a newcomer, answers a keyword and speaks its notice in the call', async () => {
  const { servico, pessoas } = await mundoDeExemplo({ gravador: () => readFile(CLIPE) })
  const { pagina, erros } = await abrirComo(pessoas.helo, { config: { tema: 'light' } })
  const botao = (name: string | RegExp) => pagina.getByRole('button', { name, exact: true })
  const doMascote = (hasText: string) => pagina.locator('.message', { hasText }).filter({ hasText: 'BreuBOT' })

  await botao('Menu do servidor oficial do Murel').click()
  await pagina.getByRole('menuitem', { name: 'Mascote do servidor' }).click()
  await pagina.getByLabel('Nome', { exact: true }).fill('Breu')
  await pagina.getByLabel('Palavra-chave 1').fill('regras')
  await pagina.getByLabel('Resposta 1', { exact: true }).fill('Sem spoiler.')
  await pagina.getByLabel('Falar com quem está na call').check()
  await pagina.getByLabel('Horário do aviso 1').fill('04:44')
  await botao('Criar mascote').click()
  await pagina.getByText('Breu está na tolva.').waitFor()
  await pagina.keyboard.press('Escape')
  await pagina.locator('.mp-mascote', { hasText: 'Breu' }).waitFor()

  criarMorador(servico, 'Nina')
  await doMascote('Miau, Nina!').waitFor()
  await pagina.getByRole('textbox', { name: 'Mensagem em geral' }).fill('!regras')
  await pagina.keyboard.press('Enter')
  await doMascote('Sem spoiler.').waitFor()

  await botao(/^Mutar \(/).click()
  const ouvir = await escutar(pagina)
  await pagina.locator('[data-voice-channel=musica] button').first().click()
  await pagina.locator('.controles').waitFor()
  adiantarAte('04:44')
  await pagina.evaluate(() => window.dispatchEvent(new Event('murel:presence-refresh')))
  await expect.poll(() => ouvir(2000)).toBeCloseTo(NIVEL, 2)
  expect(erros).toEqual([])
})
