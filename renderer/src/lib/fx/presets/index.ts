import type { Ficha } from '../ficha.ts'
import { ANIME } from './anime/fichas.ts'
import { CLASSICOS } from './classicos/fichas.ts'
import { FORTES } from './fortes/fichas.ts'
import { HORROR } from './horror/fichas.ts'
import { MATERIAL } from './material/fichas.ts'
import { NO_CARTAO } from './noCartao/fichas.ts'
import { SHOUJO } from './shoujo/fichas.ts'
import { EM_VIDEO } from './video/fichas.ts'

/** Every effect, in the order shown. A line's folder has its entries and, beside them, their presets. */
export const EFEITOS: readonly Ficha[] = [
  SHOUJO,
  ANIME,
  FORTES,
  HORROR,
  MATERIAL,
  NO_CARTAO,
  CLASSICOS,
  EM_VIDEO,
].flat()

export const EFEITO_POR_ID: ReadonlyMap<string, Ficha> = new Map(EFEITOS.map((ficha) => [ficha.id, ficha]))

/** Retired ids that profiles still hold. */
export const SUCESSORES: ReadonlyMap<string, string> = new Map([
  ['inferno', 'purple-hellfire'],
  ['arcano', 'void-cathedral'],
  ['crimson-blood', 'crimson-ascension'],
  ['singularidade', 'soul-eater'],
])

export const resolverEfeito = (id?: string | null): string => (id ? (SUCESSORES.get(id) ?? id) : '')

/** The entry that a stored id stands for, if any. */
export const fichaDe = (id?: string | null): Ficha | undefined => EFEITO_POR_ID.get(resolverEfeito(id))
