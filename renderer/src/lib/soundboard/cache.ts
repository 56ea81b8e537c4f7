const MAIOR_TOTAL_BYTES = 16 * 1024 * 1024
const MAIS_SONS = 8

const bytesDe = ({ length, numberOfChannels }: AudioBuffer) =>
  length * numberOfChannels * Float32Array.BYTES_PER_ELEMENT

/** Decoded sounds by file name. The first one in is the first one out, however often it plays. */
export function criarCache() {
  const sons = new Map<string, AudioBuffer>()
  return {
    ler: (file: string) => sons.get(file),
    guardar(file: string, som: AudioBuffer): void {
      if (bytesDe(som) > MAIOR_TOTAL_BYTES) return
      let total = [...sons.values(), som].reduce((soma, cada) => soma + bytesDe(cada), 0)
      for (const [nome, antigo] of sons) {
        if (total <= MAIOR_TOTAL_BYTES && sons.size < MAIS_SONS) break
        sons.delete(nome)
        total -= bytesDe(antigo)
      }
      sons.set(file, som)
    },
    esvaziar: () => sons.clear(),
  }
}
