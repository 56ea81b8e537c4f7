/*
 * Measures a shared screen from one participant to another: the frames decoded and the wait for
 * the first one, in two apps and in two bare clients, and then what repeated shares leave behind
 * in the sharer's page. Both pairs are wrapped in the same interface, so one round drives either
 * of them through the same steps. The viewer's page has to be instrumented before it joins, while
 * the count of open tracks starts only after the warm-up shares.
 */
import type { Page } from 'playwright-core'
import { filmarFonte } from '../electron/captura.ts'
import { figurantesNa } from '../midia/ensaio/figurantes.ts'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import type { Morador } from '../servico/exemplo/morador.ts'
import { comApp, comPaginaVazia, pausa } from './app.ts'
import { memoriaViva } from './custo.ts'
import { type Medida, mediana } from './medida.ts'

/**
 * An even number lets each pair go first equally often.
 */
const RODADAS = 2
/**
 * Over two rounds this gives ten waits for each pair, and their median is reported.
 */
const OLHADAS = 5
/** An encoder answers one request for a key frame in about this long. */
const ENTRE_OLHADAS_MS = 500
const SEGUNDOS = 4
const COMPARTILHAMENTOS = 20
/** What the first shares load and compile stays, and is no leak. */
const DE_AQUECIMENTO = 3
/** The last share's sound may still be starting, and its end is still being negotiated. */
const ASSENTAR_MS = 3000
const CONFIG = { tema: 'light', prefsVersion: 4, audio: { noise: 'off' } }

/** One who shares and one who watches. */
interface Dupla {
  /**
   * Must have run instrumentar before joining, as rodada reads its decoded frames.
   */
  viewer: Page
  compartilhar(): Promise<unknown>
  parar(): Promise<unknown>
  /** Answers the ms until the first frame. */
  assistir(): Promise<number>
  /**
   * Has to come between two calls of assistir: a picture still on the page would end the next wait
   * at once.
   */
  largar(): Promise<unknown>
}

/**
 * These exist only where they were installed: the first two in a viewer's page by instrumentar,
 * the last in the sharer's by contarAbertos.
 */
declare global {
  interface Window {
    ateOQuadro(agir: () => void): Promise<number>
    decodificados(): Promise<number>
    abertos(): number
  }
}

/** Without waiting for the button to stand still, which takes seconds on a busy machine. */
const apertar = (pagina: Page, nome: string) =>
  pagina.locator(`button:is([aria-label="${nome}"], [title="${nome}"], :text-is("${nome}"))`).dispatchEvent('click')

/** Runs in a viewer's page, before it joins. */
function instrumentar() {
  // Kept inside because only the function's source reaches the page, without the module around it.
  const PACIENCIA_MS = 20_000
  let receptor: RTCRtpReceiver | undefined
  // Only connections made from now on are seen, which is why this runs before joining. The native
  // class is read by extends before the assignment puts this one in its place.
  window.RTCPeerConnection = class extends RTCPeerConnection {
    constructor(config?: RTCConfiguration) {
      super(config)
      this.addEventListener('track', ({ track, receiver }) => {
        // Watching again may bring a new receiver, and the latest one is the one to ask.
        if (track.kind === 'video') receptor = receiver
      })
    }
  }
  // Needs a video track to have arrived: without a receiver there is no entry to read the frames
  // from.
  window.decodificados = async () =>
    [...((await receptor?.getStats())?.values() ?? [])].find(({ type }) => type === 'inbound-rtp').framesDecoded

  window.ateOQuadro = async (agir) => {
    // Looks inside the tile's shadow root in the app, and in the plain document where there is no
    // such tile.
    const video = () => (document.querySelector('.ladrilho-video')?.shadowRoot ?? document).querySelector('video')
    const inicio = performance.now()
    agir()
    // The width stays 0 until the video knows its picture's size. A look every 2 ms keeps the
    // error small beside the wait itself.
    while (!video()?.videoWidth) {
      if (performance.now() - inicio > PACIENCIA_MS) throw new Error('O primeiro quadro não chegou.')
      await new Promise((pronto) => setTimeout(pronto, 2))
    }
    return performance.now() - inicio
  }
}

/** Runs in the sharer's page: `abertos` counts the tracks and audio contexts made from now on that still run. */
function contarAbertos() {
  // Weak references, so that the list does not itself keep alive what it is meant to find left
  // over.
  const feitos: WeakRef<MediaStreamTrack | AudioContext>[] = []
  // A track is noted when a stream is asked for it. The trap receives the native method as its
  // target, so calling that does not come back to the trap.
  MediaStream.prototype.getVideoTracks = new Proxy(MediaStream.prototype.getVideoTracks, { apply: anotar })
  MediaStream.prototype.getAudioTracks = new Proxy(MediaStream.prototype.getAudioTracks, { apply: anotar })
  function anotar(listar: () => MediaStreamTrack[], fluxo: MediaStream) {
    feitos.push(...listar.call(fluxo).map((track) => new WeakRef(track)))
    return listar.call(fluxo)
  }
  window.AudioContext = class extends AudioContext {
    constructor(opcoes?: AudioContextOptions) {
      super(opcoes)
      feitos.push(new WeakRef(this))
    }
  }
  // A reference whose object was collected gives undefined and does not count. A suspended context
  // does count, since only closing ends it.
  const corre = (feito: MediaStreamTrack | AudioContext | undefined) =>
    feito instanceof MediaStreamTrack ? feito.readyState === 'live' : feito && feito.state !== 'closed'
  // The same track is noted each time a stream lists it, and the set counts it once.
  window.abertos = () => new Set(feitos.map((feito) => feito.deref()).filter(corre)).size
}

/**
 * The adjustments run after the screen is picked and before the share is confirmed. The button for
 * stopping shows that the share is on.
 */
async function irAoVivo(pagina: Page, ajustar?: () => Promise<unknown>) {
  await apertar(pagina, 'Compartilhar a tela')
  await apertar(pagina, 'Tela inteira')
  await ajustar?.()
  await apertar(pagina, 'Compartilhar')
  await apertar(pagina, 'Ir ao vivo')
  await pagina.getByLabel('Parar de compartilhar a tela').waitFor()
}

async function duplaDeApps(sharer: Page, viewer: Page): Promise<Dupla> {
  // Before the clicks below, as joining makes the connections that the instrumented class has to
  // catch.
  await viewer.evaluate(instrumentar)
  for (const pagina of [sharer, viewer]) {
    // As the bare clients, neither speaks.
    await pagina.getByRole('button', { name: /^Mutar \(/ }).click()
    await pagina.locator('[data-voice-channel="musica"] button').first().click()
  }
  return {
    viewer,
    compartilhar: () => irAoVivo(sharer),
    parar: () => apertar(sharer, 'Parar de compartilhar a tela'),
    // The click happens inside the page, within the measured function, so the driver's round trip
    // is not part of the wait.
    assistir: () =>
      viewer
        .getByRole('button', { name: /^Assistir/ })
        .evaluate((alvo: HTMLElement) => window.ateOQuadro(() => alvo.click())),
    largar: () => viewer.getByTitle('Parar de assistir').dispatchEvent('click'),
  }
}

/** Bare clients with the same capture and the same encoding. */
async function duplaNua([sharer, viewer]: [Page, Page], [um, outro]: [Morador, Morador]): Promise<Dupla> {
  await viewer.evaluate(instrumentar)
  const { sala: envia } = await (await figurantesNa(sharer)).entrar(um, 'jogos')
  const { sala: recebe } = await (await figurantesNa(viewer)).entrar(outro, 'jogos', { assiste: true })
  // The capture function goes over as source text, so it can use only its arguments and what the
  // page has. It is wrapped in an object because the driver would call an expression that gives a
  // function.
  const filmar = await sharer.evaluateHandle<{ fonte: typeof filmarFonte }>(`({ fonte: ${filmarFonte} })`)
  // With no listener for new publications, a track is taken up only when assinar asks for it, and
  // the wait starts there.
  await recebe.evaluate((room) => void room.removeAllListeners('trackPublished'))
  await viewer.addStyleTag({ content: 'video { width: 700px !important }' })
  const assinar = (sim: boolean) =>
    recebe.evaluate((room, sim) => {
      // Takes the last look's video away, or ateOQuadro would find its picture and answer at once.
      document.body.replaceChildren()
      const telas = [...room.remoteParticipants.values()].flatMap((p) => [...p.trackPublications.values()])
      const agir = () => telas.map((tela) => tela.setSubscribed(sim))
      // Leaving is not timed; the count is only something plain to send back.
      return sim ? window.ateOQuadro(agir) : agir().length
    }, sim)
  return {
    viewer,
    compartilhar: () =>
      envia.evaluate(async (room, filmar) => {
        const fluxo = await filmar.fonte('screen:0:0', { frameRate: 60 }, async () => ({ width: 1920, height: 1080 }))
        for (const track of fluxo.getTracks()) {
          await room.localParticipant.publishTrack(Object.assign(track, { contentHint: 'motion' }), {
            source: window.LivekitClient.Track.Source.ScreenShare,
            screenShareEncoding: { maxBitrate: 8_000_000, maxFramerate: 60 },
            degradationPreference: 'maintain-resolution',
          })
        }
      }, filmar),
    parar: () => envia.evaluate((room) => room.localParticipant.setScreenShareEnabled(false).then(() => {})),
    assistir: () => assinar(true),
    largar: () => assinar(false),
  }
}

async function rodada({ viewer, compartilhar, parar, assistir, largar }: Dupla) {
  await compartilhar()
  const esperas: number[] = []
  // The first look has nothing to leave, and the last is not left: the frames are counted on it.
  for (let i = 0; i < OLHADAS; i++) {
    if (i) await largar()
    await pausa(ENTRE_OLHADAS_MS)
    esperas.push(await assistir())
  }
  // Count and clock are read together in the page, so the driver's delay does not distort the
  // rate: 240 more frames over 4000 ms give 60 fps.
  const contar = () => viewer.evaluate(async () => ({ quadros: await window.decodificados(), ms: performance.now() }))
  const antes = await contar()
  await pausa(SEGUNDOS * 1000)
  const depois = await contar()
  await parar()
  return { esperas, fps: (1000 * (depois.quadros - antes.quadros)) / (depois.ms - antes.ms) }
}

async function comparar(apps: Dupla, nua: Dupla): Promise<Medida[]> {
  const rodadas = new Map([apps, nua].map((dupla) => [dupla, [] as Awaited<ReturnType<typeof rodada>>[]]))
  for (let i = 0; i < RODADAS; i++) {
    // The apps go first in round 0 and the bare clients in round 1, so that neither pair gains
    // from its place.
    for (const dupla of i % 2 ? [nua, apps] : [apps, nua]) rodadas.get(dupla)?.push(await rodada(dupla))
  }
  const fps = (dupla: Dupla) => (rodadas.get(dupla) ?? []).reduce((soma, r) => soma + r.fps, 0) / RODADAS
  const espera = (dupla: Dupla) => mediana(rodadas.get(dupla)?.flatMap((r) => r.esperas) ?? [])
  const baseNome = 'clientes nus com a mesma captura'
  return [
    {
      id: 'tela.quadros',
      nome: 'tela em 1080p60: quadros decodificados por quem assiste',
      unidade: 'fps',
      valor: fps(apps),
      base: fps(nua),
      baseNome,
      meta: 0.95,
      maisEMelhor: true,
    },
    {
      id: 'tela.primeiro-quadro',
      nome: 'tela em 1080p60: de "Assistir" ao primeiro quadro',
      unidade: 'ms',
      valor: espera(apps),
      base: espera(nua),
      baseNome,
      meta: 1.3,
    },
  ]
}

async function sobras(pagina: Page): Promise<Medida[]> {
  async function compartilhar(vezes: number) {
    for (let i = 0; i < vezes; i++) {
      await irAoVivo(pagina, async () => {
        await pagina.getByLabel('Resolução máxima').selectOption('720')
        await pagina.getByLabel('Incluir o áudio do computador').dispatchEvent('click')
      })
      await apertar(pagina, 'Parar de compartilhar a tela')
    }
    await pausa(ASSENTAR_MS)
  }
  // Comes before the memory baseline as well, so what these shares load is in both readings.
  await compartilhar(DE_AQUECIMENTO)
  // Only now: the call's own tracks and contexts have all been made.
  await pagina.evaluate(contarAbertos)
  const antes = await memoriaViva(pagina)
  await compartilhar(COMPARTILHAMENTOS)
  const nome = `${COMPARTILHAMENTOS} compartilhamentos com som`
  return [
    {
      id: 'tela.sobras',
      nome: `${nome}: faixas e contextos de áudio que ficam abertos`,
      unidade: '',
      valor: await pagina.evaluate(() => window.abertos()),
      base: COMPARTILHAMENTOS,
      baseNome: 'compartilhamentos',
      meta: 0,
    },
    {
      id: 'tela.memoria',
      nome: `${nome}: memória da página`,
      unidade: 'MB',
      valor: await memoriaViva(pagina),
      base: antes,
      baseNome: 'antes deles',
      meta: 1.1,
    },
  ]
}

export async function medir(): Promise<Medida[]> {
  const { servico, pessoas } = await abrirExemplo()
  const como = <T>(pessoa: Morador, usar: (pagina: Page) => Promise<T>) =>
    comApp({ como: pessoa, config: CONFIG }, async ({ pagina }) => usar(await pagina()))
  const contraOsNus = (apps: Dupla) =>
    comPaginaVazia((sharer) =>
      comPaginaVazia(async (viewer) => comparar(apps, await duplaNua([sharer, viewer], [pessoas.lia, pessoas.helo]))),
    )
  try {
    // The two parts run in order: the viewer's app has finished by the time sobras goes on with
    // the same sharer, still in the call.
    return await como(pessoas.ana, async (sharer) => [
      ...(await como(pessoas.bia, async (viewer) => contraOsNus(await duplaDeApps(sharer, viewer)))),
      ...(await sobras(sharer)),
    ])
  } finally {
    // Reached only when both parts are done or one has failed, because the return above awaits
    // them.
    await servico.fechar()
  }
}
