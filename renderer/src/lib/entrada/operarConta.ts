import type { Conta } from '#comum/tipos/sessao.ts'
import { murelApp } from '../../ponte.ts'
import { ouAchar } from '../api/ouAchar.ts'

/**
 * An account operation that works once. When it fails, perhaps only because its answer was lost, the account itself tells:
 * `feito` answers in the operation's place if what it changes has changed.
 */
export const operarConta = <R>(
  base: string,
  caminho: string,
  corpo: object,
  feito: (conta: Conta) => R | undefined,
): Promise<R> =>
  ouAchar(
    () => murelApp.authAction(base, caminho, corpo) as Promise<R>,
    async () => {
      const { account } = (await murelApp.authAction(base, 'me')) as { account?: Conta }
      return account && feito(account)
    },
  )
