import portaUrl from '../../../worklets/voice-gate.ts?worker&url'
import { aoAbortar, ateAbortar } from '../../estado/gatilhos.ts'
import type { NivelDeRuido } from '../../preferencias/audio.ts'
import { criarSupressor, MODELOS_DO_NIVEL, type Modelo } from './modelos.ts'

/** Mono from here on, whatever the device delivers. */
const MONO = { channelCount: 1, channelCountMode: 'explicit' } as const
const PASSA_ALTAS: BiquadFilterOptions = { ...MONO, type: 'highpass', frequency: 70, Q: Math.SQRT1_2 }
const LIMITADOR: DynamicsCompressorOptions = { threshold: -6, knee: 3, ratio: 12, attack: 0.003, release: 0.12 }

interface Pedido {
  nivel: NivelDeRuido
  /** Where the voice gate opens, in dBFS; null for no gate. */
  limiar: number | null
  /** Takes the graph apart. */
  fim: AbortSignal
  onModelo(modelo: Modelo): void
  /** The level wants less noise, and no model does it. */
  semModelo(): Promise<void>
  /** The graph stopped working after it was built. */
  onQuebra(): void
}

/** What changes in a graph that runs on. */
export interface Tratamento {
  /** While nobody is to hear the voice, the graph is silent and its suppressor costs nothing. It wakes at once. */
  repousar(repouso: boolean): void
  /** Moves the level where the voice gate opens, if there is a gate. */
  mudarLimiar(limiar: number): void
}

/** Builds the voice's way from `fonte` to `destino`: high-pass, one noise suppressor at most, gate, limiter. */
export async function tratar(fonte: AudioNode, destino: AudioNode, pedido: Pedido): Promise<Tratamento> {
  const { nivel, limiar, fim } = pedido
  const { context } = fonte
  const passaAltas = new BiquadFilterNode(context, PASSA_ALTAS)
  const limitador = new DynamicsCompressorNode(context, LIMITADOR)
  fonte.connect(passaAltas)
  limitador.connect(destino)
  aoAbortar(fim, () => {
    for (const no of [fonte, passaAltas, limitador]) no.disconnect()
  })

  async function criarPorta(threshold: number): Promise<AudioWorkletNode> {
    await ateAbortar(fim, context.audioWorklet.addModule(portaUrl))
    const porta = new AudioWorkletNode(context, 'murel-voice-gate', {
      ...MONO,
      outputChannelCount: [1],
      processorOptions: { threshold },
    })
    porta.onprocessorerror = pedido.onQuebra
    porta.connect(limitador)
    aoAbortar(fim, () => {
      porta.onprocessorerror = null
      porta.disconnect()
      porta.port.postMessage(null)
    })
    return porta
  }
  const porta = limiar === null ? null : await criarPorta(limiar)
  const cauda = porta ?? limitador

  // A capture that nobody reads piles up, and would be heard on waking: at rest it runs into this drain.
  const ralo = new GainNode(context, { gain: 0 })
  ralo.connect(cauda)
  let emRepouso = false
  let adiante: AudioNode = ralo

  function encaminhar(para = adiante) {
    adiante = para
    passaAltas.disconnect()
    passaAltas.connect(emRepouso ? ralo : adiante)
  }

  /** The first of these models that runs; the others stand by for when it fails. */
  async function suprimir([modelo, ...reservas]: readonly Modelo[]): Promise<void> {
    if (!modelo) {
      if (nivel !== 'off') await ateAbortar(fim, pedido.semModelo())
      return encaminhar(cauda)
    }
    const supressor = await ateAbortar(
      fim,
      criarSupressor(context, modelo).catch(() => null),
    )
    if (!supressor) return suprimir(reservas)

    const soltar = () => {
      supressor.onprocessorerror = null
      supressor.disconnect()
      supressor.destroy()
    }
    aoAbortar(fim, soltar)
    supressor.onprocessorerror = () => {
      encaminhar(ralo)
      soltar()
      suprimir(reservas).catch(pedido.onQuebra)
    }
    supressor.connect(cauda)
    encaminhar(supressor)
    pedido.onModelo(modelo)
  }
  await suprimir(MODELOS_DO_NIVEL[nivel])

  return {
    repousar(repouso) {
      if (repouso === emRepouso || fim.aborted) return
      emRepouso = repouso
      encaminhar()
    },
    mudarLimiar: (novo) => porta?.port.postMessage(novo),
  }
}
