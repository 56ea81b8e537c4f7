import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { OFICIAL, type Servidor } from '#comum/tipos/servidores.ts'
import { noServidor } from '../../teste/servidor.ts'
import { escopoDeTeste, mostrar } from '../../teste/tela.tsx'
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

test('the servers that come at a start push no button down', async () => {
  const lista = Promise.withResolvers<{ servidores: Servidor[]; equipe: boolean }>()
  await mostrar(escopoDeTeste({ servidores: () => lista.promise }), <ServerRail />)
  const lugares = () =>
    new Map([...document.querySelectorAll('.trilho > button')].map((b) => [b.ariaLabel, b.getBoundingClientRect().top]))
  const antes = lugares()
  const servidor = { id: 'clube', nome: 'Clube', oficial: false, souDono: false }
  lista.resolve({ servidores: [{ ...servidor, id: OFICIAL, oficial: true }, servidor], equipe: false })
  await expect.element(page.getByRole('button', { name: 'Loja' })).toBeVisible()
  await expect.element(page.getByRole('button', { name: 'Servidor Clube' })).toBeVisible()
  expect(lugares()).toEqual(new Map([...lugares(), ...antes]))
})
