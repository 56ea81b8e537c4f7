import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { useNarrow } from '../../lib/pagina/useNarrow.ts'
import { Avatar, colorFor, initials } from './Avatar.tsx'
import { ErrorBoundary } from './ErrorBoundary.tsx'

test.each([
  ['  ana   maria  lima ', 'AM'],
  ['bia', 'B'],
  ['   ', '?'],
  ['', '?'],
  [undefined, '?'],
])('the initials of %j are %s', (nome, esperado) => {
  expect(initials(nome)).toBe(esperado)
})

test.each([
  ['abc', '#7a5a9c'],
  ['', '#6d5bb0'],
  [undefined, '#6d5bb0'],
])('the colour of the name %j is %s', (nome, esperado) => {
  expect(colorFor(nome)).toBe(esperado)
})

test.each([
  [96, '36px'],
  [22, '8px'],
  [undefined, '13px'],
])('an avatar of size %s writes its initials in %s', async (size, esperado) => {
  const { container } = await render(<Avatar name="ana" cor="" {...(size && { size })} />)
  expect(getComputedStyle(container.firstElementChild as Element).fontSize).toBe(esperado)
})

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

const Largura = () => (useNarrow() ? 'estreita' : 'larga')

test('a window is narrow up to 980 pixels, and screens follow it', async () => {
  await page.viewport(980, 600)
  const { container } = await render(<Largura />)
  expect(container.textContent).toBe('estreita')
  await page.viewport(981, 600)
  await expect.poll(() => container.textContent).toBe('larga')
})
