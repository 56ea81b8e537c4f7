const EM_REAIS = new Intl.NumberFormat('pt-BR', { style: 'currency', currency: 'BRL' })

/** "R$ 1.234,50". Hand it the amount unrounded: 249.9 / 12 is 20,83, which `toFixed` gets wrong. */
export const reais = (valor: number): string => EM_REAIS.format(valor)

/** Rounded, since 19.9 × 100 falls just short of 1990. */
export const emCentavos = (valor: number): number => Math.round(valor * 100)
