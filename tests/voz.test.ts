import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { microfoneComTom } from '../dev/midia/ensaio/microfone.ts'
import { escutar } from '../dev/midia/ensaio/ouvido.ts'
import type { Morador } from '../dev/servico/exemplo/morador.ts'
import { abrirComo, mundoDeExemplo, pastaNova } from './murel.ts'

const ESPERA = { timeout: 30_000 }
/** A microphone's tone of 0.25, after the limiter's make-up gain. */
const TOM = 0.35
const SILENCIO = 0.01
const CTRL_SHIFT_M = '17 16 77'

/** An app whose microphone hums one tone, which no treatment takes for noise. */
async function comTom(morador: Morador, hz: number) {
  const { pagina, murel, erros } = await abrirComo(morador, {
    env: { ...microfoneComTom(pastaNova(), hz), MUREL_COMO_WINDOWS: '1' },
    config: { tema: 'dark', prefsVersion: 4, audio: { noise: 'off', echo: false, gain: false } },
  })
  const ouvir = await escutar(pagina)
  return {
    pagina,
    erros,
    ouve: (tom: number) => expect.poll(() => ouvir(tom), ESPERA),
    entrar: (sala: string) => pagina.locator(`[data-voice-channel=${sala}] button`).first().click(),
    /** Holds keys on the machine's keyboard, which the page's own events never see. */
    segurar: (teclas: string) => writeFileSync(join(murel.dados, 'teclado'), teclas),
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
