// A match as the game posts it to a player: no clock, bomb section or damage, which only observers get.
import { oposto, type Partida, ROUNDS_POR_TEMPO, type Round, type Time, totaisDe } from './partida.ts'

const EU = { steamid: '76561198000000001', name: 'eu' }
const COLEGA = { steamid: '76561198000000002', name: 'fallenzinho' }
const provider = { name: 'Counter-Strike: Global Offensive', appid: 730, steamid: EU.steamid }

export const NO_MENU = { provider, player: { ...EU, activity: 'menu' } }

const PISTOLA = { CT: 'usp_silencer', T: 'glock' }
const FUZIL = { CT: 'm4a1_silencer', T: 'ak47' }
const BOMBA_NO_FIM: Record<string, string> = { t_win_bomb: 'exploded', ct_win_defuse: 'defused' }

function mapaApos({ mapa, rounds }: Partida, completos: number, lado: Time, phase = 'live') {
  const jogados = rounds.slice(0, completos)
  const { meu, deles } = totaisDe(jogados)
  return {
    mode: 'competitive',
    name: mapa,
    phase,
    round: completos,
    // Scores follow the teams across half-time; each round's ending keeps the side that won it.
    team_ct: { score: lado === 'CT' ? meu : deles },
    team_t: { score: lado === 'CT' ? deles : meu },
    ...(completos && { round_wins: Object.fromEntries(jogados.map(({ fim }, i) => [i + 1, fim])) }),
  }
}

/** Somebody who has played the rounds `antes`, and this much of the next. */
function jogador(quem: typeof EU, antes: Round[], agora: Round, armado: boolean) {
  const { abates, mortes, assistencias, mvps } = totaisDe([...antes, agora])
  const vivo = !agora.morte
  const arma = armado
    ? { name: `weapon_${FUZIL[agora.lado]}`, type: 'Rifle', ammo_clip: 20 - 3 * agora.abates }
    : { name: `weapon_${PISTOLA[agora.lado]}`, type: 'Pistol', ammo_clip: 12 - 2 * agora.abates }
  return {
    ...quem,
    team: agora.lado,
    activity: 'playing',
    state: {
      health: vivo ? 100 - 17 * agora.abates : 0,
      armor: vivo && armado ? 100 : 0,
      helmet: vivo && armado,
      flashed: 0,
      burning: 0,
      money: (antes.length % ROUNDS_POR_TEMPO ? 1400 + 350 * (antes.length % 7) : 800) + 300 * agora.abates,
      round_kills: agora.abates,
      round_killhs: agora.cabecas,
      equip_value: armado ? 4700 : 200,
    },
    weapons: vivo
      ? {
          weapon_0: { name: 'weapon_knife', type: 'Knife', state: 'holstered' },
          weapon_1: { ...arma, state: 'active' },
        }
      : {},
    match_stats: { kills: abates, assists: assistencias, deaths: mortes, mvps, score: 2 * abates + assistencias },
  }
}

const doComeco = (round: Round): Round => ({
  ...round,
  abates: 0,
  cabecas: 0,
  assistiu: false,
  morte: null,
  mvp: false,
})

function* postsDoRound(partida: Partida, round: Round, indice: number) {
  const antes = partida.rounds.slice(0, indice)
  const armado = indice % ROUNDS_POR_TEMPO > 0 && Boolean(antes.at(-1)?.venceu || indice % 2)
  const eu = (ate: Round) => jogador(EU, antes, ate, armado)
  const colega = jogador(COLEGA, antes.slice(1), { ...doComeco(round), abates: 4, cabecas: 4 }, true)
  const map = mapaApos(partida, indice, round.lado)
  const bomb = BOMBA_NO_FIM[round.fim]

  let player = eu(doComeco(round))
  yield { provider, map, player, round: { phase: 'freezetime' } }
  yield { provider, map, player, round: { phase: 'live' } }
  // A kill that ends the round comes only with the post that says so.
  const fechou = round.venceu && !round.morte && round.fim.endsWith('elimination')
  for (let abates = 1; abates <= round.abates - Number(fechou); abates++) {
    player = eu({ ...doComeco(round), abates, cabecas: Math.min(abates, round.cabecas) })
    yield { provider, map, player, round: { phase: 'live' } }
  }
  if (bomb) yield { provider, map, player, round: { phase: 'live', bomb: 'planted' } }
  if (round.morte === 'antes') {
    const emCurso = { phase: 'live', ...(bomb && { bomb: 'planted' }) }
    for (player of [eu({ ...round, mvp: false }), colega]) yield { provider, map, player, round: emCurso }
  } else {
    player = eu(round)
  }

  const fim = { phase: 'over', win_team: round.venceu ? round.lado : oposto(round.lado), ...(bomb && { bomb }) }
  if (round === partida.rounds.at(-1)) {
    // Whoever was shown stays so: no round follows that would bring the user back.
    yield {
      provider,
      map: mapaApos(partida, indice + 1, round.lado, 'gameover'),
      player,
      round: { ...fim, phase: 'freezetime' },
    }
    return
  }
  // Counters stand until the next freeze time, and the heartbeat repeats them.
  const fechado = { provider, map: mapaApos(partida, indice + 1, round.lado), player, round: fim }
  yield* [fechado, fechado]
  if (indice + 1 === ROUNDS_POR_TEMPO)
    yield { ...fechado, map: { ...fechado.map, phase: 'intermission' }, player: eu(round) }
}

/** From the warm-up, whose kills count for nothing, to the end. */
export function postsDa(partida: Partida) {
  const [primeiro] = partida.rounds
  if (!primeiro) return []
  const aquecimento = {
    provider,
    map: mapaApos(partida, 0, primeiro.lado, 'warmup'),
    player: jogador(EU, [], { ...doComeco(primeiro), abates: 1 }, true),
    round: undefined,
  }
  return [aquecimento, ...partida.rounds.flatMap((round, indice) => [...postsDoRound(partida, round, indice)])]
}
