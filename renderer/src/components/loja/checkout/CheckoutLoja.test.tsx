import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { todos } from '#comum/loja/catalogo.ts'
import type { SituacaoDoPedido } from '#comum/loja/pedido.ts'
import type { Servidor } from '#comum/tipos/servidores.ts'
import type { Api } from '../../../lib/api/index.ts'
import { formatarCpf } from '../../../lib/loja/formulario.ts'
import { LojaContext } from '../../../lib/loja/useLoja.ts'
import { useServidores } from '../../../lib/servidores/useServidores.ts'
import { murelApp } from '../../../teste/ponte.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import { CheckoutLoja } from './CheckoutLoja.tsx'

const MINUTO_MS = 60_000
const BR_CODE = '000201'
const botao = (name: string | RegExp) => page.getByRole('button', { name })
const visto = (texto: string | RegExp) => expect.element(page.getByText(texto)).toBeVisible()

async function abrir(sku: string, cpf = '52998224725', servidores?: Servidor[]) {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'], shouldAdvanceTime: true })
  onTestFinished(() => void vi.useRealTimers())
  const pagos = new Map<string, SituacaoDoPedido>()
  let criados = 0
  const api = {
    lojaCheckout: vi.fn<Api['lojaCheckout']>(async (dados) => ({
      id: `p${++criados}`,
      metodo: dados?.metodo ?? 'pix',
      valor: 1.23,
      brCode: BR_CODE,
      expiraEm: Date.now() + 120 * MINUTO_MS,
      checkoutUrl: 'https://cartao.exemplo/1',
    })),
    lojaStatusCheckout: vi.fn<Api['lojaStatusCheckout']>(async (id) => pagos.get(id) ?? { status: 'pendente' }),
    lojaConfirmarCheckout: async (id: string) => pagos.get(id) ?? Promise.reject(new Error('AINDA NÃO caiu')),
    servidores: async () => (servidores ? { servidores, equipe: false } : Promise.reject(new Error())),
  }
  const item = todos.find(({ id }) => id === sku) ?? expect.unreachable()
  const onAtualizarEstado = vi.fn()
  const loja = {
    estado: { gateways: { cartao: { ativo: true } }, pagador: { nome: ' Ana ', cpf } },
    conhecido: true,
    carregando: false,
    servidorAtual: 'murel',
    inicial: undefined,
    irPara() {},
    onAtualizarEstado,
  }
  const escopo = escopoDeTeste(api)
  await escopo.ler(useServidores).recarregar()
  await mostrar(
    escopo,
    <LojaContext value={loja}>
      <CheckoutLoja compra={{ item, anual: true }} onFechar={() => {}} />
    </LojaContext>,
  )
  return { api, pagos, onAtualizarEstado }
}

test.each([
  [undefined, ''],
  ['123', '123'],
  ['1234567', '123.456.7'],
  ['1234567890', '123.456.789-0'],
  ['a123 456.789-01999', '123.456.789-01'],
])('the CPF %s is shown as "%s"', (digitado, mostrado) => {
  expect(formatarCpf(digitado)).toBe(mostrado)
})

test('a short CPF stops a Pix but not a card, whose page opens and whose payment is told once', async () => {
  const { api, pagos, onAtualizarEstado } = await abrir('impulso', '5299822472')
  const cpf = page.getByLabelText('CPF')
  await botao(/^Gerar Pix/).click()
  await visto('Confira o CPF: são 11 números.')
  await expect.element(cpf).toHaveFocus()
  // Pasted, without its mask.
  await cpf.fill('52998224725')
  await expect.element(page.getByText('Confira o CPF: são 11 números.')).not.toBeInTheDocument()
  await cpf.clear()
  await botao(/^Gerar Pix/).click()
  await visto('Confira o CPF: são 11 números.')
  await botao(/^Cartão/).click()
  await botao(/no cartão$/).click()
  await botao('Já paguei').click()
  await visto(/^O banco ainda não confirmou/)
  await vi.advanceTimersByTimeAsync(3000)
  expect(api.lojaCheckout.mock.calls).toMatchObject([
    [{ periodo: 'mensal', nomePagador: 'Ana', cpfPagador: '', serverId: 'murel' }],
  ])
  expect(murelApp.openExternal).toHaveBeenCalledWith('https://cartao.exemplo/1')

  // The service has just kept the payer for the next purchase; nothing is paid yet.
  expect(onAtualizarEstado).toHaveBeenCalledOnce()
  pagos.set('p1', { status: 'pago' })
  vi.advanceTimersByTime(9000)
  await expect.element(botao('Concluir')).toHaveFocus()
  expect(onAtualizarEstado).toHaveBeenCalledTimes(2)
})

test('a slow answer about an order holds up the next question, not the others', async () => {
  const { api } = await abrir('moldura')
  const lenta = Promise.withResolvers<SituacaoDoPedido>()
  api.lojaStatusCheckout.mockReturnValueOnce(lenta.promise)
  await botao(/^Gerar Pix/).click()
  await visto('Esperando o pagamento')
  vi.advanceTimersByTime(12_000)
  expect(api.lojaStatusCheckout).toHaveBeenCalledOnce()
  lenta.resolve({ status: 'pendente' })
  await lenta.promise
  await expect
    .poll(() => {
      vi.advanceTimersByTime(3000)
      return api.lojaStatusCheckout.mock.calls.length
    })
    .toBeGreaterThan(1)
})

test.each<[string, Servidor[], string[]]>([
  ['no server is told so, and orders nothing', [], []],
  [
    'another server than the open one buys for that one',
    [{ id: 'clube', nome: 'Clube', oficial: false, souDono: false }],
    ['clube'],
  ],
])('a boost for somebody in %s', async (_, servidores, pedidos) => {
  const { api } = await abrir('impulso', undefined, servidores)
  const recusa = page.getByText(/^Você não está em nenhum servidor/)
  await expect.poll(() => recusa.elements().length).toBe(pedidos.length ? 0 : 1)
  await botao(/^Gerar Pix/).click()
  await visto(pedidos.length ? 'Esperando o pagamento' : 'Escolha o servidor.')
  expect(api.lojaCheckout.mock.calls.map(([dados]) => dados?.serverId)).toEqual(pedidos)
})

test('a Pix that is confirmed after it was dropped concludes the purchase, before the next one is paid', async () => {
  const { pagos } = await abrir('presente-plus')
  await botao(/^Gerar Pix/).click()
  await expect.element(page.getByAltText(/QR Code do Pix de R\$\s1,23/)).toBeVisible()
  await visto(/expira em 1\d\d:\d\d/)
  // The machine slept: the clock has moved, and hardly a tick.
  vi.setSystemTime(Date.now() + 121 * MINUTO_MS)
  vi.advanceTimersByTime(1000)
  await botao('Gerar outro Pix').click()
  await botao(/^Gerar Pix/).click()
  await visto('Esperando o pagamento')
  await visto(/também vai no recibo/)

  pagos.set('p1', { status: 'pago', resultado: { codigoPresente: 'MUREL-ABCDEFGHJK' } })
  vi.advanceTimersByTime(3000)
  await visto('MUREL-ABCDEFGHJK')
  await visto(/também vai no recibo/)
  await expect.element(botao('Copiar código')).toHaveFocus()
  murelApp.copiar.mockResolvedValue(false)
  await botao('Copiar código').click()
  await expect.poll(() => getSelection()?.toString()).toBe('MUREL-ABCDEFGHJK')
})

test('a Pix code that the clipboard refuses is selected, under the price that the order itself leaves out', async () => {
  const { api } = await abrir('murel-plus')
  api.lojaCheckout.mockResolvedValue({ id: 'p1', metodo: 'pix', valor: 0, brCode: BR_CODE })
  await botao(/^Gerar Pix/).click()
  await expect.element(page.getByAltText(/QR Code do Pix de R\$\s149,90/)).toBeVisible()
  murelApp.copiar.mockResolvedValue(false)
  await botao('Copiar código Pix').click()
  await expect.element(page.getByLabelText('Pix copia e cola')).toHaveFocus()
  expect(getSelection()?.toString()).toBe(BR_CODE)
  await expect.element(botao('Copiar código Pix')).toBeVisible()
})
