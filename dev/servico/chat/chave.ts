import type { Context, MiddlewareHandler } from 'hono'
import { marca } from '../contas/segredos.ts'
import type { Conta } from '../contas/sessoes.ts'
import { Recusa } from '../recusa.ts'

export interface Instalacao {
  Variables: { chave: string }
}

/** Chat paths say which installation speaks, because what somebody hides for themselves is hidden there only. */
export const exigirChave: MiddlewareHandler<Instalacao> = async (c, seguir) => {
  const chave = c.req.header('x-murel-chat-key')
  if (!chave || !/^[\da-f]{64}$/.test(chave)) throw new Recusa(400, 'Falta a identificação do chat.')
  c.set('chave', chave)
  await seguir()
}

/** An account on an installation. */
export const quemLe = (c: Context<Instalacao>, { id }: Conta) => marca(`${id} ${c.get('chave')}`)
