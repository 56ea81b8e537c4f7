import { expect } from 'vitest'
import { microfoneComTom } from '../dev/midia/ensaio/microfone.ts'
import { escutar } from '../dev/midia/ensaio/ouvido.ts'
import type { Morador } from '../dev/servico/exemplo/morador.ts'
import { abrirComo, pastaNova } from './murel.ts'

/** A microphone's tone of 0.25, after the limiter's make-up gain. */
export const TOM = 0.35

/** No treatment takes a tone for noise, and the theme is cheap to draw. */
export const SEM_TRATAMENTO = { tema: 'dark', prefsVersion: 4, audio: { noise: 'off', echo: false, gain: false } }

/** An app whose microphone hums one tone. `ouve` is how loud it plays another. */
export async function abrirComTom(morador: Morador, hz: number, env: Record<string, string> = {}) {
  const app = await abrirComo(morador, {
    env: { ...microfoneComTom(pastaNova(), hz), ...env },
    config: SEM_TRATAMENTO,
  })
  const ouvir = await escutar(app.pagina)
  return {
    ...app,
    ouve: (tom: number): ReturnType<typeof expect.poll<number>> => expect.poll(() => ouvir(tom)),
  }
}
