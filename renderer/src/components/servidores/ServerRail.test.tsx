import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { noServidor } from '../../teste/servidor.ts'
import { mostrar } from '../../teste/tela.tsx'
import { ServerRail } from './ServerRail.tsx'

test('the rail marks the one place where the user is', async () => {
  const { escopo } = await noServidor({})
  await mostrar(escopo, <ServerRail />)
  for (const nome of ['Loja', 'Servidor Clube', 'Descobrir servidores', 'Mensagens diretas']) {
    await page.getByRole('button', { name: nome }).click()
    await expect
      .poll(() => [...document.querySelectorAll('[aria-current], [aria-pressed=true]')].map((b) => b.ariaLabel))
      .toEqual([nome])
  }
})
