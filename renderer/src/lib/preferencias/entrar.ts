import { CAMPOS_DO_PERFIL } from '../../../../comum/perfil.ts'
import type { ConfiguracaoDaPagina } from './carga.ts'

/** What a sign-in changes in the record: the next person on this machine takes nothing of the last one's profile. */
export function entrarComo(
  antes: ConfiguracaoDaPagina,
  entrada: Partial<ConfiguracaoDaPagina>,
): Partial<ConfiguracaoDaPagina> {
  const { account } = entrada
  if (!account || account.id === antes.name) return entrada
  const vazio = Object.fromEntries([...CAMPOS_DO_PERFIL, 'steamId'].map((campo) => [campo, undefined]))
  return { ...vazio, apelido: account.displayName, ...entrada }
}
