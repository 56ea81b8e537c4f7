/*
 * Measures what voice costs in the app against a bare counterpart: treating a second of sound, the
 * time from the click to the first packet, and the scripts that run while ten people speak. The
 * same bare page serves all three, first as the place where graphs are rendered and then as a
 * client in the room. The treatment is measured before the app is opened, and the entry before the
 * ten speakers join, so that neither has their load beside it.
 */
import type { Page } from 'playwright-core'
import { abrirFigurantes, figurantesNa } from '../midia/ensaio/figurantes.ts'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { criarPessoa } from '../servico/pessoa.ts'
import { comApp, comPaginaVazia, pausa } from './app.ts'
import { custoDaPagina, tempoDeScript } from './custo.ts'
import { tempoDeEntrada } from './entrada.ts'
import { intercalar, type Medida } from './medida.ts'
import { empacotar } from './pacote.ts'
import { ensinarVozNua } from './vozNua.ts'

type Figurantes = Awaited<ReturnType<typeof abrirFigurantes>>
type Servico = Awaited<ReturnType<typeof abrirExemplo>>['servico']

declare global {
  // There only after tratamento has added the packed module to the page.
  interface Window {
    tratamento: typeof import('../../renderer/src/lib/chamada/microfone/tratamento.ts')
  }
}

const META = 1.25
const SALA = 'musica'
const FALANTES = 10
const OUVIR_S = 8
const AQUECER_MS = 2000
const ASSENTAR_MS = 22_000

/** Enough seconds of sound for the processor's clock to tell. */
const NIVEIS = [
  { nivel: 'off', segundos: 60 },
  { nivel: 'strong', segundos: 8 },
  { nivel: 'max', segundos: 3 },
] as const

/**
 * Sent to the page as an argument, so it can hold only plain data.
 */
interface Grafo {
  nivel: (typeof NIVEIS)[number]['nivel']
  segundos: number
  /** The bare graph in place of the app's. */
  nu?: boolean
}

/** Runs in the page. */
async function montar({ nivel, segundos, nu }: Grafo): Promise<OfflineAudioContext> {
  // An offline context renders as fast as the processor lets it, so the work can be weighed
  // without waiting for real time. Sixty seconds are 2,880,000 samples.
  const context = new OfflineAudioContext(1, 48_000 * segundos, 48_000)
  const voz = new OscillatorNode(context, { type: 'sawtooth', frequency: 140 })
  voz.start()
  if (nu) await window.tratarNua(voz, context.destination, nivel)
  else {
    const nada = async () => {}
    // Nobody holds the controller, so the signal is never aborted and the treatment lasts through
    // the rendering.
    const fim = new AbortController().signal
    const semModelo = () => Promise.reject(new Error('O modelo não abriu.'))
    await window.tratamento.tratar(voz, context.destination, {
      nivel,
      limiar: null,
      fim,
      onModelo: nada,
      semModelo,
      onQuebra: nada,
    })
  }
  // A suppressor starts up by itself on the audio thread, and costs nothing until it has.
  await new Promise((pronto) => setTimeout(pronto, 250))
  return context
}

async function tratamento(pagina: Page): Promise<Medida[]> {
  // Both the app's module and the bare version have to be in the page before montar runs, as it
  // calls one or the other.
  await pagina.addScriptTag({ content: await empacotar('lib/chamada/microfone/tratamento.ts', 'tratamento') })
  await ensinarVozNua(pagina)
  async function renderizar(grafo: Grafo) {
    // The graph is built outside the measured part, so loading and starting up are not counted.
    // Each run needs a new context, because an offline one renders only once.
    const context = await pagina.evaluateHandle(montar, grafo)
    const { processo } = await custoDaPagina(pagina, () =>
      context.evaluate(async (context) => {
        // A graph that lets nothing through would look cheap, so an output of nothing but zeros
        // fails the measurement.
        if (!(await context.startRendering()).getChannelData(0).some(Boolean)) throw new Error('Só saiu silêncio.')
      }),
    )
    await context.dispose()
    // Makes levels of different lengths comparable: 400 ms of work for 8 seconds of sound are 50
    // ms for each second.
    return processo / grafo.segundos
  }

  const medidas: Medida[] = []
  for (const grafo of NIVEIS) {
    medidas.push({
      id: `voz.tratamento-${grafo.nivel}`,
      nome: `Tratar um segundo de voz em "${grafo.nivel}"`,
      unidade: 'ms',
      ...(await intercalar(
        3,
        () => renderizar(grafo),
        () => renderizar({ ...grafo, nu: true }),
      )),
      baseNome: 'os mesmos nós, nus',
      meta: META,
    })
  }
  return medidas
}

const salaNoApp = (doApp: Page) => doApp.locator(`[data-voice-channel="${SALA}"] button`).first()

/**
 * The listener is the far side where the first packet arrives. It leaves at the end, so it is not
 * in the room for the measurement with ten speakers.
 */
async function entrada(servico: Servico, figurantes: Figurantes, doApp: Page, nua: Page): Promise<Medida> {
  const ouvinte = await figurantes.entrar(criarPessoa(servico, 'Ouvinte'), SALA, { assiste: true })
  const pessoa = criarPessoa(servico, 'Nua')

  // Joins by a click inside the page, which spares the driver's checks before a click, and answers
  // with the function that leaves again.
  async function peloApp() {
    await doApp.evaluate(
      (sala) => document.querySelector<HTMLElement>(`[data-voice-channel="${sala}"] button`)?.click(),
      SALA,
    )
    return () => doApp.getByRole('button', { name: 'Sair do canal' }).click()
  }

  const tempos = await tempoDeEntrada({ sala: SALA, ouvinte, nua, pessoa, peloApp })
  await ouvinte.sair()
  return {
    id: 'voz.entrada',
    nome: 'Do clique ao primeiro pacote de voz no outro lado',
    unidade: 'ms',
    ...tempos,
    baseNome: 'cliente nu, microfone cru',
    meta: META,
  }
}

export async function medir(): Promise<Medida[]> {
  const { servico, pessoas } = await abrirExemplo()
  const figurantes = await abrirFigurantes()
  try {
    return await comPaginaVazia(async (nua) => {
      const medidas = await tratamento(nua)
      const clienteNu = await figurantesNa(nua)
      await comApp({ como: pessoas.ana, config: { tema: 'light' } }, async ({ pagina }) => {
        const doApp = await pagina()
        await salaNoApp(doApp).waitFor()
        medidas.push(await entrada(servico, figurantes, doApp, nua))

        // Each speaker has a tone of its own, from 300 for the first to 1200 for the tenth.
        const falar = (_: unknown, i: number) =>
          figurantes.entrar(criarPessoa(servico, `Pessoa ${i + 1}`), SALA, { tom: 300 + 100 * i, pausas: true })
        await Promise.all(Array.from({ length: FALANTES }, falar))
        // As the bare client, it only listens.
        await doApp.getByRole('button', { name: /^Mutar \(/ }).click()
        await salaNoApp(doApp).click()
        await clienteNu.entrar(criarPessoa(servico, 'Outra nua'), SALA, { assiste: true })
        // Until both pages have an audio element for each speaker, one of them would be measured
        // with fewer voices.
        for (const pagina of [doApp, nua]) {
          await pagina.waitForFunction((n) => document.querySelectorAll('audio').length >= n, FALANTES)
        }
        const ouvir = async (id: string, quando: string, meta: number) => {
          const scripts = (pagina: Page) => tempoDeScript(pagina, () => pausa(OUVIR_S * 1000))
          // Both pages are measured at the same time, so they hear the same stretch of the same
          // voices.
          const [valor, base] = await Promise.all([scripts(doApp), scripts(nua)])
          const nome = `${FALANTES} pessoas falando, ${quando}: scripts em ${OUVIR_S} s`
          medidas.push({
            id,
            nome,
            unidade: 'ms',
            valor,
            base,
            baseNome: 'cliente nu com as mesmas faixas',
            meta,
            porque: 'o app também mostra quem fala e anota a conexão',
          })
        }
        // This measurement has to come soon after joining: it takes in the start, and the one
        // after the longer pause takes in what remains once things have settled.
        await pausa(AQUECER_MS)
        // Each voice's statistics are written down every second while its buffer settles, and seldom afterwards.
        await ouvir('voz.dez-falantes-no-comeco', 'no começo', 3.5)
        await pausa(ASSENTAR_MS)
        await ouvir('voz.dez-falantes', 'dali em diante', 2)
      })
      return medidas
    })
  } finally {
    // Runs after a failure too, and awaits both, so neither the extras nor the service outlives
    // the measurement.
    await Promise.all([figurantes.fechar(), servico.fechar()])
  }
}
