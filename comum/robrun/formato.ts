/** Whole and at least 0; whatever is no number counts as 0. */
export const inteiro = (valor: unknown): number =>
  typeof valor === 'number' && Number.isFinite(valor) ? Math.max(0, Math.round(valor)) : 0

export const brl = (valor: unknown): string => inteiro(valor).toLocaleString('pt-BR')

export const moeda = (valor: unknown): string => `$ ${brl(valor)}`

/** "1 venda", "2 vendas". */
export const contado = (quantos = 0, um: string, varios = `${um}s`): string =>
  `${brl(quantos)} ${quantos === 1 ? um : varios}`
