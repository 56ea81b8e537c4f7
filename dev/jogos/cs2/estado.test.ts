import { expect, test } from 'vitest'
import type { EstadoCs2 } from '#comum/cs2/aoVivo.ts'
import { lerEstado } from '../../../main/jogos/cs2/estado.ts'
import { inventarPartida, totaisDe } from './partida.ts'
import { NO_MENU, postsDa } from './posts.ts'

const ler = (posts: unknown[]) => posts.reduce<EstadoCs2 | null>((antes, post) => lerEstado(post, antes), null)

test.each([1, 2, 3, 4, 5, 6])('match %i, after another on its map, sums to the game’s own totals', (semente) => {
  const partida = inventarPartida(semente)
  const { rounds } = partida
  const { abates, cabecas, mortes, meu, deles } = totaisDe(rounds)
  const posts = [...postsDa(inventarPartida(99)), NO_MENU, ...postsDa(partida)]
  // The match may end on a teammate's view.
  for (const estado of [ler(posts), ler([...posts, NO_MENU])]) {
    expect(estado?.placar).toMatchObject({ meu, deles })
    expect(estado?.resumo).toMatchObject({
      rounds: rounds.length,
      abates,
      cabecas,
      mortes: { total: mortes },
      adr: null,
    })
    expect(estado?.resumo?.multi[5]).toBe(1)
    expect(estado?.rounds.map((round) => round.meu)).toEqual(rounds.map((round) => round.venceu))
  }
  expect(ler([...posts, NO_MENU])).toMatchObject({
    eu: { abates, mortes },
    observando: null,
    jogo: { mapa: 'mirage' },
  })
})

test.each([5, 13, 15])('whoever looks first in round %i, or comes back then, sees all rounds as they went', (round) => {
  const partida = inventarPartida(3)
  const posts = postsDa(partida)
  const aqui = posts.findIndex(({ map }) => map.round === round - 1)
  for (const antes of [[], [...posts.slice(0, aqui), NO_MENU]]) {
    const estado = ler([...antes, ...posts.slice(aqui)])
    expect(estado?.rounds.map(({ meu }) => meu)).toEqual(partida.rounds.map(({ venceu }) => venceu))
  }
})

test.each([
  ['competitive', 12],
  ['scrimcomp2v2', 8],
])(
  'whoever looks first in the second half of a %s match sees the %i rounds of the first as they went',
  (mode, metade) => {
    const round_wins = { 1: 'ct_win_time', [metade]: 'ct_win_time', [metade + 1]: 'ct_win_time' }
    const map = { name: 'de_nuke', mode, phase: 'live', round: metade + 1, round_wins }
    expect(ler([{ map, player: { team: 'CT' } }])?.rounds.map(({ meu }) => meu)).toEqual([false, false, true])
  },
)

test('whoever looks first after a round of overtime, which may count from 1 again, sees who won it', () => {
  const map = { name: 'de_nuke', mode: 'competitive', phase: 'live', round: 25, round_wins: { 1: 't_win_bomb' } }
  expect(ler([{ map, player: { team: 'T' }, round: { phase: 'over' } }])?.rounds).toMatchObject([{ meu: true }])
})

test('a new match starts with nothing of the last one', () => {
  const posts = postsDa(inventarPartida(1))
  expect(ler([...posts, posts[0]])).toMatchObject({ resumo: null, rounds: [], round: null, jogo: { round: 0 } })
})

test.each([
  ['live', undefined],
  ['intermission', undefined],
  ['gameover', 'mirage'],
])(
  'a match whose last phase was %s stands in the menu if it ended, and adds nothing to the next on its map',
  (phase, noMenu) => {
    const post = (phase: string, round: number, round_kills: number) => ({
      ...NO_MENU,
      map: { name: 'de_mirage', phase, round },
      player: { ...NO_MENU.player, team: 'CT', state: { health: 100, round_kills } },
    })
    const antes = [post('live', 11, 4), post(phase, 12, 0), NO_MENU]
    expect(ler(antes)?.jogo?.mapa).toBe(noMenu)
    // Joined late.
    const depois = [post('live', 13, 1), post('live', 14, 2), post('live', 15, 0)]
    expect(ler([...antes, ...depois])?.resumo).toMatchObject({ rounds: 2, abates: 3 })
  },
)

test('the score stays on the user’s side while they watch a teammate, in overtime too', () => {
  const post = (steamid: string, team: string, round: number, round_wins: object) => ({
    provider: { steamid: 'eu' },
    map: { name: 'de_nuke', phase: 'live', round, round_wins, team_ct: { score: 6 }, team_t: { score: 2 } },
    player: { steamid, name: steamid, team, state: { health: 100 } },
    round: { phase: 'live' },
  })
  const terceiro = { 1: 'ct_win_time', 2: 'ct_win_time', 3: 'ct_win_time' }
  const comecou = [post('eu', 'CT', 0, {}), post('eu', 'T', 24, terceiro)]
  const morto = ler([...comecou, post('colega', 'T', 24, terceiro)])
  expect(morto).toMatchObject({ placar: { meu: 2, deles: 6, meuLado: 'TR' }, eu: null, observando: 'colega' })
  // Overtime counts its rounds from 1 again.
  const prorrogacao = ler([...comecou, post('colega', 'T', 25, { 1: 't_win_bomb' })])
  expect(prorrogacao).toMatchObject({ placar: { meu: 2, deles: 6 }, rounds: [{ round: 1, meu: true }] })

  // Its rounds, too, stay with the side that the user held in them.
  const tres = { 1: 't_win_bomb', 2: 't_win_bomb', 3: 'ct_win_time' }
  const trocou = ler([
    ...comecou,
    post('eu', 'T', 25, { 1: 't_win_bomb' }),
    post('eu', 'T', 26, { 1: 't_win_bomb', 2: 't_win_bomb' }),
    post('eu', 'CT', 27, tres),
  ])
  expect(trocou?.rounds.map(({ meu }) => meu)).toEqual([true, true, false])
})

test('rounds that were not seen are judged by the side held now', () => {
  const round_wins = { 10: 'ct_win_time', 2: 't_win_bomb', 1: 'ct_win_rescue_hostages', x: 't_win_bomb', 11: 7 }
  const estado = ler([{ map: { name: 'cs_office', phase: 'live', round: 11, round_wins }, player: { team: 'CT' } }])
  expect(estado?.jogo).toMatchObject({ mapa: 'office', round: 12 })
  expect(estado?.rounds.map(Object.values)).toEqual([
    [1, 'CT', true, 'reféns'],
    [2, 'TR', false, 'bomba'],
    [10, 'CT', true, 'tempo'],
    [11, null, null, null],
  ])
})

test.each([
  ['live', '100.0', 'cedo'],
  ['live', 60, 'meio'],
  ['live', '30', 'tarde'],
  ['bomb', '30', 'meio'],
])('where the game tells clock and damage, a death in phase %s with %s s left is %s', (phase, faltam, momento) => {
  const post = (round: number, health: number, phase_ends_in: unknown) => ({
    map: { name: 'de_nuke', phase: 'live', round },
    player: { state: { health, round_totaldmg: 75, equip_value: 2500 } },
    phase_countdowns: { phase, phase_ends_in },
  })
  const { resumo } = ler([post(0, 100, 110), post(0, 0, faltam), post(0, 0, 1), post(1, 100, 115)]) ?? {}
  expect(resumo).toMatchObject({ adr: 75, entrouArmado: 1, mortes: { [momento]: 1, total: 1 } })
})

test.each([null, [], 'x', { map: [], player: 3, round: null, provider: { steamid: 1 } }])(
  '%j changes nothing',
  (post) => {
    const posts = postsDa(inventarPartida(2)).slice(0, 30)
    expect({ ...ler([...posts, post]), em: 0 }).toEqual({ ...ler(posts), em: 0 })
  },
)
