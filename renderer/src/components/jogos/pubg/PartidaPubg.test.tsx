import { expect, test } from 'vitest'
import type { JogosVinculados } from '#comum/tipos/ranques.ts'
import { mudarVinculo } from '../../../lib/conexoes/useVinculo.ts'
import { resumoDasPartidas } from '../../../lib/jogos/pubg/resumo.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import PartidaPubg from './PartidaPubg.tsx'

const ligados = { pubg: true }
const verificada = { verificado: true, apelido: 'NaZona' }
const partidas = Array.from({ length: 12 }, (_, i) => ({
  id: `p${i}`,
  colocacao: i + 1,
  venceu: !i,
  abates: i,
  dano: 1,
}))
const ranque = { tier: 'Novo', modo: 'Duo', pontos: 3214, partidas: 1074, kda: 3.1, dano: 0 }

test.each<[JogosVinculados | Error, string[]]>([
  [new Error('Caiu.'), ['Caiu.']],
  [{ ligados }, ['Vincule o seu nick do PUBG']],
  [{ ligados, pubg: { apelido: 'Gui' } }, ['Falta provar que Gui é sua', 'Na próxima partida']],
  [{ ligados, pubg: { desafio: { expirou: true } } }, ['O prazo do desafio acabou.']],
  [
    { pubg: verificada },
    ['ainda não está ligado', 'PUBG–NaZona', 'Sem ranqueada', 'Nenhuma partida nos últimos 14 dias'],
  ],
  [
    { ligados, pubg: { ...verificada, ranque, partidas } },
    [
      'Novo★',
      'Ranqueada · Duo · 3.214 pontos · 1074 partidas · KDA 3,1',
      'Últimas 12',
      '#1 chicken dinner',
      '1 abate1',
      '#10 top 10',
    ],
  ],
])('the screen of accounts %#', async (minhas, textos) => {
  const jogosMinhas = () => (minhas instanceof Error ? Promise.reject(minhas) : Promise.resolve(minhas))
  const { container } = await mostrar(escopoDeTeste({ jogosMinhas }), <PartidaPubg />)
  await expect.poll(() => textos.filter((texto) => !container.textContent.includes(texto))).toEqual([])
  expect(container.textContent).not.toContain('#11')
})

test('an account linked in the settings over the screen is there when they close', async () => {
  let minhas: JogosVinculados = { ligados }
  const tela = await mostrar(escopoDeTeste({ jogosMinhas: async () => minhas }), <PartidaPubg />)
  await expect.element(tela.getByText('Vincule o seu nick do PUBG')).toBeVisible()
  minhas = { ligados, pubg: verificada }
  await mudarVinculo(async () => {})
  await expect.element(tela.getByText('NaZona')).toBeVisible()
})

test('a place of 0, or none, is neither the best nor in the top ten', () => {
  const semLugar = [
    { id: 'a', colocacao: 0, abates: 1, dano: 100 },
    { id: 'b', abates: 2, dano: 251 },
  ]
  expect(resumoDasPartidas(semLugar)).toEqual({
    n: 2,
    vitorias: 0,
    top10: 0,
    abatesPorPartida: '1,5',
    dano: 176,
    melhor: null,
  })
})
