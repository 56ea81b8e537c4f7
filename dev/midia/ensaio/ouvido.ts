import type { Page } from 'playwright-core'

declare global {
  interface Window {
    ouvirTom(hz: number): number
  }
}

/** Runs in the page: taps every way to the speakers, which are audio contexts and media elements that play a stream. */
function grampear(): void {
  const AMOSTRAS = 4096
  /** Codecs and buffers bend a tone a little. */
  const FAIXAS_VIZINHAS = 3
  /** The power that the analyser's window spreads around a sine of amplitude 1. */
  const POTENCIA_DA_JANELA = 0.3046 / 4

  const grampos = new Map<BaseAudioContext, AnalyserNode>()
  const elementos = new Map<HTMLMediaElement, { fluxo: MediaStream; grampo: AnalyserNode } | undefined>()
  let proprio: AudioContext | undefined
  const novoGrampo = (contexto: BaseAudioContext) =>
    new AnalyserNode(contexto, { fftSize: AMOSTRAS, smoothingTimeConstant: 0 })

  for (const metodo of ['connect', 'disconnect'] as const) {
    AudioNode.prototype[metodo] = new Proxy(AudioNode.prototype[metodo], {
      apply(original, no: AudioNode, args) {
        if (args[0] instanceof AudioDestinationNode && no.context instanceof AudioContext) {
          if (!grampos.has(no.context)) grampos.set(no.context, novoGrampo(no.context))
          Reflect.apply(original, no, [grampos.get(no.context)])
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

  function doElemento(elemento: HTMLMediaElement, hz: number): number {
    const fluxo = elemento.srcObject
    if (elemento.paused || elemento.muted || !(fluxo instanceof MediaStream) || !fluxo.getAudioTracks().length) return 0
    let escuta = elementos.get(elemento)
    if (escuta?.fluxo !== fluxo) {
      proprio ??= new AudioContext()
      escuta = { fluxo, grampo: novoGrampo(proprio) }
      proprio.createMediaStreamSource(fluxo).connect(escuta.grampo)
      elementos.set(elemento, escuta)
    }
    return amplitude(escuta.grampo, hz) * elemento.volume
  }

  window.ouvirTom = (hz) =>
    Math.hypot(
      ...[...grampos.values()].map((grampo) => amplitude(grampo, hz)),
      ...[...new Set([...elementos.keys(), ...document.querySelectorAll('audio')])].map((e) => doElemento(e, hz)),
    )
}

/**
 * Listens to what a page plays from now on, so call it before joining. The answer tells how loud one tone is in the last
 * tenth of a second, as the amplitude of a sine: 0 to 1.
 */
export async function escutar(pagina: Page): Promise<(hz: number) => Promise<number>> {
  await pagina.evaluate(grampear)
  return (hz) => pagina.evaluate((hz) => window.ouvirTom(hz), hz)
}
