import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Conta } from '#comum/tipos/sessao.ts'
import { useRascunhos } from '../../../lib/chat/useRascunhos.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { murelApp } from '../../../teste/ponte.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import Settings from '../Settings.tsx'
import { AccountSecurity } from './AccountSecurity.tsx'

const ana: Conta = {
  id: 'u1',
  displayName: 'Ana',
  email: 'ana@exemplo.com',
  birthDate: '2000-02-29',
  hasPassword: true,
}
const onLogout = vi.fn()
const botao = (name: string) => page.getByRole('button', { name, exact: true })

/** The panel of an account; an operation that isn't given fails with its own name. */
async function abrir(
  account: Conta,
  operacoes: Record<string, object> = {},
  tela = <AccountSecurity base="https://murel.exemplo" onLogout={onLogout} />,
  escopo = escopoDeTeste(),
) {
  const respostas: Record<string, object> = {
    me: { account, providers: ['steam'] },
    sessions: { sessions: [] },
    'contacts/config': { email: true, phone: false },
    ...operacoes,
  }
  murelApp.authAction.mockImplementation(async (_, caminho) => {
    const resposta = respostas[caminho]
    if (!resposta) throw new Error(`Error invoking remote method 'auth:action': Error: sem ${caminho}`)
    return resposta
  })
  await mostrar(escopo, tela)
  await expect.element(page.getByText('Sessões abertas')).toBeVisible()
  return escopo
}

beforeEach(() => {
  vi.clearAllMocks()
})

test.each([
  ['Entre novamente para conectar Google.', 'Sair e entrar de novo', onLogout],
  ['Já existe um login aberto no navegador.', 'Cancelar o anterior', murelApp.authProviderCancel],
])('a provider that can’t be linked (%s) offers the way out', async (falha, saida, feito) => {
  await abrir(ana)
  await expect.element(botao('Conectado: Steam')).toBeDisabled()
  murelApp.authProvider.mockRejectedValueOnce(new Error(falha))
  await botao('Conectar Google').click()
  await botao(saida).click()
  expect(feito).toHaveBeenCalledOnce()
})

test('while the browser has a link open only its cancel can be pressed, and a cancelled link is no fault', async () => {
  await abrir(ana)
  const { promise, reject } = Promise.withResolvers<unknown>()
  murelApp.authProvider.mockReturnValueOnce(promise)
  murelApp.authProviderCancel.mockImplementationOnce(async () => reject(new Error('Login cancelado.')))
  await botao('Conectar Google').click()
  await expect.element(page.getByText(/^Abrimos a Google no seu navegador/)).toBeVisible()
  expect([...document.querySelectorAll('button:enabled')].map((b) => b.textContent)).toEqual(['Cancelar'])
  await botao('Cancelar').click()
  await expect.element(botao('Conectar Google')).toBeEnabled()
  await expect.element(botao('Conectar Google')).toHaveFocus()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
})

test('signing out everywhere asks first while a text is half written', async () => {
  const { ler } = await abrir(ana, { logout: {} })
  ler(useRascunhos).mudar('geral', { texto: 'Amanhã eu' })
  await botao('Sair de todos os aparelhos').click()
  await botao('Voltar').click()
  expect(onLogout).not.toHaveBeenCalled()
  await botao('Sair de todos os aparelhos').click()
  await botao('Sair').click()
  await expect.poll(() => onLogout.mock.calls.length).toBe(1)
})

test('an administrator can neither drop the second factor nor delete the account', async () => {
  await abrir({ ...ana, role: 'admin', mfaEnabled: true })
  await expect.element(page.getByText('Obrigatório para administradores.')).toBeVisible()
  await expect.element(page.getByText(/^Administradores não excluem a conta por aqui/)).toBeVisible()
  await expect.element(botao('Desativar e sair')).not.toBeInTheDocument()
  await expect.element(botao('Excluir minha conta')).not.toBeInTheDocument()
})

test('a contact change follows the keyboard, forgets the password and closes only when the service agrees', async () => {
  await abrir(ana, { 'contacts/start': { step: 'contact-authorize', ticket: 't1' } })
  await botao('Trocar e-mail').click()
  await expect.element(page.getByLabelText('Novo e-mail')).toHaveFocus()
  await page.getByLabelText('Novo e-mail').fill('nova@exemplo.com')
  await page.getByLabelText('Senha atual').fill('segredo')
  await botao('Enviar código ao e-mail atual').click()

  const codigo = page.getByLabelText('Código de confirmação')
  await expect.element(codigo).toHaveFocus()
  await codigo.fill('1234 56-78')
  await botao('Autorizar e enviar novo código').click()
  await expect.element(page.getByText('sem contacts/approve')).toBeVisible()
  await expect.element(codigo).toHaveValue('12345678')
  expect(murelApp.authAction).toHaveBeenLastCalledWith(expect.any(String), 'contacts/approve', {
    ticket: 't1',
    code: '12345678',
    mfaCode: '',
  })
  await botao('Cancelar alteração').click()
  await expect.element(page.getByText('sem contacts/cancel')).toBeVisible()
  await expect.element(codigo).toBeVisible()
})

test('a deletion that fails says so in view, and one that is given up returns the focus', async () => {
  await abrir(ana)
  await botao('Excluir minha conta').click()
  await userEvent.keyboard('confirmar{Enter}')
  await expect.element(page.getByRole('alert')).toBeInViewport()
  await botao('Cancelar').click()
  await expect.element(botao('Excluir minha conta')).toHaveFocus()
})

test('a confirmed contact returns the focus', async () => {
  await abrir(ana, { 'contacts/start': { step: 'contact-verify', ticket: 't1' }, 'contacts/finish': {} })
  await botao('Trocar e-mail').click()
  await page.getByLabelText('Novo e-mail').fill('nova@exemplo.com')
  await page.getByLabelText('Senha atual').fill('segredo')
  await botao('Enviar código ao e-mail atual').click()
  await page.getByLabelText('Código de confirmação').fill('12345678')
  await botao('Confirmar contato').click()
  await expect.element(botao('Trocar e-mail')).toHaveFocus()
})

test('an authenticator’s wrong code leaves the keyboard in its field', async () => {
  const uri = 'otpauth://totp/Murel:ana?secret=ABCDEFGH'
  await abrir(ana, { 'mfa/start': { step: 'mfa-setup', ticket: 't1', uri } })
  await botao('Ativar autenticador').click()
  const codigo = page.getByLabelText('Código do autenticador')
  await codigo.fill('000 000')
  await expect.element(codigo).toHaveValue('000000')
  const { promise, reject } = Promise.withResolvers<unknown>()
  murelApp.authAction.mockReturnValueOnce(promise)
  await userEvent.keyboard('{Enter}')
  await expect.element(codigo).toBeDisabled()
  reject(new Error('Código errado.'))
  await expect.element(page.getByText('Código errado.')).toBeVisible()
  await expect.element(codigo).toHaveFocus()
})

test('new recovery codes keep the settings open from when they are asked for until they are said to be safe', async () => {
  const escopo = escopoDeTeste()
  escopo.ler(useNavegacao).abrirAjustes('security')
  const { promise, resolve } = Promise.withResolvers<object>()
  const comeco = { step: 'mfa-setup', ticket: 't1', uri: 'otpauth://totp/Murel:ana?secret=ABCDEFGH' }
  await abrir(ana, { 'mfa/start': comeco, 'mfa/finish': promise }, <Settings />, escopo)
  await botao('Ativar autenticador').click()
  await page.getByLabelText('Código do autenticador').fill('123456')
  await userEvent.keyboard('{Enter}')
  await expect.element(botao('Fechar configurações')).toBeDisabled()
  resolve({ recoveryCodes: ['a1'] })
  await expect.element(botao('GUARDEI OS CÓDIGOS')).toBeVisible()
  await expect.element(botao('Fechar configurações')).toBeDisabled()
  expect([...document.querySelectorAll('nav button:enabled')].map((b) => b.textContent)).toEqual(['Segurança'])
  await userEvent.keyboard('{Escape}')
  expect(escopo.ler(useNavegacao).settingsOpen).toBe(true)
  await botao('GUARDEI OS CÓDIGOS').click()
  await expect.poll(() => document.activeElement?.textContent).toMatch(/^Verificação em duas etapas/)
  await userEvent.keyboard('{Escape}')
  expect(escopo.ler(useNavegacao).settingsOpen).toBe(false)
})

test('after a wrong code no later wait holds anybody in the settings', async () => {
  const escopo = escopoDeTeste()
  escopo.ler(useNavegacao).abrirAjustes('security')
  const uri = 'otpauth://totp/Murel:ana?secret=ABCDEFGH'
  await abrir(ana, { 'mfa/start': { step: 'mfa-setup', ticket: 't1', uri } }, <Settings />, escopo)
  await botao('Ativar autenticador').click()
  await page.getByLabelText('Código do autenticador').fill('123456')
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByText('sem mfa/finish')).toBeVisible()
  murelApp.authProvider.mockReturnValueOnce(new Promise(() => {}))
  await botao('Conectar Google').click()
  await expect.element(page.getByText(/^Abrimos a Google no seu navegador/)).toBeVisible()
  await expect.element(botao('Fechar configurações')).toBeEnabled()
})

test('an authenticator that is only being set up holds nobody in the settings, and may be turned on elsewhere', async () => {
  const escopo = escopoDeTeste()
  escopo.ler(useNavegacao).abrirAjustes('security')
  const conta = { ...ana, mfaEnabled: false }
  const uri = 'otpauth://totp/Murel:ana?secret=ABCDEFGH'
  await abrir(conta, { 'mfa/start': { step: 'mfa-setup', ticket: 't1', uri } }, <Settings />, escopo)
  await botao('Ativar autenticador').click()
  await expect.element(page.getByLabelText('Código do autenticador')).toBeVisible()
  const { promise, resolve } = Promise.withResolvers<unknown>()
  murelApp.authProvider.mockReturnValueOnce(promise)
  await botao('Conectar Google').click()
  await expect.element(page.getByText(/^Abrimos a Google no seu navegador/)).toBeVisible()
  await expect.element(botao('Fechar configurações')).toBeEnabled()
  conta.mfaEnabled = true
  resolve({})
  await expect.element(botao('Desativar e sair')).toBeEnabled()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
})

test.each([
  ['membro', 'desative e ative de novo'],
  ['admin', 'fale com a equipe'],
])(
  'codes that were lost while two factors were turned on are told to a %s, with the way to new ones',
  async (role, saida) => {
    const conta = { ...ana, role, mfaEnabled: false }
    const uri = 'otpauth://totp/Murel:ana?secret=ABCDEFGH'
    await abrir(conta, { 'mfa/start': { step: 'mfa-setup', ticket: 't1', uri } })
    await botao('Ativar autenticador').click()
    await page.getByLabelText('Código do autenticador').fill('123456')
    conta.mfaEnabled = true
    await userEvent.keyboard('{Enter}')
    await expect.element(page.getByText(new RegExp(`se perderam no caminho.*${saida}`))).toBeVisible()
    await expect.element(page.getByText('sem mfa/finish')).not.toBeInTheDocument()
  },
)

test('a contact that was confirmed though the answer was lost is no failure', async () => {
  await abrir(ana, { 'contacts/start': { step: 'contact-verify', ticket: 't1' } })
  await botao('Trocar e-mail').click()
  await page.getByLabelText('Novo e-mail').fill('nova@exemplo.com')
  await page.getByLabelText('Senha atual').fill('segredo')
  await botao('Enviar código ao e-mail atual').click()
  await page.getByLabelText('Código de confirmação').fill('12345678')
  await botao('Confirmar contato').click()
  await expect.element(page.getByText('sem contacts/finish')).toBeVisible()
  murelApp.authAction.mockImplementation(async (_, caminho) => {
    if (caminho === 'contacts/finish') throw new Error('Este passo expirou.')
    return { account: { ...ana, email: 'nova@exemplo.com' }, providers: [], sessions: [] }
  })
  await botao('Confirmar contato').click()
  await expect.element(page.getByRole('status')).toHaveTextContent('E-mail confirmado.')
  await expect.element(page.getByText('nova@exemplo.com').first()).toBeVisible()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
})
