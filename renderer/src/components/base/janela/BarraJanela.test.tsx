import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { aplicarTema } from '../../../lib/tema/index.ts'
import { empurrar, murelApp } from '../../../teste/ponte.ts'
import { BarraJanela } from './BarraJanela.tsx'

test('the bar colours the system’s buttons after the theme and gives way to full screen', async () => {
  const altura = () => document.documentElement.style.getPropertyValue('--barra-janela')
  aplicarTema('gotico')
  await render(<BarraJanela icone={undefined} tema="gotico" />)
  await expect.element(page.getByText('Murel')).toBeVisible()
  expect(altura()).toBe('32px')

  aplicarTema('light')
  await expect.poll(() => murelApp.janela.barra.mock.lastCall).toEqual([{ cor: '#f4f5f8', simbolo: '#141620' }])
  empurrar(murelApp.janela.onTelaCheia, true)
  await expect.element(page.getByText('Murel')).not.toBeInTheDocument()
  expect(altura()).toBe('0px')
  empurrar(murelApp.janela.onTelaCheia, false)
  await expect.poll(altura).toBe('32px')
})
