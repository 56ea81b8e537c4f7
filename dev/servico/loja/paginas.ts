// The user's bank and the card processor, as two local pages. Nothing else pays an order.
import { type Context, Hono } from 'hono'
import { html } from 'hono/html'
import * as v from 'valibot'
import { pagina } from '../pagina.ts'
import { conferir, Recusa } from '../recusa.ts'
import { brCode, cobrancaDe, RECEBEDOR } from './brCode.ts'
import { descrever, type Pedidos } from './pedidos.ts'

const BANCO = 'Banco local'
const CARTAO = 'Cartão local'

/**
 * Trimming lets a code pasted with spaces or a line break around it still match, since the handler
 * compares it character by character. strictObject refuses any field not named here.
 */
const pix = v.strictObject({ codigo: v.pipe(v.string(), v.trim()), acao: v.picklist(['pagar', 'atrasar']) })
const decisao = v.strictObject({ acao: v.picklist(['aprovar', 'recusar']) })

const AVISO = html`<small>Uma página do serviço de desenvolvimento: nenhum dinheiro de verdade passa por aqui.</small>`
const paginaDePagar = (titulo: string, ...blocos: unknown[]) => pagina(titulo, AVISO, ...blocos)

const certo = (texto: string) => html`<p role="status">${texto}</p>`
const errado = (texto: string) => html`<p role="alert">${texto}</p>`

const COLAR_PIX = html`<form method="post">
  <label>Pix copia e cola <textarea name="codigo" rows="5" required autofocus></textarea></label>
  <button name="acao" value="pagar">Pagar agora</button>
  <button name="acao" value="atrasar">Pagar e confirmar só depois de expirar</button>
</form>`

const decidir = (compra: string) => html`<form method="post">
  <p>${compra}</p>
  <button name="acao" value="aprovar">Aprovar</button>
  <button name="acao" value="recusar">Recusar</button>
</form>`

/** A refusal is a page here too. */
const comRecusa =
  (titulo: string, ...depois: unknown[]) =>
  (erro: Error, c: Context) => {
    // Only a Recusa becomes a page, with its own message and status. Any other error is thrown on,
    // so a programming error doesn't pass for a refusal.
    if (!(erro instanceof Recusa)) throw erro
    return c.html(paginaDePagar(titulo, errado(erro.message), ...depois), erro.status)
  }

export const paginaDoBanco = (pedidos: Pedidos) =>
  new Hono()
    .get('/', (c) => c.html(paginaDePagar(BANCO, COLAR_PIX)))
    .post('/', async (c) => {
      const { codigo, acao } = conferir(pix, await c.req.parseBody())
      const cobranca = cobrancaDe(codigo)
      const pedido = cobranca && pedidos.aberto('pix', cobranca)
      // The pasted code must equal the one rebuilt from the stored order, so a code with a real
      // charge but another amount is refused. A charge that isn't open has already thrown inside
      // aberto; !pedido is left for text in which cobrancaDe finds no charge.
      if (!pedido || codigo !== brCode(pedido.cobranca, pedido.centavos))
        throw new Recusa(400, 'Este código Pix não é válido.')
      // pagar settles the order within this request, while pagarComAtraso only notes a time, and
      // the order stays unpaid until andar finds it due.
      if (acao === 'pagar') pedidos.pagar(pedido)
      else pedidos.pagarComAtraso(pedido)
      const quando = acao === 'pagar' ? '' : ' A confirmação só chega depois que ele expirar.'
      return c.html(
        paginaDePagar(BANCO, certo(`Pix enviado a ${RECEBEDOR}: ${descrever(pedido)}.${quando}`), COLAR_PIX),
      )
    })
    .onError(comRecusa(BANCO, COLAR_PIX))

/**
 * Showing the page goes through aberto too, so a paid or expired charge gets a refusal instead of
 * buttons. Its refusals carry no form, unlike the bank's, where another code can be pasted.
 */
export const paginaDoCartao = (pedidos: Pedidos) =>
  new Hono()
    .get('/:cobranca', (c) =>
      c.html(paginaDePagar(CARTAO, decidir(descrever(pedidos.aberto('cartao', c.req.param('cobranca')))))),
    )
    .post('/:cobranca', async (c) => {
      const { acao } = conferir(decisao, await c.req.parseBody())
      const pedido = pedidos.aberto('cartao', c.req.param('cobranca'))
      if (acao === 'recusar') {
        // A refused card doesn't close the order: aberto still accepts the status "recusado", so
        // the buttons are shown again for another try.
        pedidos.recusar(pedido)
        return c.html(paginaDePagar(CARTAO, errado('Cartão recusado. Nada foi cobrado.'), decidir(descrever(pedido))))
      }
      pedidos.pagar(pedido)
      return c.html(paginaDePagar(CARTAO, certo('Pagamento aprovado. Pode voltar para o Murel.')))
    })
    .onError(comRecusa(CARTAO))
