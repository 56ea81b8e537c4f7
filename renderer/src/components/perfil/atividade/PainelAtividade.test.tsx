import { expect, test } from 'vitest'
import { limpar } from '#comum/limpeza.ts'
import { dadosDeAtividade } from '#comum/tipos/atividade.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import PainelAtividade from './PainelAtividade.tsx'

const abrir = (dados: object | null) =>
  mostrar(escopoDeTeste({ atividade: async () => limpar(dadosDeAtividade, dados) }), <PainelAtividade />)

test.each([
  [null, 'Não consegui falar com o servidor.', 'Não consegui falar com o servidor.'],
  [{}, 'Vincule a Steam', 'Sem Steam vinculada.'],
  [{ steam: { vinculada: true, privado: true } }, 'não dá para sugerir', 'Seu perfil da Steam está privado'],
  [{ steam: { vinculada: true }, gosto: 'x' }, 'Volte amanhã.', 'A Steam ainda não devolveu nada'],
])('%j says why there is no suggestion and no library', async (dados, hoje, biblioteca) => {
  const tela = await abrir(dados)
  await expect.element(tela.getByText(hoje, { exact: false })).toBeVisible()
  await tela.getByRole('tab', { name: 'Biblioteca' }).click()
  await expect.element(tela.getByText(biblioteca, { exact: false })).toBeVisible()
})

test('the library’s game is the large suggestion, and only a proper id makes a link', async () => {
  const tela = await abrir({
    sugestao: { daBiblioteca: { appid: 10, nome: 'Deriva' }, deFora: { appid: '../x', nome: 'Neon', gratis: true } },
  })
  await expect
    .element(tela.getByTitle('Abrir na Steam'))
    .toHaveAttribute('href', 'https://store.steampowered.com/app/10')
  await expect.element(tela.getByText('Grátis')).toBeVisible()
  expect(tela.getByRole('link').elements()).toHaveLength(1)
})

test('the month tells of the day pointed at, and lists five channels at most', async () => {
  const em = new Date().setHours(0, 0, 0, 0)
  const murel = [...'abcdef'].map((valor) => ({ tipo: 'voz', valor, minutos: 90, em, ate: em + 90 * 60_000 }))
  const tela = await abrir({ murel })
  await tela.getByRole('tab', { name: 'Últimos 30 dias' }).click()
  const grafico = tela.getByRole('img', { name: /total 1h30 em 1 dias$/ })
  await grafico.hover({ position: { x: grafico.element().clientWidth - 3, y: 50 } })
  await expect.element(tela.getByText(/em chamada$/)).toBeVisible()
  expect(tela.getByRole('region', { name: 'Onde você fica' }).getByRole('listitem').elements()).toHaveLength(5)
  await tela.getByText('Nada ainda.', { exact: false }).hover()
  await expect.element(tela.getByText(/em chamada$/)).not.toBeInTheDocument()
})
