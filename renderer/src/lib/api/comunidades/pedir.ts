import { type Operacao, type Resposta, texto } from '../operacoes.ts'

type Pedido<A extends unknown[]> = Parameters<typeof texto<A, Resposta>>[0]

/** A community operation: asked afresh, 15 s at most, with a body where one is given. */
export const pedir = <A extends unknown[], R = Resposta>(
  pedido: Pedido<A>,
  falha: string,
  corpo?: (...args: A) => unknown,
): Operacao<A, R> => texto<A, R>(pedido, falha, { fresco: true, espera: 15_000, ...(corpo && { corpo }) })

/** Some operations have nothing to say, and say it as JSON. */
export const vazio = () => ({})
