// What a person does on the screens, for every test that walks past it.
import type { Page } from 'playwright-core'
import { codigoTotp, passoAgora } from '../dev/servico/contas/segredos.ts'
import type { Servico } from '../dev/servico/index.ts'
import { codigoPara, SENHA } from '../dev/servico/pessoa.ts'
import type { Murel } from './murel.ts'

export const EMAIL_DA_ANA = 'ana@exemplo.com'

export const botao = (pagina: Page, name: string | RegExp) => pagina.getByRole('button', { name, exact: true })
export const titulo = (pagina: Page, name: string) => pagina.getByRole('heading', { name }).waitFor()

/** Drawn in software, films and effects make every step slow. */
export const aquietar = (pagina: Page) => pagina.emulateMedia({ reducedMotion: 'reduce' })

/** Signs Ana up, from the first screen. */
export async function criarConta(pagina: Page, servico: Servico) {
  await aquietar(pagina)
  await botao(pagina, 'Criar conta').click()
  await pagina.getByLabel('Seu nome').fill('Ana')
  await pagina.getByLabel('Data de nascimento').fill('2000-02-29')
  await pagina.getByRole('checkbox').check()
  await pagina.getByLabel('E-mail').fill(EMAIL_DA_ANA)
  await pagina.getByLabel('Senha').fill(SENHA)
  await botao(pagina, 'CONTINUAR').click()
  await titulo(pagina, 'CONFIRME SEU E-MAIL')
  await pagina.getByLabel('Código recebido por e-mail').fill(await codigoPara(servico, EMAIL_DA_ANA))
  await botao(pagina, 'CONTINUAR').click()
}

export async function abrirSeguranca(pagina: Page) {
  await botao(pagina, 'Configurações').first().click()
  await botao(pagina, 'Segurança').click()
  await titulo(pagina, 'Segurança da conta')
  await pagina.getByText('Sessões abertas').waitFor()
}

/** On Ana's security tab. */
export async function confirmarCelular(pagina: Page, servico: Servico) {
  await botao(pagina, 'Verificar por SMS').click()
  await pagina.getByLabel('Celular com código do país').fill('+55 11 91234-5678')
  await pagina.getByLabel('Senha atual').fill(SENHA)
  await botao(pagina, 'Enviar código ao e-mail atual').click()
  await pagina.getByText('etapa 2 de 3').waitFor()
  await pagina.getByLabel('Código de confirmação').fill(await codigoPara(servico, EMAIL_DA_ANA))
  await botao(pagina, 'Autorizar e enviar novo código').click()
  await pagina.getByText('etapa 3 de 3').waitFor()
  const codigo = await codigoPara(servico, '+5511912345678')
  await pagina.getByLabel('Código de confirmação').pressSequentially(`${codigo.slice(0, 4)}-${codigo.slice(4)}`)
  await botao(pagina, 'Confirmar contato').click()
  await pagina.getByText('Celular confirmado.').waitFor()
}

/** On the security tab; answers the recovery codes. */
export async function ativarAutenticador(pagina: Page): Promise<string[]> {
  await botao(pagina, 'Ativar autenticador').click()
  await pagina.getByText('Configurar manualmente').click()
  const segredo = await pagina.locator('code').innerText()
  await pagina.getByLabel('Código do autenticador').fill(codigoTotp(segredo, passoAgora()))
  await botao(pagina, 'Confirmar ativação').click()
  const codigos = await pagina.locator('pre').innerText()
  await botao(pagina, 'GUARDEI OS CÓDIGOS').click()
  await pagina.getByText('Ativada. Use seu autenticador').waitFor()
  return codigos.split('\n')
}

export async function noMenu(pagina: Page, servidor: string, name: string) {
  await botao(pagina, new RegExp(`^${servidor} `)).click()
  await pagina.getByRole('menuitem', { name }).click()
}

export async function criarServidor(pagina: Page, nome: string) {
  await botao(pagina, 'Adicionar um servidor').click()
  await pagina.getByRole('tab', { name: 'Criar servidor' }).click()
  await pagina.getByLabel('Nome do servidor').fill(nome)
  await pagina.getByRole('checkbox').check()
  await botao(pagina, 'Criar servidor').click()
}

/** Answers the link of a new invite to the open server. */
export async function convidar(pagina: Page, servidor: string): Promise<string> {
  await noMenu(pagina, servidor, 'Convidar pessoas')
  await botao(pagina, 'Gerar convite').click()
  const link = await pagina.getByLabel('Link do convite').inputValue()
  await pagina.getByText('0/10 usos').waitFor()
  await botao(pagina, 'Fechar').click()
  return link
}

export async function aceitarConvite(pagina: Page, link: string, servidor: string) {
  await botao(pagina, 'Adicionar um servidor').click()
  await pagina.getByLabel('Convite', { exact: true }).fill(link)
  await pagina.keyboard.press('Enter')
  await botao(pagina, 'Entrar no servidor').click()
  await botao(pagina, `Servidor ${servidor}`).and(pagina.locator('[aria-current]')).waitFor()
}

/** Opens a window of 480 × 270 beside the app, to be shared. */
export const abrirJogo = (murel: Murel, nome: string) =>
  murel.main(
    ({ BrowserWindow }, title) =>
      new BrowserWindow({ title, width: 480, height: 270 }).loadURL('data:text/html,<body bgcolor=red>'),
    nome,
  )

/** Takes a source from the picker to the air, in a call. */
export async function compartilhar(pagina: Page, fonte: string, { comSom = false } = {}) {
  await botao(pagina, 'Compartilhar a tela').click()
  await botao(pagina, fonte).click()
  await pagina.getByRole('radio', { name: /^30 FPS/ }).check()
  await pagina.getByRole('checkbox', { name: /áudio do computador/ }).setChecked(comSom)
  await botao(pagina, 'Compartilhar').click()
  await botao(pagina, 'Ir ao vivo').click()
}

/** Watches the screen that somebody shares; answers the size of the first frame that is shown. */
export async function assistir(pagina: Page) {
  await pagina
    .locator('.chamada')
    .getByRole('button', { name: /^Assistir/ })
    .click()
  return pagina
    .locator('.ladrilho[data-tipo=tela] video')
    .evaluate(
      (video: HTMLVideoElement) =>
        new Promise((pronto) => video.requestVideoFrameCallback((_, { width, height }) => pronto([width, height]))),
    )
}
