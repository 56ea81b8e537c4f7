import { type Colecao, MAX_DESTAQUES } from '#comum/tipos/conquistas.ts'

/** The highlights without this one, or with it where there is room. */
export const alternado = (destaques: readonly string[], id: string): string[] =>
  destaques.includes(id) ? destaques.filter((outro) => outro !== id) : [...destaques, id].slice(0, MAX_DESTAQUES)

/** The records of those ids that the list has, in the order of the ids. */
export const conquistasDe = (ids: readonly string[], { conquistas }: Pick<Colecao, 'conquistas'>) =>
  ids.flatMap((id) => conquistas.filter((conquista) => conquista.id === id))
