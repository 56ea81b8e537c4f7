import * as v from 'valibot'
import { registroDoJson, textoDoServico } from '#comum/json.ts'
import { CONFIRA, textoDaFalha } from '#comum/ponte/falha.ts'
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

/** A change that nobody has answered: lost on its way there, or only the answer on its way back. */
export class SemResposta extends Error {
  constructor(texto: string) {
    super(`${texto.replace(/ Tente (de novo|novamente)\.$/, '')} ${CONFIRA}`)
  }
}

/** What a success brings; an answer that is no record counts as an empty one where the rule is lenient. */
export type Resposta = Record<string, unknown>

/** Cleans an answer into what the caller gets. One too broken for it counts as a failure of the operation. */
export type Forma<R> = v.GenericSchema<unknown, R>

interface Opcoes<A extends unknown[]> {
  /** The JSON to send, out of the call's arguments. */
  corpo?: (...args: A) => unknown
  /** Milliseconds for everything: the token, both attempts, and the answer. Without it, `MAIOR_ESPERA_MS`. */
  espera?: number
  /** The caller's own way to give up. */
  sinal?: (...args: A) => AbortSignal | undefined
  /** Neither taken from a cache nor put into one. */
  fresco?: boolean
  /** A success that is no JSON fails, also where the rule is lenient. */
  soJson?: boolean
  /** Asking twice does no harm, so whoever doubts that it worked may simply ask again. */
  semEfeito?: boolean
  /** Asked over and over: while the reply's text is what it was, the caller gets the very same object, unread. */
  repetida?: boolean
}

/** One operation of the service, as a row of a table: what is asked, and what a failure means. */
export interface Operacao<A extends unknown[], R> extends Opcoes<A> {
  metodo: string
  caminho: (...args: A) => string
  /** Without a form the caller gets the answer as it came; null leaves it unread. */
  forma?: Forma<R> | null
  regra:
    | { tipo: 'texto' | 'fixo'; falha: string }
    | { tipo: 'macia'; reserva: (status?: number) => R }
    | { tipo: 'calada' }
}

/** Longer than any good answer takes. One that never comes has to end too, or its screen would wait for ever. */
export const MAIOR_ESPERA_MS = 60_000

type Pedido<A extends unknown[]> = string | [metodo: string, caminho: (...args: A) => string]

/** A row whose caller may rely on a field names the form that sees to it. */
type Resto<A extends unknown[], R> = unknown extends R[keyof R]
  ? [opcoes?: Opcoes<A>]
  : [opcoes: Opcoes<A> & { forma: Forma<R> | (undefined extends R ? null : never) }]

function operacao<A extends unknown[], R>(
  pedido: Pedido<A>,
  regra: Operacao<A, R>['regra'],
  [opcoes]: Resto<A, R>,
): Operacao<A, R> {
  const [metodo = '', caminho = ''] = typeof pedido === 'string' ? pedido.split(' ') : pedido
  return { metodo, caminho: typeof caminho === 'string' ? () => caminho : caminho, regra, ...opcoes }
}

/** Fails with the service's own words, else with these. */
export const texto = <A extends unknown[], R = Resposta>(pedido: Pedido<A>, falha: string, ...resto: Resto<A, R>) =>
  operacao<A, R>(pedido, { tipo: 'texto', falha }, resto)

/** A refusal fails with these words, whatever the service said. */
export const fixo = <A extends unknown[], R = Resposta>(pedido: Pedido<A>, falha: string, ...resto: Resto<A, R>) =>
  operacao<A, R>(pedido, { tipo: 'fixo', falha }, resto)

/** Never fails: anything but a good answer gives the fallback. */
export const macia = <A extends unknown[], R = Resposta>(pedido: Pedido<A>, reserva: R, ...resto: Resto<A, R>) =>
  operacao<A, R>(pedido, { tipo: 'macia', reserva: () => reserva }, resto)

/** The same, with a fallback for each refusal's status; without a status no good answer came at all. */
export const porStatus = <A extends unknown[], R>(
  pedido: Pedido<A>,
  reserva: (status?: number) => R,
  ...resto: Resto<A, R>
) => operacao<A, R>(pedido, { tipo: 'macia', reserva }, resto)

/** Sent and forgotten. */
export const calada = <A extends unknown[]>(pedido: Pedido<A>, opcoes?: Opcoes<A>) =>
  operacao<A, void>(pedido, { tipo: 'calada' }, [{ ...opcoes, forma: null }])

/** What the service says of a failure, else these words. */
function palavras(resposta: unknown, falha: string): string {
  const { error } = Object(resposta)
  return typeof error === 'string' && error ? error : falha
}

/** How a change failed: what the service didn't word itself, but the engine or something on the way, may have worked. */
export function semResposta(falha: unknown, falhaDaLinha: string): never {
  const { name, message, status = 0 } = Object(falha)
  // The page of another network says that the service has heard nothing.
  const dita = name === 'SyntaxError' || (name === 'Error' && !(status >= 500 && message === falhaDaLinha))
  throw dita ? falha : new SemResposta(textoDaFalha(falha))
}

/** A refusal in the service's own words, else in these. */
export async function recusa(resposta: Response, falha: string): Promise<FalhaDaApi> {
  const corpo = registroDoJson(await resposta.text().catch(() => ''))
  return new FalhaDaApi(palavras(corpo, falha), resposta.status, corpo['motivo'] as string | undefined)
}

/**
 * Cleans a success. One that is too broken fails with the service's own words, else with these; one that is no JSON fails
 * as such.
 */
export function comForma<R>(forma: Forma<R>, texto: string, falha: string, interpretar = registroDoJson): R {
  const { success, output } = v.safeParse(forma, interpretar(texto))
  if (success) return output
  throw new FalhaDaApi(palavras(texto && JSON.parse(texto), falha))
}

/** How the operations of friends and communities are asked: afresh, with 15 s for everything. */
export const RAPIDA = { fresco: true, espera: 15_000 }

/** Some operations have nothing to say, and say it as JSON. */
export const vazio = () => ({})

const ENDERECOS_LEMBRADOS = 32

/** A path whose values come from elsewhere: each stays one segment, whatever it holds. */
export function rota(partes: TemplateStringsArray, ...valores: string[]): string {
  return String.raw(
    { raw: partes },
    ...valores.map((valor) => {
      if (/^\.{0,2}$/.test(valor)) throw new FalhaDaApi('Endereço inválido.', 400)
      return encodeURIComponent(valor)
    }),
  )
}

/** A path with its query; a missing or empty value leaves its key out. */
export function consulta(caminho: string, chaves: Record<string, string | number | null | undefined>): string {
  const presentes = Object.entries(chaves).flatMap(([chave, valor]) =>
    (valor ?? '') === '' ? [] : [[chave, `${valor}`]],
  )
  return presentes.length ? `${caminho}?${new URLSearchParams(presentes)}` : caminho
}

/** Reads replies, and remembers what it made of the latest one of each address. */
function criarLembranca<R>(ler: (texto: string) => R) {
  const lidas = new Map<string, { texto: string; valor: R }>()
  return async (resposta: Response): Promise<R> => {
    const texto = await textoDoServico(resposta)
    const antes = lidas.get(resposta.url)
    const lida = antes?.texto === texto ? antes : { texto, valor: ler(texto) }
    lidas.delete(resposta.url)
    lidas.set(resposta.url, lida)
    const [maisAntiga = ''] = lidas.keys()
    if (lidas.size > ENDERECOS_LEMBRADOS) lidas.delete(maisAntiga)
    return lida.valor
  }
}

/** Turns a row into the function that screens call. */
export function operar<A extends unknown[], R>(authed: Authed, linha: Operacao<A, R>): (...args: A) => Promise<R> {
  const { metodo, caminho, corpo, sinal, fresco, soJson, semEfeito, repetida, regra, forma } = linha
  const { espera = MAIOR_ESPERA_MS } = linha
  const interpretar = regra.tipo === 'texto' && !soJson ? registroDoJson : JSON.parse
  const falha = 'falha' in regra ? regra.falha : ''
  const lerTexto = (texto: string): R => (forma ? comForma(forma, texto, falha, interpretar) : interpretar(texto))
  const lembrar = repetida
    ? criarLembranca(lerTexto)
    : async (resposta: Response) => lerTexto(await textoDoServico(resposta))
  const ler = async (resposta: Response) => (forma === null ? (undefined as R) : lembrar(resposta))

  const muda = metodo !== 'GET' && !semEfeito

  const pedir = async (args: A) => {
    const limites = [AbortSignal.timeout(espera), sinal?.(...args)]
    return authed(caminho(...args), {
      method: metodo,
      ...(corpo && { body: JSON.stringify(corpo(...args)), headers: { 'content-type': 'application/json' } }),
      ...(fresco && { cache: 'no-store' }),
      signal: AbortSignal.any(limites.filter((limite) => limite !== undefined)),
    })
  }

  async function exigir(args: A): Promise<R> {
    const resposta = await pedir(args)
    if (resposta.ok) return ler(resposta)
    throw regra.tipo === 'fixo' ? new FalhaDaApi(falha, resposta.status) : await recusa(resposta, falha)
  }

  switch (regra.tipo) {
    case 'texto':
    case 'fixo':
      return (...args) => (muda ? exigir(args).catch((erro) => semResposta(erro, falha)) : exigir(args))
    case 'macia':
      return async (...args) => {
        try {
          const resposta = await pedir(args)
          return resposta.ok ? await ler(resposta) : regra.reserva(resposta.status)
        } catch {
          return regra.reserva()
        }
      }
    case 'calada':
      return async (...args) => {
        await pedir(args).catch(() => {})
        return undefined as R
      }
  }
}

type Linhas = Record<string, Operacao<never, unknown>>
type Funcoes<T> = { [K in keyof T]: T[K] extends Operacao<infer A, infer R> ? (...args: A) => Promise<R> : never }

/** A whole table as functions; `comum` is what all of its rows have that don't say otherwise. */
export const operarTodas = <T extends Linhas>(
  authed: Authed,
  linhas: T,
  comum: Pick<Opcoes<[]>, 'fresco' | 'espera'> = {},
): Funcoes<T> =>
  Object.fromEntries(
    Object.entries(linhas).map(([nome, linha]) => [nome, operar(authed, { ...comum, ...linha })]),
  ) as Funcoes<T>
