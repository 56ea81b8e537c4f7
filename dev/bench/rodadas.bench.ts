// What is left after every screen was opened, and a call joined, over and over.
import type { JSHandle, Page } from 'playwright-core'
import { abrirFigurantes } from '../midia/ensaio/figurantes.ts'
import { criarPessoa } from '../servico/pessoa.ts'
import { comApp, pausa } from './app.ts'
import { comFora } from './fora.ts'
import type { Medida } from './medida.ts'
import { contarObjetos, contarOuvintes, pesarMemoria, vigiarRelogios } from './restos.ts'

/**
 * Counts the two rounds that make the baseline, so 18 more lie between the two readings.
 */
const RODADAS = 20
const SALA = 'musica'
/** Longer than any one-off wait that a screen leaves running. */
const ASSENTAR_MS = 10_000
const OLHAR_MS = 250

/**
 * A step of its own in the lists: seguir presses it as a key, where other steps name a button.
 */
const ESC = 'Escape'
/**
 * A marker and no button's name: seguir hands it on as null, and apertar then clicks each visible
 * tab.
 */
const ABAS = 'every tab of the screen'
/**
 * dialogos('Criar canal', 'Eventos') gives Criar canal, Escape, Eventos, Escape, so one dialog is
 * closed before the next is opened.
 */
const dialogos = (...botoes: string[]) => botoes.flatMap((botao) => [botao, ESC])
/**
 * The menu is opened anew for each item, since the Escape after an item leaves nothing of it to go
 * on from.
 */
const doMenu = (...itens: string[]) => itens.flatMap((item) => ['Clube do CS', item, ESC])

/** Buttons by the start of their names. */
const PASSEIO = [
  ...['Minha partida', 'League', 'PUBG', 'Fortnite', 'ROB RUN', 'Jogando agora', 'Conquistas', ABAS],
  ...['Loja', ABAS, 'Descobrir servidores', 'Mensagens diretas', 'Amigos', ABAS],
  ...[...dialogos('Criar grupo'), 'Esquadrão da Mirage', 'Servidor Clube do CS'],
  ...doMenu('Convidar pessoas', 'Perfil do servidor', 'Mascote do servidor', 'Membros banidos', 'Excluir servidor'),
  ...dialogos('Cargos do servidor', 'Criar canal', 'Eventos', 'Campeonatos', 'Adicionar um servidor', 'Novidades'),
  ...['Configurações', 'Segurança', 'Conexões', 'Aparência do app', 'Áudio', 'Vídeo', 'Jogos', 'Windows', 'Sobre', ESC],
  ...['Servidor oficial do Murel', 'Emojis', 'Buscar GIFs', 'Buscar GIFs', ...dialogos('Ampliar')],
  ...['Enzo Ferraz', 'Gui Santana'].flatMap((pessoa) => [pessoa, 'Abrir perfil completo', ESC]),
]

/** Runs in the page: presses a button as soon as it is there, or each tab, and waits for what that opens. */
async function apertar(nome: string | null) {
  // One deadline for the whole step: with tabs, all of them and their loading share these 30
  // seconds. The function is sent to the page as source, so it can use none of the module's
  // constants, and null has to stand for ABAS.
  const fim = Date.now() + 30_000
  async function quadro() {
    // A button that does not come, or a loading sign that does not go, ends here with the step's
    // name and not in an endless loop.
    if (Date.now() > fim) throw new Error(`O passeio parou em "${nome}".`)
    await new Promise(requestAnimationFrame)
  }
  // Searches afresh at each call, as a click may have replaced the elements. The label goes before
  // the text, and a null name becomes an empty prefix that fits every tab.
  const achar = () =>
    [...document.querySelectorAll<HTMLElement>(nome ? 'button:enabled' : '[role=tab]')].filter(
      (botao) => (botao.ariaLabel || botao.textContent).startsWith(nome ?? '') && botao.checkVisibility(),
    )
  while (!achar().length) await quadro()
  // Of several buttons that fit, only the last in the document is pressed. The list of tabs is
  // taken before the first click, so tabs that a click brings are not visited.
  for (const botao of nome ? achar().slice(-1) : achar()) {
    botao.click()
    // Two frames pass before the first look, so that a loading sign the click brings has had time
    // to be drawn.
    do await quadro().then(quadro)
    while ([...document.querySelectorAll('.carregando')].some((aviso) => aviso.checkVisibility()))
  }
}

/**
 * Each step starts on the screen that the one before it left, so the order of the steps is part of
 * the tour.
 */
async function seguir(pagina: Page, passos: string[]) {
  for (const passo of passos) {
    if (passo !== ESC) await pagina.evaluate(apertar, passo === ABAS ? null : passo)
    else {
      // Escape pressed too early would close nothing, and the dialog would then open over the
      // steps that follow.
      await pagina.locator('[role=dialog], dialog[open], .cfg').first().waitFor()
      await pagina.keyboard.press(ESC)
    }
  }
}

async function rodada(pagina: Page) {
  await seguir(pagina, [...PASSEIO, SALA])
  // There is a picture to wait for because medir puts a person with a camera in the room before
  // the app opens.
  await pagina.locator('.room video').first().waitFor()
  await seguir(pagina, [...dialogos('Efeitos sonoros', 'Compartilhar tela'), 'YouTube'])
  await pagina.locator('[data-forma]').first().waitFor()
  await seguir(pagina, ['Sair do canal'])
}

/**
 * The handle points to a living set in the page, so each look reads its size at that moment.
 */
async function sobras(pagina: Page, vivos: JSHandle<Set<number>>) {
  // The periodic requests have timers of their own for a moment: what stays is the least that is seen.
  let relogios = Number.POSITIVE_INFINITY
  for (const fim = Date.now() + ASSENTAR_MS; Date.now() < fim; await pausa(OLHAR_MS)) {
    relogios = Math.min(relogios, await vivos.evaluate(({ size }) => size))
  }
  // Counted only after the settling loop, so that what a screen was about to let go is gone. The
  // figures memoria and dados come from pesarMemoria.
  return {
    relogios,
    audio: await contarObjetos(pagina, 'AudioContext'),
    webgl: await contarObjetos(pagina, 'WebGL2RenderingContext'),
    ouvintes: await contarOuvintes(pagina),
    ...(await pesarMemoria(pagina)),
  }
}

/**
 * Being constant, the ids are literal types, and the compiler checks each one against the keys
 * that sobras returns.
 */
const FIGURAS = [
  { id: 'memoria', nome: 'memória viva', unidade: 'MB' },
  { id: 'dados', nome: 'memória viva sem o código compilado', unidade: 'MB' },
  { id: 'ouvintes', nome: 'ouvintes', unidade: '' },
  { id: 'relogios', nome: 'relógios', unidade: '' },
  { id: 'audio', nome: 'contextos de áudio', unidade: '' },
  { id: 'webgl', nome: 'contextos WebGL', unidade: '' },
] as const

async function comparar(pagina: Page): Promise<Medida[]> {
  // Installed once, before the first round: both readings look at the same set.
  const vivos = await pagina.evaluateHandle(vigiarRelogios, undefined)
  async function depoisDe(rodadas: number) {
    for (let i = 0; i < rodadas; i++) await rodada(pagina)
    return sobras(pagina, vivos)
  }
  // What the first rounds load for good is already in this reading, so only growth after it shows
  // in the comparison.
  const segunda = await depoisDe(2)
  const ultima = await depoisDe(RODADAS - 2)
  return FIGURAS.map(({ id, nome, unidade }) => ({
    id: `rodadas.${id}`,
    nome: `${nome} depois de ${RODADAS} voltas por todas as telas e ${RODADAS} calls`,
    unidade,
    valor: ultima[id],
    base: segunda[id],
    baseNome: 'depois da segunda',
    meta: 1.1,
    ...(id === 'memoria' && { porque: 'o motor ainda compila o que passou a ser muito usado' }),
  }))
}

export const medir = (): Promise<Medida[]> =>
  comFora(async ({ servico, pessoas }) => {
    const figurantes = await abrirFigurantes()
    try {
      await figurantes.entrar(criarPessoa(servico, 'Pessoa'), SALA, { tom: 300, pausas: true, camera: true })
      // The await matters: without it, finally would close the extras while the rounds still need
      // them.
      return await comApp({ como: pessoas.ana, config: { tema: 'dark' } }, async (app) => comparar(await app.pagina()))
    } finally {
      await figurantes.fechar()
    }
  })
