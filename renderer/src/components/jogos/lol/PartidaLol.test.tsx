import * as v from 'valibot'
import { expect, test, vi } from 'vitest'
import { type Analise, perfilDeCarreiraLol } from '#comum/lol/carreira.ts'
import type { Api } from '../../../lib/api/index.ts'
import { usePosPartida } from '../../../lib/jogos/lol/motor/analise.ts'
import { useCliente } from '../../../lib/jogos/lol/motor/cliente.ts'
import { useGrupo } from '../../../lib/jogos/lol/motor/grupo.ts'
import { useElenco } from '../../../lib/jogos/lol/motor/partida.ts'
import { partidaDeTeste, TABELA } from '../../../teste/lol.ts'
import { murelApp } from '../../../teste/ponte.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import PartidaLol from './PartidaLol.tsx'

const ANALISE: Analise = {
  nota: 50,
  eu: {
    venceu: false,
    campeaoId: 3,
    campeao: 'Ahri',
    abates: 1,
    mortes: 2,
    assistencias: 3,
    cs: 100,
    dano: 23_456,
    visao: 9,
    itens: [],
  },
  partida: { nomeFila: 'Normal', duracaoS: 65, inicio: Date.now() - 30 * 3_600_000 },
  metricas: { kda: 2, csMin: 6, parteDoDano: 20, visaoMin: 1, kp: 40 },
  dicas: [],
  tempo: [],
  momentos: [],
}

const CARREIRA = v.parse(perfilDeCarreiraLol, {
  vinculado: true,
  perfil: { partidas: 1, carreira: { taxa: 50 }, recentes: [{ id: 'a', campeao: 'Ahri', campeaoId: 3 }] },
})

async function abrir(api: Partial<Api> = {}) {
  const escopo = escopoDeTeste({ lolDados: async () => TABELA, ...api })
  return { escopo, tela: await mostrar(escopo, <PartidaLol />) }
}

test('the user’s match and a friend’s stand in tabs; only the user’s has a coach and says why ranks are missing', async () => {
  murelApp.lolSelecao.mockResolvedValue({ fase: 'InProgress', time: [], inimigos: [] })
  murelApp.lolAoVivo.mockResolvedValue(partidaDeTeste())
  const { escopo, tela } = await abrir({ riotPartida: async () => ({ partida: null, vinculado: false }) })
  const estado = partidaDeTeste({ Ahri: { riotId: '<b>Bia</b>#BR1' }, Leona: { posicaoCrua: null } })
  escopo.store(useGrupo).setState({ doGrupo: [{ id: 'outra', dono: 'Bia', estado }] })
  await expect.element(tela.getByText('Ninguém tem Ferimentos Graves')).toBeVisible()
  await expect.element(tela.getByText('Vincule sua conta da Riot para ver os elos')).toBeVisible()

  await tela.getByRole('tab', { name: 'Bia' }).click()
  await expect.element(tela.getByText('<b>Bia</b>')).toBeVisible()
  await expect.element(tela.getByText('Adversário ainda sem rota identificada')).toBeVisible()
  expect(tela.container.textContent).not.toMatch(/Você|Ferimentos|Vincule|perfil oculto/)

  escopo.store(useGrupo).setState({ doGrupo: [] })
  await expect.element(tela.getByText('Você', { exact: true })).toBeVisible()
  await expect.element(tela.getByText('Vincule sua conta da Riot para ver os elos')).toBeVisible()
  // The ranks that are there stay true when a later request fails.
  escopo.store(useElenco).setState({ partida: { jogadores: [] }, porQueSemElo: 'servidor' })
  await expect.element(tela.getByText(/para ver os elos|buscar os elos/)).not.toBeInTheDocument()
})

test('while a friend plays, a past match that the user opens is shown, and the history keeps its tab', async () => {
  const { escopo, tela } = await abrir({ lolPerfil: async () => CARREIRA, lolAnaliseGuardada: async () => ANALISE })
  const doGrupo = [{ id: 'outra', dono: 'Bia', estado: partidaDeTeste() }]
  const aba = (name: string) => tela.getByRole('tab', { name })
  escopo.store(useGrupo).setState({ doGrupo })
  await expect.element(tela.getByRole('region', { name: 'Meio' })).toBeVisible()
  await expect.element(tela.getByText(/ranqueada/)).not.toBeInTheDocument()

  await aba('Perfil').click()
  await tela.getByRole('button', { name: 'Abrir a análise da partida de Ahri' }).click()
  await expect.element(tela.getByText('Derrota · Ahri')).toBeVisible()
  await aba('Bia').click()
  await expect.element(tela.getByRole('region', { name: 'Meio' })).toBeVisible()
  await aba('Histórico').click()
  await tela.getByRole('button', { name: 'Histórico' }).click()
  await expect.element(tela.getByText('Suas partidas analisadas')).toBeVisible()

  // The user's own match comes before all that.
  murelApp.lolAoVivo.mockResolvedValue(partidaDeTeste())
  escopo.store(useCliente).setState({ emJogo: true })
  await expect.element(aba('Sua partida')).toHaveAttribute('aria-selected', 'true')
  await expect.element(aba('Histórico')).not.toBeInTheDocument()
})

test('a match that was opened from far down the profile is shown from its top', async () => {
  const escopo = escopoDeTeste({
    lolDados: async () => TABELA,
    lolPerfil: async () => CARREIRA,
    lolAnaliseGuardada: async () => ANALISE,
  })
  const tela = await mostrar(
    escopo,
    <div style={{ display: 'grid', height: 240 }}>
      <PartidaLol />
    </div>,
  )
  const corpo = () => tela.container.querySelector('.jogo-corpo')
  await tela.getByRole('tab', { name: 'Perfil' }).click()
  const partida = tela.getByRole('button', { name: 'Abrir a análise da partida de Ahri' })
  await expect.element(partida).toBeInTheDocument()
  partida.element().scrollIntoView()
  expect(corpo()?.scrollTop).toBeGreaterThan(0)
  await partida.click()
  await expect.element(tela.getByText('Derrota · Ahri')).toBeInTheDocument()
  expect(corpo()?.scrollTop).toBe(0)
})

test('a live read draws the career no second time', async () => {
  const lido = vi.fn(() => 50)
  const carreira = structuredClone(CARREIRA)
  Object.defineProperty(carreira.perfil?.carreira, 'taxa', { get: lido })
  const { escopo, tela } = await abrir({ lolPerfil: async () => carreira })
  const ler = (tempo: number) =>
    escopo.store(useGrupo).setState({ doGrupo: [{ id: 'outra', estado: { ...partidaDeTeste(), tempo } }] })
  ler(600)
  await tela.getByRole('tab', { name: 'Perfil' }).click()
  await expect.element(tela.getByText('Como você joga')).toBeVisible()
  lido.mockClear()
  ler(602)
  await tela.getByRole('tab', { name: 'Partida' }).click()
  await expect.element(tela.getByText('10 min')).toBeVisible()
  expect(lido).not.toHaveBeenCalled()
})

test.each([
  ['aguardando', null, 'Analisando sua partida…', []],
  ['desativado', null, 'Análise indisponível', ['Ver histórico']],
  ['sem-dados', null, 'Não consegui analisar agora', ['Tentar de novo', 'Ver histórico']],
  ['pronto', ANALISE, 'Normal · 1:05 · ontem', ['Histórico']],
  ['pronto', { ...ANALISE, remake: true }, 'não há o que analisar', ['Histórico']],
])('an analysis that is "%s" says so, with its ways on', async (status, analise, texto, botoes) => {
  const { escopo, tela } = await abrir()
  escopo.store(usePosPartida).setState({ posPartida: { status, gameId: null, analise } })
  await expect.element(tela.getByText(texto, { exact: false })).toBeVisible()
  expect([...tela.container.querySelectorAll('.jogo-corpo button')].map(({ textContent }) => textContent)).toEqual(
    botoes,
  )
})

test('goals that Riot put off are asked for again, whatever became of the history', async () => {
  const lolMetas = vi
    .fn<Api['lolMetas']>()
    .mockResolvedValueOnce({ erro: 'limite' })
    .mockResolvedValue({ metas: { status: 'poucas', minimo: 5, partidas: 4, opcoes: [], metas: [] } })
  const { tela } = await abrir({ lolMetas })
  await expect.element(tela.getByRole('alert')).toHaveTextContent('A Riot pediu para esperar um pouco.Tentar de novo')
  await tela.getByRole('button', { name: 'Tentar de novo' }).click()
  await expect.element(tela.getByText(/^Jogue mais 1 partida de fila/)).toBeVisible()
})
