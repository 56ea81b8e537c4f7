// The only test that may open the receiver's port, which is fixed.
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { abrirCs2, instalarSteam, mostrarJanela } from '../dev/jogos/cs2/index.ts'
import { inventarPartida, totaisDe } from '../dev/jogos/cs2/partida.ts'
import { NO_MENU, postsDa } from '../dev/jogos/cs2/posts.ts'
import { abrirComo, esperar, mundoDeExemplo } from './murel.ts'

test('a match is accepted, followed to its verdict, and read beside the past ones', async () => {
  const { pessoas } = await mundoDeExemplo()
  const { murel, pagina, erros } = await abrirComo(pessoas.ana, {
    config: { tema: 'dark' },
    env: { MUREL_COMO_WINDOWS: '1' },
  })
  const { dados } = murel
  const clicar = (name: string | RegExp) => pagina.getByRole('button', { name }).first().click()
  const ver = (texto: string) => pagina.getByText(texto).first().waitFor()
  const aceite = () => pagina.evaluate(() => window.murelApp.cs2Status())
  const ocioso = (segundos: number) =>
    murel.main(({ powerMonitor }, ocioso) => void Object.assign(powerMonitor, { ocioso }), segundos)

  await clicar(/^Minha partida/)
  await ver('Não achei a instalação do CS2')
  await pagina.locator('.jogo').getByRole('button', { name: 'Fechar' }).click()
  const cfg = instalarSteam(dados)
  await clicar(/^Minha partida/)
  await clicar('Ativar tempo real')
  await ver('Tempo real ligado.')

  // A game that runs keeps the key that it started with.
  const antigo = abrirCs2(cfg)
  await antigo.postar(NO_MENU)
  await pagina.evaluate(() => Promise.all([window.murelApp.cs2InstalarAoVivo(), window.murelApp.cs2InstalarAoVivo()]))
  await antigo.postar(NO_MENU)
  await clicar('Ativar de novo')
  await ver('Tempo real ligado.')
  const jogo = abrirCs2(cfg)

  await ocioso(300)
  mostrarJanela(dados, 'partida achada')
  await pagina.evaluate(() => window.murelApp.cs2AutoAceitar({ aceitar: true, soPresente: true }))
  await esperar(async () => (await aceite()).state === 'paused')
  await ocioso(299)
  await esperar(async () => (await aceite()).state === 'sent')
  expect((await aceite()).count).toBe(1)

  for (const partida of [inventarPartida(1), inventarPartida(2)]) {
    for (const post of [...postsDa(partida), NO_MENU]) await jogo.postar(post)
    const { abates, cabecas, mortes, assistencias, meu, deles } = totaisDe(partida.rounds)
    const rounds = meu + deles
    const somas = pagina.getByRole('region', { name: 'Nesta partida' })
    for (const texto of [
      `${abates}/${mortes}/${assistencias}`,
      `${cabecas} de ${abates}`,
      `${rounds - mortes} de ${rounds} rounds`,
    ]) {
      await somas.getByText(texto, { exact: true }).waitFor()
    }
    await ver('Como foi a partida')
    expect(await somas.innerText()).not.toMatch(/dano/i)
    const fita = await pagina.locator('.cs-vivo-fita li').evaluateAll((marcas) => marcas.map((m) => m.dataset['meu']))
    expect(fita).toEqual(partida.rounds.map(({ venceu }) => String(venceu)))
  }

  await pagina.getByRole('tab', { name: 'Perfil' }).click()
  await clicar(/^nuke/)
  await ver('Alguém desta partida foi banido depois')

  const { cs2GsiToken } = JSON.parse(readFileSync(join(dados, 'murel-config.json'), 'utf8'))
  expect(cs2GsiToken).toMatch(/^[0-9a-f]{32}$/)
  const naPagina = await pagina.evaluate(() => Promise.all([window.murelApp.loadConfig(), window.murelApp.cs2AoVivo()]))
  expect(JSON.stringify(naPagina) + murel.saida()).not.toContain(cs2GsiToken)
  expect(erros).toEqual([])
})
