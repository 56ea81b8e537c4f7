import { expect, test } from 'vitest'
import type { Morador } from '../dev/servico/exemplo/morador.ts'
import { abrirComTom, TOM } from './comTom.ts'
import { esperar, mundoDeExemplo } from './murel.ts'

async function comTom(morador: Morador, hz: number) {
  const app = await abrirComTom(morador, hz)
  return {
    ...app,
    botao: (name: string) => app.pagina.getByRole('button', { name, exact: true }),
  }
}

test('two people become friends by a tag, write, play a linked video, and talk in a call', async () => {
  const { pessoas } = await mundoDeExemplo()
  const [ju, kaue] = await Promise.all([comTom(pessoas.ju, 440), comTom(pessoas.kaue, 1000)])

  await ju.botao('Mensagens diretas').click()
  await ju.pagina.getByRole('tab', { name: 'Adicionar amigo' }).click()
  await ju.pagina.getByLabel('Etiqueta do amigo').fill((await pessoas.kaue.fazer('GET /amigos'))['etiqueta'])
  await ju.pagina.keyboard.press('Enter')
  await kaue.pagina.getByText('Ju Carvalho te mandou um pedido de amizade.').waitFor()
  await kaue.pagina.getByTitle('Mensagens diretas · 1 pedido de amizade').click()
  await kaue.botao('Aceitar Ju Carvalho').click()

  await ju.pagina.getByRole('tab', { name: 'Todos' }).click()
  await ju.botao('Mandar mensagem para Kauê Lima').click()
  await ju.pagina.locator('.chat textarea').fill('olha isso https://vm.tiktok.com/bom1/')
  await ju.pagina.keyboard.press('Enter')
  const naoLidas = kaue.pagina.getByLabel('1 mensagem não lida')
  await kaue.pagina.locator('.diretas').locator(naoLidas).click()
  await esperar(async () => !(await naoLidas.count()))

  await kaue.botao('Tocar TikTok aqui').click()
  const video = kaue.pagina.frameLocator('[title="Vídeo do TikTok"]').locator('video')
  await esperar(() => video.evaluate((v: HTMLVideoElement) => v.currentTime > 0))

  await ju.botao('Ligar').click()
  await ju.botao('Desligar a chamada').waitFor()
  await kaue.botao('Atender Ju Carvalho').click()
  await ju.botao('Desligar a chamada').waitFor({ state: 'detached' })
  await ju.ouve(1000).toBeCloseTo(TOM, 1)
  await kaue.ouve(440).toBeCloseTo(TOM, 1)
  expect([...ju.erros, ...kaue.erros]).toEqual([])
})

test('a direct call becomes a group of three, and nobody is lost on the way', async () => {
  const { pessoas } = await mundoDeExemplo()
  const [ana, bia, caio] = await Promise.all([
    comTom(pessoas.ana, 440),
    comTom(pessoas.bia, 1000),
    comTom(pessoas.caio, 1500),
  ])
  await ana.botao('Mensagens diretas').click()
  await ana.pagina.getByRole('tab', { name: 'Todos' }).click()
  await ana.botao('Ligar para Bia Tanaka').click()
  await bia.botao('Atender Ana Ribeiro').click()
  await ana.pagina.getByText('2 na call').waitFor()
  await ana.ouve(1000).toBeCloseTo(TOM, 1)
  await bia.botao('Mutar microfone').click()

  await ana.botao('Chamar um amigo para a ligação').click()
  await ana.pagina.getByLabel('Escolher Caio Moraes').check()
  await ana.botao('Chamar').click()
  await caio.botao('Atender Ana Ribeiro').click()
  for (const { pagina } of [ana, bia]) await pagina.getByText('3 na call').waitFor()
  for (const { ouve } of [ana, bia]) await ouve(1500).toBeCloseTo(TOM, 1)
  await caio.ouve(440).toBeCloseTo(TOM, 1)
  await caio.ouve(1000).toBeLessThan(0.01)
  await bia.botao('Desmutar microfone').click()
  for (const { ouve } of [ana, caio]) await ouve(1000).toBeCloseTo(TOM, 1)
  expect([...ana.erros, ...bia.erros, ...caio.erros]).toEqual([])
})
