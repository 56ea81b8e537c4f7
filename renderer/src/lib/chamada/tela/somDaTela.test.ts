import { describe, expect, onTestFinished, test, vi } from 'vitest'
import { criarAudioDaTela } from './somDaTela.ts'

const TAXA = 48_000
const BLOCO_MS = 10

/** An event of the bridge, which tests fire themselves. */
function evento<A extends unknown[]>() {
  const ouvintes = new Set<(...valores: A) => void>()
  return {
    disparar: (...valores: A) => {
      for (const ouvir of ouvintes) ouvir(...valores)
    },
    assinar: (ouvir: (...valores: A) => void) => {
      ouvintes.add(ouvir)
      return () => {
        ouvintes.delete(ouvir)
      }
    },
    ouvintes,
  }
}

/** The bridge's side of a capture. */
function captura({ ok = true } = {}) {
  const formato = evento<[number, number]>()
  const pcm = evento<[Uint8Array]>()
  const erro = evento<[]>()
  return {
    formato,
    pcm,
    erro,
    ouvintes: () => formato.ouvintes.size + pcm.ouvintes.size + erro.ouvintes.size,
    api: {
      start: vi.fn(async () => ({ ok })),
      stop: vi.fn(async () => true as const),
      onFormat: formato.assinar,
      onPcm: pcm.assinar,
      onError: erro.assinar,
    },
  }
}

/** Keeps sending a tone for each ear, as the capture does, until the test ends. */
function tocarTons(pcm: ReturnType<typeof captura>['pcm'], tons: number[]) {
  let quadro = 0
  const relogio = setInterval(() => {
    const quadros = (TAXA * BLOCO_MS) / 1000
    const amostras = Float32Array.from({ length: quadros * tons.length }, (_, i) => {
      const tempo = (quadro + Math.floor(i / tons.length)) / TAXA
      return 0.5 * Math.sin(2 * Math.PI * (tons[i % tons.length] ?? 0) * tempo)
    })
    quadro += quadros
    pcm.disparar(new Uint8Array(amostras.buffer))
  }, BLOCO_MS)
  onTestFinished(() => clearInterval(relogio))
}

/** The strongest pitch that each ear hears in a track, to a hundred hertz. */
async function ouvirTons(track: MediaStreamTrack): Promise<number[]> {
  const contexto = new AudioContext({ sampleRate: TAXA })
  const separador = contexto.createChannelSplitter(2)
  contexto.createMediaStreamSource(new MediaStream([track])).connect(separador)
  const ouvidos = [0, 1].map((canal) => {
    const ouvido = contexto.createAnalyser()
    ouvido.fftSize = 8192
    separador.connect(ouvido, canal)
    return ouvido
  })
  const tons = () =>
    ouvidos.map((ouvido) => {
      const forcas = new Float32Array(ouvido.frequencyBinCount)
      ouvido.getFloatFrequencyData(forcas)
      const maior = Math.max(...forcas)
      const hertz = (forcas.indexOf(maior) * TAXA) / ouvido.fftSize
      return maior > -40 ? Math.round(hertz / 100) * 100 : 0
    })
  await vi.waitUntil(() => tons().every(Boolean), 60_000)
  const ouvidas = tons()
  await contexto.close()
  return ouvidas
}

test('what the computer plays is heard in the track, each ear its own', async () => {
  const { api, formato, pcm, ouvintes } = captura()
  const pronto = criarAudioDaTela(api)
  formato.disparar(TAXA, 2)
  formato.disparar(8000, 1)
  const { track, cleanup } = await pronto
  tocarTons(pcm, [500, 1500])
  expect(await ouvirTons(track)).toEqual([500, 1500])

  cleanup()
  cleanup()
  expect(api.stop).toHaveBeenCalledTimes(1)
  expect(ouvintes()).toBe(0)
})

test('a failure after the start ends the capture in silence', async () => {
  const { api, formato, erro, ouvintes } = captura()
  const pronto = criarAudioDaTela(api)
  formato.disparar(TAXA, 0)
  await pronto
  erro.disparar()
  expect(api.stop).toHaveBeenCalledTimes(1)
  expect(ouvintes()).toBe(0)
})

describe('the start fails', () => {
  test.each([
    ['a captura de áudio não iniciou', captura({ ok: false }), () => {}],
    ['a captura de áudio falhou', captura(), ({ erro }: ReturnType<typeof captura>) => erro.disparar()],
    ['a captura de áudio não respondeu', captura(), () => vi.advanceTimersByTime(5000)],
  ])('with "%s", and leaves nothing running', async (mensagem, som, acontecer) => {
    vi.useFakeTimers()
    onTestFinished(() => {
      vi.useRealTimers()
    })
    const falha = expect(criarAudioDaTela(som.api)).rejects.toThrow(mensagem)
    acontecer(som)
    await falha
    expect(som.api.stop).toHaveBeenCalledTimes(1)
    expect(som.ouvintes()).toBe(0)
  })

  test('at once with a bridge that has no capture', async () => {
    await expect(criarAudioDaTela({} as never)).rejects.toThrow('sem captura de áudio nativa')
  })

  test('with the engine’s own words when the sound can’t be built', async () => {
    const { api, formato } = captura()
    const falha = expect(criarAudioDaTela(api)).rejects.toThrow(/sample rate/i)
    formato.disparar(1, 2)
    await falha
    expect(api.stop).toHaveBeenCalledTimes(1)
  })
})
