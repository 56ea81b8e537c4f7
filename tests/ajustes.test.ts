import { expect, test } from 'vitest'
import { abrirComo, esperar, mundoDeExemplo } from './murel.ts'

test('a game switch is stored, placing ends with its tab, and with the tray off closing quits', async () => {
  const { pessoas } = await mundoDeExemplo()
  const { murel, pagina, erros } = await abrirComo(pessoas.ana, { config: { tema: 'dark' } })
  const clicar = (name: string) => pagina.getByRole('button', { name, exact: true }).last().click()
  const virar = (name: string) => pagina.getByRole('switch', { name, exact: true }).click()
  const sobreOJogo = () => murel.main(({ janelaCom }) => janelaCom('overlay.html')?.isVisible())

  await pagina.getByRole('button', { name: 'Configurações' }).first().click()
  await clicar('Jogos')
  await virar('Mostrar a sobreposição')
  expect(await pagina.evaluate(() => window.murelApp.sobreposicao.prefs())).toMatchObject({ ativa: false })
  await clicar('Posicionar sobreposição')
  await pagina.getByRole('button', { name: 'Concluir posição' }).waitFor()
  await esperar(sobreOJogo)

  await clicar('Windows')
  await esperar(async () => !(await sobreOJogo()))
  await virar('Continuar na bandeja')
  expect(await pagina.evaluate(() => window.murelApp.lerSistema())).toMatchObject({ fecharParaBandeja: false })
  expect(erros).toEqual([])
  // The page's save knows nothing of what was just set, nor the other way round.
  await clicar('Aparência do app')
  await clicar('Ouro')
  expect(await pagina.evaluate(() => window.murelApp.loadConfig())).toMatchObject({
    name: pessoas.ana.id,
    icone: 'ouro',
    sobreposicao: { ativa: false },
    fecharParaBandeja: false,
  })
  await murel.main(({ janelaCom }) => janelaCom()?.close())
  expect(await murel.fim).toBe(0)
})
