import type { PartidaDoGrupo, PartidaLolAoVivo } from '#comum/lol/partida.ts'

export type PartidaNaLista = PartidaDoGrupo & { minha: boolean }

/** The matches that can be watched: the user's own first, then their friends'. */
export const emAndamento = (aoVivo: PartidaLolAoVivo | null, doGrupo: PartidaDoGrupo[]): PartidaNaLista[] => [
  ...(aoVivo ? [{ id: aoVivo.id, estado: aoVivo, minha: true }] : []),
  ...doGrupo.filter(({ id }) => id !== aoVivo?.id).map((deOutro) => ({ ...deOutro, minha: false })),
]
