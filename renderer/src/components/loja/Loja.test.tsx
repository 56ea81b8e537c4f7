import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { EstadoDaLoja } from '#comum/loja/estado.ts'
import { OFICIAL } from '#comum/tipos/servidores.ts'
import { FalhaDaApi, SemResposta } from '../../lib/api/operacoes.ts'
import type { AbaDaLoja } from '../../lib/loja/useLoja.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { amigo, comAmigos, dm } from '../../teste/amigos.ts'
import { noServidor } from '../../teste/servidor.ts'
import { escopoDeTeste, mostrar, redimensionar } from '../../teste/tela.tsx'
import Loja from './Loja.tsx'

const noCentro = (aba: AbaDaLoja) => (
  <div style={{ display: 'flex', height: '100vh' }}>
    <Loja abaInicial={aba} />
  </div>
)
const botao = (name: string) => page.getByRole('button', { name, exact: true })
const ver = (texto: string | RegExp) => expect.element(page.getByText(texto)).toBeInTheDocument()

test("an empty state draws every tab, and the staff's is not among them", async () => {
  await mostrar(escopoDeTeste({ lojaEstado: async () => ({}) }), noCentro('casa'))
  await ver('Efeito em destaque')
  expect(page.getByRole('tablist', { name: 'Seções da Loja' }).getByRole('tab').all()).toHaveLength(7)
  for (const name of ['Planos', 'Efeitos', 'Nomes', 'Temas', 'Servidor', 'Mascote']) {
    await page.getByRole('tab', { name }).click()
    await expect.element(page.getByRole('tabpanel', { name })).toBeVisible()
  }
})

test.each([
  ['comes', { assinatura: { plano: 'murel-plus' }, inventario: [{ tipo: 'moldura' }] } as EstadoDaLoja, 1],
  ['fails', null, 0],
])('before the state %s, only the plan that the badge tells is known', async (_, estado, conhecidos) => {
  const { promise, resolve } = Promise.withResolvers<EstadoDaLoja | null>()
  const users = [{ name: 'ana', online: true, plano: 'murel-plus' }]
  const { escopo } = await noServidor({ users }, { lojaEstado: () => promise })
  await mostrar(escopo, noCentro('destaques'))
  await ver('Carregando…')
  const meta = page.getByText(/faltam/)
  expect(meta.all()).toHaveLength(0)
  await page.getByRole('tab', { name: 'Planos' }).click()
  await ver('Você está no Murel+')
  const cartoes = () => new Set([...document.querySelectorAll('.loja-cartao > .botao')].map((b) => b.textContent))
  expect(cartoes()).toEqual(new Set(['Plano ativo', 'Aguarde…']))
  resolve(estado)
  await expect.element(botao('Assinar agora').first()).toBeEnabled()
  expect(cartoes()).toContain('Plano ativo')
  expect(botao('No seu inventário').all()).toHaveLength(conhecidos)
  await page.getByRole('tab', { name: 'Destaques' }).click()
  await ver('Efeito em destaque')
  expect(meta.all()).toHaveLength(conhecidos)
})

test('in the smallest window the featured effect still shows the card that it sells, whole and beside its buttons', async () => {
  // What the rail leaves of 720 × 520.
  await redimensionar(662, 520)
  await mostrar(escopoDeTeste({ lojaEstado: async () => ({}) }), noCentro('destaques'))
  await ver('Efeito em destaque')
  const lugar = (seletor: string) => document.querySelector(`.loja-heroi ${seletor}`)?.getBoundingClientRect()
  await expect.poll(() => lugar('.loja-provador')?.width).toBeGreaterThan(150)
  const cartao = lugar('.loja-provador')
  expect(cartao?.right).toBeLessThan(662)
  expect(cartao?.bottom).toBeLessThan(520)
  for (const botao of document.querySelectorAll('.loja-heroi-texto button')) {
    expect(botao.getBoundingClientRect().right).toBeLessThan(cartao?.left ?? 0)
  }
})

test('seats go to friends, and keep the names of who is none any more; only a true refusal is told', async () => {
  // The engine sends again what was cut off, and then hears a refusal.
  const jaFeito = new FalhaDaApi('Já foi.', 409)
  let membros = [{ conta: 'caio' }, { conta: 'sumida' }]
  const pessoas = {
    amigos: { amigos: [amigo('Bia'), amigo('Duda'), { ...amigo('Duda'), id: 'outra' }] },
    conversas: [dm('Caio')],
  }
  const { escopo } = await comAmigos(pessoas, {
    lojaEstado: async () => ({ assinatura: { ativo: true, plano: 'zelvo-pro' }, zelvo: { membros, vagas: 4 } }),
    async lojaZelvoAdicionar(conta) {
      membros = [...membros, { conta }]
      throw jaFeito
    },
    async lojaZelvoRemover(conta) {
      if (conta === 'caio') throw new Error('Agora não.')
      membros = membros.filter((membro) => membro.conta !== conta)
      throw jaFeito
    },
  })
  await mostrar(escopo, noCentro('planos'))
  const escolha = page.getByLabelText('Amigo para o seu Zelvo')
  await botao('Adicionar ao Zelvo').click()
  await ver('Escolha uma opção.')
  for (const [nome, opcao] of [
    ['Duda', 'Duda · Duda#1'],
    ['Bia', 'Bia'],
  ] as const) {
    await escolha.selectOptions(page.getByRole('option', { name: opcao, exact: true }).first())
    await botao('Adicionar ao Zelvo').click()
    await expect.element(botao(`Remover ${nome} do Zelvo`)).toBeVisible()
  }
  await expect.element(escolha).not.toBeInTheDocument()
  await botao('Remover Alguém do Zelvo').click()
  await expect.element(botao('Remover Alguém do Zelvo')).not.toBeInTheDocument()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
  await botao('Remover Caio do Zelvo').click()
  await ver('Agora não.')
})

test('a gift is redeemed, and names the plan', async () => {
  const lojaResgatarPresente = vi.fn(async () => ({ plano: 'murel-plus' }))
  await mostrar(escopoDeTeste({ lojaResgatarPresente }), noCentro('planos'))

  await page.getByRole('radio', { name: /Anual/ }).click()
  await ver(/^R\$\s20,83$/)

  await page.getByLabelText('Código do presente').fill(' MUREL-abc ')
  await botao('Ativar presente').click()
  await ver('Presente ativado! Seu plano agora é Murel+.')
  expect(lojaResgatarPresente).toHaveBeenCalledWith('MUREL-abc')
})

const SEM_LIVRE = 'Você não tem Impulso livre.'

test.each([
  [0, 1, new SemResposta('Caiu.'), ''],
  // The engine sends again what was cut off, and then hears a refusal.
  [0, 1, new FalhaDaApi(SEM_LIVRE, 409), ''],
  // Another device has spent it on another server.
  [0, 0, new FalhaDaApi(SEM_LIVRE, 409), SEM_LIVRE],
  [1, 0, new FalhaDaApi(SEM_LIVRE, 409), SEM_LIVRE],
  [1, 0, new SemResposta('Caiu.'), 'Caiu. Pode ter dado certo: confira antes de repetir.'],
])('a boost that leaves %i of 1 free and %i here, and ends with %o: "%s"', async (depois, aqui, falha, dito) => {
  const com = (livres: number, impulsos: number) =>
    ({ servidor: { impulsos }, impulsos: { total: 1, livres } }) as EstadoDaLoja
  let estado = com(1, 0)
  const lojaEstado = async () => estado
  const lojaAlocarImpulso = async () => {
    estado = com(depois, aqui)
    throw falha
  }
  await mostrar(escopoDeTeste({ lojaEstado, lojaAlocarImpulso }), noCentro('servidor'))
  await botao('Impulsionar Servidor atual (1 livre)').click()
  await expect.element(botao(`Impulsionar Servidor atual (${depois ? '1 livre' : '0 livres'})`)).toBeEnabled()
  expect(document.querySelector('[role=alert]')?.textContent ?? '').toBe(dito)
})

const comPlano = (expiraEm?: number) =>
  ({ assinatura: { ativo: Boolean(expiraEm), plano: 'murel-plus', expiraEm } }) as EstadoDaLoja
const USADO = 'Este código não existe ou já foi usado.'

test.each([
  [undefined, 1, new SemResposta('Caiu.'), 'Presente ativado! Seu plano agora é Murel+.'],
  // The engine sends again what was cut off, and then hears a refusal.
  [1, 2, new FalhaDaApi(USADO, 404), 'Presente ativado! Seu plano agora é Murel+.'],
  [1, 1, new FalhaDaApi(USADO, 404), USADO],
  [1, 1, new SemResposta('Caiu.'), 'Caiu. Pode ter dado certo: confira antes de repetir.'],
])('a gift that takes a plan from %s to %s and ends with %o: "%s"', async (antes, depois, falha, dito) => {
  let estado = comPlano(antes)
  const lojaResgatarPresente = async () => {
    estado = comPlano(depois)
    throw falha
  }
  await mostrar(escopoDeTeste({ lojaEstado: async () => estado, lojaResgatarPresente }), noCentro('planos'))
  await page.getByLabelText('Código do presente').fill('MUREL-A')
  await botao('Ativar presente').click()
  await ver(dito)
  await ver('Você está no Murel+')
})

test('a slow answer never replaces a newer one', async () => {
  const com = (impulsos: number): EstadoDaLoja => ({
    servidor: { nivel: 0, impulsos, faltam: 0, limiteAnexoMb: 50, limiteSoundboard: 24 },
    impulsos: { total: 2, livres: 2 - impulsos },
  })
  const lenta = Promise.withResolvers<EstadoDaLoja>()
  const lojaEstado = vi
    .fn(async () => com(2))
    .mockResolvedValueOnce(com(0))
    .mockReturnValueOnce(lenta.promise)
  await mostrar(escopoDeTeste({ lojaEstado, lojaAlocarImpulso: async () => ({}) }), noCentro('servidor'))
  await botao('Impulsionar Servidor atual (2 livres)').click()
  await expect.element(botao('Aplicando…')).toBeDisabled()
  await expect.poll(() => lojaEstado.mock.calls.length).toBe(2)
  window.dispatchEvent(new Event('focus'))
  await ver('Nível 0 · 2 Impulsos ativos')
  lenta.resolve(com(1))
  await botao('Impulsionar Servidor atual (0 livres)').hover()
  await ver('Nível 0 · 2 Impulsos ativos')
})

test('when the open server is lost, the shop shows the boosts of the next', async () => {
  const lojaEstado = async (servidor: string) =>
    ({ servidor: { impulsos: servidor === 'clube' ? 5 : 2 } }) as EstadoDaLoja
  const escopo = escopoDeTeste({ lojaEstado })
  escopo.store(useNavegacao).setState({ servidorAtual: 'clube' })
  await mostrar(escopo, noCentro('servidor'))
  await ver(/5 Impulsos ativos/)
  escopo.store(useNavegacao).setState({ servidorAtual: OFICIAL })
  await ver(/2 Impulsos ativos/)
})

test('what was paid in the browser after the checkout closed is owned on coming back', async () => {
  const lojaEstado = vi.fn(async (): Promise<EstadoDaLoja> => ({ inventario: [{ tipo: 'moldura' }] }))
  lojaEstado.mockResolvedValueOnce({})
  await mostrar(escopoDeTeste({ lojaEstado }), noCentro('planos'))
  await expect.element(botao('No seu inventário')).not.toBeInTheDocument()
  window.dispatchEvent(new Event('focus'))
  await expect.element(botao('No seu inventário')).toBeInTheDocument()
})

test('a try-on is the card that others see, with its seal and its ranks', async () => {
  const { escopo } = await noServidor({
    users: [{ name: 'ana', online: true, verified: true, selos: [{ tipo: 'rating', valor: 14_320 }] }],
  })
  await mostrar(escopo, noCentro('destaques'))
  await expect.element(page.getByRole('img', { name: /^Conta verificada/ })).toBeInTheDocument()
  await expect.element(page.getByRole('region', { name: 'Destaques rápidos' }).getByText('14.320')).toBeInTheDocument()
})
