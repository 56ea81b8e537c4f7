import type { Provedor, Sessao } from '../tipos/sessao.ts'
import { evento, pedido } from './linhas.ts'

export const contas = {
  authRestore: pedido<[base: string], Sessao | null>('auth:restore'),
  authAccess: pedido<[base: string, forcar?: boolean], Sessao>('auth:access'),
  authAction: pedido<[base: string, caminho: string, corpo?: unknown], unknown>('auth:action'),
  authProvider: pedido<[base: string, provedor: Provedor, vincular?: boolean], unknown>('auth:provider', {
    formar: (base, provedor, vincular = false) => [base, provedor, vincular],
  }),
  authProviderCancel: pedido<[], void>('auth:provider-cancel'),
  authLogout: pedido<[base: string], void>('auth:logout'),
  /** The chat key of this installation for one server: 64 hexadecimal characters. */
  chatCredential: pedido<[endereco: string], string>('chat:credential'),
  /** `recusada`: the service no longer takes the session, and nobody here has ended it. */
  onAuthExpired: evento<[base: string, recusada?: boolean]>('auth:expired'),
}
