/*
 * Tests the pure bracket and table functions first, then whole tournaments through the routes.
 * `disputar` starts a tournament of one-person teams and returns helpers that read it anew and act
 * on its matches. The route tests share one example service, so what one changes is there for the
 * next.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { FormaDeTorneio, Torneio } from '#comum/tipos/torneios.ts'
import { abrirTorneio } from '../exemplo/agenda.ts'
import { abrirExemplo } from '../exemplo/index.ts'
import type { Morador } from '../exemplo/morador.ts'
import type { Mundo } from '../exemplo/mundo.ts'
import { relogio } from '../relogio.ts'
import { classificar, eliminatoria, todosContraTodos } from './chave.ts'

/**
 * Changes in it last from test to test: a spent proof, a clock moved forward and people who left a
 * server stay that way.
 */
let mundo: Mundo
beforeAll(async () => {
  mundo = await abrirExemplo()
})
afterAll(() => mundo.servico.fechar())

const sementes = (n: number) => Array.from({ length: n }, (_, i) => `${i + 1}`)

// A missing opponent joins as nothing, so `1-` is a bye. For three teams the seed places grow from
// 1 to 1, 2 and then 1, 4, 2, 3; there is no fourth team, which gives `1-` and `2-3`.
test.each([
  [2, '1-2'],
  [3, '1- 2-3'],
  [5, '1- 4-5 2- 3-'],
  [8, '1-8 4-5 2-7 3-6'],
])('a knockout of %i opens with %s', (n, pares) => {
  expect(eliminatoria(sementes(n))[0]?.map((par) => par.join('-'))).toEqual(pares.split(' '))
})

test.each([2, 3, 5, 10])('in a league of %i everyone meets everyone once, and plays once a round', (n) => {
  const rodadas = todosContraTodos(sementes(n))
  // Each pair is sorted, so that a rematch with the sides swapped would count as a repeat.
  const pares = rodadas.flat().map((par) => par.toSorted().join())
  expect([pares.length, new Set(pares).size]).toEqual([(n * (n - 1)) / 2, (n * (n - 1)) / 2])
  // Twice as many different teams as matches means that nobody plays twice in a round.
  for (const rodada of rodadas) expect(new Set(rodada.flat()).size).toBe(2 * rodada.length)
})

test('equal points are told apart by the balance; a score that is not confirmed counts for nothing', () => {
  const jogo = (a: string, b: string, placarB: number, estado = 'confirmada') => ({ a, b, placarA: 2, placarB, estado })
  const times = sementes(3).map((id) => ({ id, nome: id }))
  const tabela = classificar(times, [
    jogo('1', '2', 1),
    jogo('2', '3', 1),
    jogo('3', '1', 0),
    jogo('1', '3', 0, 'reportada'),
  ])
  // Each team wins once. Team 1 has +1 and -2, team 2 has -1 and +1, team 3 has -1 and +2. Were
  // the reported match counted, team 1 would lead with 6 points.
  expect(tabela.map(({ id, pontos, saldo }) => [id, pontos, saldo])).toEqual([
    ['3', 3, 1],
    ['2', 3, 0],
    ['1', 3, -1],
  ])
})

/** A started tournament of these people, each alone, run by Ana. */
async function disputar(forma: Partial<FormaDeTorneio>, gente: Morador[]) {
  const { ana } = mundo.pessoas
  const times = Object.fromEntries(gente.map((quem) => [quem.nome, [quem] as const]))
  const caminho = await abrirTorneio(mundo.servidores.clube, forma, times)
  // Nobody has checked in, so the draw must not ask for it.
  await ana.fazer(`POST ${caminho}/iniciar`, { soComCheckin: false })
  const ver = async (): Promise<Torneio> => (await ana.fazer(`GET ${caminho}`))['torneio']
  // Reads the tournament on each call, so loops over it also find matches that earlier results
  // made ready.
  const pronta = async () => (await ver()).partidas.find(({ estado }) => estado === 'pronta')
  const na = (partida = '') => ({
    reportar: (quem: Morador, placarA: number, placarB: number, prova = '') =>
      quem.pedir(`POST ${caminho}/partidas/${partida}/resultado`, { placarA, placarB, prova }),
    dizer: async (quem: Morador, acao: string) =>
      (await quem.pedir(`POST ${caminho}/partidas/${partida}/${acao}`, {})).status,
  })
  return { ver, pronta, na }
}

test('a cup of five, seeded by rating and then by sign-up, reaches its champion through a contested score', async () => {
  const { ana, enzo, fe, gui, igor, ju } = mundo.pessoas
  // Without ratings these three follow the rated ones in order of sign-up, which makes the seeds
  // Ju, Igor, Enzo, Fe, Gui.
  for (const quem of [enzo, fe, gui]) mundo.servico.pecas.jogos.guardar(quem.id, { rating: undefined })
  mundo.servico.pecas.jogos.guardar(igor.id, { rating: 9000 })
  mundo.servico.pecas.jogos.guardar(ju.id, { rating: 20_000 })
  const { ver, pronta, na } = await disputar({ melhorDe: 3 }, [enzo, fe, gui, igor, ju])
  expect((await ver()).times.map(({ nome }) => nome)).toEqual([ju, igor, enzo, fe, gui].map(({ nome }) => nome))

  // Seeds 1 to 3 have byes, so the first ready match is Fe against Gui.
  const { reportar, dizer } = na((await pronta())?.id)
  // A best of three needs exactly two wins: here nobody has them, then both do, then one has too
  // many.
  for (const [a, b] of [
    [1, 0],
    [2, 2],
    [3, 0],
  ] as const)
    expect((await reportar(fe, a, b)).status).toBe(400)
  expect((await reportar(ju, 2, 0)).status).toBe(403)
  await reportar(fe, 2, 0)
  // Fe can't confirm her own report, and Ana, the organiser, has no say until it is contested.
  expect([await dizer(fe, 'confirmar'), await dizer(ana, 'confirmar')]).toEqual([403, 403])
  expect(await dizer(gui, 'contestar')).toBe(200)
  // Contesting takes the answer away from Gui too, and Ana's confirmation upholds the 2-0.
  expect([await dizer(gui, 'confirmar'), await dizer(ana, 'confirmar')]).toEqual([403, 200])
  expect((await reportar(gui, 0, 2)).status).toBe(409)

  // Ana plays in no match, so her reports confirm at once, always for side b: Fe beats Ju, Enzo
  // beats Igor, then Enzo beats Fe in the final.
  for (let p = await pronta(); p; p = await pronta()) await na(p.id).reportar(ana, 1, 2)
  expect(await ver()).toMatchObject({ estado: 'encerrado', campeao: { nome: enzo.nome } })
})

test('of two captains reporting at once one score stands, for the other to confirm', async () => {
  const { fe, gui } = mundo.pessoas
  const { ver, pronta, na } = await disputar({}, [fe, gui])
  const { reportar, dizer } = na((await pronta())?.id)
  await Promise.all([reportar(fe, 1, 0), reportar(gui, 0, 1)])
  // Either request may land last, so the test asks whose report stands before it picks who may
  // confirm.
  const [autor, outro] = (await ver()).partidas[0]?.reportadoPor?.id === fe.id ? [fe, gui] : [gui, fe]
  expect([await dizer(autor, 'confirmar'), await dizer(outro, 'confirmar')]).toEqual([403, 200])
  // Each reported their own win, so the author of the standing score is the champion.
  expect((await ver()).campeao).toEqual({ nome: autor.nome })
})

test('a known proof confirms at once and serves once; a league ends with its last match', async () => {
  const { ana, fe, gui, ju } = mundo.pessoas
  const { ver, pronta, na } = await disputar({ jogo: 'lol', formato: 'pontos' }, [fe, gui, ju])
  const { reportar } = na((await pronta())?.id)
  // A proof that isn't known refuses the whole report, even from a captain of the match.
  expect((await reportar(gui, 1, 0, 'BR1_1')).status).toBe(400)
  await reportar(gui, 1, 0, 'BR1_3012345678')
  expect((await ver()).partidas[0]).toMatchObject({ estado: 'confirmada', conferida: 'riot' })
  expect((await na((await pronta())?.id).reportar(ana, 1, 0, 'BR1_3012345678')).status).toBe(400)

  // With three teams the first seed rests in round one and is side a in both later matches, so 1-0
  // each time brings it 6 points.
  for (let p = await pronta(); p; p = await pronta()) await na(p.id).reportar(ana, 1, 0)
  expect(await ver()).toMatchObject({
    campeao: { nome: fe.nome },
    classificacao: [{ pontos: 6 }, { pontos: 3 }, { pontos: 0 }],
  })
})

test('check-in waits for its window; a leaving captain hands over, and an empty team goes', async () => {
  const { ana, fe, gui, ju, lia } = mundo.pessoas
  const forma = { tamanhoTime: 2, inicio: relogio.agora() + 3 * 3_600_000 }
  const caminho = await abrirTorneio(mundo.servidores.clube, forma, { Dupla: [fe, gui] })
  const time = `${caminho}/times/${(await fe.fazer(`GET ${caminho}`))['torneio'].meuTime}/jogadores`
  const checkin = async (quem: Morador) => (await quem.pedir(`POST ${caminho}/checkin`, {})).status
  expect(await checkin(fe)).toBe(409)
  // This leaves 1 hour 59 minutes to the start, just inside the two-hour window.
  relogio.adiantar(61 * 60_000)
  expect([await checkin(gui), await checkin(fe)]).toEqual([403, 200])
  // Only one team is ready, and a draw needs two.
  expect((await ana.pedir(`POST ${caminho}/iniciar`, {})).status).toBe(409)
  // The team is inserted before its player is refused, so the rollback has to remove it: the list
  // compared below has room for one team only.
  expect((await gui.pedir(`POST ${caminho}/times`, { nome: 'Outro' })).status).toBe(409)
  for (const quem of [gui, ju]) expect((await quem.pedir(`DELETE ${time}/${fe.id}`)).status).toBe(403)

  // Gui moves up to captain, and the check-in that Fe made is lost.
  await fe.fazer(`DELETE ${time}/${fe.id}`)
  expect((await gui.fazer(`GET ${caminho}`))['torneio']).toMatchObject({
    souCapitao: true,
    times: [{ checkin: false }],
  })
  // Gui, now captain, gets as far as the membership check, which Lia fails.
  expect((await gui.pedir(`POST ${time}`, { conta: lia.id })).status).toBe(404)
  // The last player out takes the team along.
  expect((await gui.fazer(`DELETE ${time}/${gui.id}`))['torneio'].times).toEqual([])
})

test('whoever leaves the server leaves a team that is signing up, but not a bracket', async () => {
  const { ana, fe, gui, ju } = mundo.pessoas
  const { clube } = mundo.servidores
  const { ver } = await disputar({}, [fe, ju])
  const caminho = await abrirTorneio(clube, { tamanhoTime: 2 }, { Dupla: [fe, gui], Só: [ju] })
  // They leave the shared server for good, so tests that need them as members have to come before
  // this one.
  for (const quem of [fe, ju]) await quem.fazer(`DELETE /servers/${clube.id}/membros/eu`)
  // Ju's team of one is gone, and Gui now leads the pair.
  expect((await ana.fazer(`GET ${caminho}`))['torneio'].times).toMatchObject([{ capitao: { id: gui.id } }])
  // The started tournament keeps both teams, because the trigger on leaving touches only those in
  // sign-up or check-in.
  expect((await ver()).times).toHaveLength(2)
})
