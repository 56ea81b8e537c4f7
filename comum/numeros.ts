/** With a comma, and without grouping. */
export const decimal = (valor: number | string = 0): string => String(valor).replace('.', ',')

export const umaCasa = (n: number): number => Math.round(n * 10) / 10
