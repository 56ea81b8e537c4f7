import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import type { WatchState } from '#comum/tipos/tv.ts'
import { murelApp } from '../../teste/ponte.ts'
import { criarPlayer } from './player.ts'
import { formatarTempo } from './tempo.ts'
import { createWatchClient } from './watchClient.ts'
import { idDoYouTube } from './youtube.ts'

const ID = 'aB3_-fghijk'
const OUTRO = 'zzzzzzzzzzz'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test.each([
  [` ${ID} `, ID],
  [`https://youtu.be/${ID}?si=1`, ID],
  [`https://www.youtube.com/watch?list=1&v=${ID}`, ID],
  [`youtube.com/shorts/${ID}`, ID],
  [`youtube.com/embed/${ID}`, ID],
  [`youtube.com/live/${ID}`, ID],
  [ID.slice(1), undefined],
  ['um vídeo de gato', undefined],
])('the video of "%s" is %s', (texto, id) => expect(idDoYouTube(texto)).toBe(id))

test('times are written as on a player', () => {
  expect([5, 59.9, 65, 3665, -3, undefined].map(formatarTempo)).toEqual([
    '0:05',
    '0:59',
    '1:05',
    '1:01:05',
    '0:00',
    '0:00',
  ])
})

describe('the line to the service', () => {
  async function ligar() {
    const sockets: Record<'onopen' | 'onclose' | 'onmessage', (evento?: object) => void>[] = []
    vi.stubGlobal('WebSocket', function (this: (typeof sockets)[number]) {
      sockets.push(Object.assign(this, { close() {} }))
    })
    murelApp.authAction.mockResolvedValue({ ticket: 't' })
    const ouvidos = { onState: vi.fn(), onViewers: vi.fn(), onConexao: vi.fn() }
    const cliente = createWatchClient({ tokenUrl: 'https://murel.exemplo', room: 'youtube', ...ouvidos })
    onTestFinished(cliente.close)
    await vi.advanceTimersByTimeAsync(0)
    async function cair(code: number) {
      const antes = Date.now()
      sockets.at(-1)?.onclose({ code })
      await vi.advanceTimersToNextTimerAsync()
      return Date.now() - antes
    }
    return { sockets, cliente, cair, ...ouvidos }
  }

  test('waits longer after each failure, and starts over once it opens', async () => {
    const { sockets, cair, onConexao } = await ligar()
    for (const espera of [500, 1000, 2000, 4000, 8000, 15_000, 15_000]) expect(await cair(1006)).toBe(espera)
    expect(onConexao).toHaveBeenLastCalledWith({ ligado: false, motivo: 'não consegui falar com o servidor' })
    sockets.at(-1)?.onopen()
    expect(await cair(1000)).toBe(500)
    expect(onConexao).toHaveBeenLastCalledWith({ ligado: false, motivo: 'conexão encerrada (1000)' })
  })

  test('opens nothing with a ticket that comes after it was closed', async () => {
    const { sockets, cliente, cair } = await ligar()
    murelApp.authAction.mockImplementation(async () => {
      cliente.close()
      return { ticket: 't' }
    })
    await cair(1006)
    expect(sockets).toHaveLength(1)
  })

  test('drops frames that are no JSON, and the wrong fields of a state', async () => {
    const { sockets, onState } = await ligar()
    const estado = { t: 'state', service: 'Max', position: '7', url: 'file:///C:/x.exe' }
    for (const data of ['{', 'null', JSON.stringify(estado)]) sockets[0]?.onmessage({ data })
    expect(onState.mock.calls).toEqual([[{ service: 'Max' }]])
  })
})

describe('the player', () => {
  const PlayerState = { ENDED: 0, PLAYING: 1, PAUSED: 2, BUFFERING: 3, CUED: 5 }
  const { ENDED, PLAYING, PAUSED, BUFFERING, CUED } = PlayerState

  function montar() {
    const sala = { play: vi.fn(), pause: vi.fn(), tick: vi.fn(), ready: vi.fn() }
    const aoMudar = vi.fn()
    const player = criarPlayer({ lugar: document.createElement('div'), sala, aoMudar })
    onTestFinished(player.destruir)
    const seguir = (state: WatchState) => player.seguir({ mode: 'youtube', videoId: ID, ...state })
    return { sala, aoMudar, seguir, trocar: player.trocar }
  }

  /** One whose frame stands at 10 s of 60, and gets its methods with `aprontar`. */
  async function comApi(estado: number) {
    const ordens: string[] = []
    const target = { destroy() {} }
    let eventos: Record<string, (evento: object) => void> = {}
    function Player(_: HTMLElement, { events }: { events: typeof eventos }) {
      eventos = events
      return target
    }
    vi.stubGlobal('YT', { Player, PlayerState })
    const montado = montar()
    montado.seguir({ position: 10, playing: estado === PLAYING })
    await vi.advanceTimersByTimeAsync(0)
    function aprontar() {
      Object.assign(target, { getCurrentTime: () => 10, getDuration: () => 60, getPlayerState: () => estado })
      for (const nome of ['seekTo', 'playVideo', 'pauseVideo', 'loadVideoById', 'cueVideoById']) {
        Object.assign(target, { [nome]: (...args: unknown[]) => ordens.push(`${nome}(${args})`) })
      }
      eventos['onReady']?.({ target })
    }
    return { ...montado, ordens, aprontar, ficar: (data: number) => eventos['onStateChange']?.({ target, data }) }
  }

  test.each([
    ['1.4 s behind', PLAYING, { position: 11.4, playing: true }, []],
    ['1.6 s behind', PLAYING, { position: 11.6, playing: true }, ['seekTo(11.6,true)']],
    ['paused in a room that plays', PAUSED, { position: 10, playing: true }, ['playVideo()']],
    ['about to play in a paused room', BUFFERING, { position: 10 }, ['pauseVideo()']],
    ['new in a paused room', CUED, { position: 30 }, ['seekTo(30,true)', 'pauseVideo()']],
    ['at the end', ENDED, { position: 64, playing: true }, []],
    ['new after the end', CUED, { position: 64, playing: true }, ['seekTo(64,true)']],
    ['on another video', PAUSED, { videoId: OUTRO, position: 3, playing: true }, [`loadVideoById(${OUTRO},3)`]],
  ])('that is %s is steered as little as it takes', async (_, estado, state, esperadas) => {
    const { aprontar, seguir, ordens } = await comApi(estado)
    aprontar()
    ordens.length = 0
    seguir(state)
    expect(ordens).toEqual(esperadas)
  })

  test("tells the room of the user's pause, but not of its own echo", async () => {
    const { aprontar, ficar, sala } = await comApi(PLAYING)
    aprontar()
    vi.advanceTimersByTime(200)
    ficar(PLAYING)
    vi.advanceTimersByTime(201)
    ficar(PAUSED)
    expect([sala.play.mock.calls, sala.pause.mock.calls]).toEqual([[], [[10]]])
  })

  test('that starts late tells the room its time: nothing else would bring them together again', async () => {
    const { aprontar, ficar, seguir, sala } = await comApi(CUED)
    seguir({ position: 10, playing: true })
    aprontar()
    vi.advanceTimersByTime(2000)
    ficar(PLAYING)
    expect(sala.play.mock.calls).toEqual([[10]])
  })

  test('is left alone until it is ready, and then takes the latest video', async () => {
    const { aprontar, seguir, ordens, sala, aoMudar } = await comApi(CUED)
    seguir({ videoId: OUTRO, position: 3, playing: true })
    await vi.advanceTimersByTimeAsync(10_000)
    expect(aoMudar).toHaveBeenLastCalledWith({ pronto: false, travado: true, erro: '' })
    aprontar()
    expect(ordens).toEqual([`loadVideoById(${OUTRO},3)`])
    expect(sala.ready.mock.calls).toEqual([[true]])
  })

  test("tells its time every 5 s, but never the old video's to a room that has a new one", async () => {
    const { aprontar, ficar, seguir, trocar, sala } = await comApi(PLAYING)
    aprontar()
    const tiques = () => {
      sala.tick.mockClear()
      vi.advanceTimersByTime(5000)
      return sala.tick.mock.calls.length
    }
    expect(tiques()).toBe(1)
    trocar()
    // The old one may still speak up.
    ficar(PLAYING)
    expect(tiques()).toBe(0)
    seguir({ videoId: OUTRO, position: 0, playing: true })
    expect(tiques()).toBe(0)
    ficar(BUFFERING)
    expect(tiques()).toBe(0)
    ficar(PLAYING)
    expect(tiques()).toBe(1)
    // The same link once more: the room goes back to its start.
    trocar()
    seguir({ videoId: OUTRO, position: 0, playing: true })
    expect(tiques()).toBe(0)
    ficar(PLAYING)
    expect(tiques()).toBe(1)
  })

  test('whose script fails raises the alarm, and the next video fetches it again', () => {
    const pedir = vi.spyOn(document.head, 'append').mockImplementation((script) => {
      if (script instanceof HTMLElement) setTimeout(() => script.dispatchEvent(new Event('error')))
    })
    onTestFinished(() => pedir.mockRestore())
    const { seguir, aoMudar } = montar()
    seguir({})
    vi.advanceTimersByTime(10_000)
    expect(aoMudar).toHaveBeenLastCalledWith(expect.objectContaining({ travado: true }))
    seguir({ videoId: OUTRO })
    expect(pedir).toHaveBeenCalledTimes(2)
  })
})
