/*
 * Measures the member card, the achievements collection and the cover cache. The first two figures
 * come from the whole app, signed in to an example world that is first filled with members and
 * unlocked achievements. The others come from a bundle of the app's modules run in an empty page,
 * which gets the same person's collection as data. The world is therefore filled before either
 * page opens, and its service is closed only after both are done.
 */
import type { Page } from 'playwright-core'
import type { Colecao } from '#comum/tipos/conquistas.ts'
import { CATALOGO } from '../servico/conquistas/catalogo.ts'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { criarPessoa } from '../servico/pessoa.ts'
import { comApp, comPaginaVazia } from './app.ts'
import { custoDaPagina } from './custo.ts'
import { intercalar, type Medida } from './medida.ts'
import { empacotarComEstilo } from './pacote.ts'

/**
 * Types alone: the module itself runs only in the page, where its bundle leaves it on
 * `window.cartao`.
 */
type Pagina = typeof import('./cartao/pagina.ts')

const MEMBROS = 500
const QUADROS = 30
const CAPAS = 100

/**
 * Resolves at the start of the last frame asked for, before that frame is painted. Whoever needs a
 * frame to be painted must ask for one more.
 */
const quadros = (pagina: Page, quantos: number) =>
  pagina.evaluate(async (quantos) => {
    for (let i = 0; i < quantos; i++) await new Promise(requestAnimationFrame)
  }, quantos)

/** Main-thread time of something done in the page, up to the frame that shows it. */
async function atePintar(pagina: Page, fazer: () => Promise<unknown>) {
  const custo = await custoDaPagina(pagina, async () => {
    await fazer()
    // The first callback runs before the paint that shows the change; the second can only run
    // after it.
    await quadros(pagina, 2)
  })
  return custo.tarefas
}

async function abrirCartao(pagina: Page): Promise<Medida> {
  // The row is looked up once, so that each measured click pays for no search among the members.
  const linha = await pagina.locator('.mp-row', { hasText: 'Caio' }).elementHandle()
  const clicar = () => linha?.evaluate((linha: HTMLElement) => linha.click()) ?? Promise.resolve()
  // Opened once without being measured, to copy the finished markup that the baseline inserts.
  await clicar()
  const marcacao = await pagina.locator('.uc-popup').evaluate(({ outerHTML }) => outerHTML)
  await pagina.keyboard.press('Escape')

  async function doCartao() {
    const tempo = await atePintar(pagina, clicar)
    // Closing happens after the cost was taken, and the two frames keep its work out of the next
    // round.
    await pagina.keyboard.press('Escape')
    await quadros(pagina, 2)
    return tempo
  }
  // The same elements, parsed from a string: the browser's style, layout and paint remain, without
  // the app's work of building the card. The copy is removed by hand, since no component owns it.
  async function daMarcacao() {
    const tempo = await atePintar(pagina, () =>
      pagina.evaluate((marcacao) => document.body.insertAdjacentHTML('beforeend', marcacao), marcacao),
    )
    await pagina.evaluate(() => document.querySelector('.uc-popup')?.remove())
    await quadros(pagina, 2)
    return tempo
  }
  return {
    id: 'cartao.abrir',
    nome: `do clique ao cartão pintado, entre ${MEMBROS} membros`,
    unidade: 'ms',
    ...(await intercalar(11, doCartao, daMarcacao)),
    baseNome: 'a mesma marcação inserida sem mais',
    meta: 2,
  }
}

/**
 * Compares a frame of the whole collection with one in which the cards out of view are hidden. If
 * both cost about the same, what is out of view costs next to nothing.
 */
async function animarColecao(pagina: Page): Promise<Medida> {
  await pagina.getByRole('button', { name: 'Conquistas' }).click()
  await pagina.locator('.cq-grade').evaluate((grade: HTMLElement) => {
    // It keeps its height, and so the view its place, when cards are taken out.
    Object.assign(grade.style, { height: `${grade.offsetHeight}px`, alignContent: 'start' })
    grade.scrollIntoView()
  })
  await quadros(pagina, 3)

  // Each round sets `hidden` both ways, so a round with all the cards brings back those that the
  // other one hid. The three frames let that change settle before measuring. The cost is then
  // shared out: 60 ms over 30 frames would be 2 ms a frame.
  const porQuadro = (soAVista: boolean) => async () => {
    await pagina.locator('.cq-cartao:not([data-a-vista])').evaluateAll((fora: HTMLElement[], esconder) => {
      for (const cartao of fora) cartao.hidden = esconder
    }, soAVista)
    await quadros(pagina, 3)
    return (await custoDaPagina(pagina, () => quadros(pagina, QUADROS))).tarefas / QUADROS
  }
  return {
    id: 'conquistas.quadro',
    nome: `um quadro da coleção, com as ${CATALOGO.length} conquistas desbloqueadas`,
    unidade: 'ms',
    ...(await intercalar(3, porQuadro(false), porQuadro(true))),
    baseNome: 'só os cartões à vista',
    meta: 1.5,
  }
}

/**
 * Needs no service: the collection comes in as plain data.
 */
const semOApp = (colecao: Colecao) =>
  comPaginaVazia(async (pagina): Promise<Medida[]> => {
    const { script, estilo } = await empacotarComEstilo('../../dev/bench/cartao/pagina.ts', 'cartao')
    // A bridge that never answers.
    await pagina.evaluate(() => {
      Object.assign(window, { murelApp: new Proxy({}, { get: () => () => new Promise(() => {}) }) })
    })
    await pagina.addStyleTag({ content: estilo })
    await pagina.addScriptTag({ content: script })
    // A handle keeps the module in the page, and both measures call its functions there.
    const modulo = await pagina.evaluateHandle(() => (window as unknown as { cartao: Pagina }).cartao)
    return [
      {
        id: 'conquistas.transmitindo',
        nome: 'animações da coleção durante uma transmissão',
        unidade: 'animações',
        ...(await modulo.evaluate((cartao, colecao) => cartao.aoTransmitir(colecao), colecao)),
        baseNome: 'sem transmitir',
        meta: 0,
      },
      {
        id: 'cartao.capas',
        nome: `endereços vivos depois de ${CAPAS} capas`,
        unidade: 'endereços',
        valor: await modulo.evaluate((cartao, capas) => cartao.capasVivas(capas), CAPAS),
        base: 24,
        baseNome: 'o que cabe no cache',
        meta: 1,
      },
    ]
  })

export async function medir(): Promise<Medida[]> {
  const { servico, pessoas } = await abrirExemplo()
  try {
    const { banco, conquistas } = servico.pecas
    // Counts on from the people the example already has: with 8 of them, it would add numbers 8 to
    // 499, which makes 500.
    for (let i = Object.keys(pessoas).length; i < MEMBROS; i++) criarPessoa(servico, `Pessoa ${i}`)
    for (const { ficha } of CATALOGO) {
      // An achievement that is already unlocked is written over instead of stopping the loop with
      // a conflict.
      banco.fazer('INSERT OR REPLACE INTO desbloqueio VALUES (?, ?, ?, 1)', pessoas.ana.id, ficha.id, Date.now())
    }
    const noApp = await comApp({ como: pessoas.ana, config: { tema: 'light' } }, async (aberto) => {
      const pagina = await aberto.pagina()
      return [await abrirCartao(pagina), await animarColecao(pagina)]
    })
    return [...noApp, ...(await semOApp(conquistas.colecao(pessoas.ana.id)))]
  } finally {
    await servico.fechar()
  }
}
