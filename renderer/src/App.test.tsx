/*
 * Checks that a failed read of the configuration shows the failure screen, and that its button
 * reads again.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { App } from './App.tsx'
import { murelApp } from './teste/ponte.ts'

test('a record that cannot be had can be asked for again', async () => {
  await murelApp.saveConfig({ tema: 'light' })
  // Only the first read fails, so the second finds the theme saved above.
  murelApp.loadConfig.mockRejectedValueOnce(new Error('fora'))
  await render(<App />)
  await expect.element(page.getByText('Não consegui ler a sua configuração.')).toBeVisible()
  await page.getByRole('button').click()
  await expect.poll(() => document.documentElement.dataset['tema']).toBe('light')
})
