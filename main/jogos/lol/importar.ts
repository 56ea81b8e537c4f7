// Writes a build into the client. A second import replaces the app's own page or set, never the user's.
import { randomUUID } from 'node:crypto'
import { type ConjuntoDoCliente, type PaginaDoCliente, PREFIXO } from '#comum/lol/cliente.ts'
import type { Importacao } from '#comum/tipos/jogos.ts'
import { acharCliente, chamarLcu, type Invocador } from './cliente.ts'
import { validarConjuntoDeItens, validarPaginaDeRunas } from './validar.ts'

const PAGINAS = '/lol-perks/v1/pages'

interface PaginaGuardada extends PaginaDoCliente {
  id: number
  isDeletable: boolean
}

interface ConjuntoGuardado {
  title?: string
  associatedChampions?: number[]
}

interface Opcoes {
  pastaExtra?: string | undefined
  /** When all pages are taken, the current one gives way. */
  substituirAtual?: boolean
}

const recusa = (motivo: 'fechado' | 'cliente' | 'cheio'): Importacao => ({ ok: false, motivo })
/**
 * Status 0 means that nobody answered, so the client is taken for closed; any other status is a
 * refusal by a running client.
 */
const semLeitura = (status: number) => recusa(status ? 'cliente' : 'fechado')

/**
 * The app's own page is the first choice to give way, even when there is room. With a limit of 2,
 * two editable pages and none of them ours, the current one goes if `substituirAtual` allows it;
 * otherwise the answer is `cheio`. An unknown limit counts as room, and the client has the last
 * word.
 */
function escolherPagina(
  paginas: PaginaGuardada[],
  { maximo, substituirAtual }: { maximo: unknown; substituirAtual: boolean },
): { apagar: PaginaGuardada | undefined; cheio: boolean } {
  // Pages that can't be deleted neither count towards the limit nor may be chosen.
  const editaveis = paginas.filter(({ isDeletable }) => isDeletable)
  const nossa = editaveis.find(({ name }) => name?.startsWith(PREFIXO))
  if (nossa || !Number.isInteger(maximo) || editaveis.length < Number(maximo)) return { apagar: nossa, cheio: false }
  const atual = substituirAtual ? editaveis.find(({ current }) => current) : undefined
  return { apagar: atual, cheio: !atual }
}

export async function importarRunas(
  pagina: unknown,
  { pastaExtra, substituirAtual = false }: Opcoes,
): Promise<Importacao> {
  const nova = validarPaginaDeRunas(pagina)
  const cliente = await acharCliente(pastaExtra)
  if (!cliente) return recusa('fechado')
  const [paginas, inventario] = await Promise.all([
    chamarLcu<PaginaGuardada[]>(PAGINAS, cliente),
    chamarLcu<{ ownedPageCount?: number }>('/lol-perks/v1/inventory', cliente),
  ])
  // Only the list of pages is indispensable. A failed inventory just leaves the limit unknown.
  if (!Array.isArray(paginas.dados)) return semLeitura(paginas.status)

  const { apagar, cheio } = escolherPagina(paginas.dados, { maximo: inventario.dados?.ownedPageCount, substituirAtual })
  if (cheio) return recusa('cheio')
  // The deletion comes first because a full client has no place for the new page. If it fails,
  // nothing has been changed yet.
  if (apagar && !(await chamarLcu(`${PAGINAS}/${apagar.id}`, cliente, 'DELETE')).ok) return recusa('cliente')
  const criada = await chamarLcu(PAGINAS, cliente, 'POST', nova)
  if (criada.ok) return { ok: true }
  // The user must not be left with neither page.
  if (apagar) {
    // Puts the deleted page back from the copy read earlier, without its old `id`. The outcome
    // isn't looked at: the import has failed either way.
    const { name, primaryStyleId, subStyleId, selectedPerkIds, current } = apagar
    await chamarLcu(PAGINAS, cliente, 'POST', { name, primaryStyleId, subStyleId, selectedPerkIds, current })
  }
  return recusa(criada.status === 400 ? 'cheio' : 'cliente')
}

/**
 * A set gives way only if it has the app's prefix and shares a champion with the new one.
 * Importing for 103 replaces our set for 103, but keeps our set for 1 and the user's own for 103.
 */
function mesclarConjuntos(existentes: ConjuntoGuardado[] | undefined, novo: ConjuntoDoCliente, uid: string) {
  const superado = ({ title, associatedChampions }: ConjuntoGuardado) =>
    title?.startsWith(PREFIXO) && associatedChampions?.some((id) => novo.associatedChampions.includes(id))
  return [...(Array.isArray(existentes) ? existentes : []).filter((conjunto) => !superado(conjunto)), { ...novo, uid }]
}

export async function importarItens(conjunto: unknown, { pastaExtra }: Opcoes): Promise<Importacao> {
  const novo = validarConjuntoDeItens(conjunto)
  const cliente = await acharCliente(pastaExtra)
  if (!cliente) return recusa('fechado')
  // Asked through `chamarLcu`, not `meuInvocador`, since the status is needed to tell a closed
  // client from one that refuses.
  const eu = await chamarLcu<Invocador>('/lol-summoner/v1/current-summoner', cliente)
  if (!eu.ok || !eu.dados?.summonerId) return semLeitura(eu.status)

  const caminho = `/lol-item-sets/v1/item-sets/${eu.dados.summonerId}/sets`
  const { ok, dados: documento } = await chamarLcu<{ itemSets?: ConjuntoGuardado[] }>(caminho, cliente)
  // Without the present document the import stops, as writing would send a list that lacks the
  // user's sets.
  if (!ok || !documento) return recusa('cliente')
  const itemSets = mesclarConjuntos(documento.itemSets, novo, randomUUID())
  // The whole document goes back, so fields that this code doesn't know survive the import.
  const gravado = await chamarLcu(caminho, cliente, 'PUT', { ...documento, itemSets, timestamp: Date.now() })
  return gravado.ok ? { ok: true } : recusa('cliente')
}
