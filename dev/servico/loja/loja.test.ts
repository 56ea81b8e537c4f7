/*
 * Buys through the service's own routes and pays on its bank and card pages, then checks what the
 * buyer owns. Most tests share one service in memory and one clock, which they move forward, so
 * purchases of an earlier test can still be running in a later one. Tests that measure revenue or
 * a server's level first let everything lapse, and accounts are created afresh in each test.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, onTestFinished, test } from 'vitest'
import type { PedidoDeCheckout } from '#comum/loja/pedido.ts'
import type { PresenceUser } from '#comum/tipos/pessoa.ts'
import { abrirServico } from '../index.ts'
import { criarPessoa, type Pessoa } from '../pessoa.ts'
import { relogio } from '../relogio.ts'
import { crc } from './brCode.ts'
import { CPF, noBanco, noCartao, pedidoDe, recibosDe } from './freguesia.ts'
import { ATRASO_MS, VALIDADE_MS } from './pedidos.ts'
import { DURACAO_MS } from './vigencias.ts'

const servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
afterAll(servico.fechar)

type Resto = Partial<PedidoDeCheckout>
/**
 * Needed for items that belong to a server, such as boosts and treats.
 */
const NO_OFICIAL = { serverId: 'murel' }

const alguem = (nome = 'Ana') => criarPessoa(servico, nome)
const pedir = (quem: Pessoa, sku: string, resto?: Resto) => quem.pedir('POST /loja/checkout', pedidoDe(sku, resto))
const estado = (quem: Pessoa) => quem.pedir('GET /loja/estado?server=murel')
/**
 * Reads the body itself, because an order has a `status` of its own beside the HTTP one.
 */
const situacao = async (quem: Pessoa, id: string) => (await quem.ir(`GET /loja/checkout/${id}`)).json()
/**
 * Two years outlast the periods that these tests pile up. Without it, the purchases of other
 * accounts would count in the revenue and in the shared server's level.
 */
const esperarTudoVencer = () => relogio.adiantar(2 * DURACAO_MS.anual)

/**
 * Orders and pays by Pix; a bank that doesn't answer 200 fails the test at once.
 */
async function comprar(quem: Pessoa, sku: string, resto?: Resto) {
  const { pedido } = await pedir(quem, sku, resto)
  expect(await noBanco(servico, pedido.brCode)).toBe(200)
  return pedido
}

// `constructor` is a name that plain objects inherit, so it catches a catalogue lookup that
// accepts inherited keys.
test.each<[string, string, Resto, number]>([
  ['an unknown item', 'constructor', {}, 400],
  ['a yearly boost', 'impulso', { ...NO_OFICIAL, periodo: 'anual' }, 400],
  ['a boost for no server', 'impulso', {}, 400],
  ["somebody else's server", 'racao', { serverId: 'alheio' }, 403],
  ['a Pix without a CPF', 'moldura', { cpfPagador: '' }, 400],
])('an order of %s is refused', async (_, sku, resto, status) => {
  expect((await pedir(alguem(), sku, resto)).status).toBe(status)
})

test('only the bank pays a Pix, with its very code, and once', async () => {
  const ana = alguem()
  const { pedido } = await pedir(ana, 'mascote-ia', { ...NO_OFICIAL, emailPagador: 'pix@exemplo.com' })
  const { id, brCode } = pedido
  // The published check value of this CRC for the digits 1 to 9.
  expect(crc('123456789')).toBe('29B1')
  // `540519.90` is field 54, length 05, value 19.90.
  expect(brCode).toMatch(/^000201.+\.invalid\/.+540519\.90.+6304[0-9A-F]{4}$/)
  expect(brCode.length).toBeLessThan(200)

  // The new amount has the same length, so the fields still line up. The first attempt fails on
  // the checksum; the second carries a correct one, so it is refused for its amount.
  const barato = brCode.replace('19.90', '00.01')
  expect(await noBanco(servico, barato)).toBe(400)
  expect(await noBanco(servico, barato.slice(0, -4) + crc(barato.slice(0, -4)))).toBe(400)
  expect(await ana.pedir(`POST /loja/checkout/${id}/confirmar`, {})).toMatchObject({
    status: 409,
    error: expect.stringContaining('ainda não'),
  })

  // Both payments are sent at once and either may win, hence the sorting: one succeeds and the
  // other finds the order paid.
  const vezes = await Promise.all([noBanco(servico, brCode), noBanco(servico, brCode)])
  expect(vezes.sort()).toEqual([200, 409])
  expect((await ana.pedir(`POST /loja/checkout/${id}/confirmar`, {})).status).toBe(200)
  expect((await alguem('Bia').pedir(`GET /loja/checkout/${id}`)).status).toBe(404)
  expect(await recibosDe(servico, 'pix@exemplo.com')).toEqual([expect.stringContaining('19,90')])
  await comprar(ana, 'racao', NO_OFICIAL)
  // The answers of the mind and of the treats are added together.
  expect((await estado(ana)).servidor.mascoteIa).toEqual({ ativa: true, respostasRestantes: 1300 })
})

test('a declined card can still be approved; the item is then owned, and the CPF still kept', async () => {
  const ana = alguem()
  // This order is never paid; it is there to leave a CPF behind, which the card order with an
  // empty one mustn't erase.
  await pedir(ana, 'moldura')
  const { pedido } = await pedir(ana, 'moldura', { metodo: 'cartao', cpfPagador: '' })
  await noCartao(pedido.checkoutUrl, 'recusar')
  expect((await estado(ana)).inventario).toEqual([])
  // The same page is used again after the refusal, with no new order.
  await noCartao(pedido.checkoutUrl, 'aprovar')
  expect(await estado(ana)).toMatchObject({ inventario: [{ tipo: 'moldura' }], pagador: { cpf: CPF } })
  expect((await pedir(ana, 'moldura')).status).toBe(409)
})

test("an expired Pix can't be paid, and a slow bank's confirmation survives a restart", async () => {
  // A database in a file, since one in memory would be lost when the service closes.
  const pasta = mkdtempSync(join(tmpdir(), 'loja-'))
  const abrir = () => abrirServico({ arquivo: join(pasta, 'servico.db'), porta: 0 })
  const antes = await abrir()
  const ana = criarPessoa(antes, 'Ana')
  const [lento, esquecido] = [await pedir(ana, 'murel-plus'), await pedir(ana, 'murel-pro')]
  // The payer has paid, but the bank will confirm later; the other order is left unpaid.
  await noBanco(antes, lento.pedido.brCode, 'atrasar')
  await antes.fechar()

  const depois = await abrir()
  // The service closes before its folder is removed, as it still has the database open.
  onTestFinished(() => depois.fechar().then(() => rmSync(pasta, { recursive: true })))
  relogio.adiantar(VALIDADE_MS)
  expect(await noBanco(depois, esquecido.pedido.brCode)).toBe(409)
  // The delayed payment has brought nothing yet; it takes the further `ATRASO_MS` below.
  expect(depois.pecas.planos.de(ana.id)).toBeUndefined()
  relogio.adiantar(ATRASO_MS)
  expect(depois.pecas.planos.de(ana.id)).toBe('murel-plus')
})

test('periods of a plan add up, the highest running plan counts, and revenue is by the month', async () => {
  esperarTudoVencer()
  const ana = alguem()
  // Opened before the higher plan is bought, because a new order for the lower one is refused
  // while that runs.
  const aberto = await pedir(ana, 'murel-plus')
  await comprar(ana, 'murel-plus', { periodo: 'anual' })
  const { expiraEm } = (await estado(ana)).assinatura
  // Paid after the yearly period, this month goes on the end of it, which is why the end expected
  // below is one month later than the one just read.
  await noBanco(servico, aberto.pedido.brCode)
  await comprar(ana, 'murel-pro')
  expect((await pedir(ana, 'murel-plus')).status).toBe(409)
  expect(await estado(ana)).toMatchObject({ assinatura: { plano: 'murel-pro' }, receitaAtual: 42.39 })
  const users: PresenceUser[] = (await ana.pedir('GET /presence')).users
  expect(users.find(({ name }) => name === ana.id)?.plano).toBe('murel-pro')

  // The higher plan lapses first, and the lower one, still running, counts again.
  relogio.adiantar(DURACAO_MS.mensal)
  expect((await estado(ana)).assinatura).toEqual({
    ativo: true,
    plano: 'murel-plus',
    expiraEm: expiraEm + DURACAO_MS.mensal,
  })
  esperarTudoVencer()
  expect((await estado(ana)).assinatura).toEqual({ ativo: false })
})

test('a gift begins where a higher plan of its own ends, and a seat in a group plan leaves it unused', async () => {
  const [ana, bia] = [alguem(), alguem('Bia')]
  // Buys a voucher and reads its code from the order, as the buyer would.
  const presente = async () => (await situacao(ana, (await comprar(ana, 'presente-plus')).id)).resultado.codigoPresente
  const resgatar = (quem: Pessoa, codigo: string) => quem.pedir('POST /loja/presentes/resgatar', { codigo })
  await comprar(ana, 'zelvo-pro')
  await ana.pedir('POST /loja/zelvo/membros', { conta: bia.id })
  const codigo = await presente()
  expect(await resgatar(bia, codigo)).toMatchObject({ status: 409, error: expect.stringContaining('Guarde') })

  // The same code works after Bia's refusal, so that refusal didn't spend it. Ana's own higher
  // plan still counts for now.
  expect((await resgatar(ana, codigo)).plano).toBe('zelvo-pro')
  const { expiraEm } = (await estado(ana)).assinatura
  relogio.adiantar(DURACAO_MS.mensal)
  // The gift's month starts at the old plan's end, so none of it was used up while that plan ran.
  expect((await estado(ana)).assinatura).toEqual({
    ativo: true,
    plano: 'murel-plus',
    expiraEm: expiraEm + DURACAO_MS.mensal,
  })
})

test('what is owned for good is paid once: a second order is refused, and a Pix that had left the bank goes back', async () => {
  const ana = alguem()
  const emailPagador = 'volta@exemplo.com'
  const abrir = async (resto?: Resto) => (await pedir(ana, 'moldura', { emailPagador, ...resto })).pedido
  // Four orders are opened before any is paid; once the item is owned, further ones are refused.
  const [primeiro, pix, cartao, lento] = [
    await abrir(),
    await abrir(),
    await abrir({ metodo: 'cartao' }),
    await abrir(),
  ]
  // This payment leaves the bank before the item is owned, so it can't be stopped and has to be
  // returned on arrival.
  await noBanco(servico, lento.brCode, 'atrasar')
  expect(await noBanco(servico, primeiro.brCode)).toBe(200)
  expect([await noBanco(servico, pix.brCode), await noCartao(cartao.checkoutUrl, 'aprovar')]).toEqual([409, 409])

  relogio.adiantar(VALIDADE_MS + ATRASO_MS)
  // Moving the clock doesn't settle the order at once, so the test asks again until the refund is
  // done.
  await expect.poll(() => situacao(ana, lento.id)).toMatchObject({ status: 'devolvido' })
  // Newest first: the refund, then the receipt of the order that was kept.
  expect(await recibosDe(servico, emailPagador)).toEqual([
    expect.stringMatching(/6,90.+devolvido/),
    expect.stringContaining('pago por Pix'),
  ])
  expect((await ana.pedir(`POST /loja/checkout/${lento.id}/confirmar`, {})).error).toContain('volta para a sua conta')
  // Owning the item doesn't spoil the order that paid for it: a paid order still confirms.
  expect((await ana.pedir(`POST /loja/checkout/${primeiro.id}/confirmar`, {})).status).toBe(200)
})

test('a voucher is a code on the receipt, which one of twenty redeems', async () => {
  const ana = alguem()
  const { id } = await comprar(ana, 'presente-plus', { emailPagador: 'vale@exemplo.com', mensagem: 'Bora!' })
  const codigo = (await situacao(ana, id)).resultado.codigoPresente
  expect(codigo).toMatch(/^MUREL-\w{10}$/)
  expect((await recibosDe(servico, 'vale@exemplo.com'))[0]).toContain(codigo)
  expect((await estado(ana)).inventario).toEqual([])
  // Twenty accounts try the same code at once; a check separate from the claim could let two
  // through.
  const respostas = await Promise.all(
    Array.from({ length: 20 }, () => alguem().pedir('POST /loja/presentes/resgatar', { codigo })),
  )
  expect(respostas.filter(({ status }) => status === 200)).toEqual([{ status: 200, plano: 'murel-plus' }])
})

test('a group plan seats four, who have it for as long as the seat and the plan last', async () => {
  const [ana, bia, caio, quinta] = [alguem(), alguem('Bia'), alguem('Caio'), alguem()]
  const sentar = async (dono: Pessoa, { id }: Pessoa) =>
    (await dono.pedir('POST /loja/zelvo/membros', { conta: id })).status
  await comprar(ana, 'zelvo-pro')
  // Four seats besides the owner's, so a fifth guest is refused with 409. Bia gets 403, as she
  // sits in the plan without paying for it.
  for (const amigo of [bia, caio, alguem(), alguem()]) expect(await sentar(ana, amigo)).toBe(200)
  expect([await sentar(ana, quinta), await sentar(bia, quinta)]).toEqual([409, 403])
  expect((await estado(bia)).assinatura).toMatchObject({ plano: 'zelvo-pro', viaZelvoDe: 'Ana' })

  // Having a seat gives no power over another's: for Caio there is no such seat to remove.
  expect((await caio.pedir(`DELETE /loja/zelvo/membros/${bia.id}`)).status).toBe(404)
  await ana.pedir(`DELETE /loja/zelvo/membros/${bia.id}`)
  expect((await estado(bia)).assinatura).toEqual({ ativo: false })
  // Caio's seat was never taken away; it ends with the plan.
  relogio.adiantar(DURACAO_MS.mensal)
  expect((await estado(caio)).assinatura).toEqual({ ativo: false })
})

test("a plan's boosts are placed one by one, bought ones at once, and both lapse", async () => {
  esperarTudoVencer()
  const ana = alguem()
  const alocar = async (serverId = 'murel') =>
    (await ana.pedir('POST /loja/impulsos/alocar', { serverId, impulsoId: null })).status
  await comprar(ana, 'murel-pro')
  // The calls run in order: a server that isn't hers, the two boosts of the plan, then a third
  // that she doesn't have.
  expect([await alocar('alheio'), await alocar(), await alocar(), await alocar()]).toEqual([403, 200, 200, 409])
  // Bought boosts go straight to the server named in the order. Two and two make 4, which is level
  // 1 and one short of the 5 for level 2.
  await comprar(ana, 'impulso-duplo', NO_OFICIAL)
  expect(await estado(ana)).toMatchObject({
    impulsos: { total: 4, livres: 0 },
    servidor: { nivel: 1, impulsos: 4, proximoNivel: 2, faltam: 1, limiteSoundboard: 60 },
  })
  // A month ends both the plan and the bought boosts, and the server drops to level 0.
  relogio.adiantar(DURACAO_MS.mensal)
  expect((await estado(ana)).servidor).toMatchObject({ nivel: 0, impulsos: 0 })
})
