// Runs on the audio thread, whose globals the page's types don't know.
declare const sampleRate: number
declare class AudioWorkletProcessor {
  readonly port: MessagePort
}
declare function registerProcessor(nome: string, classe: new (opcoes: AudioWorkletNodeOptions) => object): void

const ATAQUE_S = 0.003
const SOLTURA_S = 0.14
const SEGURAR_S = 0.25
/** The gate closes this far below where it opens, so that a voice near the threshold doesn't flutter. */
const FOLGA_DB = 8

const linear = (db: number) => 10 ** (db / 20)
const coeficiente = (segundos: number) => Math.exp(-1 / (sampleRate * segundos))

/**
 * Fades out what is left between words, and opens again before the next one is cut. A message is the new threshold in
 * dBFS, or null to end it.
 */
export class VoiceGate extends AudioWorkletProcessor {
  readonly #ataque = coeficiente(ATAQUE_S)
  readonly #soltura = coeficiente(SOLTURA_S)
  #abre = 0
  #fecha = 0
  #aberta = true
  #ganho = 1
  /** Quiet samples still to come before it closes. */
  #segurar = 0
  #viva = true

  constructor({ processorOptions }: AudioWorkletNodeOptions) {
    super()
    this.#ajustar(processorOptions?.threshold ?? -55)
    this.port.onmessage = ({ data }: MessageEvent<number | null>) => {
      if (data === null) this.#viva = false
      else this.#ajustar(data)
    }
  }

  #ajustar(limiar: number) {
    this.#abre = linear(limiar)
    this.#fecha = linear(limiar - FOLGA_DB)
  }

  process(inputs: Float32Array[][], outputs: Float32Array[][]): boolean {
    const entrada = inputs[0]?.[0]
    const saida = outputs[0]?.[0]
    if (!entrada || !saida) return this.#viva

    let soma = 0
    for (let i = 0; i < entrada.length; i++) soma += (entrada[i] ?? 0) ** 2
    const rms = Math.sqrt(soma / entrada.length)
    if (rms > this.#abre) {
      this.#aberta = true
      this.#segurar = SEGURAR_S * sampleRate
    } else if (rms < this.#fecha) {
      this.#segurar -= entrada.length
      if (this.#segurar <= 0) this.#aberta = false
    }

    const alvo = this.#aberta ? 1 : 0
    const passo = this.#aberta ? this.#ataque : this.#soltura
    let ganho = this.#ganho
    for (let i = 0; i < entrada.length; i++) {
      ganho = alvo + passo * (ganho - alvo)
      saida[i] = (entrada[i] ?? 0) * ganho
    }
    this.#ganho = ganho
    return this.#viva
  }
}

registerProcessor('murel-voice-gate', VoiceGate)
