// An order, from the request to its payment.

export type Metodo = 'pix' | 'cartao'
export type Periodo = 'mensal' | 'anual'

export interface PedidoDeCheckout {
  sku: string
  /** Also "mensal" for what is bought once. */
  periodo: Periodo
  metodo: Metodo
  nomePagador: string
  /** Digits only; empty for a card. */
  cpfPagador: string
  emailPagador: string
  serverId: string | null
  /** Goes with a gift voucher. */
  mensagem: string
}

export interface PedidoDaLoja {
  id: string
  metodo: Metodo
  /** In reais. */
  valor: number
  /** The Pix code to copy and paste. */
  brCode?: string
  /** A PNG of that code. */
  qrBase64?: string
  expiraEm?: number
  /** Where a card is paid. */
  checkoutUrl?: string
}

export interface Resultado {
  codigoPresente?: string
}

export interface SituacaoDoPedido {
  /** Anything but "pago" means not yet. */
  status?: string
  resultado?: Resultado
}

export const MAIOR_NOME = 80
export const MAIOR_EMAIL = 120
export const MAIOR_MENSAGEM = 160
export const DIGITOS_DO_CPF = 11
