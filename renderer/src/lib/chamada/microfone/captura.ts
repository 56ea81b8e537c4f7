import type { Audio } from '#comum/tipos/configuracao.ts'
import { aoAbortar, ateAbortar } from '../../estado/gatilhos.ts'
import { nivelDe } from '../../preferencias/audio.ts'

export const TAXA_HZ = 48_000

/** The open microphone, before any treatment of ours. */
export interface Captura {
  /** May be another track after `suprimir`. */
  track: MediaStreamTrack
  /** The name of the device that opened in place of the chosen one. */
  trocou: string | null
  /** Turns the platform's own noise suppression on; answers whether it is. */
  suprimir(): Promise<boolean>
}

const dispositivoSumiu = (falha: unknown) =>
  falha instanceof Error && ['OverconstrainedError', 'NotFoundError'].includes(falha.name)

/** Opens the chosen microphone, or the default one when that is gone, until `fim`. `onFim`: the device went away. */
export async function capturar(audio: Audio, fim: AbortSignal, onFim: () => void): Promise<Captura> {
  let deviceId = audio.inputId
  // Two suppressors in a row make a voice metallic.
  let noiseSuppression = nivelDe(audio) === 'standard'

  async function abrir(): Promise<MediaStreamTrack> {
    fim.throwIfAborted()
    const pedido = navigator.mediaDevices.getUserMedia({
      audio: {
        ...(deviceId && { deviceId: { exact: deviceId } }),
        echoCancellation: audio.echo,
        autoGainControl: audio.gain,
        noiseSuppression,
        channelCount: { ideal: 1 },
        sampleRate: { ideal: TAXA_HZ },
      },
    })
    // A stream that comes after the end is stopped all the same.
    const guardado = pedido.then((stream) => {
      for (const track of stream.getTracks()) aoAbortar(fim, () => track.stop())
      return stream
    })
    const [track] = (await ateAbortar(fim, guardado)).getAudioTracks()
    if (!track) throw new Error('O dispositivo não forneceu áudio.')
    track.addEventListener('ended', onFim, { signal: fim })
    return track
  }

  const track = await abrir().catch((falha) => {
    if (!deviceId || !dispositivoSumiu(falha)) throw falha
    deviceId = ''
    return abrir()
  })
  const suprimindo = () => Boolean(captura.track.getSettings().noiseSuppression)
  const captura: Captura = {
    track,
    trocou: audio.inputId && !deviceId ? track.label || 'o microfone padrão' : null,
    async suprimir() {
      const { track } = captura
      await ateAbortar(fim, track.applyConstraints({ ...track.getConstraints(), noiseSuppression: true }))
      if (suprimindo() || noiseSuppression) return suprimindo()
      // Chromium settles a capture's treatment when it opens, and takes later wishes without acting on them.
      noiseSuppression = true
      track.stop()
      captura.track = await abrir()
      return suprimindo()
    },
  }
  return captura
}
