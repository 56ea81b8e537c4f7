import { limitar } from '../../kit/index.ts'

/** The kit's `escalaDe`, but going a little lower. */
export const escalaMiuda = (w: number): number => limitar(w / 344, 0.38, 1.15)
