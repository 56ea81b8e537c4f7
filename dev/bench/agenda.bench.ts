/*
 * Measures two costs of events in the running app, each beside a plainer equivalent: scripting
 * time when a person's presence changes in a chat full of event cards, against the same chat with
 * text rows, and the time to open a full tournament bracket, against a bare request plus the same
 * markup. `medir` builds the example world with its server and started tournament, then runs both
 * on one page, cards first. The service closes even when a measurement fails.
 */
import type { Page } from 'playwright-core'
import { abrirTorneio, marcarEvento } from '../servico/exemplo/agenda.ts'
import { escrever } from '../servico/exemplo/conversa.ts'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { criarMorador } from '../servico/exemplo/morador.ts'
import type { Mundo } from '../servico/exemplo/mundo.ts'
import { criarServidor, type ServidorDeExemplo } from '../servico/exemplo/servidor.ts'
import { comApp, pausa } from './app.ts'
import { tempoDeScript } from './custo.ts'
import { intercalar, type Medida, repetir } from './medida.ts'

const LINHAS = 100
/** Fewer than a page of history, so that the chat keeps all of them. */
const LOTE = 25
const TIMES = 32
const RITMO_MS = 2000
const MUDANCAS = 3

/** Fills the open channel row by row; then, scripting time for each change of a person whom every row shows. */
async function comPresenca(pagina: Page, { pessoas: { bia } }: Mundo, linha: string, postar: () => Promise<unknown>) {
  // Waiting after every 25 rows lets the page catch up, so that all 100 are attached before any
  // timing starts.
  for (let feitas = 1; feitas <= LINHAS; feitas++) {
    await postar()
    if (feitas % LOTE === 0)
      await pagina
        .locator(linha)
        .nth(feitas - 1)
        .waitFor({ state: 'attached' })
  }
  await pausa(RITMO_MS)
  // Counts on across the repetitions, so each change carries a new game name: `Jogo 0` to `Jogo 2`
  // in the first run, then `Jogo 3` and on.
  let vez = 0
  async function mudar() {
    for (let i = 0; i < MUDANCAS; i++) {
      // The pause runs beside the request, so a change takes at least two seconds and its effects
      // fall inside the timed stretch.
      await Promise.all([bia.aparecer({ jogo: `Jogo ${vez++}` }), pausa(RITMO_MS)])
    }
  }
  // One run holds three changes; the division gives the cost of one.
  return (await repetir(3, () => tempoDeScript(pagina, mudar))) / MUDANCAS
}

async function cartoes(pagina: Page, mundo: Mundo, arena: ServidorDeExemplo): Promise<Medida> {
  const { bia } = mundo.pessoas
  const valor = await comPresenca(pagina, mundo, 'article.evento', async () =>
    bia.fazer(`POST ${await marcarEvento(arena)}/presenca`, { resposta: 'vou' }),
  )
  await pagina.locator('.canais').getByTitle('papo', { exact: true }).click()
  const base = await comPresenca(pagina, mundo, '.message-texto', () => escrever(bia, arena.texto('papo'), 'bora?'))
  return {
    id: 'agenda.cartoes',
    nome: `chat com ${LINHAS} cartões de evento, por mudança de presença`,
    unidade: 'ms',
    valor,
    base,
    baseNome: 'o mesmo chat com linhas de texto',
    meta: 1.3,
  }
}

/**
 * What the bare run needs to imitate the app; null means timing the app itself.
 */
type Abertura = { url: string; token: string; html: string } | null

/** From the click, or from the bare request, until the boxes are painted. */
const cronometrar = (pagina: Page, nua: Abertura) =>
  pagina.evaluate(async (nua) => {
    // A frame callback runs before its frame is painted, so the end is taken in a task posted from
    // it, which waits its turn after that.
    const pintado = () =>
      new Promise((pronto) =>
        requestAnimationFrame(() => scheduler.postTask(() => pronto(0), { priority: 'user-blocking' })),
      )
    const modal = document.querySelector('.modal') ?? document.body
    const caixas = document.createElement('div')
    // Starts the clock just after a frame, so that work already pending is not counted.
    await pintado()
    const inicio = performance.now()
    if (nua) {
      await (await fetch(nua.url, { cache: 'no-store', headers: { authorization: `Bearer ${nua.token}` } })).json()
      caixas.innerHTML = nua.html
      modal.append(caixas)
    } else {
      await new Promise((pronto) => {
        // `disconnect` returns undefined, so this both stops the observer and resolves the promise
        // at the first `.partida`.
        const vigia = new MutationObserver(() => modal.querySelector('.partida') && pronto(vigia.disconnect()))
        vigia.observe(modal, { childList: true, subtree: true })
        modal.querySelector<HTMLElement>('button.torneio-placa')?.click()
      })
    }
    await pintado()
    const gasto = performance.now() - inicio
    const html = modal.querySelector('.torneio')?.outerHTML ?? ''
    // Brings the modal back to the list for the next run. After an app run the boxes were never
    // attached and `remove` does nothing; a missing back button is passed over.
    caixas.remove()
    modal.querySelector<HTMLElement>('.torneio-voltar')?.click()
    return { gasto, html }
  }, nua)

async function chave(pagina: Page, url: string, token: string): Promise<Medida> {
  await pagina.getByRole('button', { name: /^Campeonatos/ }).click()
  async function abrir(nua: Abertura) {
    await pagina.locator('button.torneio-placa').waitFor()
    await pausa(150)
    return cronometrar(pagina, nua)
  }
  // The first opening is not timed into the result: it supplies the markup that the bare runs
  // insert.
  const { html } = await abrir(null)
  const medir = (nua: Abertura) => async () => (await abrir(nua)).gasto
  return {
    id: 'agenda.chave',
    nome: `abrir uma chave de ${TIMES} times`,
    unidade: 'ms',
    ...(await intercalar(11, medir(null), medir({ url, token, html }))),
    baseNome: 'o pedido e as mesmas caixas como elementos simples',
    meta: 2,
  }
}

export async function medir(): Promise<Medida[]> {
  const mundo = await abrirExemplo()
  const { ana, bia } = mundo.pessoas
  const gente = Array.from({ length: TIMES }, (_, i) => criarMorador(mundo.servico, `Jogador ${i + 1}`))
  const arena = await criarServidor(ana, 'Arena', { textos: ['papo'], membros: [bia, ...gente] })
  const copa = await abrirTorneio(
    arena,
    { maxTimes: TIMES },
    Object.fromEntries(gente.map((quem) => [quem.nome, [quem]])),
  )
  await ana.fazer(`POST ${copa}/iniciar`, { soComCheckin: false })
  const { accessToken } = mundo.servico.pecas.sessoes.abrir(ana.id)
  try {
    return await comApp({ como: ana }, async (app) => {
      const pagina = await app.pagina()
      await pagina.getByRole('button', { name: /^Servidor Arena/ }).click()
      await pagina.locator('article.evento').waitFor()
      return [await cartoes(pagina, mundo, arena), await chave(pagina, mundo.servico.endereco + copa, accessToken)]
    })
  } finally {
    await mundo.servico.fechar()
  }
}
