import { expect, onTestFinished, test } from 'vitest'
import { abrirFigurantes } from '../dev/midia/ensaio/figurantes.ts'
import { abrirComo, mundoDeExemplo } from './murel.ts'

test('a moderator silences and disconnects somebody from the members panel', async () => {
  const { pessoas, servidores } = await mundoDeExemplo()
  const sala = servidores.clube.voz('Resenha')
  const [{ pagina, erros }, figurantes] = await Promise.all([abrirComo(pessoas.ana), abrirFigurantes()])
  onTestFinished(figurantes.fechar)
  await pagina.getByRole('button', { name: 'Servidor Clube do CS' }).click()
  await pagina.locator(`[data-voice-channel="${sala}"] button`).first().click()
  const igor = await figurantes.entrar(pessoas.igor, sala, { tom: 440 })

  const linha = pagina.locator('.mp-row', { hasText: 'Igor' })
  await linha.locator('[data-speaking]').waitFor()
  await linha.press('Shift+F10')
  await pagina.getByRole('switch', { name: 'Silenciar voz no servidor' }).press('Space')
  await pagina.getByRole('switch', { name: 'Silenciar voz no servidor', checked: true, disabled: true }).waitFor()
  await linha.locator('[data-speaking]').waitFor({ state: 'detached' })

  // He shares no sound, so the next entry is the one that disconnects; it takes two presses.
  for (const tecla of ['ArrowDown', 'Enter', 'Enter']) await pagina.keyboard.press(tecla)
  await expect.poll(() => igor.sala.evaluate(({ state }) => state)).toBe('disconnected')
  expect(erros).toEqual([])
})
