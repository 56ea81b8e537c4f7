import type { Authed } from './estrada.ts'

/** A call that failed, in words for the user; `motivo` is the service's reason, which a screen may act on. */
export class FalhaDaApi extends Error {
  readonly status: number | undefined
  readonly motivo: string | undefined
  constructor(texto: string, status?: number, motivo?: string) {
    super(texto)
    this.status = status
    this.motivo = motivo
  }
}

/** What a success brings; an answer that is no record counts as an empty one where the rule is lenient. */
export type Resposta = Record<string, unknown>

interface Opcoes<A extends unknown[], R> {
  /** The JSON to send, out of the call's arguments. */
  corpo?: (...args: A) => unknown
  /** Milliseconds for everything: the token, both attempts, and the answer. */
  espera?: number
  /** Neither taken from a cache nor put into one. */
  fresco?: boolean
  /** What the caller gets of the answer; the whole of it unless told. */
  ler?: (resposta: Resposta) => R
}

/** One operation of the service, as a row of a table: what is asked, and what a failure means. */
export interface Operacao<A extends unknown[], R> extends Opcoes<A, R> {
  metodo: string
  caminho: (...args: A) => string
  regra: { tipo: 'texto' | 'fixo'; falha: string } | { tipo: 'macia'; reserva: R } | { tipo: 'calada' }
}

type Pedido<A extends unknown[]> = string | [metodo: string, caminho: (...args: A) => string]

function operacao<A extends unknown[], R>(
  pedido: Pedido<A>,
  regra: Operacao<A, R>['regra'],
  opcoes: Opcoes<A, R> = {},
): Operacao<A, R> {
  const [metodo = '', caminho = ''] = typeof pedido === 'string' ? pedido.split(' ') : pedido
  return { metodo, caminho: typeof caminho === 'string' ? () => caminho : caminho, regra, ...opcoes }
}

/** Fails with the service's own words, else with these. */
export const texto = <A extends unknown[], R = Resposta>(pedido: Pedido<A>, falha: string, opcoes?: Opcoes<A, R>) =>
  operacao<A, R>(pedido, { tipo: 'texto', falha }, opcoes)

/** Fails with these words, whatever the service said. */
export const fixo = <A extends unknown[], R = Resposta>(pedido: Pedido<A>, falha: string, opcoes?: Opcoes<A, R>) =>
  operacao<A, R>(pedido, { tipo: 'fixo', falha }, opcoes)

/** Never fails: anything but a good answer gives the fallback. */
export const macia = <A extends unknown[], R = Resposta>(pedido: Pedido<A>, reserva: R, opcoes?: Opcoes<A, R>) =>
  operacao<A, R>(pedido, { tipo: 'macia', reserva }, opcoes)

/** Sent and forgotten. */
export const calada = <A extends unknown[]>(pedido: Pedido<A>, opcoes?: Opcoes<A, void>) =>
  operacao<A, void>(pedido, { tipo: 'calada' }, opcoes)

const lerCorpo = async (resposta: Response): Promise<Resposta> => {
  const lido: unknown = await resposta.json().catch(() => undefined)
  return typeof lido === 'object' && lido !== null ? (lido as Resposta) : {}
}

const inteira = <R>(resposta: Resposta) => resposta as R

/** Turns a row into the function that screens call. */
export function operar<A extends unknown[], R>(authed: Authed, linha: Operacao<A, R>): (...args: A) => Promise<R> {
  const { metodo, caminho, corpo, espera, fresco, regra, ler = inteira<R> } = linha

  const pedir = (args: A) =>
    authed(caminho(...args), {
      method: metodo,
      ...(corpo && { body: JSON.stringify(corpo(...args)), headers: { 'content-type': 'application/json' } }),
      ...(fresco && { cache: 'no-store' }),
      ...(espera && { signal: AbortSignal.timeout(espera) }),
    })

  switch (regra.tipo) {
    case 'texto':
      return async (...args) => {
        const resposta = await pedir(args)
        const lido = await lerCorpo(resposta)
        if (resposta.ok) return ler(lido)
        const { error } = lido
        throw new FalhaDaApi(typeof error === 'string' && error ? error : regra.falha)
      }
    case 'fixo':
      return async (...args) => {
        const resposta = await pedir(args)
        if (!resposta.ok) throw new FalhaDaApi(regra.falha)
        return ler(await resposta.json())
      }
    case 'macia':
      return async (...args) => {
        try {
          const resposta = await pedir(args)
          return resposta.ok ? ler(await resposta.json()) : regra.reserva
        } catch {
          return regra.reserva
        }
      }
    case 'calada':
      return async (...args) => {
        await pedir(args).catch(() => {})
        return undefined as R
      }
  }
}
