import type { Audio } from '#comum/tipos/configuracao.ts'
import { aoAbortar } from '../../estado/gatilhos.ts'
import { DEFAULT_AUDIO, NOISE_LABELS } from '../../preferencias/audio.ts'
import { TAXA_HZ } from './captura.ts'
import { createMicStream, type MicStatus } from './micStream.ts'

const DURACAO_MS = 8000
const JANELA = 1024
/** The meter shows this range below full scale. */
const ESCALA_DB = 60

interface Ouvintes {
  /** Gives the test up; it then fails. */
  signal: AbortSignal
  onStatus(texto: string): void
  /** The recording began; `concluir` ends it early. */
  onGravando(concluir: () => void): void
  /** The treated voice's level, 0 to 1, once for each frame of the display. */
  onNivel(nivel: number): void
}

const textoDe = ({ applied, warning }: MicStatus) => warning || NOISE_LABELS[applied]

const nivelDoPico = (pico: number) => Math.min(Math.max((20 * Math.log10(pico) + ESCALA_DB) / ESCALA_DB, 0), 1)

function medir(track: MediaStreamTrack, onNivel: (nivel: number) => void, fim: AbortSignal) {
  const context = new AudioContext({ sampleRate: TAXA_HZ })
  let quadro = 0
  aoAbortar(fim, () => {
    cancelAnimationFrame(quadro)
    context.close().catch(() => {})
  })
  const analisador = new AnalyserNode(context, { fftSize: JANELA })
  const amostras = new Float32Array(JANELA)
  context.createMediaStreamSource(new MediaStream([track])).connect(analisador)
  function ler() {
    analisador.getFloatTimeDomainData(amostras)
    let pico = 0
    for (let i = 0; i < JANELA; i++) pico = Math.max(pico, Math.abs(amostras[i] ?? 0))
    onNivel(nivelDoPico(pico))
    quadro = requestAnimationFrame(ler)
  }
  ler()
}

/** Records a few seconds through a pipeline of its own, built as a call's is, and answers the take. */
export async function gravarTeste(audio: Audio, { signal, onStatus, onGravando, onNivel }: Ouvintes): Promise<Blob> {
  const vida = new AbortController()
  const fim = AbortSignal.any([signal, vida.signal])
  try {
    const mic = await createMicStream(audio, {
      signal: fim,
      onStatus: (status) => onStatus(textoDe(status)),
      onError: (falha) => vida.abort(falha),
    })
    fim.throwIfAborted()
    onStatus(mic.trocou ? `${textoDe(mic)} · Usando ${mic.trocou}` : textoDe(mic))

    const gravador = new MediaRecorder(new MediaStream([mic.track]), {
      mimeType: 'audio/webm;codecs=opus',
      audioBitsPerSecond: audio.bitrate || DEFAULT_AUDIO.bitrate,
    })
    const concluir = () => gravador.state === 'inactive' || gravador.stop()
    const relogio = setTimeout(concluir, DURACAO_MS)
    return await new Promise<Blob>((resolver, recusar) => {
      const pedacos: Blob[] = []
      gravador.ondataavailable = ({ data }) => data.size && pedacos.push(data)
      gravador.onstop = () => resolver(new Blob(pedacos, { type: pedacos[0]?.type ?? gravador.mimeType }))
      gravador.onerror = () => recusar(new Error('Falha na gravação local.'))
      aoAbortar(fim, () => {
        clearTimeout(relogio)
        concluir()
        recusar(fim.reason)
      })
      gravador.start()
      medir(mic.track, onNivel, fim)
      onGravando(concluir)
    })
  } catch (falha) {
    // A break while opening cancels the opening: the break is what there is to tell.
    throw vida.signal.aborted ? vida.signal.reason : falha
  } finally {
    vida.abort()
  }
}
