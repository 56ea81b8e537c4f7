// The main screen: how soon it can be used after a sign-in, and how fast it goes from one large server to another.
import type { Page, Request } from 'playwright-core'
import { cifrarSenha } from '../servico/contas/segredos.ts'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import type { Morador } from '../servico/exemplo/morador.ts'
import type { Mundo } from '../servico/exemplo/mundo.ts'
import { criarServidor } from '../servico/exemplo/servidor.ts'
import { SENHA } from '../servico/pessoa.ts'
import { comApp, comPaginaVazia, pausa } from './app.ts'
import { intercalar, type Medida } from './medida.ts'

const CANAIS = { textos: 160, vozes: 40 }
/**
 * A rest before each timed action, so that work left from the previous one does not run into it.
 */
const SOSSEGO_MS = 300

interface Pedido {
  url: string
  method: string
  headers: Record<string, string>
  body: string | null
}

/** What the page asks of the service while the action runs, to be asked again by a baseline. Streams have no end to wait for. */
async function gravar(pagina: Page, quem: Morador, acao: () => Promise<unknown>): Promise<Pedido[]> {
  const { endereco, pecas } = quem.servico
  // The replay uses a session of its own, so it does not depend on the one the page signs in or
  // out of.
  const authorization = `Bearer ${pecas.sessoes.abrir(quem.id).accessToken}`
  const pedidos = new Map<string, Pedido>()
  function anotar(pedido: Request) {
    const [url, method, body] = [pedido.url(), pedido.method(), pedido.postData()]
    // Requests to other addresses are not the service's work, and the browser sends its own
    // preflights again when the baseline repeats a request.
    if (!url.startsWith(endereco) || url.includes('/events') || method === 'OPTIONS') return
    const proprios = Object.entries(pedido.headers()).filter(([nome]) => /^(content-type|x-murel)/.test(nome))
    // One entry per method and address: a request made twice is repeated once, with the body and
    // headers of the last.
    pedidos.set(method + url, { url, method, body, headers: { ...Object.fromEntries(proprios), authorization } })
  }
  pagina.on('request', anotar)
  await acao()
  pagina.off('request', anotar)
  return [...pedidos.values()]
}

/** The time since the epoch at which all of these are on the page and laid out. */
const quandoHouver = (pagina: Page, seletores: string[]) =>
  pagina.evaluate(
    (seletores) =>
      new Promise<number>((pronto) => {
        // Looks only when the page changes, so it must be set up before the action that brings the
        // elements. If they were all there and nothing changed any more, the promise would stay
        // pending.
        const vigia = new MutationObserver(() => {
          if (!seletores.every((seletor) => document.querySelector(seletor))) return
          vigia.disconnect()
          // Reading a box forces the layout, which puts its cost before the time that is returned.
          document.body.getBoundingClientRect()
          pronto(Date.now())
        })
        vigia.observe(document.body, { childList: true, subtree: true })
      }),
    seletores,
  )

async function entrada({ servico, pessoas: { bia } }: Mundo, pagina: Page, vazia: Page): Promise<Medida> {
  const { banco, sessoes } = servico.pecas
  // Stores a hash of the known password, so that the sign-in form can be filled in for this
  // account.
  banco.fazer('UPDATE conta SET senha = ? WHERE id = ?', await cifrarSenha(SENHA), bia.id)
  const { abrir } = sessoes
  let respondeu = 0
  // Notes when the service opens a session, the start of the measured time, which leaves the
  // password check out. Each call overwrites the last, so the sign-in's own call counts and not
  // the earlier one made by `gravar`.
  sessoes.abrir = (conta) => {
    respondeu = Date.now()
    return abrir(conta)
  }

  let pedidos: Pedido[] = []
  async function entrar() {
    await pagina.evaluate(`murelApp.authLogout('${servico.endereco}')`)
    await pagina.reload()
    await pagina.getByLabel('E-mail').fill(sessoes.contaDe(bia.id).email ?? '')
    await pagina.getByLabel('Senha').fill(SENHA)
    await pausa(SOSSEGO_MS)
    let usavel = 0
    pedidos = await gravar(pagina, bia, async () => {
      // Not awaited yet: the watcher has to be in place before Enter is pressed.
      const pronta = quandoHouver(pagina, [
        '.trilho-lista li',
        '.canais-sala li',
        '.room-membros .avatar',
        '.room-centro .avatar',
      ])
      await pagina.keyboard.press('Enter')
      usavel = await pronta
    })
    return usavel - respondeu
  }
  // Repeats the requests that the latest `entrar` recorded, so it has to run after one.
  async function soPedir() {
    await vazia.reload()
    return vazia.evaluate(async (pedidos) => {
      const [carga] = performance.getEntriesByType('navigation')
      const inicio = performance.now()
      await Promise.all(pedidos.map(async ({ url, ...resto }) => (await fetch(url, resto)).arrayBuffer()))
      // Adds the load of the empty page to the requests, which run side by side: a load of 40 ms
      // and requests of 25 ms give 65 ms.
      return (carga?.duration ?? 0) + performance.now() - inicio
    }, pedidos)
  }
  return {
    id: 'principal.entrada',
    nome: 'da resposta do login à tela principal usável',
    unidade: 'ms',
    ...(await intercalar(5, entrar, soPedir)),
    baseNome: 'uma página vazia e os mesmos pedidos',
    meta: 1.5,
    porque: 'a tela aparece antes das suas listas, e montá-la vazia leva uns 50 ms',
  }
}

/**
 * Gives one name fewer than asked, counted from 0: `nomes('norte', 160)` runs from norte-0 to
 * norte-158.
 */
const nomes = (prefixo: string, quantos: number) => Array.from({ length: quantos - 1 }, (_, i) => `${prefixo}-${i}`)

async function troca({ pessoas: { ana } }: Mundo, pagina: Page, vazia: Page): Promise<Medida> {
  const grande = (nome: string) =>
    criarServidor(ana, nome, { textos: nomes(nome, CANAIS.textos), vozes: nomes('sala', CANAIS.vozes) })
  const dois = [await grande('norte'), await grande('sul')]
  await pagina.locator('.trilho [title=sul]').waitFor()

  let pedidos: Pedido[] = []
  async function trocar() {
    // `reverse` changes the array itself, so each call takes the other server: sul first, then
    // norte, then sul again.
    const { nome = '' } = dois.reverse()[0] ?? {}
    let gasto = 0
    await pausa(SOSSEGO_MS)
    pedidos = await gravar(pagina, ana, async () => {
      // The text channels carry the server's name, so this row can't be found in the list of the
      // server being left.
      const pronta = quandoHouver(pagina, [`.canais [title=${nome}-1]`])
      // Clock and click run together in the page, which keeps the driver's trip to it out of the
      // time.
      const inicio = await pagina.evaluate((nome) => {
        const agora = Date.now()
        document.querySelector<HTMLElement>(`.trilho [title=${nome}]`)?.click()
        return agora
      }, nome)
      gasto = (await pronta) - inicio
    })
    // The rows don't wait for what each channel holds.
    pedidos = pedidos.filter(({ url }) => !url.includes('/history'))
    return gasto
  }

  // One untimed switch, so that a large server's list is on screen to be copied below and the
  // baseline has requests to repeat.
  await trocar()
  const { estilos, linhas } = await pagina.evaluate(() => ({
    estilos: [...document.styleSheets].flatMap(({ cssRules }) => [...cssRules].map(({ cssText }) => cssText)).join(''),
    linhas: document.querySelector('.canais-lista')?.outerHTML ?? '',
  }))
  await vazia.addStyleTag({ content: estilos })
  async function soDesenhar() {
    await pausa(SOSSEGO_MS)
    return vazia.evaluate(
      async ({ pedidos, linhas }) => {
        const inicio = performance.now()
        await Promise.all(pedidos.map(async ({ url, ...resto }) => (await fetch(url, resto)).json()))
        // The same rows as plain markup, under the same styles: what is left of the difference is
        // the app's own work to build them.
        document.body.innerHTML = `<aside class="canais" style="width: 226px; height: 100%">${linhas}</aside>`
        document.body.getBoundingClientRect()
        return performance.now() - inicio
      },
      { pedidos, linhas },
    )
  }
  return {
    id: 'principal.troca',
    nome: 'trocar entre dois servidores de 200 canais',
    unidade: 'ms',
    ...(await intercalar(11, trocar, soDesenhar)),
    baseNome: 'os mesmos pedidos e as mesmas linhas em elementos simples',
    meta: 2,
  }
}

export async function medir(): Promise<Medida[]> {
  const mundo = await abrirExemplo()
  try {
    return await comPaginaVazia((vazia) =>
      comApp({ como: mundo.pessoas.ana, config: { tema: 'dark' } }, async (app) => {
        const pagina = await app.pagina()
        // The switch goes first because it needs ana signed in, and the sign-in measure logs the
        // page out and ends as bia.
        const trocada = await troca(mundo, pagina, vazia)
        return [await entrada(mundo, pagina, vazia), trocada]
      }),
    )
  } finally {
    await mundo.servico.fechar()
  }
}
