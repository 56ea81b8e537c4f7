export interface Medida {
  /** `area.figure`; it never changes, so that runs can be compared. */
  id: string
  nome: string
  valor: number
  unidade: string
  /** The same measured on the barest thing that could do the job, or a fixed allowance. */
  base: number
  baseNome: string
  /** The most that `valor / base` may be; with `maisEMelhor`, the least. */
  meta: number
  maisEMelhor?: boolean
  /** What keeps it from its goal, in a sentence: such a miss is no alarm. */
  porque?: string
}

/** None against none is as much. */
export const razaoDe = ({ valor, base }: Medida): number => (valor === base ? 1 : valor / base)

export const cumpre = (medida: Medida): boolean =>
  medida.maisEMelhor ? razaoDe(medida) >= medida.meta : razaoDe(medida) <= medida.meta

export const mediana = (valores: number[]): number => {
  const ordem = valores.toSorted((a, b) => a - b)
  return ordem[Math.floor(ordem.length / 2)] ?? Number.NaN
}

type Medir = () => Promise<number>

/** Runs something several times and answers the median of what it gives. */
export async function repetir(vezes: number, medir: Medir): Promise<number> {
  const valores: number[] = []
  for (let i = 0; i < vezes; i++) valores.push(await medir())
  return mediana(valores)
}

/** The medians of a sample and its baseline, taken in turns, so that the machine's other work weighs on both alike. */
export async function intercalar(
  rodadas: number,
  amostra: Medir,
  base: Medir,
): Promise<Pick<Medida, 'valor' | 'base'>> {
  const valores: number[] = []
  const bases: number[] = []
  for (let i = 0; i < rodadas; i++) {
    if (i % 2) bases.push(await base())
    valores.push(await amostra())
    if (!(i % 2)) bases.push(await base())
  }
  return { valor: mediana(valores), base: mediana(bases) }
}
