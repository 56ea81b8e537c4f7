import type { Audio } from '#comum/tipos/configuracao.ts'
import { aoAbortar, ateAbortar } from '../../estado/gatilhos.ts'
import { limiarDe, type NivelDeRuido, nivelDe, withDefaults } from '../../preferencias/audio.ts'
import { manterSoando } from '../../som/saida.ts'
import { fecharAposWorklets } from '../contextoDeAudio.ts'
import { type Captura, capturar, TAXA_HZ } from './captura.ts'
import { escutarVoz } from './escuta.ts'
import { carregarModelo, MODELOS_DO_NIVEL } from './modelos.ts'
import { type Tratamento, tratar } from './tratamento.ts'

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

export interface MicStream extends MicStatus, Tratamento, Pick<Captura, 'trocou'> {
  track: MediaStreamTrack
  /** Harmless when called again. */
  cleanup(): void
}

interface Opcoes {
  signal?: AbortSignal
  /** Also called after the opening, when a suppressor fails at work. */
  onStatus?(status: MicStatus): void
  /** The pipeline broke, and has cleaned up after itself. */
  onError?(falha: Error): void
  /** Closes the voice that this one replaces: both can't have the same device open with a treatment each. */
  ceder?: (() => void) | undefined
}

/** Fetches the model that these settings will ask for first. */
export function prepararMicStream(audio: Audio): void {
  const [modelo] = MODELOS_DO_NIVEL[nivelDe(audio)]
  if (modelo) carregarModelo(modelo).catch(() => {})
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

  async function suprimirNaCaptura(captura: Captura) {
    if (!(await captura.suprimir())) relatar('off', AVISOS.semReducao)
    else relatar('standard', nivel === 'standard' ? '' : AVISOS.semNeural)
  }

  async function montar(captura: Captura): Promise<Tratamento & { track: MediaStreamTrack }> {
    const grafo = new AbortController()
    aoAbortar(fim, () => grafo.abort())
    try {
      const context = new AudioContext({ sampleRate: TAXA_HZ, latencyHint: 'interactive' })
      aoAbortar(grafo.signal, () => fecharAposWorklets(context))
      const destino = new MediaStreamAudioDestinationNode(context, { channelCount: 1 })
      const [saida = captura.track] = destino.stream.getAudioTracks()
      aoAbortar(grafo.signal, () => saida.stop())
      const escuta = escutarVoz(saida, context)
      escuta.connect(destino)
      const entrada = new GainNode(context)
      let fonte: AudioNode | undefined
      const ligarCaptura = () => {
        fonte?.disconnect()
        fonte = context.createMediaStreamSource(new MediaStream([captura.track]))
        fonte.connect(entrada)
      }
      ligarCaptura()
      const tratado = tratar(entrada, escuta, {
        nivel,
        limiar: audio.gate ? limiarDe(audio) : null,
        fim: grafo.signal,
        onModelo: (modelo) => relatar(modelo, modelo === nivel ? '' : AVISOS.semMaximo),
        semModelo: () => suprimirNaCaptura(captura).then(ligarCaptura),
        onQuebra: quebrar,
      })
      const [tratamento] = await ateAbortar(fim, Promise.all([tratado, context.resume()]))
      manterSoando(context, grafo.signal)
      if (await captura.acertar()) ligarCaptura()
      return { track: saida, ...tratamento }
    } catch {
      fim.throwIfAborted()
      grafo.abort()
      if (nivel === 'off') relatar('off', AVISOS.semTratamento)
      else await suprimirNaCaptura(captura)
      return { track: captura.track, repousar() {}, mudarLimiar() {} }
    }
  }

  if (opcoes.signal?.aborted) cleanup()
  opcoes.signal?.addEventListener('abort', cleanup, { signal: fim })
  const relogio = setTimeout(parar, ESPERA_MS, 'O microfone demorou demais para abrir. Tente novamente.')
  try {
    const captura = await capturar(audio, fim, { onFim: quebrar, ceder: opcoes.ceder })
    const voz = await montar(captura)
    voz.track.contentHint = 'speech'
    return Object.assign(status, voz, { trocou: captura.trocou, cleanup })
  } catch (falha) {
    cleanup()
    throw falha
  } finally {
    clearTimeout(relogio)
  }
}
