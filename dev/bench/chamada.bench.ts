// What a call costs while the user plays: the window behind the game, and the overlay over it.
import type { Page } from 'playwright-core'
import { abrirFigurantes, figurantesNa } from '../midia/ensaio/figurantes.ts'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import type { Mundo } from '../servico/exemplo/mundo.ts'
import { criarPessoa } from '../servico/pessoa.ts'
import { type Aberto, comApp, comPaginaVazia, pausa, tirarFoco } from './app.ts'
import type { Medida } from './medida.ts'
import { NO_LINUX, tempoDoPrograma } from './programa.ts'
import { ensinarVozNua, type Nivel } from './vozNua.ts'

const SALA = 'musica'
/** With the app and the bare client, who hear each other. */
const PESSOAS = 5
/** The app's default. */
const NIVEL: Nivel = 'max'
/** Each voice is measured closely for its first half minute, which tells nothing of an evening. */
const AQUECER_MS = 32_000
const SEGUNDOS = 20

async function entrarNua({ servico }: Mundo, pagina: Page) {
  await ensinarVozNua(pagina)
  const nua = await (await figurantesNa(pagina)).entrar(criarPessoa(servico, 'Nua'), SALA, { assiste: true })
  await nua.sala.evaluate(async ({ localParticipant }, nivel) => {
    const audio = { echoCancellation: true, autoGainControl: true, noiseSuppression: false, channelCount: 1 }
    const context = new AudioContext({ sampleRate: 48_000 })
    const fonte = context.createMediaStreamSource(await navigator.mediaDevices.getUserMedia({ audio }))
    const destino = new MediaStreamAudioDestinationNode(context, { channelCount: 1 })
    await window.tratarNua(fonte, destino, nivel)
    const source = window.LivekitClient.Track.Source.Microphone
    const comoNoApp = { source, dtx: false, audioPreset: { maxBitrate: 96_000 } }
    for (const faixa of destino.stream.getTracks()) await localParticipant.publishTrack(faixa, comoNoApp)
  }, NIVEL)
}

async function comparar(mundo: Mundo, app: Aberto, nu: Aberto): Promise<Medida> {
  const [pagina, vazia] = await Promise.all([app.pagina(), nu.pagina()])
  await entrarNua(mundo, vazia)
  await pagina.locator(`[data-voice-channel="${SALA}"] button`).first().click()
  for (const cada of [pagina, vazia]) {
    await cada.waitForFunction((outros) => document.querySelectorAll('audio').length === outros, PESSOAS - 1)
  }
  await pagina.mouse.move(-1, -1)
  await tirarFoco(pagina)
  await app.pagina('overlay.html')
  // The driver would be measured too.
  await Promise.all([app.navegador.close(), nu.navegador.close()])
  await pausa(AQUECER_MS)

  const gasto = (aberto: Aberto) => tempoDoPrograma(aberto, () => pausa(SEGUNDOS * 1000))
  const [valor, base] = await Promise.all([gasto(app), gasto(nu)])
  return {
    id: 'chamada.sem-foco',
    nome: `processador em ${SEGUNDOS} s numa call de ${PESSOAS}, sem foco`,
    unidade: 'ms',
    valor,
    base,
    baseNome: 'cliente nu com o mesmo modelo',
    // Whoever begins or stops speaking is drawn, in the window and over the game. On a real Electron, whose bridge costs
    // less than the stand-in's, it is 1.35.
    meta: 1.7,
  }
}

export async function medir(): Promise<Medida[]> {
  if (!NO_LINUX) return []
  const [mundo, figurantes] = await Promise.all([abrirExemplo(), abrirFigurantes()])
  try {
    for (let i = 0; i < PESSOAS - 2; i++) {
      await figurantes.entrar(criarPessoa(mundo.servico, `Pessoa ${i + 1}`), SALA, { tom: 300 + 100 * i, pausas: true })
    }
    return [await comPaginaVazia((_, nu) => comApp({ como: mundo.pessoas.ana }, (app) => comparar(mundo, app, nu)))]
  } finally {
    await Promise.all([figurantes.fechar(), mundo.servico.fechar()])
  }
}
