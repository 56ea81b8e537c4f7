import type { Amigo, Conversa } from '#comum/tipos/amigos.ts'
import type { Membro } from '../presenca/membros.ts'
import { SEM_NOME } from '../presenca/usePerfil.ts'
import type { EstadoPrivado } from './estado.ts'
import { usePrivado } from './usePrivado.ts'

type PorConta = ReadonlyMap<string, Membro>

export const nomeDoAmigo = ({ id, nome }: Amigo, porConta: PorConta): string => porConta.get(id)?.exibicao || nome

/** Who was a friend once, or was only met in a conversation, is still known by name there. */
export function nomeDaConta(
  conta: string,
  { amigos, bloqueados, conversas }: EstadoPrivado,
  porConta: PorConta,
): string {
  const conhecidos = [...amigos, ...bloqueados, ...conversas.flatMap(({ com, membros }) => com ?? membros)]
  return porConta.get(conta)?.exibicao || conhecidos.find(({ id }) => id === conta)?.nome || SEM_NOME
}

/** A direct conversation goes by the other person's shown name; no conversation has the empty name. */
export const nomeDaConversa = (conversa: Conversa | null, porConta: PorConta): string =>
  (conversa?.com && porConta.get(conversa.com.id)?.exibicao) || conversa?.nome || ''

/** Null while the list lacks it. */
export const useConversa = (id: string | null | undefined): Conversa | null => usePrivado((p) => p.conversa(id))

/** What a search field asks for; the empty term is in every text. */
export const termoDe = (busca: string): string => busca.trim().toLocaleLowerCase()

export const contem = (texto: string | undefined, termo: string): boolean =>
  !termo || Boolean(texto?.toLocaleLowerCase().includes(termo))
