import type { Audio } from '../../../../../comum/tipos/configuracao.ts'
import { aoAbortar, ateAbortar } from '../../estado/gatilhos.ts'
import { limiarDe, type NivelDeRuido, nivelDe, withDefaults } from '../../preferencias/audio.ts'
import { carregarModelo, MODELOS_DO_NIVEL } from './modelos.ts'
import { tratar } from './tratamento.ts'

export const TAXA_HZ = 48_000
const ESPERA_MS = 12_000

const AVISOS = {
  semMaximo: 'Filtro máximo indisponível. Voz equilibrada ativada.',
  semNeural: 'Filtro neural indisponível. Redução básica de ruído ativada.',
  semReducao: 'Não foi possível ativar a redução de ruído neste microfone.',
  semTratamento: 'Tratamento de voz indisponível. Usando a captura do microfone.',
}
const QUEBROU = 'O microfone ou o tratamento de áudio foi interrompido. Ative o microfone novamente.'

export interface MicStatus {
  /** The level in effect, which may be lower than the one asked for. */
  applied: NivelDeRuido
  /** Why it is lower; empty when it isn't. */
  warning: string
}

export interface MicStream extends MicStatus {
  track: MediaStreamTrack
  /** The name of the device that opened in place of the chosen one. */
  trocou: string | null
  /** Harmless when called again. */
  cleanup(): void
}

interface Opcoes {
  signal?: AbortSignal
  /** Also called after the opening, when a suppressor fails at work. */
  onStatus?(status: MicStatus): void
  /** The pipeline broke, and has cleaned up after itself. */
  onError?(falha: Error): void
}

/** Fetches the model that these settings will ask for first. */
export function prepararMicStream(audio: Audio): void {
  const [modelo] = MODELOS_DO_NIVEL[nivelDe(audio)]
  if (modelo) carregarModelo(modelo).catch(() => {})
}

const dispositivoSumiu = (falha: unknown) =>
  falha instanceof Error && ['OverconstrainedError', 'NotFoundError'].includes(falha.name)

/** The chosen microphone, or the default one when that is gone. */
async function capturar(audio: Audio, fim: AbortSignal) {
  async function abrir(deviceId: string): Promise<MediaStreamTrack> {
    const pedido = navigator.mediaDevices.getUserMedia({
      audio: {
        ...(deviceId && { deviceId: { exact: deviceId } }),
        echoCancellation: audio.echo,
        autoGainControl: audio.gain,
        // Two suppressors in a row make a voice metallic.
        noiseSuppression: nivelDe(audio) === 'standard',
        channelCount: { ideal: 1 },
        sampleRate: { ideal: TAXA_HZ },
      },
    })
    // A stream that comes after the end is stopped all the same.
    const guardado = pedido.then((stream) => {
      for (const track of stream.getTracks()) aoAbortar(fim, () => track.stop())
      return stream
    })
    const [entrada] = (await ateAbortar(fim, guardado)).getAudioTracks()
    if (!entrada) throw new Error('O dispositivo não forneceu áudio.')
    return entrada
  }

  try {
    return { entrada: await abrir(audio.inputId), trocou: null }
  } catch (falha) {
    if (!audio.inputId || !dispositivoSumiu(falha)) throw falha
    const entrada = await abrir('')
    return { entrada, trocou: entrada.label || 'o microfone padrão' }
  }
}

/** The microphone as one treated voice track. Whatever can't run is replaced by the next best thing, and told. */
export async function createMicStream(settings: Partial<Audio>, opcoes: Opcoes = {}): Promise<MicStream> {
  const audio = withDefaults(settings)
  const nivel = nivelDe(audio)
  const status: MicStatus = { applied: nivel, warning: '' }
  const vida = new AbortController()
  const fim = vida.signal
  const parar = (motivo: string) => vida.abort(new DOMException(motivo, 'AbortError'))
  const cleanup = () => parar('Captura cancelada.')

  function relatar(applied: NivelDeRuido, warning: string) {
    if (fim.aborted) return
    Object.assign(status, { applied, warning })
    opcoes.onStatus?.({ applied, warning })
  }

  function quebrar() {
    if (fim.aborted) return
    cleanup()
    opcoes.onError?.(new Error(QUEBROU))
  }

  async function suprimirNaCaptura(entrada: MediaStreamTrack) {
    await ateAbortar(fim, entrada.applyConstraints({ ...entrada.getConstraints(), noiseSuppression: true }))
    if (!entrada.getSettings().noiseSuppression) relatar('off', AVISOS.semReducao)
    else relatar('standard', nivel === 'standard' ? '' : AVISOS.semNeural)
  }

  async function montar(entrada: MediaStreamTrack): Promise<MediaStreamTrack> {
    const grafo = new AbortController()
    aoAbortar(fim, () => grafo.abort())
    try {
      const context = new AudioContext({ sampleRate: TAXA_HZ, latencyHint: 'interactive' })
      aoAbortar(grafo.signal, () => context.close().catch(() => {}))
      const destino = new MediaStreamAudioDestinationNode(context, { channelCount: 1 })
      const [saida = entrada] = destino.stream.getAudioTracks()
      aoAbortar(grafo.signal, () => saida.stop())
      const tratado = tratar(context.createMediaStreamSource(new MediaStream([entrada])), destino, {
        nivel,
        limiar: audio.gate ? limiarDe(audio) : null,
        fim: grafo.signal,
        onModelo: (modelo) => relatar(modelo, modelo === nivel ? '' : AVISOS.semMaximo),
        semModelo: () => suprimirNaCaptura(entrada),
        onQuebra: quebrar,
      })
      await ateAbortar(fim, Promise.all([tratado, context.resume()]))
      return saida
    } catch {
      fim.throwIfAborted()
      grafo.abort()
      if (nivel === 'off') relatar('off', AVISOS.semTratamento)
      else await suprimirNaCaptura(entrada)
      return entrada
    }
  }

  if (opcoes.signal?.aborted) cleanup()
  opcoes.signal?.addEventListener('abort', cleanup, { signal: fim })
  const relogio = setTimeout(parar, ESPERA_MS, 'O microfone demorou demais para abrir. Tente novamente.')
  try {
    fim.throwIfAborted()
    const { entrada, trocou } = await capturar(audio, fim)
    entrada.addEventListener('ended', quebrar, { signal: fim })
    const track = await montar(entrada)
    track.contentHint = 'speech'
    return Object.assign(status, { track, trocou, cleanup })
  } catch (falha) {
    cleanup()
    throw falha
  } finally {
    clearTimeout(relogio)
  }
}
