import { expect, test } from 'vitest'
import { relogio } from '../dev/servico/relogio.ts'
import { abrirComo, mundoDeExemplo } from './murel.ts'

const PASSO_MS = 45_000

test('an hour in the app unlocks an achievement, which plays once and is seen by others', async () => {
  const { ana, lia } = (await mundoDeExemplo()).pessoas
  for (let passou = 0; passou <= 3_600_000; passou += PASSO_MS) {
    await lia.fazer('POST /presence', { roblox: null, squad: null })
    relogio.adiantar(PASSO_MS)
  }
  const config = { tema: 'light' }
  const [dela, outra] = await Promise.all([abrirComo(lia, { config }), abrirComo(ana, { config })])

  const entrada = dela.pagina.getByRole('button', { name: /^Conquistas/ })
  await entrada.getByText('1').click()
  const cinematica = dela.pagina.getByRole('dialog', { name: 'Conquista desbloqueada: Vela Acesa' })
  await cinematica.getByRole('button', { name: 'Continuar' }).click()
  await entrada.getByText('1').waitFor({ state: 'detached' })
  await dela.pagina.locator('.cq').getByRole('button', { name: 'Fechar' }).click()
  await entrada.click()
  await dela.pagina.getByRole('region', { name: 'Desbloqueadas' }).waitFor()
  expect(await cinematica.count()).toBe(0)

  await outra.pagina.locator('.mp-row', { hasText: 'Lia' }).click()
  await outra.pagina.getByRole('dialog', { name: 'Perfil de Lia Monteiro' }).getByText('Vela Acesa').waitFor()
  expect([...dela.erros, ...outra.erros]).toEqual([])
})
