import { expect } from 'vitest'
import { abrirRobrun } from '../dev/jogos/robrun/index.ts'
import { abrirComo, mundoDeExemplo, pastaNova, testNaCasca } from './murel.ts'

testNaCasca('an evening is counted with the screen closed; panel, screen and service agree', async () => {
  const { servico, pessoas } = await mundoDeExemplo()
  const dados = pastaNova()
  const jogo = abrirRobrun({ dados, janela: { x: 100, y: 80, width: 1600, height: 900 } })
  const { murel, pagina, erros } = await abrirComo(pessoas.ana, {
    dados,
    config: { tema: 'dark' },
    env: { MUREL_COMO_WINDOWS: '1' },
  })
  const painel = await murel.pagina('painel-robrun.html')
  const janela = () =>
    murel.main(({ janelaCom }) => {
      const sobre = janelaCom('painel-robrun.html')
      return { ...sobre?.getBounds(), visivel: sobre?.isVisible() }
    })
  const contador = () => pagina.evaluate(() => window.murelApp.robrunAuto.estado())
  async function vender(valor: number, naMao: number) {
    jogo.vender(valor)
    await expect.poll(contador).toMatchObject({ corrida: { dinheiro: naMao } })
  }
  expect(await janela()).toMatchObject({ visivel: true, x: 1560, y: 32, width: 336 })

  // A run whose answer is lost counts all the same, and once.
  servico.perder('POST /jogos/robrun/contador')
  jogo.irParaACidade()
  await vender(12_500, 12_500)
  await vender(3840, 16_340)
  // The way back is quicker than the reading.
  jogo.vender(976)
  jogo.irParaOMotel()
  await painel.getByText('$ 17.316').waitFor()

  jogo.apagarAvisos()
  jogo.irParaACidade()
  jogo.morrer()
  await painel.getByText('Última run: abatido (0K)').waitFor()

  // A tap hides the panel; in the other mode it shows for as long as the key is held.
  jogo.segurarTecla()
  await expect.poll(janela).toMatchObject({ visivel: false })
  await pagina.evaluate(() => window.murelApp.painelRobrun.mudar({ modo: 'segurar' }))
  await expect.poll(janela).toMatchObject({ visivel: true })
  jogo.soltarTecla()
  await expect.poll(janela).toMatchObject({ visivel: false })

  jogo.irParaACidade()
  await vender(2500, 2500)
  jogo.fechar()

  await pagina.getByRole('button', { name: /^Minha partida/ }).click()
  await pagina.getByRole('tab', { name: 'ROB RUN' }).click()
  await pagina.getByText('jogo fechado com $ 2.500', { exact: true }).waitFor()
  await pagina.getByRole('heading', { name: '$ 17.316' }).waitFor()
  expect(await pessoas.ana.fazer('GET /jogos/robrun/painel')).toMatchObject({
    dinheiro: 17_316,
    saques: 1,
    mortes: 1,
    partidas: 3,
  })
  expect(erros).toEqual([expect.stringContaining('/jogos/robrun/contador')])
})
