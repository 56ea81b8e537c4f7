/*
 * Compares the chat with plain elements under the same style sheets: opening a channel, memory
 * with a long history, scrolling, and typing while messages arrive. The app runs signed in to an
 * example world, next to an empty page that borrows the app's style sheets, rendered rows and
 * request headers. The measures share both pages and run in a fixed order, each starting from what
 * the one before left open.
 */
import type { Page } from 'playwright-core'
import { escrever } from '../servico/exemplo/conversa.ts'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import type { Mundo } from '../servico/exemplo/mundo.ts'
import { comApp, comPaginaVazia, pausa } from './app.ts'
import { custoDaPagina, memoriaViva } from './custo.ts'
import { intercalar, type Medida } from './medida.ts'
import { digitar, instrumentar } from './pintura.ts'

const MENSAGENS = 10_000
const POR_SEGUNDO = 20
const QUADROS = 25
const PASSO_PX = 80
const META = 1.5
const LOG = '[aria-label="Mensagens"]'
const FALAS = [
  'bora mais uma?',
  'ontem a gente virou um 3 a 12 na Mirage e ninguém gravou, vou lembrar disso para sempre',
  'o guia novo está em https://exemplo.com/guia, vale a leitura',
  'kkkkk',
  'entro em cinco minutos, só vou pegar água',
]

/**
 * Authors change every two messages and the lines go round in fives, so neighbours differ in
 * length and in who wrote them. Message 7, for instance, is by the fourth author, `ju`, with the
 * third line, the one with a link. The number at the end makes each text unique.
 */
function encher({ servico: { pecas }, pessoas }: Mundo, sala: string, quantas: number) {
  // Those without a photo, which would be copied into every row of the baseline's text.
  const autores = [pessoas.ana, pessoas.duda, pessoas.fe, pessoas.ju]
  for (let i = 0; i < quantas; i++) {
    const autor = autores[Math.floor(i / 2) % autores.length]?.id ?? ''
    pecas.mensagens.guardar({ sala, autor, tipo: 'text', texto: `${FALAS[i % FALAS.length]} (${i})` })
  }
}

/** A log and a text box with the app's style sheets and no script. */
async function montarBase(app: Page, nua: Page) {
  // Inline sheets have no `href` and are dropped. The chat's width is copied so that the lines
  // break in the same places.
  const { folhas, largura } = await app.evaluate(() => ({
    folhas: [...document.styleSheets].flatMap(({ href }) => href ?? []),
    largura: document.querySelector('.chat')?.clientWidth,
  }))
  // On the app's origin, where its fonts and the service may be asked.
  await nua.goto(folhas[0] ?? '')
  await nua.setContent(`<!doctype html>${folhas.map((href) => `<link rel="stylesheet" href="${href}">`).join('')}
    <div aria-label="Mensagens" style="width: ${largura}px; height: 660px; overflow-y: scroll"></div><textarea></textarea>`)
}

/**
 * The rows that are in the document now, as markup: the baseline shows exactly what the app has
 * rendered.
 */
const linhasDe = (app: Page) =>
  app.evaluate(() => [...document.querySelectorAll('[data-msg-id]')].map(({ outerHTML }) => outerHTML).join(''))

const abrirCanal = (app: Page, nome: string) =>
  app
    .locator('.canais')
    .getByTitle(nome, { exact: true })
    .first()
    .evaluate(async (botao: HTMLElement, nome) => {
      // Lets work that is still pending be painted first, so that it isn't charged to the click.
      await window.pintado()
      const inicio = performance.now()
      botao.click()
      await new Promise<void>((pronto) => {
        const vigia = new MutationObserver(() => {
          // Asks for the channel's name as well as a row, since rows of the channel being left may
          // still be there.
          if (!document.querySelector(`[aria-label="Chat de #${nome}"] [data-msg-id]`)) return
          vigia.disconnect()
          pronto()
        })
        vigia.observe(document.body, { childList: true, subtree: true })
      })
      await window.pintado()
      return performance.now() - inicio
    }, nome)

/**
 * Opens the channel once to catch its real history request and the rows it leads to. The baseline
 * then repeats that request with the same headers and inserts those rows, so both sides pay for
 * the service and the network.
 */
async function medirAbertura(app: Page, nua: Page) {
  // The wait for the request is set up before the click, or a quick request could be missed.
  const [pedido] = await Promise.all([app.waitForRequest(/history\?room=papo&limit=40$/), abrirCanal(app, 'papo')])
  const { authorization = '', 'x-murel-chat-key': chave = '' } = await pedido.allHeaders()
  const base = { url: pedido.url(), headers: { authorization, 'x-murel-chat-key': chave }, linhas: await linhasDe(app) }
  return intercalar(
    5,
    async () => {
      // Goes elsewhere first, because the channel must be closed to be opened again. Only the
      // second opening is timed, after a pause for the first one's work to end.
      await abrirCanal(app, 'geral')
      await pausa(150)
      return abrirCanal(app, 'papo')
    },
    () =>
      nua.locator(LOG).evaluate(async (log, { url, headers, linhas }) => {
        // Emptied and painted before the clock starts; `no-store` then makes each round ask the
        // service anew instead of the browser's cache.
        log.replaceChildren()
        await window.pintado()
        const inicio = performance.now()
        await (await fetch(url, { headers, cache: 'no-store' })).json()
        log.innerHTML = linhas
        log.scrollTop = log.scrollHeight
        await window.pintado()
        return performance.now() - inicio
      }, base),
  )
}

/** Pages are loaded as a reader would load them: by going to the top again and again. */
async function medirMemoria(app: Page, nua: Page) {
  // Only growth counts: what each page already held is taken off at the end.
  const antes = { app: await memoriaViva(app), nua: await memoriaViva(nua) }
  await abrirCanal(app, 'jogos')
  await app.locator(LOG).evaluate(async (log) => {
    // Laid out as always, but not drawn: drawing would take most of the time.
    document.documentElement.style.visibility = 'hidden'
    // Older pages load on scrolling, and a scroll event needs a change of position. Setting 0 at
    // the top would do nothing, so the place goes from 500 to 0, then to 1, to 0 again, until the
    // start of the channel appears.
    while (!log.querySelector('.chat-comeco')) {
      log.scrollTop = log.scrollTop ? 0 : 1
      await window.pintado()
    }
    document.documentElement.style.visibility = ''
  })
  // Read before the rows are turned into markup for the baseline, so that long string isn't
  // counted as the app's.
  const valor = (await memoriaViva(app)) - antes.app
  await nua.locator(LOG).evaluate((log, linhas) => log.setHTMLUnsafe(linhas), await linhasDe(app))
  await nua.evaluate(() => window.pintado())
  return { valor, base: (await memoriaViva(nua)) - antes.nua }
}

/**
 * One call moves 25 × 80 = 2000 px, a step per frame, and goes on from where the last one stopped.
 * The result is the cost of one frame.
 */
async function rolar(pagina: Page) {
  const { tarefas } = await custoDaPagina(pagina, () =>
    pagina.locator(LOG).evaluate(
      async (log, { quadros, passo }) => {
        for (let i = 0; i < quadros; i++) {
          log.scrollTop += passo
          await new Promise(requestAnimationFrame)
        }
      },
      { quadros: QUADROS, passo: PASSO_PX },
    ),
  )
  return tarefas / QUADROS
}

/**
 * Must come last: it removes the baseline's log, which the other measures need. It also relies on
 * 'jogos' being the open channel, since the new messages go there.
 */
async function medirTeclas(app: Page, nua: Page, { pessoas }: Mundo) {
  // At the end of the log, arriving messages come into view while the keys are being pressed.
  await app.locator(LOG).evaluate((log) => log.scrollTo(0, log.scrollHeight))
  await nua.locator(LOG).evaluate((log) => log.remove())
  // One message each 50 ms, also while the baseline is typed in, so both sides share the machine
  // with the same work.
  const chegando = setInterval(() => escrever(pessoas.bia, 'jogos', 'mais uma chegando'), 1000 / POR_SEGUNDO)
  try {
    return await intercalar(
      3,
      () => digitar(app.locator('textarea')),
      () => digitar(nua.locator('textarea')),
    )
  } finally {
    clearInterval(chegando)
  }
}

async function comparar(app: Page, nua: Page, mundo: Mundo): Promise<Medida[]> {
  await app.locator('[data-msg-id]').first().waitFor()
  await montarBase(app, nua)
  // Only after `montarBase`: its navigation replaces the document, and anything set on the old
  // window would be lost.
  await Promise.all([instrumentar(app), instrumentar(nua)])
  const comum = { meta: META, unidade: 'ms', baseNome: 'as mesmas linhas como elementos simples' }
  // The entries are awaited from top to bottom, and that order matters: the memory measure opens
  // 'jogos' and loads it to its start, and scrolling and typing then use that channel. Fields
  // written after `comum` replace its own.
  return [
    {
      ...comum,
      ...(await medirAbertura(app, nua)),
      id: 'chat.abrir',
      nome: 'abrir um canal',
      baseNome: 'pedir o histórico e pintar 40 linhas simples',
      porque: 'a caixa de texto do canal recebe o teclado, e isso leva um quadro a mais',
    },
    {
      ...comum,
      ...(await medirMemoria(app, nua)),
      id: 'chat.memoria',
      nome: `memória de ${MENSAGENS} mensagens`,
      unidade: 'MB',
    },
    {
      ...comum,
      ...(await intercalar(
        3,
        () => rolar(app),
        () => rolar(nua),
      )),
      id: 'chat.rolagem',
      nome: `um quadro rolando por ${MENSAGENS} mensagens`,
    },
    {
      ...comum,
      ...(await medirTeclas(app, nua, mundo)),
      id: 'chat.tecla',
      nome: `da tecla à pintura, com ${POR_SEGUNDO} mensagens chegando por segundo`,
      baseNome: 'uma caixa de texto sozinha',
      // The browser looks at the visibility and the layers of the whole page for each frame.
      meta: 3.5,
    },
  ]
}

export async function medir(): Promise<Medida[]> {
  const mundo = await abrirExemplo()
  mundo.servico.pecas.banco.juntos(() => encher(mundo, 'jogos', MENSAGENS))
  // More than the 40 that one opening asks for, so the page of history comes back full.
  encher(mundo, 'papo', 100)
  try {
    return await comApp({ como: mundo.pessoas.ana }, async ({ pagina }) => {
      const app = await pagina()
      // Nested, so that both pages live through the whole comparison and their rounds can be
      // mixed.
      return comPaginaVazia((nua) => comparar(app, nua, mundo))
    })
  } finally {
    await mundo.servico.fechar()
  }
}
