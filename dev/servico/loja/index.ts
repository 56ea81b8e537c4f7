/*
 * Serves the shop: its state for an account, orders and their payment, gift codes, seats in a
 * group plan, and boosts. A checkout is validated, opened by `pedidos` and answered with a Pix
 * code or the address of a card page. Payment happens on the bank and card pages, which share that
 * same `pedidos`, so the order's status read afterwards reflects it. The signed-in account comes
 * from the session, not from the request's body.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import type { EstadoDaLoja, Pagador } from '#comum/loja/estado.ts'
import {
  MAIOR_EMAIL,
  MAIOR_MENSAGEM,
  MAIOR_NOME,
  type PedidoDaLoja,
  type SituacaoDoPedido,
} from '#comum/loja/pedido.ts'
import type { Caixa } from '../contas/caixa.ts'
import type { Pecas } from '../pecas.ts'
import { consulta, corpo, Recusa } from '../recusa.ts'
import { brCode, RECEBEDOR } from './brCode.ts'
import { menteDoMascote, resgatar } from './entrega.ts'
import { criarImpulsos } from './impulsos.ts'
import { paginaDoBanco, paginaDoCartao } from './paginas.ts'
import { criarPedidos, type Pedido } from './pedidos.ts'
import { receitaAtual } from './vigencias.ts'

const ate = (letras: number) => v.pipe(v.string(), v.maxLength(letras))

/**
 * Checks the shape alone. An empty CPF passes here because a card order may come without one, and
 * `sku` may still name nothing that is sold.
 */
const checkout = v.strictObject({
  sku: v.string(),
  periodo: v.picklist(['mensal', 'anual']),
  metodo: v.picklist(['pix', 'cartao']),
  nomePagador: ate(MAIOR_NOME),
  // In words of its own: the library's would repeat the number.
  cpfPagador: v.pipe(v.string(), v.regex(/^(\d{11})?$/, 'O CPF tem 11 números.')),
  emailPagador: ate(MAIOR_EMAIL),
  serverId: v.nullable(v.string()),
  mensagem: ate(MAIOR_MENSAGEM),
})

/**
 * Amounts are kept in centavos and sent in reais: 1990 becomes 19.9. The card page's address takes
 * its origin from `base`.
 */
function paraPagar({ id, metodo, centavos, cobranca, expira }: Pedido, base: string): PedidoDaLoja {
  const como =
    metodo === 'pix'
      ? { brCode: brCode(cobranca, centavos), expiraEm: expira }
      : { checkoutUrl: new URL(`/cartao/${cobranca}`, base).href }
  return { id, metodo, valor: centavos / 100, ...como }
}

/**
 * The gift code appears once the order holds one; for other items `resultado` stays empty.
 */
const situacao = ({ status, presente }: Pedido): SituacaoDoPedido => ({
  status,
  resultado: presente ? { codigoPresente: presente } : {},
})

/** The shop's routes, with the pages on which its orders are paid. */
export function criarLoja(pecas: Pecas, caixa: Caixa) {
  const { banco, sessoes, direitos, planos, pessoas } = pecas
  const pedidos = criarPedidos(pecas, caixa)
  const impulsos = criarImpulsos(pecas)

  function assinaturaDe(conta: string): EstadoDaLoja['assinatura'] {
    const assinatura = planos.assinatura(conta)
    if (!assinatura) return { ativo: false }
    // `dono` is taken out so that its id isn't sent; the owner's name goes in its place, or
    // nothing when the plan is one's own.
    const { dono, ...resto } = assinatura
    return { ativo: true, ...resto, viaZelvoDe: dono && pessoas.nome(dono) }
  }

  const estado = (conta: string, servidor: string | undefined): EstadoDaLoja => ({
    assinatura: assinaturaDe(conta),
    inventario: banco.todos('SELECT tipo FROM inventario WHERE conta = ?', conta),
    impulsos: impulsos.contar(conta),
    zelvo: planos.time(conta),
    servidor: servidor ? { ...impulsos.nivel(servidor), mascoteIa: menteDoMascote(banco, servidor) } : undefined,
    gateways: { cartao: { ativo: true }, pix: { nomeNoBanco: RECEBEDOR } },
    pagador: banco.um<Pagador>('SELECT nome, cpf, email FROM pagador WHERE conta = ?', conta),
    receitaAtual: receitaAtual(banco),
  })

  const rotas = new Hono()
    .route('/banco', paginaDoBanco(pedidos))
    .route('/cartao', paginaDoCartao(pedidos))
    .get('/loja/estado', (c) => {
      const { conta } = sessoes.quem(c)
      const { server } = consulta(c, v.strictObject({ server: v.optional(v.string()) }))
      // Somebody without a server still asks about the official one, and still has purchases of their own.
      const membro = server && banco.um('SELECT 1 FROM membro WHERE servidor = ? AND conta = ?', server, conta.id)
      // For somebody who isn't a member, the server is left out of the answer and the request
      // still succeeds.
      return c.json(estado(conta.id, membro ? server : undefined))
    })
    .post('/loja/checkout', async (c) => {
      const { conta } = sessoes.quem(c)
      // The request's own address is the base, so the card page opens on the same host that the
      // client called.
      return c.json({ pedido: paraPagar(pedidos.abrir(conta, await corpo(c, checkout)), c.req.url) })
    })
    .get('/loja/checkout/:id', (c) => c.json(situacao(pedidos.daConta(sessoes.quem(c).conta, c.req.param('id')))))
    .post('/loja/checkout/:id/confirmar', (c) => {
      const pedido = pedidos.daConta(sessoes.quem(c).conta, c.req.param('id'))
      if (pedido.status === 'recusado')
        throw new Recusa(409, 'O cartão foi recusado. Tente de novo na página de pagamento.')
      // Has to come before the general refusal below, which would otherwise hide it. The status is
      // tested too, because a paid order for a lasting item is itself the reason that the account
      // has it.
      if (pedido.status !== 'pago' && pedidos.jaTem(pedido))
        throw new Recusa(409, 'Você já tem este item. Se pagou este pedido, o valor volta para a sua conta.')
      if (pedido.status !== 'pago') throw new Recusa(409, 'O pagamento ainda não foi compensado.')
      return c.json(situacao(pedido))
    })
    .post('/loja/presentes/resgatar', async (c) => {
      const { conta } = sessoes.quem(c)
      const { codigo } = await corpo(c, v.strictObject({ codigo: v.string() }))
      resgatar(pecas, conta.id, codigo)
      // Answers the plan that counts now, which may be a higher one than the gift's.
      return c.json({ plano: planos.de(conta.id) })
    })
    .post('/loja/zelvo/membros', async (c) => {
      // The payer is whoever is signed in, so people can give or take seats in their own plan
      // alone.
      const dono = sessoes.quem(c).conta.id
      const { conta } = await corpo(c, v.strictObject({ conta: v.string() }))
      planos.darVaga(dono, conta)
      return c.json({ zelvo: planos.time(dono) })
    })
    .delete('/loja/zelvo/membros/:conta', (c) => {
      const dono = sessoes.quem(c).conta.id
      planos.tirarVaga(dono, c.req.param('conta'))
      return c.json({ zelvo: planos.time(dono) })
    })
    .post('/loja/impulsos/alocar', async (c) => {
      const { conta } = sessoes.quem(c)
      // The id has to be null: the client can't choose a boost, and `alocar` takes the first free
      // one.
      const { serverId } = await corpo(c, v.strictObject({ serverId: v.string(), impulsoId: v.null() }))
      // Membership is checked before a boost is looked for, so an outsider is refused without
      // using one up.
      impulsos.alocar(conta.id, direitos.membro(conta, serverId).id)
      return c.json({ servidor: impulsos.nivel(serverId) })
    })

  // `andar` belongs to the same `pedidos` that the routes and pages use.
  return { rotas, andar: pedidos.andar }
}
