import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import type { Cs2AcceptorSnapshot } from '#comum/cs2/aceite.ts'
import type { PrefsComNativo } from '#comum/tipos/sobreposicao.ts'
import { empurrar, murelApp } from '../../../teste/ponte.ts'
import SistemaSettings from '../windows/SistemaSettings.tsx'
import Jogos from './Jogos.tsx'

const LIGADO: Cs2AcceptorSnapshot = { aceitar: true, soPresente: false, supported: true, state: 'waiting', count: 0 }

const chave = (name: string) => page.getByRole('switch', { name, exact: true })
const tentar = page.getByRole('button', { name: 'Tentar novamente' })

test.each([
  ['sent', 'Aceite enviado ao CS2.', 0],
  ['ocr-unavailable', 'O reconhecimento de texto do Windows não está disponível. O aceitador está parado.', 1],
  ['worker-error', 'Não consegui iniciar o aceitador neste Windows.', 1],
  ['a state of another version', 'Aguardando a confirmação da partida.', 0],
])('the CS2 acceptor tells of "%s"', async (state, texto, botoes) => {
  murelApp.cs2Status.mockResolvedValue({ ...LIGADO, state, count: 1 } as Cs2AcceptorSnapshot)
  await render(<Jogos />)
  await expect.element(page.getByRole('status')).toHaveTextContent(texto)
  await expect.element(page.getByText('1 confirmação enviada nesta sessão.')).toBeVisible()
  expect(tentar.elements()).toHaveLength(botoes)
})

test('a CS2 event wins over the first answer, and a refused change leaves the switch as it was', async () => {
  const resposta = Promise.withResolvers<Cs2AcceptorSnapshot>()
  murelApp.cs2Status.mockReturnValue(resposta.promise)
  await render(<Jogos />)
  const aceitar = chave('Aceitar partida automaticamente no CS2')
  await expect.element(aceitar).toBeDisabled()
  empurrar(murelApp.onCs2Status, LIGADO)
  resposta.resolve({ ...LIGADO, aceitar: false, state: 'disabled' })
  await aceitar.click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Não consegui salvar a opção. Tente novamente.')
  await expect.element(aceitar).toBeChecked()
})

test('the overlay is read again until the tab is left, which also ends its placing', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  onTestFinished(() => void vi.useRealTimers())
  const { prefs, posicionar, onEditando } = murelApp.sobreposicao
  const tela = await render(<Jogos />)
  prefs.mockResolvedValue({ ativa: false, soFalando: true } as PrefsComNativo)
  vi.advanceTimersByTime(1500)
  await expect.element(chave('Só quem está falando')).toBeDisabled()
  await expect.element(chave('Só quem está falando')).toBeChecked()

  await expect.poll(() => onEditando).toHaveBeenCalled()
  empurrar(onEditando, true)
  await expect.element(page.getByRole('button', { name: 'Concluir posição' })).toBeVisible()
  await tela.unmount()
  expect(posicionar.mock.calls).toEqual([[false]])
  prefs.mockClear()
  vi.advanceTimersByTime(3000)
  expect(prefs).not.toHaveBeenCalled()
})

test('a refused system change goes back to what is really set', async () => {
  murelApp.lerSistema.mockResolvedValue({ inicioDisponivel: false, iniciarComWindows: false, fecharParaBandeja: true })
  await render(<SistemaSettings />)
  await expect.element(chave('Iniciar o Murel com o Windows')).toBeDisabled()
  await chave('Continuar na bandeja').click()
  await expect.poll(() => murelApp.lerSistema).toHaveBeenCalledTimes(2)
  await expect.element(chave('Continuar na bandeja')).toBeChecked()
})
