import { blocosDe } from '../../kit/index.ts'
import type { Bloco } from '../../motor/blocos.ts'
import type { QuadroFx } from '../../tipos.ts'

const MENOR_LARGURA = 34

/** The blocks that are wide enough to be shot at, to carry an arc or to hang from. */
export const paineisDe = (f: QuadroFx): Bloco[] => blocosDe(f).filter(({ w }) => w > MENOR_LARGURA)
