import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { cdp } from 'vitest/browser'
import type { Audio } from '#comum/tipos/configuracao.ts'
import { createMicStream } from './micStream.ts'
import { tratar } from './tratamento.ts'

afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

async function abrir(audio: Partial<Audio>, opcoes?: Parameters<typeof createMicStream>[1]) {
  const mic = await createMicStream(audio, opcoes)
  onTestFinished(mic.cleanup)
  return mic
}

function semArquivos(nomes: RegExp) {
  const buscar = window.fetch.bind(window)
  vi.spyOn(window, 'fetch').mockImplementation(async (url, init) =>
    nomes.test(String(url)) ? new Response('', { status: 404 }) : buscar(url, init),
  )
}

// In this order: a model that was loaded once stays for the page's life.
test.each([
  ['max', /gtcrn|rnnoise/, 'standard', 'Filtro neural indisponível. Redução básica de ruído ativada.'],
  ['max', /gtcrn/, 'strong', 'Filtro máximo indisponível. Voz equilibrada ativada.'],
  ['ia', /nada/, 'max', ''],
  ['standard', /nada/, 'standard', ''],
  ['off', /nada/, 'off', ''],
])('level %s without %s runs as %s', async (noise, faltam, applied, warning) => {
  semArquivos(faltam)
  const mic = await abrir({ noise })
  expect(mic).toMatchObject({ applied, warning, trocou: null })
  expect(mic.track.contentHint).toBe('speech')
})

test.each([
  { noise: 'off', gate: true },
  { noise: 'strong', gate: false },
  { noise: 'max', gate: true },
])('a pipeline with %o leaves no audio context in memory', async (audio) => {
  const devtools = cdp() as unknown as { send(pedido: string): Promise<void> }
  const contextos: WeakRef<AudioContext>[] = []
  class Vigiado extends AudioContext {
    constructor(opcoes?: AudioContextOptions) {
      super(opcoes)
      contextos.push(new WeakRef(this))
    }
  }
  vi.stubGlobal('AudioContext', Vigiado)
  await createMicStream(audio).then((mic) => mic.cleanup())
  const restantes = async () => {
    await devtools.send('HeapProfiler.collectGarbage')
    return contextos.map((contexto) => contexto.deref()?.state)
  }
  await expect.poll(restantes).toEqual([undefined])
})

test('a suppressor that fails at work hands over to the next', async () => {
  const ligacoes = vi.spyOn(AudioNode.prototype, 'connect')
  const onStatus = vi.fn()
  const mic = await abrir({ noise: 'max' }, { onStatus })
  const supressor = ligacoes.mock.contexts.find((no) => no instanceof AudioWorkletNode)
  supressor?.onprocessorerror?.(new ErrorEvent('processorerror'))
  await expect.poll(() => onStatus.mock.lastCall?.[0].applied).toBe('strong')
  expect([mic.applied, mic.track.readyState]).toEqual(['strong', 'live'])
})

test.each(['suspended', 'error'])('a voice whose context is %s is heard again', async (como) => {
  const fontes = vi.spyOn(AudioContext.prototype, 'createMediaStreamSource')
  await abrir({ noise: 'off' })
  const contexto = fontes.mock.contexts[0] as AudioContext
  await contexto.suspend()
  if (como === 'error') contexto.dispatchEvent(new Event('error'))
  await expect.poll(() => contexto.state).toBe('running')
})

test('without a graph the capture itself is the track', async () => {
  vi.spyOn(AudioContext.prototype, 'createMediaStreamSource').mockImplementation(() => {
    throw new Error('sem grafo')
  })
  const { track, warning } = await abrir({ noise: 'off' })
  expect([track.label, track.readyState]).toEqual([expect.stringContaining('Fake'), 'live'])
  expect(warning).toBe('Tratamento de voz indisponível. Usando a captura do microfone.')
})

test('an unplugged microphone breaks the pipeline, once', async () => {
  const capturas = vi.spyOn(navigator.mediaDevices, 'getUserMedia')
  const onError = vi.fn()
  const { track } = await abrir({ noise: 'off' }, { onError })
  const [entrada] = capturas.mock.settledResults.flatMap(({ value }) => value.getTracks())
  for (const _ of [1, 2]) entrada.dispatchEvent(new Event('ended'))
  expect(onError).toHaveBeenCalledExactlyOnceWith(
    new Error('O microfone ou o tratamento de áudio foi interrompido. Ative o microfone novamente.'),
  )
  expect(track.readyState).toBe('ended')
})

test.each(['Captura cancelada.', 'O microfone demorou demais para abrir. Tente novamente.'])(
  '"%s" stops a stream that comes late',
  async (message) => {
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true })
    const captura = Promise.withResolvers<MediaStream>()
    vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockReturnValue(captura.promise)
    vi.useFakeTimers()
    const vida = new AbortController()
    const abertura = createMicStream({}, { signal: vida.signal })
    if (message.includes('cancelada')) vida.abort()
    else vi.advanceTimersByTime(12_000)
    vi.useRealTimers()
    await expect(abertura).rejects.toMatchObject({ name: 'AbortError', message })
    captura.resolve(stream)
    await expect.poll(() => stream.active).toBe(false)
  },
)

const SO_O_GRAFO = {
  nivel: 'off',
  fim: new AbortController().signal,
  onModelo() {},
  async semModelo() {},
  onQuebra() {},
} as const

test('at rest the graph is silent, and it wakes at once', async () => {
  const TAXA = 48_000
  const context = new OfflineAudioContext(1, TAXA * 3, TAXA)
  const tom = new OscillatorNode(context)
  tom.start()
  const { repousar } = await tratar(tom, context.destination, { ...SO_O_GRAFO, limiar: null })
  for (const s of [1, 2]) {
    context.suspend(s).then(() => {
      repousar(s === 1)
      context.resume()
    })
  }
  const som = (await context.startRendering()).getChannelData(0)
  expect([0.5, 1.5, 2.02].map((s) => som.subarray(s * TAXA, (s + 0.01) * TAXA).some(Boolean))).toEqual([
    true,
    false,
    true,
  ])
})

/**
 * A tone at these levels, each from its second on, through the gate at -40 dB, which may move at some of those seconds;
 * answers the peak around a moment.
 */
async function pelaPorta(niveisDb: number[], limiares: Record<number, number> = {}) {
  const TAXA = 48_000
  const context = new OfflineAudioContext(1, TAXA * niveisDb.length, TAXA)
  const tom = new OscillatorNode(context, { frequency: 750 })
  const volume = tom.connect(new GainNode(context)) as GainNode
  for (const [s, db] of niveisDb.entries()) volume.gain.setValueAtTime(10 ** (db / 20) * Math.SQRT2, s)
  tom.start()
  const { mudarLimiar } = await tratar(volume, context.destination, { ...SO_O_GRAFO, limiar: -40 })
  for (const [s, limiar] of Object.entries(limiares)) {
    context.suspend(Number(s)).then(async () => {
      mudarLimiar(limiar)
      // The audio thread hears of it in its own time.
      await new Promise((pronto) => setTimeout(pronto, 100))
      context.resume()
    })
  }
  const som = (await context.startRendering()).getChannelData(0)
  return (s: number) => Math.max(...som.subarray(s * TAXA, (s + 0.01) * TAXA))
}

test('the gate opens above its level, holds between the two, and fades a quarter of a second below', async () => {
  const pico = await pelaPorta([-60, -44, -30, -44, -60])
  expect(pico(1.9)).toBeLessThan(1e-5)
  expect(pico(2.05)).toBeGreaterThan(0.04)
  expect(pico(3.9)).toBeGreaterThan(0.008)
  expect(pico(4.23) / pico(4.1)).toBeCloseTo(1, 1)
  expect(pico(4.25 + 0.14) / pico(4.1)).toBeCloseTo(1 / Math.E, 1)
})

test('the running gate takes another level', async () => {
  const pico = await pelaPorta([-44, -44, -44], { 1: -50, 2: -30 })
  expect(pico(0.95)).toBeGreaterThan(0.008)
  expect(pico(1.95)).toBeGreaterThan(0.008)
  expect(pico(2.95)).toBeLessThan(1e-4)
})
