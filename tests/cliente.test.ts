import type { Page } from 'playwright-core'
import { beforeAll, expect, onTestFinished, test } from 'vitest'
import { empacotar } from '../dev/bench/pacote.ts'
import { abrirFora } from '../dev/fora/index.ts'
import { abrirServico, type Servico } from '../dev/servico/index.ts'
import { entrarNaPagina } from '../dev/servico/pessoa.ts'
import { abrirMurel, esperar, pastaNova } from './murel.ts'

type Api = import('../renderer/src/lib/api/index.ts').Api
type Presenca = typeof import('../renderer/src/lib/presenca/laco.ts')
type Junto = typeof import('../renderer/src/lib/presenca/ouvirJunto.ts')

/** The page's own modules, as its screens will use them, and what they told so far. */
interface Cliente extends Presenca, Junto {
  api: Api
  users: { name: string; [campo: string]: unknown }[]
  adotado: Record<string, unknown>
  avisos: string[]
}
declare global {
  interface Window {
    cliente: Cliente
  }
}

const MODULOS = { api: 'lib/api/index.ts', laco: 'lib/presenca/laco.ts', junto: 'lib/presenca/ouvirJunto.ts' }

let modulos = ''
beforeAll(async () => {
  const pacotes = await Promise.all(Object.entries(MODULOS).map(([nome, modulo]) => empacotar(modulo, nome)))
  modulos = pacotes.join(';\n')
})

async function preparar() {
  const servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
  const fora = await abrirFora()
  onTestFinished(() => servico.fechar())
  onTestFinished(() => fora.fechar())
  return { servico, fora }
}

/** Opens an app of its own for somebody, signed in, with the client's modules at hand. */
async function abrirPara(
  nome: string,
  servico: Servico,
  fora: { endereco: string },
): Promise<Page & { conta: string }> {
  const murel = await abrirMurel({ env: { MUREL_FORA: fora.endereco } })
  const pagina = await murel.pagina()
  // The sign-in's film stays on the screen, and would take the time that the clients need.
  await pagina.emulateMedia({ reducedMotion: 'reduce' })
  const conta = await entrarNaPagina(pagina, servico, nome)
  const entrada = JSON.stringify({ tokenUrl: servico.endereco, name: conta })
  // As an expression: the page's policy lets no foreign script in.
  await pagina.evaluate(`${modulos};
    void (window.cliente = { ...laco, ...junto, api: api.createApi(${entrada}), users: [], adotado: {}, avisos: [] })`)
  return Object.assign(pagina, { conta })
}

/** Starts the presence loop in a page. */
const presenca = (pagina: Page, perfil: object = {}) =>
  pagina.evaluate((perfil) => {
    const { api, criarPresenca } = window.cliente
    criarPresenca(api, {
      perfil: () => perfil,
      sala: () => null,
      onUsers: (users) => {
        window.cliente.users = [...users]
      },
      onElos: () => {},
      onConquistas: () => {},
      onPerfilDoServidor: (campos) => Object.assign(window.cliente.adotado, campos),
    })
  }, perfil)

const visto = (pagina: Page, conta: string) =>
  pagina.evaluate((conta) => window.cliente.users.find(({ name }) => name === conta), conta)

test('two people see each other, and a profile goes from one device to the other', async () => {
  const { servico, fora } = await preparar()
  const [ana, bia] = await Promise.all([abrirPara('ana', servico, fora), abrirPara('bia', servico, fora)])
  await Promise.all([presenca(ana, { bio: 'oi', presenca: 'ocupado' }), presenca(bia)])
  // Each is listed, as away, before their first heartbeat.
  await esperar(async () => (await visto(bia, ana.conta))?.['online'] && (await visto(ana, bia.conta))?.['online'])
  expect(await visto(bia, ana.conta)).toMatchObject({ nome: 'ana', bio: 'oi' })

  const outra = await abrirPara('ana', servico, fora)
  await presenca(outra)
  await esperar(() => outra.evaluate(() => window.cliente.adotado['bio']))
  expect(await outra.evaluate(() => window.cliente.adotado)).toMatchObject({ bio: 'oi', presenca: 'ocupado' })
})

test('two rooms share one stream, which comes back when the service does', async () => {
  const { servico, fora } = await preparar()
  const [ana, bia] = await Promise.all([abrirPara('ana', servico, fora), abrirPara('bia', servico, fora)])
  await ana.evaluate(() => {
    const { api, avisos } = window.cliente
    for (const sala of ['geral', 'jogos']) {
      api.subscribeChat(
        sala,
        () => avisos.push(sala),
        (estado) => sala === 'geral' && avisos.push(estado),
      )
    }
  })
  const avisos = () => ana.evaluate(() => window.cliente.avisos)
  await esperar(async () => (await avisos()).includes('live'))
  const escrever = (texto: string) =>
    bia.evaluate((texto) => window.cliente.api.sendMessage('jogos', texto, crypto.randomUUID()), texto)
  const ouvidas = async () => (await avisos()).filter((aviso) => aviso === 'jogos').length
  const antes = await ouvidas()
  await escrever('oi')
  await esperar(async () => (await ouvidas()) > antes)
  expect((await avisos()).filter((aviso) => aviso === 'geral')).toHaveLength(1)

  const porta = Number(new URL(servico.endereco).port)
  const arquivo = `${pastaNova()}/servico.db`
  servico.pecas.banco.fazer('VACUUM INTO ?', arquivo)
  await servico.fechar()
  await esperar(async () => (await avisos()).at(-1) === 'reconnecting')
  const voltou = await abrirServico({ arquivo, porta })
  onTestFinished(() => voltou.fechar())
  await esperar(async () => (await avisos()).at(-1) !== 'reconnecting')
  const depois = await ouvidas()
  await escrever('de volta')
  await esperar(async () => (await ouvidas()) > depois)
})

test('listening together keeps two players in step', async () => {
  const { servico, fora } = await preparar()
  const [ana, bia] = await Promise.all([abrirPara('ana', servico, fora), abrirPara('bia', servico, fora)])
  for (const { conta } of [ana, bia]) servico.pecas.banco.fazer("INSERT INTO ligacao VALUES (?, 'spotify')", conta)
  const player = async (conta: string, caminho = '', opcoes: RequestInit = {}) => {
    const resposta = await fetch(`${fora.endereco}/api.spotify.com/v1/me/player${caminho}`, {
      ...opcoes,
      headers: { authorization: `Bearer spotify-${conta}` },
    })
    return resposta.status === 200 ? resposta.json() : undefined
  }
  const tocar = (uri: string, position_ms: number) =>
    player(ana.conta, '/play', { method: 'PUT', body: JSON.stringify({ uris: [`spotify:track:${uri}`], position_ms }) })

  await tocar('primeira', 60_000)
  await Promise.all([presenca(ana), presenca(bia)])
  await esperar(async () => (await visto(bia, ana.conta))?.['spotify'])
  await bia.evaluate((conta) => {
    const { api, seguir } = window.cliente
    const anfitriao = () => window.cliente.users.find(({ name }) => name === conta) as never
    seguir({ api, anfitriao, onFim: () => {} })
  }, ana.conta)
  // The news of a song is some seconds old when it comes; on a busy machine even more.
  const noPasso = async (faixa: string) => {
    const [dela, minha] = await Promise.all([player(ana.conta), player(bia.conta)])
    return minha?.item.id === faixa && Math.abs(minha.progress_ms - dela.progress_ms) < 8000
  }
  await esperar(() => noPasso('primeira'))
  await tocar('segunda', 5000)
  await esperar(() => noPasso('segunda'))
  await player(ana.conta, '/pause', { method: 'PUT' })
  await esperar(async () => (await player(bia.conta))?.is_playing === false)
})
