import { murelApp } from '../../../ponte.ts'
import pcmUrl from '../../../worklets/pcm-player.ts?worker&url'
import { manterSoando } from '../../som/saida.ts'
import { fecharAposWorklets } from '../contextoDeAudio.ts'

const ESPERA_MS = 5000

export interface AudioDaTela {
  track: MediaStreamTrack
  /** Ends the capture. Harmless when called again. */
  cleanup(): void
}

/** The computer's sound, without the app's own, as the audio track of a shared screen. */
export function criarAudioDaTela(captura = murelApp?.screenAudio): Promise<AudioDaTela> {
  if (!captura?.start) return Promise.reject(new Error('sem captura de áudio nativa'))

  return new Promise((resolver, recusar) => {
    const aoParar: (() => void)[] = []
    let parado = false
    let comFormato = false

    function cleanup() {
      if (parado) return
      parado = true
      // Emptied, since the bridge holds each listener for as long as its stop is held.
      for (const parar of aoParar.splice(0)) parar()
      captura.stop().catch(() => {})
    }

    /** Once the track was handed over the refusal says nothing, and the share goes on without sound. */
    function falhar(erro: unknown) {
      cleanup()
      recusar(erro instanceof Error ? erro : new Error(String(erro)))
    }

    async function montar(sampleRate: number, canais: number) {
      // At the capture's own rate nothing has to be resampled.
      const contexto = new AudioContext({ sampleRate })
      const vida = new AbortController()
      manterSoando(contexto, vida.signal)
      aoParar.push(
        () => vida.abort(),
        () => fecharAposWorklets(contexto),
      )
      await contexto.audioWorklet.addModule(pcmUrl)
      if (parado) return
      const tocador = new AudioWorkletNode(contexto, 'pcm-player', {
        numberOfInputs: 0,
        outputChannelCount: [canais || 2],
      })
      const destino = contexto.createMediaStreamDestination()
      tocador.connect(destino)
      aoParar.push(
        captura.onPcm((bloco) => entregar(tocador.port, bloco)),
        () => tocador.port.postMessage(null),
      )
      clearTimeout(relogio)
      resolver({ track: destino.stream.getAudioTracks()[0] as MediaStreamTrack, cleanup })
    }

    const relogio = setTimeout(() => falhar(new Error('a captura de áudio não respondeu')), ESPERA_MS)
    aoParar.push(
      () => clearTimeout(relogio),
      // The first format can come before the start has answered, and is the only one that counts.
      captura.onFormat((taxa, canais) => {
        if (!comFormato) montar(taxa, canais).catch(falhar)
        comFormato = true
      }),
      captura.onError(() => falhar(new Error('a captura de áudio falhou'))),
    )
    captura.start().then(({ ok }) => {
      if (!ok) falhar(new Error('a captura de áudio não iniciou'))
    }, falhar)
  })
}

/** Moves a block to the audio thread, or copies one that can't be moved. */
function entregar(porta: MessagePort, bloco: Uint8Array) {
  try {
    porta.postMessage(bloco, [bloco.buffer])
  } catch {
    porta.postMessage(bloco)
  }
}
