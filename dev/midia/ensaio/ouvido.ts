import type { Page } from 'playwright-core'

type Lado = 'ambos' | 'esquerda' | 'direita'
type Grampo = Record<Lado, AnalyserNode>

declare global {
  interface Window {
    ouvirTom(hz: number, lado?: Lado): number
  }
}

/** Runs in the page: taps every way to the speakers, which are audio contexts and media elements that play a stream. */
function grampear(): void {
  const AMOSTRAS = 4096
  /** Codecs and buffers bend a tone a little. */
  const FAIXAS_VIZINHAS = 3
  /** The power that the analyser's window spreads around a sine of amplitude 1. */
  const POTENCIA_DA_JANELA = 0.3046 / 4

  const grampos = new Map<BaseAudioContext, Grampo>()
  const elementos = new Map<HTMLMediaElement, { fluxo: MediaStream; grampo: Grampo } | undefined>()
  let proprio: AudioContext | undefined

  function novoGrampo(contexto: BaseAudioContext): Grampo {
    const analisador = () => new AnalyserNode(contexto, { fftSize: AMOSTRAS, smoothingTimeConstant: 0 })
    const grampo = { ambos: analisador(), esquerda: analisador(), direita: analisador() }
    // What a mono sound does in two speakers.
    const lados = grampo.ambos
      .connect(new GainNode(contexto, { channelCount: 2, channelCountMode: 'explicit' }))
      .connect(new ChannelSplitterNode(contexto, { numberOfOutputs: 2 }))
    lados.connect(grampo.esquerda, 0)
    lados.connect(grampo.direita, 1)
    return grampo
  }

  for (const metodo of ['connect', 'disconnect'] as const) {
    AudioNode.prototype[metodo] = new Proxy(AudioNode.prototype[metodo], {
      apply(original, no: AudioNode, args) {
        if (args[0] instanceof AudioDestinationNode && no.context instanceof AudioContext) {
          if (!grampos.has(no.context)) grampos.set(no.context, novoGrampo(no.context))
          Reflect.apply(original, no, [grampos.get(no.context)?.ambos])
        }
        return Reflect.apply(original, no, args)
      },
    }) as never
  }
  HTMLMediaElement.prototype.play = new Proxy(HTMLMediaElement.prototype.play, {
    apply(original, elemento: HTMLMediaElement) {
      if (!elementos.has(elemento)) elementos.set(elemento, undefined)
      return Reflect.apply(original, elemento, [])
    },
  })

  function amplitude(grampo: AnalyserNode, hz: number): number {
    if (grampo.context.state !== 'running') return 0
    const decibeis = new Float32Array(grampo.frequencyBinCount)
    grampo.getFloatFrequencyData(decibeis)
    const centro = Math.round((hz * AMOSTRAS) / grampo.context.sampleRate)
    const perto = decibeis.slice(centro - FAIXAS_VIZINHAS, centro + FAIXAS_VIZINHAS + 1)
    return Math.sqrt(perto.reduce((soma, db) => soma + 10 ** (db / 10), 0) / POTENCIA_DA_JANELA)
  }

  function doElemento(elemento: HTMLMediaElement, hz: number, lado: Lado): number {
    const fluxo = elemento.srcObject
    if (elemento.paused || elemento.muted || !(fluxo instanceof MediaStream) || !fluxo.getAudioTracks().length) return 0
    let escuta = elementos.get(elemento)
    if (escuta?.fluxo !== fluxo) {
      proprio ??= new AudioContext()
      escuta = { fluxo, grampo: novoGrampo(proprio) }
      proprio.createMediaStreamSource(fluxo).connect(escuta.grampo.ambos)
      elementos.set(elemento, escuta)
    }
    return amplitude(escuta.grampo[lado], hz) * elemento.volume
  }

  window.ouvirTom = (hz, lado = 'ambos') =>
    Math.hypot(
      ...[...grampos.values()].map((grampo) => amplitude(grampo[lado], hz)),
      ...[...new Set([...elementos.keys(), ...document.querySelectorAll('audio')])].map((e) => doElemento(e, hz, lado)),
    )
}

/**
 * Listens to what a page plays from now on, so call it before joining. The answer tells how loud one tone is in the last
 * tenth of a second, as the amplitude of a sine: 0 to 1.
 */
export async function escutar(pagina: Page): Promise<(hz: number, lado?: Lado) => Promise<number>> {
  await pagina.evaluate(grampear)
  return (hz, lado = 'ambos') => pagina.evaluate(({ hz, lado }) => window.ouvirTom(hz, lado), { hz, lado })
}
