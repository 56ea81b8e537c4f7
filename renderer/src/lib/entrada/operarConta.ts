import type { Conta } from '#comum/tipos/sessao.ts'
import { murelApp } from '../../ponte.ts'

/**
 * An account operation that works once. When it fails, perhaps only because its answer was lost, the account itself tells:
 * `feito` answers in the operation's place if what it changes has changed.
 */
export async function operarConta<R>(
  base: string,
  caminho: string,
  corpo: object,
  feito: (conta: Conta) => R | undefined,
): Promise<R> {
  try {
    return (await murelApp.authAction(base, caminho, corpo)) as R
  } catch (falha) {
    const lida = (await murelApp.authAction(base, 'me').catch(() => ({}))) as { account?: Conta }
    const resposta = lida.account && feito(lida.account)
    if (!resposta) throw falha
    return resposta
  }
}
