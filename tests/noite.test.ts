import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { EXPERIENCIAS } from '../dev/fora/roblox.ts'
import { LER_VIDEO, type Video } from '../dev/fora/youtube/index.ts'
import { abrirRoblox } from '../dev/jogos/roblox/index.ts'
import { microfoneComTom } from '../dev/midia/ensaio/microfone.ts'
import { criarMorador } from '../dev/servico/exemplo/morador.ts'
import type { Servico } from '../dev/servico/index.ts'
import { CPF, noBanco } from '../dev/servico/loja/freguesia.ts'
import { abrirComTom, SEM_TRATAMENTO } from './comTom.ts'
import * as gestos from './gestos.ts'
import { abrirMurel, errosDe, esperar, mundoVazio, pastaNova, sitesDeFora } from './murel.ts'

const { aquietar, botao } = gestos

const SERVIDOR = 'Os Corujas'
const VOZ_DA_ANA_HZ = 440
/** The tone that the sound site has for the search "tom 12". */
const EFEITO_HZ = 1500
const AUDIVEL = 0.05

const membro = (pagina: Page, nome: string) => pagina.locator('.room-membros').getByRole('button', { name: nome })
const mensagem = (pagina: Page, texto: string) => pagina.getByRole('log').getByText(texto)

/** Clicks a room and waits until the join is through: until then the app takes no other. */
async function entrar(pagina: Page, sala: string) {
  await pagina
    .getByRole('region', { name: /^(Canais de voz|Assistir junto)$/ })
    .getByRole('button', { name: sala, exact: true })
    .click()
  await pagina.locator('.painel-voz', { hasText: sala }).waitFor()
  await pagina.getByText(/^Entrando em/).waitFor({ state: 'detached' })
}

async function dizer(pagina: Page, texto: string) {
  await pagina.getByLabel('Mensagem em geral').fill(texto)
  await pagina.keyboard.press('Enter')
}

async function virarDona(pagina: Page, servico: Servico) {
  await gestos.criarConta(pagina, servico)
  await gestos.abrirSeguranca(pagina)
  await gestos.confirmarCelular(pagina, servico)
  await gestos.ativarAutenticador(pagina)
  await pagina.keyboard.press('Escape')
  await gestos.criarServidor(pagina, SERVIDOR)
}

async function marcarEvento(pagina: Page, nome: string) {
  await botao(pagina, /^Eventos/).click()
  await botao(pagina, 'Criar evento').click()
  await pagina.getByLabel('Nome do evento').fill(nome)
  await pagina.getByLabel('Dia', { exact: true }).fill(new Date(Date.now() + 3 * 86_400_000).toISOString().slice(0, 10))
  await botao(pagina, 'Criar evento').click()
  await pagina.getByText('Evento criado.').waitFor()
  await pagina.keyboard.press('Escape')
}

async function vestirOCartao(pagina: Page, bio: string) {
  await botao(pagina, 'Configurações').first().click()
  await botao(pagina, 'Perfil').click()
  await botao(pagina, 'Vampiro').click()
  await botao(pagina, /^Hanabi/).click()
  await pagina.getByLabel('Sobre você').fill(bio)
  await pagina.keyboard.press('Escape')
}

async function assinar(pagina: Page, servico: Servico) {
  await botao(pagina, /^Loja/).click()
  await pagina.getByRole('tab', { name: 'Planos' }).click()
  await botao(pagina, 'Assinar agora').first().click()
  await pagina.getByLabel('CPF').fill(CPF)
  await pagina.keyboard.press('Enter')
  await noBanco(servico, await pagina.getByLabel('Pix copia e cola').inputValue())
  await botao(pagina, 'Concluir').click()
}

test('a newcomer’s evening with two friends, from the sign-up to a restart', async () => {
  const { servico, dados } = await mundoVazio(SEM_TRATAMENTO)
  const env = {
    ...microfoneComTom(pastaNova(), VOZ_DA_ANA_HZ),
    MUREL_FORA: await sitesDeFora(),
    MUREL_COMO_WINDOWS: '1',
  }
  // Open before the app, which then needn't wait for its next look at the processes.
  abrirRoblox(dados).entrar(EXPERIENCIAS[0])
  const [murel, amiga] = await Promise.all([
    abrirMurel({ dados, env }),
    abrirComTom(criarMorador(servico, 'Bia'), 1000),
  ])
  const [ana, bia] = [await murel.pagina(), amiga.pagina]
  const erros = errosDe(ana)
  const asDuas = (fazer: (pagina: Page) => Promise<void>) => Promise.all([ana, bia].map(fazer))
  await asDuas(aquietar)

  await virarDona(ana, servico)
  const link = await gestos.convidar(ana, SERVIDOR)
  await gestos.aceitarConvite(bia, link, SERVIDOR)
  const caio = criarMorador(servico, 'Caio')
  await caio.fazer(`POST /convites/${link.split('/').at(-1)}/entrar`, {})
  await caio.aparecer()
  await Promise.all([membro(ana, 'Bia').waitFor(), membro(ana, 'Caio').waitFor()])

  await dizer(ana, 'boa noite!')
  await mensagem(bia, 'boa noite!').waitFor()
  await dizer(bia, 'bora pra call')
  await mensagem(ana, 'bora pra call').waitFor()

  await marcarEvento(ana, 'Noite de duplas')
  await botao(bia, 'Vou').click()
  await mensagem(ana, '1 vai').waitFor()

  await asDuas((pagina) => entrar(pagina, 'geral'))
  await amiga.ouve(VOZ_DA_ANA_HZ).toBeGreaterThan(AUDIVEL)
  await gestos.abrirJogo(murel, 'Um jogo')
  await gestos.compartilhar(ana, 'Um jogo')
  expect(await gestos.assistir(bia)).toEqual([480, 270])
  await botao(ana, 'Parar de compartilhar a tela').click()

  await asDuas((pagina) => entrar(pagina, 'Assistir junto'))
  await ana.getByPlaceholder('Cole um link do YouTube').fill('https://youtu.be/abcdefghijk')
  await botao(ana, 'Tocar para todos').click()
  await esperar(async () => (await bia.frame({ url: /\/embed\// })?.evaluate<Video>(LER_VIDEO))?.tocando)

  // Sound effects belong to the official server's rooms.
  await asDuas((pagina) => botao(pagina, 'Servidor oficial do Murel').click())
  await asDuas((pagina) => entrar(pagina, 'musica'))
  await amiga.ouve(VOZ_DA_ANA_HZ).toBeGreaterThan(AUDIVEL)
  await botao(ana, 'Efeitos sonoros').first().click()
  await botao(ana, 'Tocar Em alta 1 na chamada').waitFor()
  await ana.getByLabel('Buscar no Myinstants').fill('tom 12')
  await botao(ana, 'Buscar').click()
  await botao(ana, 'Tocar tom 12 1 na chamada').click()
  await amiga.ouve(EFEITO_HZ).toBeGreaterThan(AUDIVEL)
  await ana.keyboard.press('Escape')
  await asDuas((pagina) => botao(pagina, 'Sair da chamada').first().click())

  await vestirOCartao(ana, 'Jogo de madrugada.')
  await assinar(ana, servico)
  await membro(bia, 'Ana').click()
  const cartao = bia.getByRole('dialog', { name: 'Perfil de Ana' })
  for (const texto of ['Jogo de madrugada.', 'Torre das Nuvens']) await cartao.getByText(texto).first().waitFor()
  expect(erros).toEqual([])

  await murel.main(({ app }) => void setImmediate(() => app.quit()))
  await murel.fim
  const deNovo = await (await abrirMurel({ dados, env })).pagina()
  const errosDeNovo = errosDe(deNovo)
  await aquietar(deNovo)
  await botao(deNovo, new RegExp(`^Servidor ${SERVIDOR}`)).click()
  for (const texto of ['bora pra call', 'Noite de duplas']) await mensagem(deNovo, texto).waitFor()
  await botao(deNovo, 'Seu perfil e o que jogar hoje').click()
  await deNovo.getByRole('dialog').getByText('Jogo de madrugada.').waitFor()
  expect((await caio.fazer('GET /presence'))['users']).toContainEqual(
    expect.objectContaining({ nome: 'Ana', efeito: 'hanabi', plano: 'murel-plus' }),
  )
  expect([...errosDeNovo, ...amiga.erros]).toEqual([])
})
