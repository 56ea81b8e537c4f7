import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import '../../../estilos/index.css'
import { Menu } from '../controles/Menu.tsx'
import { CommunityDialog } from './CommunityDialog.tsx'
import { Confirmar } from './Confirmar.tsx'

const focado = () => document.activeElement?.getAttribute('aria-label') ?? document.activeElement?.textContent
const fundo = () => page.elementLocator(document.querySelector('.modal-fundo') as Element)
/** At once: a press needn't wait until the box has stopped moving. */
const JA = { force: true }
const CANTO = { position: { x: 4, y: 4 }, ...JA }

test.each([
  ['the marked element', <input key="i" aria-label="nome" />, 'marcado', true],
  ['the first field, of any kind', <input key="i" type="checkbox" aria-label="aceito" />, 'aceito', false],
  ['the close button, without a field', <p key="p">Só texto.</p>, 'Fechar', false],
])('a dialog opens with the focus on %s', async (_, campo, esperado, marcado) => {
  await render(
    <CommunityDialog title="Canal" busy={false} onClose={() => {}}>
      <button type="button">antes</button>
      {campo}
      {marcado && (
        <button type="button" data-initial-focus>
          marcado
        </button>
      )}
    </CommunityDialog>,
  )
  expect(focado()).toBe(esperado)
})

test.each([
  ['{Tab}', 'um'],
  ['{Tab}{Tab}', 'dois'],
  ['{Tab}{Tab}{Tab}', 'Fechar'],
  ['{Shift>}{Tab}{/Shift}', 'dois'],
])('%s from the close button leads to "%s": disabled and hidden controls are passed over', async (teclas, esperado) => {
  await render(
    <CommunityDialog title="Canal" busy={false} onClose={() => {}}>
      <button type="button">um</button>
      <button type="button" disabled>
        parado
      </button>
      <button type="button" hidden>
        escondido
      </button>
      <button type="button" style={{ visibility: 'hidden' }}>
        invisível
      </button>
      <button type="button">dois</button>
    </CommunityDialog>,
  )
  await userEvent.keyboard(teclas)
  expect(focado()).toBe(esperado)
})

test.each([
  ['Escape', 1, () => userEvent.keyboard('{Escape}')],
  ['a press beside the box', 1, () => fundo().click(CANTO)],
  ['the close button', 1, () => page.getByRole('button', { name: 'Fechar' }).click(JA)],
  [
    'Escape after a press on bare text',
    1,
    async () => {
      await page.getByText('Só texto.').click(JA)
      await userEvent.keyboard('{Escape}')
    },
  ],
  [
    'a press in the box that ends beside it',
    0,
    () => userEvent.dragAndDrop(page.getByText('Só texto.'), fundo(), { targetPosition: CANTO.position, ...JA }),
  ],
])('%s asks a dialog to close %i times, and never while it is busy', async (_, vezes, agir) => {
  const onClose = vi.fn()
  const naJanela = vi.fn()
  const dialogo = (busy: boolean) => (
    <CommunityDialog title="Canal" busy={busy} onClose={onClose}>
      <p>Só texto.</p>
    </CommunityDialog>
  )
  window.addEventListener('keydown', naJanela)
  const tela = await render(dialogo(true))
  await agir()
  expect(onClose).not.toHaveBeenCalled()
  await tela.rerender(dialogo(false))
  await agir()
  expect(onClose).toHaveBeenCalledTimes(vezes)
  expect(naJanela).not.toHaveBeenCalled()
  window.removeEventListener('keydown', naJanela)
})

test.each<[string, string[], boolean | undefined, boolean]>([
  ['a long text is half written', ['oi'], undefined, true],
  ['a long text was taken back', ['oi', ''], undefined, false],
  ['its caller has something unsaved', [], true, true],
  ['its caller has saved the long text', ['oi'], false, false],
])('while %s, closing a dialog loses nothing unasked', async (_, textos, porSalvar, pergunta) => {
  const onClose = vi.fn()
  await render(
    <CommunityDialog title="Canal" busy={false} porSalvar={porSalvar} onClose={onClose}>
      <textarea aria-label="regras" />
    </CommunityDialog>,
  )
  for (const texto of textos) await page.getByLabelText('regras').fill(texto)
  await userEvent.keyboard('{Escape}')
  expect(onClose).toHaveBeenCalledTimes(pergunta ? 0 : 1)
  if (!pergunta) return
  await userEvent.keyboard('{Escape}')
  expect(abertos()).toEqual(['dialog'])
  await page.getByRole('button', { name: 'Fechar' }).click(JA)
  await page.getByRole('alertdialog').getByRole('button', { name: 'Fechar' }).click(JA)
  expect(onClose).toHaveBeenCalledOnce()
})

/** A button that opens a dialog, in which another opens a question. */
function Cena({ excluir }: { excluir: () => Promise<void> }) {
  const [dialogo, setDialogo] = useState(false)
  const [pergunta, setPergunta] = useState(false)
  return (
    <>
      <button type="button" onClick={() => setDialogo(true)}>
        Editar
      </button>
      {dialogo && (
        <CommunityDialog title="Canal" busy={false} onClose={() => setDialogo(false)}>
          <Menu rotulo="Mais" itens={[{ id: 'a', rotulo: 'Copiar', acao: () => {} }]}>
            …
          </Menu>
          <button type="button" onClick={() => setPergunta(true)}>
            Apagar
          </button>
          {pergunta && <Confirmar acao="Excluir" onConfirmar={excluir} onFechar={() => setPergunta(false)} />}
        </CommunityDialog>
      )}
    </>
  )
}

const abertos = () => [...document.querySelectorAll('.modal')].map((caixa) => caixa.getAttribute('role'))

test('a double click opens a box, and doesn’t close it again', async () => {
  await render(<Cena excluir={async () => {}} />)
  await page.getByText('Editar').dblClick(JA)
  expect(abertos()).toEqual(['dialog'])
})

test('Escape closes one thing at a time, and the focus goes back to what opened it', async () => {
  await render(<Cena excluir={async () => {}} />)
  await page.getByText('Editar').click(JA)
  await page.getByText('Apagar').click(JA)
  expect(focado()).toBe('Voltar')
  await userEvent.keyboard('{Tab}{Tab}{Tab}')
  expect(focado()).toBe('Excluir')

  await userEvent.keyboard('{Escape}')
  expect(abertos()).toEqual(['dialog'])
  expect(focado()).toBe('Apagar')

  await page.getByRole('button', { name: 'Mais' }).click(JA)
  await expect.element(page.getByRole('menuitem')).toHaveFocus()
  await userEvent.keyboard('{Escape}')
  await expect.element(page.getByRole('menuitem')).not.toBeInTheDocument()
  expect(abertos()).toEqual(['dialog'])

  await userEvent.keyboard('{Escape}')
  expect(abertos()).toEqual([])
  expect(focado()).toBe('Editar')
})

test('a question waits for its action, tells its failure and can be asked again', async () => {
  const acao = Promise.withResolvers<void>()
  const excluir = vi.fn(() => acao.promise)
  await render(<Cena excluir={excluir} />)
  await page.getByText('Editar').click(JA)
  await page.getByText('Apagar').click(JA)
  await page.getByText('Excluir').click(JA)

  await expect.element(page.getByText('Aguarde…')).toBeDisabled()
  await expect.element(page.getByText('Voltar')).toBeDisabled()
  await userEvent.keyboard('{Escape}{Tab}')
  await fundo().click(CANTO)
  expect(abertos()).toEqual(['dialog', 'alertdialog'])

  acao.reject(new Error())
  await expect.element(page.getByRole('alert')).toHaveTextContent('Não deu certo. Tente de novo.')
  await expect.element(page.getByText('Voltar')).toBeEnabled()
  await expect.element(page.getByText('Excluir')).toHaveFocus()

  excluir.mockResolvedValue()
  await userEvent.keyboard('{Enter}')
  await expect.poll(abertos).toEqual(['dialog'])
})

function Lista({ fim }: { fim: 'some' | 'para' }) {
  const [feito, setFeito] = useState(false)
  const [perguntando, setPerguntando] = useState(false)
  const botoes = (
    <>
      <button type="button" disabled={feito} onClick={() => setFeito(true)}>
        já
      </button>
      <button type="button" disabled={feito} onClick={() => setPerguntando(true)}>
        perguntar
      </button>
    </>
  )
  return (
    <CommunityDialog title="Lista" busy={false} onClose={() => {}}>
      {feito && fim === 'some' ? null : botoes}
      <button type="button" data-perigo>
        sair
      </button>
      <button type="button">seguinte</button>
      {perguntando && !feito && (
        <Confirmar titulo="Mesmo?" texto="" acao="Sim" onConfirmar={async () => setFeito(true)} onFechar={() => {}} />
      )}
    </CommunityDialog>
  )
}

test.each([
  ['goes away', 'some', ['já']],
  ['is disabled', 'para', ['já']],
  ['goes away behind its question', 'some', ['perguntar', 'Sim']],
  ['is disabled behind its question', 'para', ['perguntar', 'Sim']],
] as const)('the focus of a button that %s goes to the next harmless one', async (_, fim, cliques) => {
  await render(<Lista fim={fim} />)
  for (const name of cliques) await page.getByRole('button', { name }).click(JA)
  await expect.poll(focado).toBe('seguinte')
})
