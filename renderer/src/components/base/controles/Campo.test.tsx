import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { CampoDeTexto, SemRotulo } from './Campo.tsx'

const enviar = vi.fn()
const formulario = (campos: React.ReactNode) => (
  <form
    onSubmit={(e) => {
      e.preventDefault()
      enviar()
    }}
  >
    {campos}
    <button type="submit">Enviar</button>
  </form>
)
const nada = () => {}

test.each([
  [{ required: true }, 'Preencha este campo.'],
  [{ required: true, type: 'date' }, 'Escolha uma data.'],
  [{ type: 'date', defaultValue: '2020-01-01', max: '2013-07-09' }, 'Escolha uma data até 09/07/2013.'],
  [{ type: 'email', defaultValue: 'ana' }, 'Digite o e-mail completo, como voce@exemplo.com.'],
  [{ type: 'number', defaultValue: '-1', min: 0 }, 'Use um número a partir de 0.'],
  [{ type: 'number', defaultValue: '1.5', min: 0 }, 'Use um número inteiro.'],
  [{ pattern: '\\d{8}', title: 'São 8 números.', defaultValue: '12' }, 'São 8 números.'],
  [{ pattern: '\\d{8}', title: 'São 8 números.', required: true }, 'São 8 números.'],
])('a field with %j isn’t sent, and says why', async (campo, dito) => {
  await render(formulario(<CampoDeTexto rotulo="Campo" {...campo} onMudar={nada} />))
  await page.getByRole('button').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent(dito)
  await expect.element(page.getByLabelText('Campo')).toHaveAccessibleDescription(dito)
  expect(enviar).not.toHaveBeenCalled()
})

test('the keyboard goes to the first thing that is missing, and each line goes once that is mended', async () => {
  await render(
    formulario(
      <>
        <CampoDeTexto rotulo="Nome" defaultValue="Ana" required onMudar={nada} />
        <CampoDeTexto rotulo="Senha" dica="Comprida." required minLength={4} onMudar={nada} />
        <SemRotulo>
          <input type="checkbox" aria-label="Aceito" required />
        </SemRotulo>
      </>,
    ),
  )
  await page.getByRole('button').click()
  await expect.element(page.getByLabelText('Senha')).toHaveFocus()
  await userEvent.keyboard('abc')
  await expect.element(page.getByText('Use pelo menos 4 caracteres.')).toBeVisible()
  await userEvent.keyboard('d')
  await expect.element(page.getByText('Comprida.')).toBeVisible()
  await page.getByLabelText('Aceito').click()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
  await userEvent.keyboard('{Enter}')
  await page.getByRole('button').click()
  expect(enviar).toHaveBeenCalled()
})
