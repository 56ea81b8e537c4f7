import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { SelecaoLol } from '#comum/lol/cliente.ts'
import type { RespostaDaPartida } from '#comum/lol/jogadores.ts'
import type { Build } from '#comum/lol/patch.ts'
import { partidaDeTeste, TABELA } from '../../../teste/lol.ts'
import { murelApp } from '../../../teste/ponte.ts'
import { escopoDeTeste } from '../../../teste/tela.tsx'
import type { Api } from '../../api/index.ts'
import { SEM_ELOS, SEM_FORMAS } from '../../api/jogos.ts'
import { useNavegacao } from '../../navegacao/useNavegacao.ts'
import { useChamada } from '../../sala/estado.ts'
import { vinculoMudou } from '../vinculos.ts'
import { acompanharLol, useTracker } from './useTracker.ts'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers().unstubAllGlobals())

const passar = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const FORMA = { vitorias: 3, derrotas: 2, etiquetas: [] }
const EM_JOGO: SelecaoLol = { fase: 'InProgress', gameId: 7, time: [], inimigos: [] }

const escolhendo = (...inimigos: number[]): SelecaoLol => ({
  fase: 'ChampSelect',
  time: [
    {
      cellId: 0,
      puuid: 'ana',
      championId: 3,
      campeao: 'Ahri',
      travado: true,
      posicao: 'Meio',
      rota: 'middle',
      eu: true,
    },
  ],
  inimigos: inimigos.map((championId) => ({ championId, campeao: null })),
})

async function ligar(cliente: SelecaoLol | null, api: Partial<Api> = {}) {
  murelApp.lolSelecao.mockResolvedValue(cliente)
  const escopo = escopoDeTeste({ lolDados: async () => TABELA, ...api })
  acompanharLol(escopo)
  await passar(0)
  return { escopo, tracker: () => escopo.ler(useTracker), navegacao: () => escopo.ler(useNavegacao) }
}

// The first one, since the page keeps the patch's table.
test('what the service had nothing of at first comes in the same champion select', async () => {
  const lolDados = vi
    .fn<Api['lolDados']>()
    .mockResolvedValueOnce({ ...TABELA, pronto: false })
    .mockResolvedValue(TABELA)
  const lolBuild = vi.fn<Api['lolBuild']>().mockResolvedValueOnce(null).mockResolvedValue({ partidas: 1 })
  const riotTime = vi
    .fn<Api['riotTime']>()
    .mockResolvedValueOnce(SEM_ELOS)
    .mockResolvedValue([{ puuid: 'ana' }])
  const lolForma = vi.fn<Api['lolForma']>().mockResolvedValueOnce(SEM_FORMAS).mockResolvedValue({ ana: FORMA })
  const { tracker } = await ligar(escolhendo(), { lolDados, lolBuild, riotTime, lolForma })
  expect(tracker()).toMatchObject({ tabela: null, build: null, elos: [], formas: {} })
  await passar(60_000)
  expect(tracker()).toMatchObject({
    tabela: TABELA,
    build: { partidas: 1 },
    elos: [{ puuid: 'ana' }],
    formas: { ana: FORMA },
  })
  for (const pedido of [lolDados, lolBuild, riotTime, lolForma]) expect(pedido).toHaveBeenCalledTimes(2)
})

test('a build that never comes is asked for until the sign-in ends', async () => {
  const lolBuild = vi.fn(async () => null)
  const { escopo } = await ligar(escolhendo(), { lolBuild, riotTime: async () => [] })
  await passar(10_000)
  expect(lolBuild).toHaveBeenCalledTimes(3)
  escopo.encerrar()
  await passar(120_000)
  expect(lolBuild).toHaveBeenCalledTimes(3)
})

test('a build still arrives when an enemy picks during its request, and is asked for again against the opponent', async () => {
  const resposta = Promise.withResolvers<Build>()
  const lolBuild = vi.fn<Api['lolBuild']>().mockReturnValueOnce(resposta.promise).mockResolvedValue({ partidas: 2 })
  const lolRotas = async () => ({ 6: { top: 1 }, 7: { jungle: 1 }, 8: { mid: 1 }, 9: { adc: 1 }, 10: { support: 1 } })
  const riotTime = vi.fn(async () => [])
  const { tracker } = await ligar(escolhendo(), { lolBuild, lolRotas, riotTime })
  murelApp.lolSelecao.mockResolvedValue(escolhendo(6))
  await passar(2500)
  resposta.resolve({ partidas: 1 })
  await passar(0)
  expect(tracker().build).toEqual({ partidas: 1, adversario: null })

  murelApp.lolSelecao.mockResolvedValue(escolhendo(10, 9, 8, 7, 6))
  await passar(5000)
  expect(lolBuild.mock.calls.flat()).toEqual([
    { campeao: 3, rota: 'mid' },
    { campeao: 3, rota: 'mid', contra: 8 },
  ])
  expect(riotTime).toHaveBeenCalledOnce()

  // One that can't tell its session, then one that can't tell its phase, and then a client that is gone.
  murelApp.lolSelecao.mockResolvedValueOnce({ fase: 'ChampSelect', time: [], inimigos: [] }).mockResolvedValue(null)
  await passar(5000)
  expect(tracker()).toMatchObject({ selecionando: true, build: { partidas: 2 } })
  await passar(2500)
  expect(tracker()).toMatchObject({ selecionando: false, build: null })
  expect(riotTime).toHaveBeenCalledOnce()
})

test('the match survives two missed reads, and opens its screen only once', async () => {
  murelApp.lolAoVivo.mockResolvedValueOnce(partidaDeTeste())
  const riotPartida = async () => ({ partida: { jogadores: [{ championId: 3, aliado: true, eu: true }] } })
  const { tracker, navegacao } = await ligar(EM_JOGO, { riotPartida })
  expect(navegacao().telaPartidas).toBe('lol')
  navegacao().mudar({ telaPartidas: null })
  await passar(4000)
  expect(tracker().aoVivo).not.toBeNull()
  await passar(2000)
  expect(tracker().aoVivo).toBeNull()
  await passar(120_000)
  expect(navegacao().telaPartidas).toBeNull()
})

test.each([
  ['aguardando', 30, 'demorou'],
  ['limite', 30, 'limite'],
  ['nao-vinculado', 1, 'nao-vinculado'],
  ['pronto', 1, 'pronto'],
])(
  'a client that closes mid-match starts an analysis: "%s" takes %i calls and ends as "%s"',
  async (status, vezes, fim) => {
    const lolAnalisar = vi.fn(async () => ({ status }))
    const { tracker, navegacao } = await ligar(EM_JOGO, { lolAnalisar })
    murelApp.lolSelecao.mockResolvedValue(null)
    await passar(24_000)
    expect(tracker().posPartida).toEqual({ status: 'aguardando', gameId: '7', analise: null })
    await passar(30 * 60_000)
    expect(lolAnalisar).toHaveBeenCalledTimes(vezes)
    expect(tracker().posPartida?.status).toBe(fim)
    expect(navegacao().telaPartidas).toBe(status === 'pronto' ? 'lol' : null)
  },
)

test('a slow client ends no match, and one that was away for longer has it analysed at its real end', async () => {
  const lolAnalisar = vi.fn(async () => ({ status: 'aguardando' }))
  const { tracker } = await ligar(EM_JOGO, { lolAnalisar })
  const ler = async (cliente: SelecaoLol | null, vezes: number) => {
    murelApp.lolSelecao.mockResolvedValue(cliente)
    await passar(8000 * vezes)
    return [tracker().emJogo, tracker().posPartida?.status]
  }
  expect(await ler(null, 2)).toEqual([true, undefined])
  expect(await ler(EM_JOGO, 1)).toEqual([true, undefined])
  expect(await ler(null, 3)).toEqual([false, 'aguardando'])
  expect(await ler({ ...EM_JOGO, gameId: null }, 1)).toEqual([true, 'aguardando'])
  expect(await ler(EM_JOGO, 100)).toEqual([true, 'demorou'])
  expect(await ler({ ...EM_JOGO, fase: 'EndOfGame' }, 1)).toEqual([false, 'aguardando'])
  lolAnalisar.mockResolvedValue({ status: 'pronto' })
  await passar(15_000)
  expect(tracker().posPartida).toMatchObject({ status: 'pronto', gameId: '7' })
  // A game that is left before it has an id doesn't bring back the last one's analysis.
  tracker().fecharPosPartida()
  await ler({ ...EM_JOGO, fase: 'GameStart', gameId: null }, 1)
  expect(await ler({ ...EM_JOGO, fase: 'Lobby' }, 1)).toEqual([false, undefined])
})

test('a match that ended without a linked account is analysed once there is one', async () => {
  const lolAnalisar = vi.fn(async () => ({ status: 'nao-vinculado' }))
  const { tracker } = await ligar(EM_JOGO, { lolAnalisar })
  murelApp.lolSelecao.mockResolvedValue({ ...EM_JOGO, fase: 'EndOfGame' })
  await passar(30_000)
  expect(tracker().posPartida?.status).toBe('nao-vinculado')
  lolAnalisar.mockResolvedValue({ status: 'pronto' })
  vinculoMudou()
  await passar(15_000)
  expect(tracker().posPartida).toMatchObject({ status: 'pronto', gameId: '7' })
})

test('an answer that comes after a newer analysis has begun is dropped', async () => {
  const lenta = Promise.withResolvers<{ status: string }>()
  const lolAnalisar = vi.fn(async () => ({ status: 'pronto' })).mockReturnValueOnce(lenta.promise)
  const { tracker } = await ligar(null, { lolAnalisar })
  tracker().analisarUltima()
  await passar(0)
  tracker().analisarUltima()
  await passar(0)
  lenta.resolve({ status: 'nao-vinculado' })
  await passar(0)
  expect(tracker().posPartida?.status).toBe('pronto')
})

test('a roster that Riot does not have yet is asked for again soon, and is no failure', async () => {
  const riotPartida = vi.fn(async (): Promise<RespostaDaPartida> => ({ partida: null, vinculado: true }))
  const { tracker } = await ligar(EM_JOGO, { riotPartida })
  expect(tracker()).toMatchObject({ partida: null, porQueSemElo: null })
  riotPartida.mockResolvedValue({ partida: null, vinculado: false })
  await passar(15_000)
  expect(tracker().porQueSemElo).toBe('nao-vinculado')

  riotPartida.mockResolvedValue({ partida: { jogadores: [] } })
  vinculoMudou()
  await passar(0)
  expect(tracker()).toMatchObject({ partida: { jogadores: [] }, porQueSemElo: null })
})

test('the roster of a match that Riot never knows of is soon asked for only now and then', async () => {
  const riotPartida = vi.fn(async (): Promise<RespostaDaPartida> => ({ partida: null, vinculado: true }))
  await ligar(EM_JOGO, { riotPartida })
  await passar(6 * 60_000)
  riotPartida.mockClear()
  await passar(20 * 60_000)
  expect(riotPartida).toHaveBeenCalledTimes(10)
})

test('matches are exchanged with friends over a socket that comes back; a malformed one is dropped', async () => {
  const sockets: Socket[] = []
  class Socket {
    static OPEN = 1
    readyState = 1
    send = vi.fn()
    close = vi.fn()
    onclose = (_: { code: number }) => {}
    onmessage = (_: { data: string }) => {}
    url: string
    constructor(url: string) {
      this.url = url
      sockets.push(this)
    }
  }
  vi.stubGlobal('WebSocket', Socket)
  murelApp.authAction.mockResolvedValue({ ticket: 'a/b' })
  murelApp.lolAoVivo.mockResolvedValue(partidaDeTeste())
  const { escopo, tracker } = await ligar(EM_JOGO)
  escopo.store(useChamada).setState({ murelToken: 'app' })
  await passar(0)
  sockets[0]?.onclose({ code: 1006 })
  await passar(6000)
  const [, socket] = sockets
  const ultimo = () => JSON.parse(socket?.send.mock.lastCall?.[0])
  expect(socket?.url).toBe('wss://murel.exemplo/partidas?t=a%2Fb')
  expect(ultimo()).toEqual({ t: 'estado', id: 'partida', estado: partidaDeTeste() })

  const boa = { id: 'b', dono: 'Bia', estado: partidaDeTeste() }
  const enorme = partidaDeTeste({ Ahri: { cs: 9e15 } })
  const estados = [null, 'x', enorme, { ...boa.estado, jogadores: [{}] }, { ...boa.estado, tempo: {} }]
  socket?.onmessage({ data: '{' })
  socket?.onmessage({
    data: JSON.stringify({ t: 'partidas', partidas: [...estados.map((estado) => ({ id: 'c', estado })), boa] }),
  })
  expect(tracker().doGrupo).toEqual([boa])

  murelApp.lolSelecao.mockResolvedValue(null)
  await passar(24_000)
  expect(ultimo()).toEqual({ t: 'fim', id: 'partida' })
})
