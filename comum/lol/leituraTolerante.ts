const TOLERANCIA = 3
const LENTA_MS = 1000

const ZERO = { leituras: 0, falhas: 0, lentas: 0, maiorMs: 0, maiorSequencia: 0 }

/** A busy game misses a read now and then: the last match is held until so many reads in a row have failed. */
export function criarLeituraTolerante<P>({ tolerancia = TOLERANCIA } = {}) {
  let ultima: P | null = null
  let seguidas = 0
  let resumo = { ...ZERO }

  return {
    /** `acabou` is true only at the read that drops a match. */
    registrar(partida: P | null, ms = 0): { partida: P | null; fresca: boolean; acabou: boolean } {
      seguidas = partida ? 0 : seguidas + 1
      resumo.leituras++
      if (!partida) resumo.falhas++
      if (ms > LENTA_MS) resumo.lentas++
      resumo.maiorMs = Math.max(resumo.maiorMs, Math.round(ms))
      resumo.maiorSequencia = Math.max(resumo.maiorSequencia, seguidas)

      const acabou = ultima !== null && seguidas >= tolerancia
      ultima = acabou ? null : (partida ?? ultima)
      return { partida: ultima, fresca: partida !== null, acabou }
    },
    resumo: () => ({ ...resumo }),
    zerar() {
      resumo = { ...ZERO }
    },
  }
}
