// What the checkout's form holds, and the order that it makes.
import { type ItemDoCatalogo, PRECISA_SERVIDOR, VALE_PRESENTE } from '#comum/loja/catalogo.ts'
import { DIGITOS_DO_CPF, type Metodo, type PedidoDeCheckout, type Periodo } from '#comum/loja/pedido.ts'

export interface Campos {
  /** A wish: not every item has a yearly price. */
  anual: boolean
  metodo: Metodo
  nome: string
  /** With its mask. */
  cpf: string
  email: string
  servidor: string
  mensagem: string
}

const digitos = (texto: string) => texto.replace(/\D/g, '')

/** As much of 000.000.000-00 as there are digits for. */
export const formatarCpf = (texto: string | null | undefined): string =>
  digitos(texto ?? '')
    .slice(0, DIGITOS_DO_CPF)
    .replace(/^(\d{3})(?=\d)/, '$1.')
    .replace(/(\.\d{3})(?=\d)/, '$1.')
    .replace(/(\.\d{3})(?=\d)/, '$1-')

/** What the order asks for and what that costs: the price that is shown is always that of the order. */
export const cobrancaDe = (item: ItemDoCatalogo, { anual }: Campos): { periodo: Periodo; valor: number } =>
  anual && item.anual ? { periodo: 'anual', valor: item.anual } : { periodo: 'mensal', valor: item.preco }

/** Fails in words for the user when something is missing. */
export function montarPedido(item: ItemDoCatalogo, campos: Campos): PedidoDeCheckout {
  const { id } = item
  const { metodo, nome, cpf, email, servidor, mensagem } = campos
  if (PRECISA_SERVIDOR.has(id) && !servidor) throw new Error('Escolha o servidor.')
  return {
    sku: id,
    periodo: cobrancaDe(item, campos).periodo,
    metodo,
    nomePagador: nome.trim(),
    cpfPagador: metodo === 'pix' ? digitos(cpf) : '',
    emailPagador: email.trim(),
    serverId: PRECISA_SERVIDOR.has(id) ? servidor : null,
    mensagem: id === VALE_PRESENTE ? mensagem : '',
  }
}
