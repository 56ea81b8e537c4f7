import { type KeyboardEvent, type ReactNode, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { Botao } from '../../components/base/controles/Botao.tsx'
import { Linha } from '../../components/base/tela/Linha.tsx'
import { barrarCliqueDuplo } from './cliqueDuplo.ts'

barrarCliqueDuplo()

const agir = vi.fn()

/** Leaving makes room for what lies under it. */
function Cena({ embaixo }: { embaixo: ReactNode }) {
  const [saiu, setSaiu] = useState(false)
  return saiu ? (
    embaixo
  ) : (
    <button type="button" style={{ display: 'block', width: 200, height: 30 }} onClick={() => setSaiu(true)}>
      Sair
    </button>
  )
}

/** Its button goes away, and lies on what can take the focus. */
function Resposta() {
  const [respondendo, setRespondendo] = useState(false)
  return (
    <>
      <div tabIndex={-1} style={{ height: 30 }}>
        {!respondendo && <Botao onClick={() => setRespondendo(true)}>Responder</Botao>}
      </div>
      {respondendo && <input ref={(campo) => campo?.focus()} />}
    </>
  )
}

test('a double click on a button that goes away leaves the keyboard where its first half put it', async () => {
  await render(<Resposta />)
  await page.getByRole('button').dblClick()
  await expect.element(page.getByRole('textbox')).toHaveFocus()
})

test('an Enter that is pressed once too often sends nothing from the text box where the first took the keyboard', async () => {
  agir.mockClear()
  await render(
    <>
      <button type="button" onClick={() => document.querySelector('textarea')?.focus()}>
        Sair
      </button>
      <textarea onKeyDown={({ key }) => key === 'Enter' && agir()} />
    </>,
  )
  page.getByRole('button').element().focus()
  await userEvent.keyboard('{Enter}{Enter}{Enter}')
  await expect.element(page.getByRole('textbox')).toHaveFocus()
  expect(agir).not.toHaveBeenCalled()
  await userEvent.keyboard('oi{Enter}')
  expect(agir).toHaveBeenCalledOnce()
})

test('a letter that is still held when a text box takes the keyboard writes nothing there', async () => {
  const levar = (e: KeyboardEvent) => {
    e.preventDefault()
    document.querySelector('textarea')?.focus()
  }
  await render(
    <>
      <button type="button" onKeyDown={levar} />
      <textarea />
    </>,
  )
  page.getByRole('button').element().focus()
  await userEvent.keyboard('{v>5}{/v}{k>3}{/k}')
  await expect.element(page.getByRole('textbox')).toHaveValue('kkk')
})

const perigo = (
  <Botao estilo="perigo" onClick={agir}>
    Banir
  </Botao>
)

test.each([
  ['a place to go', <Linha key="" icone={null} nome="Resenha" onClick={agir} />, 1],
  ['what is dangerous', perigo, 1],
  ['anything else', <Botao key="" icone="Mais" onClick={agir} />, 1],
  ['a counter', <Botao key="" icone="+1" data-cada-clique onClick={agir} />, 2],
])('a double click whose second half falls on %s', async (_, embaixo, vezes) => {
  agir.mockClear()
  await render(<Cena embaixo={embaixo} />)
  await page.getByRole('button').dblClick({ position: { x: 20, y: 15 } })
  await expect.element(page.getByRole('button', { name: 'Sair' })).not.toBeInTheDocument()
  expect(agir).not.toHaveBeenCalled()
  await page.getByRole('button').dblClick()
  page.getByRole('button').element().focus()
  await userEvent.keyboard('{Enter}{Enter>5/}')
  expect(agir).toHaveBeenCalledTimes(vezes + 2)
})
