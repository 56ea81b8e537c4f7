import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import type { Api } from '../../../lib/api/index.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import Descobrir from './Descobrir.tsx'

type Pagina = Awaited<ReturnType<Api['descobrir']>>

const pagina = (nomes: string[], cursor = ''): Pagina => ({
  servidores: nomes.map((nome) => ({ id: nome, nome, oficial: false, souDono: false, membros: 1234 })),
  cursor,
})
const cards = () => [...document.querySelectorAll('article h2')].map(({ textContent }) => textContent)

/** The screen over a service that answers each search when the test says so. */
async function abrir(api: Partial<Api> = {}) {
  const pedidos: (PromiseWithResolvers<Pagina> & { de: unknown[] })[] = []
  function descobrir(...de: unknown[]) {
    const resposta = Promise.withResolvers<Pagina>()
    pedidos.push({ ...resposta, de })
    return resposta.promise
  }
  await mostrar(escopoDeTeste({ descobrir, ...api }), <Descobrir />)
  const pedido = async (n: number, ...de: unknown[]) => {
    await expect.poll(() => pedidos[n]?.de).toEqual(de)
    return pedidos[n] as PromiseWithResolvers<Pagina>
  }
  const primeiro = await pedido(0, '', undefined)
  primeiro.resolve(pagina(['a', 'b'], 'p2'))
  return pedido
}

test('pages add up, the latest request wins, and a failure keeps the list', async () => {
  const pedido = await abrir()
  const mais = page.getByRole('button', { name: 'Mostrar mais' })
  await mais.dblClick()
  const [atrasado, ultimo] = [await pedido(1, '', 'p2'), await pedido(2, '', 'p2')]
  ultimo.resolve(pagina(['b', 'c']))
  atrasado.resolve(pagina(['atrasado']))
  await expect.poll(cards).toEqual(['a', 'b', 'c'])
  await expect.element(mais).not.toBeInTheDocument()

  await page.getByRole('searchbox').fill(' cs ')
  const busca = await pedido(3, 'cs', undefined)
  busca.reject(new Error('Fora do ar.'))
  await expect.element(page.getByRole('alert')).toHaveTextContent('Fora do ar.Tentar novamente')
  expect(cards()).toEqual(['a', 'b', 'c'])
})

test('a refused join is said above the list', async () => {
  await abrir({ entrarDescobrir: () => Promise.reject(new Error('Você foi banido deste servidor.')) })
  const card = page.getByRole('article', { name: 'b' })
  await expect.element(card.getByText('1.234 membros')).toBeVisible()
  await card.getByRole('button', { name: 'Entrar' }).click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Você foi banido deste servidor.')
})

test('a join that took its time opens its server only where it was asked for', async () => {
  const entrou = Promise.withResolvers<Record<string, unknown>>()
  const escopo = escopoDeTeste({
    descobrir: async () => pagina(['a']),
    entrarDescobrir: () => entrou.promise,
    servidores: async () => ({ servidores: [], equipe: false }),
  })
  await mostrar(escopo, <Descobrir />)
  const navegacao = () => escopo.ler(useNavegacao)
  navegacao().abrirTela('descobrir')
  const entrar = page.getByRole('button', { name: 'Entrar' })
  await entrar.click()
  // Without that the keyboard would go on to the search, and a greeting end up there.
  await expect.element(entrar).toHaveAttribute('aria-busy', 'true')
  await expect.element(page.getByRole('searchbox')).not.toHaveFocus()
  navegacao().abrirServidor('clube')
  entrou.resolve({})
  await expect.element(entrar).toBeEnabled()
  expect(navegacao().servidorAtual).toBe('clube')
  await entrar.click()
  await expect.poll(() => navegacao().servidorAtual).toBe('a')
})
