// Buying from outside the app, for tests.
import type { PedidoDeCheckout } from '#comum/loja/pedido.ts'
import type { Carta } from '../contas/caixa.ts'
import type { Servico } from '../index.ts'

type Endereco = Pick<Servico, 'endereco'>

export const CPF = '52998224725'

export const pedidoDe = (sku: string, resto: Partial<PedidoDeCheckout> = {}): PedidoDeCheckout => ({
  sku,
  periodo: 'mensal',
  metodo: 'pix',
  nomePagador: 'Quem Paga',
  cpfPagador: CPF,
  emailPagador: '',
  serverId: null,
  mensagem: '',
  ...resto,
})

const enviar = async (pagina: string, campos: Record<string, string>) =>
  (await fetch(pagina, { method: 'POST', body: new URLSearchParams(campos) })).status

/** Sends the bank page's form, and answers the status. */
export const noBanco = ({ endereco }: Endereco, codigo: string, acao: 'pagar' | 'atrasar' = 'pagar') =>
  enviar(`${endereco}/banco`, { codigo, acao })

export const noCartao = (checkoutUrl: string, acao: 'aprovar' | 'recusar') => enviar(checkoutUrl, { acao })

/** The texts that an address received, the newest first. */
export async function recibosDe({ endereco }: Endereco, para: string): Promise<string[]> {
  const cartas: Carta[] = await (await fetch(`${endereco}/caixa`, { headers: { accept: 'application/json' } })).json()
  return cartas.filter((carta) => carta.para === para).map(({ texto }) => texto)
}
