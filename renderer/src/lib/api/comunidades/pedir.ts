import type * as v from 'valibot'
import { limpar } from '#comum/limpeza.ts'
import { FalhaDaApi, type Operacao, type Resposta, texto } from '../operacoes.ts'

type Pedido<A extends unknown[]> = Parameters<typeof texto<A, Resposta>>[0]

/** A community operation: asked afresh, 15 s at most, with a body where one is given. */
export const pedir = <A extends unknown[], R = Resposta>(
  pedido: Pedido<A>,
  falha: string,
  corpo?: (...args: A) => unknown,
): Operacao<A, R> => texto<A, R>(pedido, falha, { fresco: true, espera: 15_000, ...(corpo && { corpo }) })

/** The same, for an answer that holds what other people wrote: it is cleaned by its form, and fails without it. */
export const pedirLimpo =
  <F extends v.GenericSchema>(forma: F) =>
  <A extends unknown[]>(...linha: Parameters<typeof pedir<A>>): Operacao<A, v.InferOutput<F>> => ({
    ...pedir<A, v.InferOutput<F>>(...linha),
    ler(resposta) {
      const limpa = limpar(forma, resposta)
      if (limpa === null) throw new FalhaDaApi(linha[1])
      return limpa
    },
  })

/** Some operations have nothing to say, and say it as JSON. */
export const vazio = () => ({})
