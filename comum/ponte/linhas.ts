/** The pages that have the bridge, one window each. */
export type Pagina = 'principal' | 'splash' | 'overlay' | 'painel-lol' | 'painel-robrun'

/** A request of a page: one answer or one failure. */
export interface Pedido<A extends unknown[], R> {
  readonly tipo: 'pedido'
  readonly canal: string
  readonly de: readonly Pagina[]
  /** Shapes the arguments in the page's preload, before they travel. */
  readonly formar?: (...args: A) => unknown[]
  /** Failures reach the page without the transport's prefix; this text stands in for an empty one. */
  readonly falhaVazia?: string
  readonly resposta?: R
}

/** A one-way message of a page. Dropped in silence when the page may not send it. */
export interface Mensagem<A extends unknown[]> {
  readonly tipo: 'mensagem'
  readonly canal: string
  readonly de: readonly Pagina[]
  readonly args?: A
}

/** An event pushed to one page. */
export interface Evento<A extends unknown[]> {
  readonly tipo: 'evento'
  readonly canal: string
  readonly para: Pagina
  readonly args?: A
}

export type Linha = Pedido<never[], unknown> | Mensagem<unknown[]> | Evento<unknown[]>

type Opcoes<A extends unknown[]> = Partial<Pick<Pedido<A, unknown>, 'de' | 'formar' | 'falhaVazia'>>

export const pedido = <A extends unknown[], R>(canal: string, opcoes: Opcoes<A> = {}): Pedido<A, R> => ({
  tipo: 'pedido',
  canal,
  de: ['principal'],
  ...opcoes,
})

export const mensagem = <A extends unknown[]>(canal: string, de: Pagina = 'principal'): Mensagem<A> => ({
  tipo: 'mensagem',
  canal,
  de: [de],
})

export const evento = <A extends unknown[]>(canal: string, para: Pagina = 'principal'): Evento<A> => ({
  tipo: 'evento',
  canal,
  para,
})
