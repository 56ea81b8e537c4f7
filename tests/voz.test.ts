import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import type { Morador } from '../dev/servico/exemplo/morador.ts'
import { abrirComTom, TOM } from './comTom.ts'
import { botao } from './gestos.ts'
import { mundoDeExemplo } from './murel.ts'

const SILENCIO = 0.01
const CTRL_SHIFT_M = '17 16 77'

async function comTom(morador: Morador, hz: number) {
  const app = await abrirComTom(morador, hz, { MUREL_COMO_WINDOWS: '1' })
  return {
    ...app,
    entrar: (sala: string) => app.pagina.locator(`[data-voice-channel=${sala}] button`).first().click(),
    /** Holds keys on the machine's keyboard, which the page's own events never see. */
    segurar: (teclas: string) => writeFileSync(join(app.murel.dados, 'teclado'), teclas),
  }
}

test('two people hear each other, mute by a shortcut, and follow a move there and back', async () => {
  const { pessoas } = await mundoDeExemplo()
  const [ana, bia] = await Promise.all([comTom(pessoas.ana, 440), comTom(pessoas.bia, 1000)])
  await Promise.all([ana.entrar('musica'), bia.entrar('musica')])
  await ana.ouve(1000).toBeCloseTo(TOM, 1)
  await bia.ouve(440).toBeCloseTo(TOM, 1)
  await ana.ouve(440).toBeLessThan(SILENCIO)
  await bia.pagina.locator(`[data-voice-user="${pessoas.ana.id}"][data-speaking]`).waitFor()

  ana.segurar(CTRL_SHIFT_M)
  await bia.ouve(440).toBeLessThan(SILENCIO)
  ana.segurar('')
  await ana.pagina.getByRole('button', { name: 'Desmutar microfone' }).click()
  await bia.ouve(440).toBeCloseTo(TOM, 1)

  await pessoas.helo.fazer('POST /moderate/move', { target: pessoas.bia.id, room: 'musica', destination: 'papo' })
  await bia.pagina.getByText('Você foi movido').hover()
  await ana.ouve(1000).toBeLessThan(SILENCIO)
  await bia.pagina.getByRole('button', { name: /^Voltar para/ }).click()
  await ana.ouve(1000).toBeCloseTo(TOM, 1)
  expect([...ana.erros, ...bia.erros]).toEqual([])
})

test('the others notice nothing of an audio setting that changes in a call', async () => {
  const { pessoas } = await mundoDeExemplo()
  const [ana, bia] = await Promise.all([comTom(pessoas.ana, 440), comTom(pessoas.bia, 1000)])
  await Promise.all([ana.entrar('musica'), bia.entrar('musica')])
  await bia.ouve(440).toBeCloseTo(TOM, 1)
  // A busy machine drops a tone now and then, but never a publication, which the row would tell at once.
  const sinais = await bia.pagina.locator(`[data-voice-user="${pessoas.ana.id}"]`).evaluateHandle((linha) => {
    const vistos: (string | null)[] = []
    const olhar = () => vistos.push(...[...linha.querySelectorAll('[role=img][title]')].map((sinal) => sinal.ariaLabel))
    new MutationObserver(olhar).observe(linha, { childList: true, subtree: true })
    return vistos
  })

  await botao(ana.pagina, 'Configurações').first().click()
  await botao(ana.pagina, 'Áudio').click()
  await ana.pagina.getByRole('switch', { name: /^Suavizar ruído/ }).click()
  const limiar = ana.pagina.getByLabel(/^Volume mínimo/)
  await limiar.scrollIntoViewIfNeeded()
  const { x = 0, y = 0, width = 0, height = 0 } = (await limiar.boundingBox()) ?? {}
  await ana.pagina.mouse.move(x + width / 2, y + height / 2)
  await ana.pagina.mouse.down()
  for (const parte of [0.9, 0.1, 0.6]) await ana.pagina.mouse.move(x + width * parte, y + height / 2, { steps: 20 })
  await ana.pagina.mouse.up()
  await ana.pagina.getByLabel('Cancelamento de ruído').selectOption('strong')
  await ana.pagina.getByLabel('Cancelamento de ruído').selectOption('off')
  await ana.pagina.getByLabel('Microfone', { exact: true }).selectOption({ index: 2 })

  await bia.ouve(440).toBeCloseTo(TOM, 1)
  expect(await sinais.jsonValue()).toEqual([])
  expect([...ana.erros, ...bia.erros]).toEqual([])
})
