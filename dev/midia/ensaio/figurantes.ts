// Extras for calls: bare media clients, many in one page, far cheaper than an app each.
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Room } from 'livekit-client'
import { chromium, type Page } from 'playwright-core'
import { acharChromium } from '../../chromium.mjs'
import type { Pessoa } from '../../servico/pessoa.ts'

declare global {
  interface Window {
    LivekitClient: typeof import('livekit-client')
    somDosFigurantes?: AudioContext
  }
}

export interface Papel {
  /** Publishes a microphone that hums at this many hertz; at 0 it is silent. */
  tom?: number
  /** The tone comes and goes every second or two, as speech does. */
  pausas?: boolean
  /** Publishes a moving picture of 320×180 as its camera. */
  camera?: boolean
  /** Publishes a moving picture of 1280×720 as its screen. */
  tela?: boolean
  /** Subscribes to everything, and plays it in plain elements of the page. */
  assiste?: boolean
}

const OPCOES = [
  '--use-fake-device-for-media-stream',
  '--use-fake-ui-for-media-stream',
  '--allow-loopback-in-peer-connection',
  '--autoplay-policy=no-user-gesture-required',
  '--disable-gpu',
  '--disable-quic',
]

/** Runs in the page. */
async function atuar({
  url,
  token,
  tom,
  pausas,
  camera,
  tela,
  assiste,
}: Papel & { url: string; token: string }): Promise<Room> {
  const QUADROS_POR_S = 15
  const AMPLITUDE = 0.25
  const { Room, RoomEvent, Track } = window.LivekitClient
  const room = new Room({ singlePeerConnection: false, publishDefaults: { simulcast: false } })
  const eu = room.localParticipant

  function zumbir(frequency: number) {
    window.somDosFigurantes ??= new AudioContext()
    const som = window.somDosFigurantes
    const oscilador = new OscillatorNode(som, { frequency })
    const saida = new MediaStreamAudioDestinationNode(som, { channelCount: 1 })
    const volume = new GainNode(som, { gain: AMPLITUDE })
    oscilador.connect(volume).connect(saida)
    oscilador.start()
    const alternar = () => pausas && volume.gain.setValueAtTime(volume.gain.value ? 0 : AMPLITUDE, som.currentTime)
    const relogio = setInterval(alternar, 1000 + frequency)
    room.once(RoomEvent.Disconnected, () => {
      clearInterval(relogio)
      oscilador.stop()
    })
    return saida.stream
  }

  /** Somebody's outline, swaying before a wall of their own colour. */
  function filmar(width: number, height: number) {
    const quadro = Object.assign(document.createElement('canvas'), { width, height })
    const pincel = quadro.getContext('2d')
    const matiz = [...(eu.name ?? '')].reduce((soma, letra) => soma * 7 + letra.charCodeAt(0), 0) % 360
    const relogio = setInterval(() => {
      if (!pincel) return
      const x = width / 2 + (Math.sin(Date.now() / 700 + matiz) * width) / 20
      pincel.fillStyle = `hsl(${matiz} 35% 42%)`
      pincel.fillRect(0, 0, width, height)
      pincel.fillStyle = `hsl(${matiz} 40% 78%)`
      pincel.beginPath()
      pincel.arc(x, height * 0.42, height * 0.19, 0, 2 * Math.PI)
      pincel.moveTo(x, height)
      pincel.arc(x, height * 1.05, height * 0.4, 0, 2 * Math.PI)
      pincel.fill()
    }, 1000 / QUADROS_POR_S)
    room.once(RoomEvent.Disconnected, () => clearInterval(relogio))
    return quadro.captureStream()
  }

  if (assiste) {
    room.on(RoomEvent.TrackPublished, (faixa) => faixa.setSubscribed(true))
    room.on(RoomEvent.TrackSubscribed, (faixa) => document.body.append(faixa.attach()))
    room.on(RoomEvent.TrackUnsubscribed, (faixa) => faixa.detach().map((elemento) => elemento.remove()))
  }
  await room.connect(url, token, { autoSubscribe: false })
  for (const outro of assiste ? room.remoteParticipants.values() : []) {
    for (const faixa of outro.trackPublications.values()) faixa.setSubscribed(true)
  }

  const fluxos = [
    [Track.Source.Microphone, tom !== undefined && zumbir(tom)],
    [Track.Source.Camera, camera && filmar(320, 180)],
    [Track.Source.ScreenShare, tela && filmar(1280, 720)],
  ] as const
  for (const [source, fluxo] of fluxos) {
    for (const faixa of fluxo ? fluxo.getTracks() : []) await eu.publishTrack(faixa, { source })
  }
  return room
}

async function entrar(pagina: Page, pessoa: Pick<Pessoa, 'pedir'>, room: string, papel: Papel) {
  const { url, token, error } = await pessoa.pedir('POST /token', { room })
  if (error) throw new Error(error)
  const sala = await pagina.evaluateHandle(atuar, { ...papel, url, token })
  const estar = (voice: string | null) => pessoa.pedir('POST /presence', { voice, roblox: null, squad: null })
  await estar(room)
  return {
    /** Its `Room`, for anything else: `sala.evaluate((room) => …)`. */
    sala,
    mutar: (mudo = true) => sala.evaluate((r, mudo) => void r.localParticipant.setMicrophoneEnabled(!mudo), mudo),
    async sair(): Promise<void> {
      await sala.evaluate((room) => room.disconnect())
      await estar(null)
    },
  }
}

/** Makes any page the home of extras. */
export async function figurantesNa(pagina: Page) {
  await pagina.evaluate(readFileSync(createRequire(import.meta.url).resolve('livekit-client'), 'utf8'))
  await pagina.evaluate(() => {
    const grade = new CSSStyleSheet()
    grade.replaceSync('body { display: grid; grid-template-columns: repeat(4, 1fr) } video { width: 100% }')
    document.adoptedStyleSheets = [grade]
  })
  return {
    pagina,
    entrar: (pessoa: Pick<Pessoa, 'pedir'>, room: string, papel: Papel = {}) => entrar(pagina, pessoa, room, papel),
  }
}

/** Opens a browser for extras; whoever opens it closes it. */
export async function abrirFigurantes() {
  const executablePath = acharChromium()
  const navegador = await chromium.launch({ ...(executablePath && { executablePath }), args: OPCOES })
  const pagina = await navegador.newPage()
  // Only a page of a secure origin may open devices, and a file is one.
  await pagina.goto(new URL('./figurantes.html', import.meta.url).href)
  return { ...(await figurantesNa(pagina)), fechar: () => navegador.close() }
}
