export interface Medida {
  nome: string
  valor: number
  unidade: string
  /** The same measured on the barest thing that could do the job. */
  base: number
  baseNome: string
}

export const mediana = (valores: number[]): number => {
  const ordem = valores.toSorted((a, b) => a - b)
  return ordem[Math.floor(ordem.length / 2)] ?? Number.NaN
}

/** Runs something several times and answers the median of what it gives. */
export async function repetir(vezes: number, medir: () => Promise<number>): Promise<number> {
  const valores: number[] = []
  for (let i = 0; i < vezes; i++) valores.push(await medir())
  return mediana(valores)
}
