import type { CampeaoDoPatch, Compra, ItemDoPatch, Tabela } from '#comum/lol/patch.ts'

type ComId<T> = T & { id: number }
export type Item = ComId<ItemDoPatch>

/** A section's entries with their ids, lowest first. */
export const listarPorId = <T extends object>(secao: Record<number, T>): ComId<T>[] =>
  Object.entries(secao).map(([id, entrada]) => ({ ...entrada, id: Number(id) }))

const porNome = new WeakMap<Tabela, Map<string | undefined, ComId<CampeaoDoPatch>[]>>()

/** The live game names champions and gives no ids. */
export function campeaoPeloNome(tabela: Tabela | null, nome: string | undefined): ComId<CampeaoDoPatch> | undefined {
  if (!tabela) return undefined
  const indice = porNome.get(tabela) ?? Map.groupBy(listarPorId(tabela.campeoes), (campeao) => campeao.nome)
  porNome.set(tabela, indice)
  return indice.get(nome)?.[0]
}

export const idsDe = (compras: (Compra | undefined)[] = []): number[] => compras.flatMap((compra) => compra?.ids ?? [])
