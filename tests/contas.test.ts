import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import type { PresenceUser } from '../comum/tipos/pessoa.ts'
import { codigoTotp, passoAgora } from '../dev/servico/contas/segredos.ts'
import { abrirServico, type Servico } from '../dev/servico/index.ts'
import { codigoPara, criarPessoa, SENHA } from '../dev/servico/pessoa.ts'
import { abrirMurel, esperar, pastaNova } from './murel.ts'

/** A service of the test's own, and a user data folder that already points at it. */
async function preparar(opcoes: { duracaoMs?: number } = {}) {
  const servico = await abrirServico({ arquivo: ':memory:', porta: 0, ...opcoes })
  onTestFinished(() => servico.fechar())
  const dados = pastaNova()
  writeFileSync(join(dados, 'murel-config.json'), JSON.stringify({ tokenUrl: servico.endereco }))
  return { servico, dados }
}

const botao = (pagina: Page, name: string) => pagina.getByRole('button', { name, exact: true })
const titulo = (pagina: Page, name: string) => pagina.getByRole('heading', { name }).waitFor()

async function criarConta(pagina: Page, servico: Servico, email = 'ana@exemplo.com') {
  // Drawn in software, the sign-in's film makes every step slow.
  await pagina.emulateMedia({ reducedMotion: 'reduce' })
  await botao(pagina, 'Criar conta').click()
  await pagina.getByLabel('Seu nome').fill('Ana')
  await pagina.getByLabel('Data de nascimento').fill('2000-02-29')
  await pagina.getByRole('checkbox').check()
  await pagina.getByLabel('E-mail').fill(email)
  await pagina.getByLabel('Senha').fill(SENHA)
  await botao(pagina, 'CONTINUAR').click()
  await titulo(pagina, 'CONFIRME SEU E-MAIL')
  await pagina.getByLabel('Código recebido por e-mail').fill(await codigoPara(servico, email))
  await botao(pagina, 'CONTINUAR').click()
}

async function abrirSeguranca(pagina: Page) {
  await pagina.getByRole('button', { name: 'Configurações' }).first().click()
  await botao(pagina, 'Segurança').click()
  await titulo(pagina, 'Segurança da conta')
  await pagina.getByText('Sessões abertas').waitFor()
}

test('a new person signs up, stays signed in over a restart, and signs in with a second factor', async () => {
  const { servico, dados } = await preparar()
  const murel = await abrirMurel({ dados })
  const pagina = await murel.pagina()
  await criarConta(pagina, servico)
  // Others see her at once.
  const bia = criarPessoa(servico, 'Bia')
  await esperar(async () => {
    const { users }: { users: PresenceUser[] } = await (await bia.ir('GET /presence')).json()
    return users.some(({ nome, online }) => nome === 'Ana' && online)
  })
  await abrirSeguranca(pagina)

  await botao(pagina, 'Ativar autenticador').click()
  await pagina.getByText('Configurar manualmente').click()
  const segredo = (await pagina.locator('code').textContent()) ?? ''
  await pagina.getByLabel('Código do autenticador').fill(codigoTotp(segredo, passoAgora()))
  await botao(pagina, 'Confirmar ativação').click()
  const [recuperacao = ''] = (await pagina.locator('pre').textContent())?.split('\n') ?? []
  await botao(pagina, 'GUARDEI OS CÓDIGOS').click()
  await pagina.getByText('Ativada. Use seu autenticador').waitFor()
  murel.processo.kill('SIGKILL')
  await murel.fim

  const outra = await (await abrirMurel({ dados })).pagina()
  await abrirSeguranca(outra)
  await botao(outra, 'Sair de todos os aparelhos').click()
  await titulo(outra, 'BEM-VINDO(A) DE VOLTA')
  await outra.getByLabel('E-mail').fill('ana@exemplo.com')
  await outra.getByLabel('Senha').fill('errada')
  await botao(outra, 'ENTRAR').click()
  await outra.getByText('E-mail ou senha errados.').waitFor()
  await outra.getByLabel('Senha').fill(SENHA)
  await botao(outra, 'ENTRAR').click()
  await titulo(outra, 'VERIFICAÇÃO EM DUAS ETAPAS')
  await outra.getByLabel('Código do autenticador ou de recuperação').fill(` ${recuperacao} `)
  await botao(outra, 'CONTINUAR').click()
  await abrirSeguranca(outra)
})

test('a deletion leaves its word on the sign-in screen, and can be taken back there', async () => {
  const { servico, dados } = await preparar()
  const pagina = await (await abrirMurel({ dados })).pagina()
  await criarConta(pagina, servico)
  await abrirSeguranca(pagina)
  await botao(pagina, 'Excluir minha conta').click()
  await pagina.getByPlaceholder('CONFIRMAR').fill(' confirmar ')
  await botao(pagina, 'Excluir minha conta').click()
  await pagina.getByText('Pedido de exclusão feito.').waitFor()

  await pagina.getByLabel('E-mail').fill('ana@exemplo.com')
  await pagina.getByLabel('Senha').fill(SENHA)
  await botao(pagina, 'ENTRAR').click()
  await titulo(pagina, 'CONTA EM EXCLUSÃO')
  await botao(pagina, 'DESISTIR E CONTINUAR').click()
  await abrirSeguranca(pagina)
})

test('the provider’s sign-in comes back from the browser, and a new account gives its birth date', async () => {
  const { servico, dados } = await preparar()
  const murel = await abrirMurel({ dados, env: { MUREL_SERVICO: servico.endereco } })
  const pagina = await murel.pagina()

  await pagina.emulateMedia({ reducedMotion: 'reduce' })
  await botao(pagina, 'Entrar com Google').click()
  const desistido = await murel.pagina('provedor')
  await botao(pagina, 'Cancelar login').click()
  await pagina.getByText('Login cancelado.').waitFor()
  await pagina.locator('input:focus').waitFor()
  await desistido.close()

  await botao(pagina, 'Entrar com Google').click()
  const navegador = await murel.pagina('provedor')
  await botao(navegador, 'Continuar').click()
  await navegador.getByText('Login recebido. Pode voltar ao Murel.').waitFor()

  await titulo(pagina, 'SÓ MAIS UMA COISA')
  expect(await botao(pagina, 'CONTINUAR').isDisabled()).toBe(true)
  await pagina.getByLabel('Data de nascimento').fill('1999-01-31')
  await pagina.getByRole('checkbox').check()
  await botao(pagina, 'CONTINUAR').click()
  await abrirSeguranca(pagina)
  await pagina.getByText('31 de janeiro de 1999').waitFor()
})

test('changing a phone proves the e-mail first, and brings the seal', async () => {
  const { servico, dados } = await preparar({ duracaoMs: 1000 })
  const pagina = await (await abrirMurel({ dados })).pagina()
  await criarConta(pagina, servico)
  await abrirSeguranca(pagina)
  await botao(pagina, 'Verificar por SMS').click()
  await pagina.getByLabel('Celular com código do país').fill('+55 11 91234-5678')
  await pagina.getByLabel('Senha atual').fill(SENHA)
  await botao(pagina, 'Enviar código ao e-mail atual').click()
  await pagina.getByText('etapa 2 de 3').waitFor()
  await pagina.getByLabel('Código de confirmação').fill(await codigoPara(servico, 'ana@exemplo.com'))
  await botao(pagina, 'Autorizar e enviar novo código').click()
  await pagina.getByText('etapa 3 de 3').waitFor()
  const codigo = await codigoPara(servico, '+5511912345678')
  await pagina.getByLabel('Código de confirmação').pressSequentially(`${codigo.slice(0, 4)}-${codigo.slice(4)}`)
  await botao(pagina, 'Confirmar contato').click()
  await pagina.getByText('Celular confirmado.').waitFor()
  await titulo(pagina, 'Conta verificada')
})
