import { expect, onTestFinished, test } from 'vitest'
import { abrirTorneio } from '../dev/servico/exemplo/agenda.ts'
import { CPF } from '../dev/servico/loja/freguesia.ts'
import { relogio } from '../dev/servico/relogio.ts'
import { abrirComo, mundoDeExemplo } from './murel.ts'

const HORA_MS = 3_600_000

test.each([3, -3])('nothing is late or early on a machine whose clock is %i hours ahead', async (horas) => {
  relogio.adiantar(-horas * HORA_MS)
  onTestFinished(() => relogio.adiantar(horas * HORA_MS))
  const { pessoas, servidores } = await mundoDeExemplo()
  await abrirTorneio(
    servidores.clube,
    { nome: 'Copa Relâmpago', inicio: relogio.agora() + HORA_MS },
    { Sozinha: [pessoas.ana] },
  )
  const { pagina, erros } = await abrirComo(pessoas.ana)
  const botao = (name: string | RegExp) => pagina.getByRole('button', { name })

  await botao(/^Servidor Clube do CS/).click()
  await pagina.getByText('Procurando squad · VALORANT').waitFor()
  await pagina.getByRole('textbox', { name: /^Mensagem/ }).fill('cheguei na hora')
  await pagina.keyboard.press('Enter')
  // It has a menu once the service has it.
  const enviada = pagina.getByRole('article').filter({ hasText: 'cheguei na hora', hasNotText: 'enviando…' })
  await enviada.click({ button: 'right' })
  await pagina.getByRole('menuitem', { name: 'Editar' }).waitFor()
  await pagina.keyboard.press('Escape')

  await botao(/^Campeonatos/).click()
  await pagina
    .getByRole('dialog')
    .getByRole('button', { name: /Copa Relâmpago/ })
    .click()
  await botao('Fazer check-in').click()
  await botao('Desfazer check-in').waitFor()
  await pagina.keyboard.press('Escape')
  await pagina.keyboard.press('Escape')

  await botao(/^Loja/).click()
  await pagina.getByRole('tab', { name: 'Planos' }).click()
  await pagina
    .getByRole('article', { name: 'Zelvo Pro', exact: true })
    .getByRole('button', { name: 'Assinar agora' })
    .click()
  await pagina.getByLabel('CPF').fill(CPF)
  await botao(/^Gerar Pix/).click()
  await pagina
    .getByRole('timer')
    .filter({ hasText: /expira em (30:00|29:)/ })
    .waitFor()
  expect(erros).toEqual([])
})
