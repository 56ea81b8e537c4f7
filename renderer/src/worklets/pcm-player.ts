// Runs on the audio thread, whose globals the page's types don't know.
declare const sampleRate: number
declare class AudioWorkletProcessor {
  readonly port: MessagePort
}
declare function registerProcessor(nome: string, classe: new (opcoes: AudioWorkletNodeOptions) => object): void

const BYTES = Float32Array.BYTES_PER_ELEMENT

/**
 * Plays blocks of interleaved samples in the order they come, and silence between them. Holds at most a second: when
 * whoever listens falls behind, old sound is dropped so that it never grows late. Null in place of a block ends it.
 */
export class PcmPlayer extends AudioWorkletProcessor {
  readonly #canais: number
  readonly #teto = sampleRate
  readonly #fila: Float32Array[] = []
  /** The next sample inside the first block. */
  #posicao = 0
  #quadros = 0
  #vivo = true

  constructor({ outputChannelCount }: AudioWorkletNodeOptions) {
    super()
    this.#canais = outputChannelCount?.[0] ?? 2
    this.port.onmessage = ({ data }: MessageEvent<Uint8Array | null>) => {
      if (data) this.#receber(data)
      else this.#vivo = false
    }
  }

  #quadrosDe(amostras: number) {
    return Math.ceil(amostras / this.#canais)
  }

  #receber(bytes: Uint8Array) {
    const tamanho = Math.floor(bytes.byteLength / BYTES)
    if (!tamanho) return
    this.#fila.push(new Float32Array(bytes.buffer, bytes.byteOffset, tamanho))
    this.#quadros += this.#quadrosDe(tamanho)
    while (this.#quadros > this.#teto && this.#fila.length > 1) {
      this.#quadros -= this.#quadrosDe((this.#fila[0]?.length ?? 0) - this.#posicao)
      this.#passar()
    }
  }

  #passar() {
    this.#fila.shift()
    this.#posicao = 0
  }

  process(_: unknown, [saida = []]: Float32Array[][]): boolean {
    const quadros = saida[0]?.length ?? 0
    for (let i = 0; i < quadros; i++) {
      const bloco = this.#fila[0]
      // The output comes filled with silence.
      if (!bloco) break
      // A counted loop: an iterator for every frame would keep the audio thread's collector busy.
      for (let c = 0; c < saida.length; c++) {
        const canal = saida[c]
        if (canal) canal[i] = bloco[this.#posicao + c] ?? 0
      }
      this.#posicao += this.#canais
      this.#quadros--
      if (this.#posicao >= bloco.length) this.#passar()
    }
    return this.#vivo
  }
}

registerProcessor('pcm-player', PcmPlayer)
