// What Leetify makes of a finished match. The totals are the game's; what only a demo tells is drawn from its seed.
import type { AtuacaoCs2, JogadorLeetify, PartidaLeetify } from '#comum/cs2/leetify.ts'
import { type Partida, sorteio, totaisDe } from '../../jogos/cs2/partida.ts'
import type { Banco } from '../banco.ts'
import { type ContaLeetify, criarJogos } from '../jogos/registros.ts'
import { criarPessoas } from '../pessoas.ts'
import { relogio } from '../relogio.ts'

// biome-ignore format: a row of names
const ESTRANHOS = ['fallenzinho', 'Pé de Pano', 'k1ng', 'rush B não para', 'Tia do Zap', 'n0va', 'Capivara', 'xX_dedé_Xx', 'Sr. Smoke', 'boltz da shopee']
/**
 * The seed's remainder by the length picks one, so the repeated name comes up for two remainders
 * out of four.
 */
const FONTES = ['premier', 'premier', 'faceit', 'matchmaking']

/** Links a Steam account that Leetify knows. */
export function vincularSteam(banco: Banco, conta: string, leetify?: ContaLeetify): void {
  const jogos = criarJogos(banco)
  const antes = jogos.ler(conta)
  // A name that is already linked wins over the account's own, so linking again does not rename
  // the Steam account.
  const steamName = antes.steamName ?? criarPessoas(banco).nome(conta)
  // Without a leetify argument the earlier record stays. The empty object matters: the profile
  // route takes a present record, even an empty one, as an account that Leetify knows.
  jogos.guardar(conta, { steamName, leetify: leetify ?? antes.leetify ?? {} })
}

/**
 * Twenty kills and ten deaths give 11 / 210, about 0.052. The result is negative once deaths
 * exceed kills by more than one.
 */
const notaDe = (abates: number, mortes: number) => (abates - mortes + 1) / 210

/**
 * Kills, deaths and rounds come from totaisDe, and the rest is drawn. Each call of entre or vezes
 * takes the next number of the seed's sequence, so adding, removing or moving one changes the
 * values drawn after it for the same match.
 */
function atuacaoEm({ semente, rounds }: Partida) {
  const sortear = sorteio(semente)
  const entre = (de: number, ate: number) => de + sortear() * (ate - de)
  const vezes = (de: number, ate: number) => Math.round(entre(de, ate))
  const { abates, mortes, assistencias, mvps, meu, deles } = totaisDe(rounds)
  const com = (quantos: number) => rounds.filter((round) => round.abates === quantos).length
  // Damage is estimated from the totals: 20 kills and 4 assists make 1760 + 180 = 1940, which over
  // 20 rounds is a dpr of 97.
  const [dano, nota] = [abates * 88 + assistencias * 45, notaDe(abates, mortes)]
  // Drawn ahead of the object because each is used twice, as a count and as a share. The upper
  // ends stay below the fixed attempts, 4 of 6 and 5 of 7, so no share reaches 1.
  const [trocou, trocado] = [vezes(1, 4), vezes(1, 5)]
  return {
    leetify_rating: nota,
    ct_leetify_rating: nota + entre(0, 0.02),
    t_leetify_rating: nota - entre(0, 0.02),
    total_kills: abates,
    total_deaths: mortes,
    total_assists: assistencias,
    kd_ratio: abates / (mortes || 1),
    dpr: dano / rounds.length,
    total_damage: dano,
    rounds_survived: rounds.length - mortes,
    rounds_count: rounds.length,
    rounds_survived_percentage: 1 - mortes / rounds.length,
    mvps,
    multi2k: com(2),
    multi3k: com(3),
    multi4k: com(4),
    multi5k: com(5),
    preaim: entre(7, 12),
    reaction_time: entre(0.5, 0.7),
    accuracy_head: entre(0.2, 0.42),
    accuracy_enemy_spotted: entre(0.28, 0.42),
    spray_accuracy: entre(0.3, 0.48),
    counter_strafing_shots_good_ratio: entre(0.7, 0.88),
    trade_kills_succeed: trocou,
    trade_kill_attempts: 6,
    trade_kills_success_percentage: trocou / 6,
    traded_deaths_succeed: trocado,
    traded_death_attempts: 7,
    traded_deaths_success_percentage: trocado / 7,
    trade_kill_opportunities_per_round: entre(0.2, 0.6),
    rounds_won: meu,
    rounds_lost: deles,
    flashbang_thrown: vezes(8, 16),
    flashbang_hit_foe: vezes(4, 10),
    flashbang_hit_foe_avg_duration: entre(2, 3.4),
    flashbang_leading_to_kill: vezes(0, 3),
    flashbang_hit_friend: vezes(1, 5),
    flash_assist: vezes(0, 2),
    he_foes_damage_avg: entre(5, 14),
    he_friends_damage_avg: entre(0, 1),
    utility_on_death_avg: entre(120, 340),
    he_thrown: vezes(3, 9),
    molotov_thrown: vezes(2, 8),
    smoke_thrown: vezes(5, 12),
  } satisfies AtuacaoCs2
}

interface Opcoes {
  /** When it ended, in ms since the epoch. */
  fim?: number
  /** Accounts that played in the user's team. */
  colegas?: string[]
  /**
   * Applied last, over the finished match. A fim given here changes only the stored JSON, not the
   * column that orders the matches.
   */
  mudancas?: Partial<PartidaLeetify>
}

export function guardarPartida(banco: Banco, conta: string, jogada: Partida, opcoes: Opcoes = {}): void {
  const { fim = relogio.agora(), colegas = [], mudancas } = opcoes
  // The next seed gives the other players a sequence apart from the one that atuacaoEm draws from.
  const sortear = sorteio(jogada.semente + 1)
  const [cru, totais] = [atuacaoEm(jogada), totaisDe(jogada.rounds)]
  const { meu, deles, abates, mortes, assistencias, cabecas } = totais
  const minha = { eu: true, abates, mortes, assistencias, adr: cru.dpr, hs: Math.round((100 * cabecas) / abates) }
  // The user comes first, then the teammates, and the index is the place at the table below.
  // Places 0 to 4 are the user's team, so it has room for four teammates.
  const membros = [conta, ...colegas].map(criarPessoas(banco).nome)
  const jogadores = ESTRANHOS.map((estranho, lugar): JogadorLeetify => {
    // Place 0 draws its three numbers as well, though it shows the user's own line.
    const [k = 0, m = 0, a = 0] = [16, 10, 6].map((ate) => Math.round(sortear() * ate))
    // With k = 10 and m = 4 this is 17 kills, 14 deaths, an adr of 81 and an hs of 40.
    const outra = { abates: 7 + k, mortes: 10 + m, assistencias: 1 + a, adr: 48 + k * 3.3, hs: 28 + 3 * m }
    const [linha, nome] = [lugar ? outra : minha, membros[lugar]]
    // The id depends on the place alone, so a player in the same place has the same steam64 in
    // every match, and the career can count them as a recurring teammate. Only an account gets
    // murel.
    return {
      steam64: `7656119800000${1733 + 811 * lugar}`,
      nome: nome ?? estranho,
      murel: nome ? { nome } : undefined,
      ...linha,
      nota: notaDe(linha.abates, linha.mortes),
    }
  })
  // The slice is a copy, so sorting one team by kills leaves the places in jogadores alone.
  const time = (desde: number) => jogadores.slice(desde, desde + 5).sort((a, b) => b.abates - a.abates)
  // The sign of the score difference, moved up by one, picks the result: 13 to 7 gives index 2,
  // 'vitoria', and a level score gives index 1, 'empate'.
  const partida: PartidaLeetify = {
    id: crypto.randomUUID(),
    resultado: ['derrota', 'empate', 'vitoria'][Math.sign(meu - deles) + 1],
    placar: { meu, deles },
    mapa: jogada.mapa,
    fonte: FONTES[jogada.semente % FONTES.length],
    fim: new Date(fim).toISOString(),
    meuLado: jogada.rounds[0]?.lado === 'T' ? 'TR' : 'CT',
    meuTime: time(0),
    outroTime: time(5),
    eu: { cru },
    ...mudancas,
  }
  banco.fazer('INSERT INTO partidaCs2 VALUES (?, ?, ?)', conta, fim, JSON.stringify(partida))
}

/** Newest first. */
export const partidasDe = (banco: Banco, conta: string): PartidaLeetify[] =>
  banco
    .todos<{ dados: string }>('SELECT dados FROM partidaCs2 WHERE conta = ? ORDER BY fim DESC', conta)
    .map(({ dados }) => JSON.parse(dados))
