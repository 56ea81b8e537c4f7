// Asking every block for its distance is most of what a pixel would cost, so each strip of the card lists its own.
import type { Bloco } from '../../motor/blocos.ts'

export const FAIXAS = 48

/** A vec4 for each strip, top to bottom: the blocks within reach of it lie from its x up to before its y. */
export function vizinhosPorFaixa(
  blocos: readonly Pick<Bloco, 'y' | 'h'>[],
  altura: number,
  alcance: number,
): Float32Array {
  const tabela = new Float32Array(4 * FAIXAS)
  const passo = altura / FAIXAS
  for (let faixa = 0; faixa < FAIXAS; faixa++) {
    const perto = blocos.map(({ y, h }) => y - alcance <= (faixa + 1) * passo && y + h + alcance >= faixa * passo)
    tabela.set([Math.max(0, perto.indexOf(true)), perto.lastIndexOf(true) + 1], 4 * faixa)
  }
  return tabela
}
