import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { CONFIRA } from '#comum/ponte/falha.ts'
import type { Conta } from '#comum/tipos/sessao.ts'
import { deixarAviso } from '../../lib/entrada/aviso.ts'
import { murelApp } from '../../teste/ponte.ts'
import { Setup } from './Setup.tsx'

const BASE = 'https://murel.exemplo'
const ana: Conta = { id: 'u1', displayName: 'Ana' }
const sessao = { account: ana, accessToken: 'x', expiresAt: 0 }
const onSave = vi.fn()

const abrir = (tokenUrl = BASE) => render(<Setup initial={{ tokenUrl }} onSave={onSave} />)
const botao = (name: string) => page.getByRole('button', { name })
const campo = (nome: string) => page.getByLabelText(nome, { exact: true })
const titulo = (name: string) => page.getByRole('heading', { name })
/** What was sent, without the question of which providers there are. */
const enviados = () => murelApp.authAction.mock.calls.filter(([, caminho]) => caminho !== 'config')

/** The service's answers to what is sent, in order; a text is a refusal. */
function responder(...respostas: (object | string)[]) {
  murelApp.authAction.mockImplementation(async (_, caminho) => {
    if (caminho === 'config') return {}
    const resposta = respostas.shift()
    if (typeof resposta === 'object') return resposta
    throw new Error(`Error invoking remote method 'auth:action': Error: ${resposta}`)
  })
}

async function entrar() {
  await campo('E-mail').fill('ana@exemplo.com')
  await campo('Senha').fill('segredo')
  await userEvent.keyboard('{Enter}')
}

beforeEach(() => {
  vi.clearAllMocks()
  murelApp.authRestore.mockResolvedValue(null)
})

test('a refusal leaves the password and the keyboard where they were; the next step and the way back start clean', async () => {
  responder('E-mail ou senha errados.', { step: 'mfa', ticket: 't1' }, 'Fora do ar.')
  await abrir()
  await expect.element(campo('E-mail')).toHaveFocus()
  await entrar()
  await expect.element(page.getByText('E-mail ou senha errados.')).toBeVisible()
  await expect.element(campo('Senha')).toHaveValue('segredo')
  await expect.element(campo('Senha')).toHaveFocus()

  await userEvent.keyboard('{Enter}')
  await expect.element(campo('Código do autenticador ou de recuperação')).toHaveFocus()
  await botao('Voltar ao login').click()
  await expect.element(campo('E-mail')).toHaveValue('ana@exemplo.com')
  await expect.element(campo('Senha')).toHaveValue('')
  await entrar()
  await expect.element(page.getByText('Fora do ar.')).toBeVisible()
  expect(enviados().at(-1)).toEqual([BASE, 'login', expect.not.objectContaining({ ticket: 't1' })])
})

test.each(['before', 'after'])('a word left %s the screen opens is shown there, and never again', async (quando) => {
  const aviso = 'Pedido de exclusão feito.'
  if (quando === 'before') deixarAviso(aviso)
  const { unmount } = await abrir()
  if (quando === 'after') deixarAviso(aviso)
  await expect.element(page.getByText(aviso)).toBeVisible()
  await unmount()
  await abrir()
  await expect.element(page.getByText('Sua comunidade, com a sua conta.')).toBeVisible()
})

test('recovery codes stay until they are said to be safe, whatever session returns', async () => {
  responder({ ...sessao, recoveryCodes: ['aaa-111', 'bbb-222'] })
  const { promise, resolve } = Promise.withResolvers<typeof sessao>()
  murelApp.authRestore.mockReturnValue(promise)
  await abrir(`${BASE}/`)
  await entrar()
  await expect.element(page.getByText('aaa-111 bbb-222')).toBeVisible()
  resolve(sessao)
  await userEvent.keyboard('{Enter}')
  expect(onSave).not.toHaveBeenCalled()

  await botao('GUARDEI OS CÓDIGOS').click()
  expect(onSave.mock.calls).toEqual([[{ tokenUrl: BASE, name: 'u1', account: ana, apelido: 'Ana' }]])
})

test.each([
  ['verify-email', 'Código recebido por e-mail', '1983 9442', { code: '19839442' }],
  ['mfa', 'Código do autenticador ou de recuperação', ' 123 456\n', { code: '123456' }],
  ['mfa', 'Código do autenticador ou de recuperação', ' a1b2c 3d4e5 ', { code: 'a1b2c 3d4e5' }],
  ['reset-password', 'Segundo fator, se estiver ativado', '123\u00a0456', { mfaCode: '123456' }],
])('at the step %s, "%s" takes "%s" as it was meant', async (step, nome, colado, enviado) => {
  responder({ step, ticket: 't1' }, {})
  await abrir()
  await entrar()
  if (step === 'reset-password') {
    await campo('Nova senha').fill('123456789012345')
    await campo('Código recebido por e-mail').fill('1')
  }
  await campo(nome).fill(colado)
  await botao('CONTINUAR').click()
  await expect.poll(() => enviados().at(-1)?.[2]).toMatchObject(enviado)
})

test('a step of a newer service goes nowhere, and says so', async () => {
  responder({ step: 'constructor' })
  await abrir()
  await entrar()
  await expect.element(titulo('ENTRAR NO MUREL')).toBeVisible()
  await botao('CONTINUAR').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Operação inválida.')
  expect(enviados()).toHaveLength(1)
})

test('a session that the start missed is tried again until it comes, as long as the form is untouched', async () => {
  murelApp.authRestore.mockResolvedValueOnce(null).mockResolvedValue(sessao)
  await abrir()
  await expect.poll(() => onSave.mock.calls).toEqual([[{ account: ana }]])
  expect(murelApp.authRestore.mock.calls).toEqual([[BASE], [BASE]])
})

test('a session that returns comes too late for who has begun to type', async () => {
  const { promise, resolve } = Promise.withResolvers<typeof sessao>()
  murelApp.authRestore.mockReturnValueOnce(promise)
  await abrir()
  await campo('E-mail').fill('a')
  await campo('E-mail').fill('')
  resolve(sessao)
  await promise
  await expect.element(botao('Entrar com Google')).toBeVisible()
  expect(onSave).not.toHaveBeenCalled()
  expect(murelApp.authRestore).toHaveBeenCalledOnce()
})

test('a word for the sign-in leaves alone who is signing up', async () => {
  await abrir()
  await botao('Criar conta').click()
  deixarAviso('Sua sessão acabou.')
  await botao('CONTINUAR').click()
  await expect.element(titulo('CRIE SUA CONTA')).toBeVisible()
})

test.each([
  ['mfa', '', ['Código do autenticador ou de recuperação']],
  ['verify-email', ' Pode ter dado certo: volte ao login e tente entrar.', ['Código recebido por e-mail']],
  [
    'reset-password',
    ' Pode ter dado certo: volte ao login e tente a senha nova.',
    ['Nova senha', 'Código recebido por e-mail'],
  ],
])('when nobody answers the step %s, it says “%s”', async (step, dica, campos) => {
  responder({ step, ticket: 't1' }, `Caiu. ${CONFIRA}`)
  await abrir()
  await entrar()
  for (const nome of campos) await campo(nome).fill('123456789012345')
  await botao('CONTINUAR').click()
  await expect.poll(() => page.getByRole('alert').element().textContent?.trim()).toBe(`Caiu.${dica}`)
})
