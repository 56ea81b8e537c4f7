import { shallow } from 'zustand/shallow'
import type { Audio } from '#comum/tipos/configuracao.ts'
import { aoAbortar, ateAbortar } from '../../estado/gatilhos.ts'
import { nivelDe } from '../../preferencias/audio.ts'

export const TAXA_HZ = 48_000

/** The open microphone, before any treatment of ours. */
export interface Captura {
  /** May be another track after `suprimir` and `acertar`. */
  track: MediaStreamTrack
  /** The name of the device that opened in place of the chosen one. */
  trocou: string | null
  /** Turns the platform's own noise suppression on; answers whether it is. */
  suprimir(): Promise<boolean>
  /** Gives the device the treatment that was asked for, if another voice had kept it from that; answers whether. */
  acertar(): Promise<boolean>
}

const dispositivoSumiu = (falha: unknown) =>
  falha instanceof Error && ['OverconstrainedError', 'NotFoundError'].includes(falha.name)

interface Ouvintes {
  /** The device went away. */
  onFim(): void
  /** Lets go of the microphone that this one replaces, if its treatment stands in the way. */
  ceder?: (() => void) | undefined
}

/** Opens the chosen microphone, or the default one when that is gone, until `fim`. */
export async function capturar(audio: Audio, fim: AbortSignal, { onFim, ceder }: Ouvintes): Promise<Captura> {
  let deviceId = audio.inputId
  const tratamento = {
    echoCancellation: audio.echo,
    autoGainControl: audio.gain,
    // Two suppressors in a row make a voice metallic.
    noiseSuppression: nivelDe(audio) === 'standard',
  }

  async function abrir({ mediaDevices } = navigator): Promise<MediaStreamTrack> {
    fim.throwIfAborted()
    const pedido = mediaDevices.getUserMedia({
      audio: {
        ...(deviceId && { deviceId: { exact: deviceId } }),
        ...tratamento,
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
  /**
   * Chromium settles a device's treatment when a frame opens it: as long as it stays open there, that frame may get the
   * same again. So the new treatment gets a frame of its own, while the microphone that it replaces speaks on.
   */
  async function reabrir(): Promise<true> {
    captura.track.stop()
    const quadro = document.createElement('iframe')
    quadro.hidden = true
    document.body.append(quadro)
    aoAbortar(fim, () => quadro.remove())
    captura.track = await abrir(quadro.contentWindow?.navigator)
      .catch(() => {
        // A newer change may have ended this one, and leaves the speaking microphone be.
        fim.throwIfAborted()
        ceder?.()
        return abrir()
      })
      .catch((falha) => {
        onFim()
        throw falha
      })
    return true
  }
  const suprimindo = () => Boolean(captura.track.getSettings().noiseSuppression)
  const captura: Captura = {
    track,
    trocou: audio.inputId && !deviceId ? track.label || 'o microfone padrão' : null,
    async suprimir() {
      const { track } = captura
      await ateAbortar(fim, track.applyConstraints({ ...track.getConstraints(), noiseSuppression: true }))
      if (suprimindo() || (tratamento.noiseSuppression && !ceder)) return suprimindo()
      tratamento.noiseSuppression = true
      await reabrir()
      return suprimindo()
    },
    async acertar() {
      // Copied, since `shallow` tells an object of another frame from any of this page's.
      const tem = { ...captura.track.getSettings() }
      return Boolean(ceder) && !shallow(tem, { ...tem, ...tratamento }) && reabrir()
    },
  }
  return captura
}
