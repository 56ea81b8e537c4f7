// The only test that may open the game's port, which is fixed.
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { expect, onTestFinished } from 'vitest'
import { abrirFora } from '../dev/fora/index.ts'
import { abrirLol, vincularRiot } from '../dev/jogos/lol/index.ts'
import { abrirComo, mundoDeExemplo, pastaNova, testNaCasca } from './murel.ts'

testNaCasca('a match from the lobby to its analysis, followed by a friend', async () => {
  const [{ servico, pessoas }, fora] = await Promise.all([mundoDeExemplo(), abrirFora()])
  const { banco } = servico.pecas
  const dados = pastaNova()
  const lol = await abrirLol({ dados, banco, riotId: vincularRiot(banco, pessoas.ana.id, 'Ana#BR1') })
  onTestFinished(async () => void (await Promise.all([lol.fechar(), fora.fechar()])))
  const { estado, senha } = lol.cliente
  const [{ murel, pagina, erros }, bia] = await Promise.all([
    abrirComo(pessoas.ana, {
      dados,
      config: { tema: 'dark', lolPath: lol.pasta },
      env: { MUREL_FORA: fora.endereco, MUREL_COMO_WINDOWS: '1' },
    }),
    abrirComo(pessoas.bia, { config: { tema: 'dark' }, env: { MUREL_FORA: fora.endereco } }),
  ])
  for (const uma of [pagina, bia.pagina]) {
    await uma.locator('[data-voice-channel=musica] button').first().click()
    await uma.getByRole('button', { name: /^Minha partida/ }).click()
    await uma.getByRole('tab', { name: /^League/ }).click()
  }
  const clicar = (name: string) => pagina.getByRole('button', { name, exact: true }).click()
  const ver = (texto: string) => pagina.getByText(texto).first().waitFor()
  const ocioso = (segundos: number) =>
    murel.main(({ powerMonitor }, ocioso) => void Object.assign(powerMonitor, { ocioso }), segundos)

  // The queue: nobody accepts for somebody who is away.
  await ocioso(300)
  estado.fase = 'ReadyCheck'
  await pagina.evaluate(() => window.murelApp.lolAutoAceitar({ aceitar: true, soPresente: true }))
  await murel.disse('nao aceitei')
  expect(estado.aceites).toBe(0)
  await ocioso(299)
  await murel.disse('partida aceita automaticamente')

  // Champion select, and an import into full pages.
  Object.assign(estado, { fase: 'ChampSelect', travados: 10 })
  await ver('Sua build · contra Syndra')
  await clicar('Importar runas')
  await clicar('Substituir a página atual')
  await clicar('Importar itens')
  await Promise.all([ver('Página de runas criada no cliente.'), ver('Conjunto de itens salvo')])
  expect([estado.paginas.at(-1)?.name, estado.conjuntos.itemSets.at(-1)?.title]).toEqual([
    'Murel · Ahri',
    'Murel · Ahri',
  ])
  await pagina.locator('.jogo').getByRole('button', { name: 'Fechar' }).click()

  // The match opens its screen, and the friend's.
  await lol.comecar(() => 1130)
  await ver('Ninguém tem Ferimentos Graves')
  await bia.pagina.getByText(`Time de ${pessoas.ana.nome}`).waitFor()
  await bia.pagina.getByText('Jogando de Ahri — Ranqueada Solo/Duo').first().waitFor()
  expect(fora.pedidos).toContain('/cdn/img/champion/loading/Ahri_0.jpg')

  // Tab, then edit mode.
  const janela = (largura = 0) =>
    murel.main(({ janelaCom }, largura) => {
      const painel = janelaCom('painel-lol.html')
      if (largura) painel?.esticar(largura)
      return {
        ...painel?.getBounds(),
        visivel: painel?.isVisible(),
        zoom: [janelaCom(), painel].map((uma) => uma?.webContents.getZoomFactor()),
      }
    }, largura)
  lol.segurarTab()
  const painel = await murel.pagina('painel-lol.html')
  await painel.getByText('18:50').waitFor()
  expect(await janela(400)).toMatchObject({ visivel: true, x: 650, y: 38, width: 620 })
  lol.soltarTab()
  await expect.poll(() => janela()).toMatchObject({ visivel: false })
  await pagina.evaluate(() => window.murelApp.painelLol.posicionar(true))
  await painel.getByRole('button', { name: 'Aumentar' }).click()
  await painel.getByText('110%').waitFor()
  expect(await janela(2000)).toMatchObject({ visivel: true, width: 960, zoom: [1, 1.1] })
  await painel.getByRole('button', { name: 'Pronto' }).press('Enter')
  await expect.poll(() => janela()).toMatchObject({ visivel: false })
  expect(await pagina.evaluate(() => window.murelApp.painelLol.prefs())).toMatchObject({ escala: 1.1, largura: 960 })

  // The end: the analysis opens by itself.
  await pagina.locator('.jogo').getByRole('button', { name: 'Fechar' }).click()
  await lol.acabar()
  lol.publicar()
  await bia.pagina.getByText('Nenhuma partida agora.').waitFor()
  await ver('Vitória · Ahri')
  await clicar('Histórico')
  await ver('Suas partidas analisadas')
  expect(JSON.parse(await readFile(join(dados, 'painel-lol-diagnostico.log'), 'utf8'))).toHaveProperty('fim')
  expect(murel.saida()).not.toContain(senha)
  expect([...erros, ...bia.erros]).toEqual([])
})
