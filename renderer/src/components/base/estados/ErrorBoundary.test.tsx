import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { ErrorBoundary } from './ErrorBoundary.tsx'

function Tela({ dados }: { dados: { prontos: boolean } }) {
  if (!dados.prontos) throw new Error('sem dados')
  return <p>A tela</p>
}

test('a screen that fails to draw leaves the rest alone, and can be tried again', async () => {
  const registro = vi.spyOn(console, 'error').mockImplementation(() => {})
  const dados = { prontos: false }
  await render(
    <>
      <p>O resto</p>
      <ErrorBoundary>
        <Tela dados={dados} />
      </ErrorBoundary>
    </>,
  )
  await expect.element(page.getByText('O resto')).toBeVisible()
  await expect.element(page.getByText('Esta parte teve um problema')).toBeVisible()
  await expect.element(page.getByText('sem dados')).toBeVisible()
  expect(registro).toHaveBeenCalledWith('[murel] erro em', 'componente', expect.any(Error), expect.any(String))

  dados.prontos = true
  await page.getByRole('button', { name: 'Tentar de novo' }).click()
  await expect.element(page.getByText('A tela')).toBeVisible()
  registro.mockRestore()
})
