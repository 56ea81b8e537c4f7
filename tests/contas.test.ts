import { expect, test } from 'vitest'
import type { PresenceUser } from '#comum/tipos/pessoa.ts'
import { criarPessoa, SENHA } from '../dev/servico/pessoa.ts'
import {
  abrirSeguranca,
  ativarAutenticador,
  botao,
  confirmarCelular,
  criarConta,
  EMAIL_DA_ANA,
  titulo,
} from './gestos.ts'
import { abrirMurel, esperar, mundoVazio } from './murel.ts'

test('a new person signs up, stays signed in over a restart, and signs in with a second factor', async () => {
  const { servico, dados } = await mundoVazio()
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

  const [recuperacao] = await ativarAutenticador(pagina)
  murel.processo.kill('SIGKILL')
  await murel.fim

  const outra = await (await abrirMurel({ dados })).pagina()
  await abrirSeguranca(outra)
  await botao(outra, 'Sair de todos os aparelhos').click()
  await titulo(outra, 'BEM-VINDO(A) DE VOLTA')
  await outra.getByLabel('E-mail').fill(EMAIL_DA_ANA)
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
  const { servico, dados } = await mundoVazio()
  const pagina = await (await abrirMurel({ dados })).pagina()
  await criarConta(pagina, servico)
  await abrirSeguranca(pagina)
  await botao(pagina, 'Excluir minha conta').click()
  await pagina.getByPlaceholder('CONFIRMAR').fill(' confirmar ')
  await botao(pagina, 'Excluir minha conta').click()
  await pagina.getByText('Pedido de exclusão feito.').waitFor()

  await pagina.getByLabel('E-mail').fill(EMAIL_DA_ANA)
  await pagina.getByLabel('Senha').fill(SENHA)
  await botao(pagina, 'ENTRAR').click()
  await titulo(pagina, 'CONTA EM EXCLUSÃO')
  await botao(pagina, 'DESISTIR E CONTINUAR').click()
  await abrirSeguranca(pagina)
})

test('the provider’s sign-in comes back from the browser, and a new account gives its birth date', async () => {
  const { servico, dados } = await mundoVazio()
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
  const { servico, dados } = await mundoVazio({}, { duracaoMs: 1000 })
  const pagina = await (await abrirMurel({ dados })).pagina()
  await criarConta(pagina, servico)
  await abrirSeguranca(pagina)
  await confirmarCelular(pagina, servico)
  await titulo(pagina, 'Conta verificada')
})

test('lost answers sign nobody out: the confirmed phone counts, and a start that was left waiting goes on by itself', async () => {
  const { servico, dados } = await mundoVazio()
  const murel = await abrirMurel({ dados })
  const pagina = await murel.pagina()
  await criarConta(pagina, servico)
  await abrirSeguranca(pagina)
  servico.perder('POST /auth/contacts/finish')
  await confirmarCelular(pagina, servico)
  await titulo(pagina, 'Conta verificada')
  murel.processo.kill('SIGKILL')
  await murel.fim

  servico.perder('POST /auth/refresh')
  await abrirSeguranca(await (await abrirMurel({ dados })).pagina())
})
