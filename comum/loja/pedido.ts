// An order, from the request to its payment.
import * as v from 'valibot'
import { arquivo, cheio, contagem, momento, talvez, texto } from '../limpeza.ts'

const METODOS = ['pix', 'cartao'] as const
export type Metodo = (typeof METODOS)[number]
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

export const pedidoDaLoja = v.object({
  id: cheio,
  metodo: v.picklist(METODOS),
  /** In reais. */
  valor: contagem,
  /** The Pix code to copy and paste. */
  brCode: texto,
  /** A PNG of that code. */
  qrBase64: talvez(arquivo),
  expiraEm: talvez(momento),
  /** Where a card is paid. */
  checkoutUrl: texto,
})
export type PedidoDaLoja = v.InferOutput<typeof pedidoDaLoja>

const resultado = v.object({ codigoPresente: texto })
export type Resultado = v.InferOutput<typeof resultado>

/** Any `status` but "pago" means not yet. */
export const situacaoDoPedido = v.object({ status: texto, resultado: talvez(resultado) })
export type SituacaoDoPedido = v.InferOutput<typeof situacaoDoPedido>

export const MAIOR_NOME = 80
export const MAIOR_EMAIL = 120
export const MAIOR_MENSAGEM = 160
export const DIGITOS_DO_CPF = 11
