const JANELA = 1024

/** Each treated voice's own analyser, by its track; a voice that couldn't be treated has none. */
const escutas = new WeakMap<MediaStreamTrack, AnalyserNode>()
const amostras = new Float32Array(JANELA)

/** Lets the level of `track` be read where its sound is made; answers the node that its sound has to pass. */
export function escutarVoz(track: MediaStreamTrack, context: BaseAudioContext): AnalyserNode {
  const analisador = new AnalyserNode(context, { fftSize: JANELA })
  escutas.set(track, analisador)
  return analisador
}

/** The RMS level of a voice's last 20 ms. */
export function nivelDaVoz(track: MediaStreamTrack): number {
  const analisador = escutas.get(track)
  if (!analisador) return 0
  analisador.getFloatTimeDomainData(amostras)
  let soma = 0
  for (let i = 0; i < JANELA; i++) soma += (amostras[i] ?? 0) ** 2
  return Math.sqrt(soma / JANELA)
}
