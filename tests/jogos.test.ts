import { globSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { EXPERIENCIAS } from '../dev/fora/roblox.ts'
import { abrirRoblox } from '../dev/jogos/roblox/index.ts'
import { abrirValorant } from '../dev/jogos/valorant/index.ts'
import { abrirComo, esperar, mundoDeExemplo, pastaNova } from './murel.ts'

test('friends see each other’s games: a Roblox server is joined, a Valorant rank arrives, and the day tells of it', async () => {
  const { servico, pessoas } = await mundoDeExemplo()
  const [daAna, daBia] = [pastaNova(), pastaNova()]
  servico.pecas.jogos.guardar(pessoas.ana.id, { valorant: { riotId: 'ana#BR1' } })
  const valorant = await abrirValorant(daAna, 'ana#BR1')
  onTestFinished(valorant.fechar)
  const jobId = abrirRoblox(daBia).entrar(EXPERIENCIAS[0])

  const opcoes = { config: { tema: 'dark' }, env: { MUREL_COMO_WINDOWS: '1' } }
  const [ana, bia] = await Promise.all([
    abrirComo(pessoas.ana, { ...opcoes, dados: daAna }),
    abrirComo(pessoas.bia, { ...opcoes, dados: daBia }),
  ])
  for (const { pagina } of [ana, bia]) {
    await pagina.getByRole('button', { name: /^Minha partida/ }).click()
    await pagina.getByRole('tab', { name: 'Jogando agora' }).click()
  }

  const noRoblox = ana.pagina.getByRole('region', { name: 'Roblox' })
  await noRoblox.getByText('Jogando Torre das Nuvens no Roblox').waitFor()
  await noRoblox.getByRole('button', { name: 'Entrar no servidor' }).click()
  expect(await esperar(() => ana.murel.main(({ abertosNoNavegador }) => abertosNoNavegador[0]))).toBe(
    `roblox://experiences/start?placeId=${EXPERIENCIAS[0].placeId}&gameInstanceId=${jobId}`,
  )
  expect(
    await bia.pagina.evaluate(async () => {
      await window.murelApp.gravarPrefsJogos({ robloxCompartilhar: false })
      return window.murelApp.jogoDetectado()
    }),
  ).toMatchObject({ id: 'roblox', roblox: { jobId: null, privado: true, nome: 'Torre das Nuvens' } })

  await bia.pagina.getByRole('region', { name: 'VALORANT' }).getByRole('button', { name: /Ana/ }).click()
  await bia.pagina.getByRole('dialog').getByText('Platina 2').first().waitFor()

  await ana.pagina.getByRole('button', { name: 'Seu perfil e o que jogar hoje' }).click()
  await ana.pagina.getByRole('tab', { name: 'Últimos 30 dias' }).click()
  await ana.pagina
    .getByRole('listitem')
    .filter({ hasText: /VALORANT.*hoje/ })
    .waitFor()

  const naPagina = await ana.pagina.evaluate(() => window.murelApp.valorantLocal())
  const arquivos = globSync('*.json', { cwd: daAna }).map((nome) => readFileSync(join(daAna, nome), 'utf8'))
  const visto = [JSON.stringify(naPagina), ana.murel.saida(), ...arquivos].join()
  expect(valorant.segredos.filter((segredo) => visto.includes(segredo))).toEqual([])
  expect([...ana.erros, ...bia.erros]).toEqual([])
})
