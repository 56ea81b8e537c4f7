/**
 * Holds the app's own lane ids and turns the position texts of the game and the client into them,
 * and from there into shown names.
 */
export const ROTAS = ['top', 'jungle', 'mid', 'adc', 'support'] as const
export type Rota = (typeof ROTAS)[number]

export const NOME_DA_ROTA: Record<Rota, string> = {
  top: 'Topo',
  jungle: 'Selva',
  mid: 'Meio',
  adc: 'Atirador',
  support: 'Suporte',
}

/** Each lane as the game names it; the client writes the same in lower case. */
export const POSICAO_DA_ROTA: Record<Rota, string> = {
  top: 'TOP',
  jungle: 'JUNGLE',
  mid: 'MIDDLE',
  adc: 'BOTTOM',
  support: 'UTILITY',
}

/**
 * Ten pairs make eight keys, since TOP and JUNGLE are spelt alike in both forms.
 */
const POR_POSICAO = new Map(
  ROTAS.flatMap((rota): [string, Rota][] => [
    [rota.toUpperCase(), rota],
    [POSICAO_DA_ROTA[rota], rota],
  ]),
)

/**
 * "bottom" becomes "BOTTOM" and gives `adc`; null, empty or unknown text gives null.
 */
export const rotaDoCliente = (posicao: string | null | undefined): Rota | null =>
  POR_POSICAO.get(posicao?.toUpperCase() ?? '') ?? null

export function nomeDaPosicao(posicao: string | null | undefined): string | null {
  const rota = rotaDoCliente(posicao)
  return rota && NOME_DA_ROTA[rota]
}
