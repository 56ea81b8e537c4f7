/*
 * Keeps the shop's orders in the pedido table, from checkout to payment or refund. abrir checks
 * the request and stores an order under a random charge code, and aberto later finds it by that
 * code and refuses it if it can no longer be paid. Every payment ends in pagar, either straight
 * away or through pagarComAtraso and a later andar, which has to be called for late payments to be
 * confirmed. The table holds the state, so the Pedido objects passed around are snapshots and the
 * updates go by id.
 */
import { randomBytes, randomUUID } from 'node:crypto'
import { item, PRECISA_SERVIDOR } from '#comum/loja/catalogo.ts'
import { emCentavos, reais } from '#comum/loja/dinheiro.ts'
import { DIGITOS_DO_CPF, type Metodo, type PedidoDeCheckout, type Periodo } from '#comum/loja/pedido.ts'
import type { Caixa } from '../contas/caixa.ts'
import type { Conta } from '../contas/sessoes.ts'
import type { Pecas } from '../pecas.ts'
import { Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import { entregar } from './entrega.ts'

export const VALIDADE_MS = 30 * 60_000
/** How long after its expiry a slow bank confirms a Pix. */
export const ATRASO_MS = 20_000

/**
 * An SQL condition shared by pagar and andar. "recusado" isn't in the list, so an order whose card
 * was refused still counts as open.
 */
const SEM_DESFECHO = `status NOT IN ('pago', 'devolvido')`

export interface Pedido {
  id: string
  conta: string
  sku: string
  periodo: Periodo
  metodo: Metodo
  centavos: number
  servidor: string | null
  mensagem: string
  /** Where the receipt goes. */
  email: string
  /** What the bank and the card page know it by. */
  cobranca: string
  /**
   * On the clock of relogio.agora(), in milliseconds, as is compensaEm.
   */
  expira: number
  /** When a Pix that has left the payer's bank will be confirmed. */
  compensaEm: number | null
  /** "devolvido" was paid for nothing: its money went back. */
  status: 'pendente' | 'recusado' | 'pago' | 'devolvido'
  presente: string | null
}

export const descrever = ({ sku, periodo, centavos }: Pedido) =>
  `${item(sku)?.nome}${periodo === 'anual' ? ' (1 ano)' : ''}, ${reais(centavos / 100)}`

function recibo(pedido: Pedido): string {
  const { id, metodo, presente, mensagem } = pedido
  // filter(Boolean) drops the parts that don't apply: without a gift code both gift lines go, and
  // an empty message leaves only the code.
  return [
    `${descrever(pedido)}, pago ${metodo === 'pix' ? 'por Pix' : 'no cartão'}. Pedido ${id}.`,
    presente && `Código do presente: ${presente}`,
    presente && mensagem && `· “${mensagem}”`,
  ]
    .filter(Boolean)
    .join(' ')
}

const devolucao = (pedido: Pedido) =>
  `${descrever(pedido)}: você já tinha este item, e o valor foi devolvido. Pedido ${pedido.id}.`

/** Orders are opened by the app, and paid only from outside it. */
export function criarPedidos(pecas: Pecas, caixa: Caixa) {
  const { banco, direitos, planos } = pecas

  /** It is bought once, and already was: another order of it may still be open. */
  const jaTem = ({ conta, sku }: Pick<Pedido, 'conta' | 'sku'>) =>
    Boolean(banco.um('SELECT 1 FROM inventario WHERE conta = ? AND tipo = ?', conta, sku))

  // Throws for whatever can't be sold to this account, otherwise answers the price in centavos.
  // The plan is looked up twice because planos.de gives only the one in effect: somebody with a
  // seat in a group plan may also be paying for a lower plan, which only proprios shows.
  function precoDe(conta: Conta, { sku, periodo }: PedidoDeCheckout): number {
    const vendido = item(sku)
    if (!vendido) throw new Recusa(400, 'Este item não está na Loja.')
    const preco = periodo === 'anual' ? vendido.anual : vendido.preco
    if (!preco) throw new Recusa(400, 'Este item não é vendido por ano.')
    if (planos.de(conta.id) === sku || planos.proprios(conta.id).some(({ plano }) => plano === sku))
      throw new Recusa(409, 'Você já tem este plano.')
    if (jaTem({ conta: conta.id, sku })) throw new Recusa(409, 'Este item já está no seu inventário.')
    return emCentavos(preco)
  }

  function servidorDe(conta: Conta, { sku, serverId }: PedidoDeCheckout): string | null {
    // Both sides must agree: an item that needs a server without one is refused, and so is a
    // server sent along with an item that takes none.
    if (PRECISA_SERVIDOR.has(sku) !== Boolean(serverId))
      throw new Recusa(400, serverId ? 'Este item não é para um servidor.' : 'Escolha o servidor.')
    return serverId ? direitos.membro(conta, serverId).id : null
  }

  function daConta(conta: Conta, id: string): Pedido {
    // Somebody else's order gets the same 404 as one that doesn't exist.
    const pedido = banco.um<Pedido>('SELECT * FROM pedido WHERE id = ? AND conta = ?', id, conta.id)
    if (!pedido) throw new Recusa(404, 'Pedido não encontrado.')
    return pedido
  }

  function pagar(pedido: Pedido): void {
    banco.juntos(() => {
      // Asked again at payment, because two orders of one item can be open together. If both are
      // paid late, the first to be confirmed delivers and the second becomes "devolvido", with a
      // refund notice instead of a receipt.
      const status = jaTem(pedido) ? 'devolvido' : 'pago'
      // The condition in the UPDATE makes a second call harmless: an order already paid or
      // refunded matches no row, and nothing is delivered or mailed again. It must therefore come
      // before entregar.
      if (!banco.fazer(`UPDATE pedido SET status = ? WHERE id = ? AND ${SEM_DESFECHO}`, status, pedido.id)) return
      if (status === 'devolvido') {
        if (pedido.email) caixa.enviar(pedido.email, 'Devolução da Loja do Murel', devolucao(pedido))
        return
      }
      const presente = entregar(pecas, pedido)
      banco.fazer('UPDATE pedido SET presente = ? WHERE id = ?', presente, pedido.id)
      // The pedido in hand was read before delivery, so the new gift code is merged in for the
      // receipt.
      if (pedido.email) caixa.enviar(pedido.email, 'Recibo da Loja do Murel', recibo({ ...pedido, presente }))
    })
  }

  return {
    daConta,
    jaTem,
    pagar,
    abrir(conta: Conta, dados: PedidoDeCheckout): Pedido {
      const { sku, periodo, metodo, mensagem, nomePagador, cpfPagador, emailPagador } = dados
      // Price, server and CPF are all checked before the first write, so a refused checkout leaves
      // no order behind.
      const centavos = precoDe(conta, dados)
      const servidor = servidorDe(conta, dados)
      if (metodo === 'pix' && cpfPagador.length !== DIGITOS_DO_CPF)
        throw new Recusa(400, 'O Pix pede um CPF de 11 números.')
      const id = randomUUID()
      banco.juntos(() => {
        // Selecting from conta lets the receipt address fall back in SQL: the payer's email if not
        // empty, then the account's email, then its fone, then an empty string, for which pagar
        // sends nothing.
        banco.fazer(
          `INSERT INTO pedido (id, conta, sku, periodo, metodo, centavos, servidor, mensagem, cobranca, expira, email)
           SELECT ?, id, ?, ?, ?, ?, ?, ?, ?, ?, coalesce(nullif(?, ''), email, fone, '') FROM conta WHERE id = ?`,
          ...[id, sku, periodo, metodo, centavos, servidor, mensagem],
          ...[randomBytes(16).toString('hex'), relogio.agora() + VALIDADE_MS, emailPagador, conta.id],
        )
        // A card asks for no CPF, and leaves the one that was kept.
        banco.fazer(
          `INSERT INTO pagador VALUES (?1, ?2, ?3, ?4)
           ON CONFLICT DO UPDATE SET nome = ?2, cpf = coalesce(nullif(?3, ''), cpf), email = ?4`,
          ...[conta.id, nomePagador, cpfPagador, emailPagador],
        )
      })
      // Read back from the table, so the caller also gets the address chosen there and the default
      // status "pendente".
      return daConta(conta, id)
    },
    /** An order that can still be paid. */
    aberto(metodo: Metodo, cobranca: string): Pedido {
      const pedido = banco.um<Pedido>('SELECT * FROM pedido WHERE cobranca = ? AND metodo = ?', cobranca, metodo)
      if (!pedido) throw new Recusa(404, 'Cobrança não encontrada.')
      // A late Pix keeps its status until it is confirmed, so compensaEm is what stops it from
      // being paid a second time meanwhile.
      if (pedido.status === 'pago' || pedido.compensaEm) throw new Recusa(409, 'Esta cobrança já foi paga.')
      if (pedido.expira <= relogio.agora()) throw new Recusa(409, 'Esta cobrança expirou.')
      if (jaTem(pedido)) throw new Recusa(409, 'O item deste pedido já foi comprado. Nada foi cobrado.')
      // Deleting a server sets this column to null, and abrir never stores such an item without
      // one, so null here means the server is gone.
      if (PRECISA_SERVIDOR.has(pedido.sku) && !pedido.servidor)
        throw new Recusa(409, 'O servidor deste pedido não existe mais.')
      return pedido
    },
    recusar: ({ id }: Pedido) => void banco.fazer(`UPDATE pedido SET status = 'recusado' WHERE id = ?`, id),
    // Counts from the expiry, not from now: an order that expires at 12:30:00 is confirmed from
    // 12:30:20 on.
    pagarComAtraso: ({ id }: Pedido) =>
      void banco.fazer('UPDATE pedido SET compensaEm = expira + ? WHERE id = ?', ATRASO_MS, id),
    /** Confirms the late payments that are due. */
    andar(): void {
      // Orders with no late payment have a null compensaEm, which the comparison leaves out. They
      // go directly to pagar, since aberto would refuse them as already paid.
      const devidos = banco.todos<Pedido>(
        `SELECT * FROM pedido WHERE ${SEM_DESFECHO} AND compensaEm <= ?`,
        relogio.agora(),
      )
      for (const pedido of devidos) pagar(pedido)
    },
  }
}

export type Pedidos = ReturnType<typeof criarPedidos>
