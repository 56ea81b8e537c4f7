// From the game's posts to the live match: each state is built of a post and the state before it.
import { type Como, type EstadoCs2, type JogadorCs2, type Lado, nomeDoMapa, type RoundCs2 } from '#comum/cs2/aoVivo.ts'
import { type JogadorDoPost, type MapaDoPost, type PostCs2, postCs2 } from '#comum/cs2/post.ts'
import { ehRegistro } from '#comum/json.ts'
import { limpar } from '#comum/limpeza.ts'
import { acumularResumo, entreRounds, verResumo } from './resumo.ts'

const LADO = new Map<string | undefined, Lado>([
  ['CT', 'CT'],
  ['T', 'TR'],
])

const COMO: [palavra: string, como: Como][] = [
  ['elimination', 'eliminação'],
  ['bomb', 'bomba'],
  ['defuse', 'desarme'],
  ['time', 'tempo'],
  ['hostage', 'reféns'],
]

const OUTRO: Record<Lado, Lado> = { CT: 'TR', TR: 'CT' }
/** The rounds of a half, by the game's name of the mode. In any other, what wasn't seen goes by the side held now. */
const METADE = new Map<string | undefined, number>([
  ['competitive', 12],
  ['scrimcomp2v2', 8],
])

/** The side that the user held in a round. One that wasn't seen goes by one that was: the sides change at half-time. */
function ladoEm(round: number, agora: Lado | null, lados: EstadoCs2['lados'], map: MapaDoPost | undefined) {
  const metade = METADE.get(map?.mode)
  if (lados[round] || !metade || round > 2 * metade) return lados[round] ?? agora
  const [visto, lado] = Object.entries(lados).find(([numero]) => Number(numero) <= 2 * metade) ?? [
    ultimoDecidido(map),
    agora,
  ]
  return lado && Number(visto) > metade !== round > metade ? OUTRO[lado] : lado
}

export function historicoDeRounds(
  vitorias: MapaDoPost['round_wins'],
  meuLado: Lado | null,
  meuLadoEm: (round: number) => Lado | null = () => meuLado,
): RoundCs2[] {
  return Object.entries(vitorias ?? {})
    .filter(([numero]) => /^\d+$/.test(numero))
    .map(([numero, fim = '']) => {
      const round = Number(numero)
      const lado = LADO.get(fim.match(/^(ct|t)_/)?.[1]?.toUpperCase()) ?? null
      const meu = meuLadoEm(round)
      const como = COMO.find(([palavra]) => fim.includes(palavra))?.[1] ?? null
      return { round, lado, meu: lado && meu ? lado === meu : null, como }
    })
    .sort((a, b) => a.round - b.round)
}

export function arma(armas: JogadorDoPost['weapons']): JogadorCs2['arma'] {
  const naMao = Object.values(armas ?? {}).find((uma) => uma?.state === 'active')
  if (!naMao) return null
  return { nome: naMao.name?.replace(/^weapon_/, '') ?? '', tipo: naMao.type ?? null, balas: naMao.ammo_clip ?? null }
}

const lerJogador = ({ name, state, weapons, match_stats: totais }: JogadorDoPost): JogadorCs2 => ({
  nome: name ?? null,
  vida: state?.health ?? null,
  colete: state?.armor ?? 0,
  capacete: state?.helmet ?? false,
  dinheiro: state?.money ?? null,
  equipado: state?.equip_value ?? null,
  cego: state?.flashed ?? 0,
  queimando: state?.burning ?? 0,
  abatesNoRound: state?.round_kills ?? 0,
  cabecaNoRound: state?.round_killhs ?? 0,
  danoNoRound: state?.round_totaldmg ?? null,
  arma: arma(weapons),
  abates: totais?.kills ?? 0,
  assistencias: totais?.assists ?? 0,
  mortes: totais?.deaths ?? 0,
  mvps: totais?.mvps ?? 0,
  pontos: totais?.score ?? 0,
  vivo: (state?.health ?? 0) > 0,
})

const lerJogo = ({ name = '', mode, phase, round = 0, team_ct, team_t }: MapaDoPost): EstadoCs2['jogo'] => ({
  mapa: nomeDoMapa(name),
  modo: mode ?? null,
  fase: phase ?? null,
  round: phase === 'live' ? round + 1 : round,
  ct: team_ct?.score ?? null,
  tr: team_t?.score ?? null,
})

function lerPlacar(jogo: EstadoCs2['jogo'], meuLado: Lado | null): EstadoCs2['placar'] {
  if (!jogo || !meuLado) return { meu: null, deles: null, meuLado }
  const { ct, tr } = jogo
  return meuLado === 'CT' ? { meu: ct, deles: tr, meuLado } : { meu: tr, deles: ct, meuLado }
}

/** The menu's player is only a name. */
const ehDoMenu = ({ map, player }: PostCs2) => !map && player !== undefined && !player.state

/** Whether a post goes on with this match. In the menu one that has ended still stands; one that was left doesn't. */
function continua(post: PostCs2, antes: MapaDoPost): boolean {
  const acabou = antes.phase === 'gameover'
  if (!post.map) return acabou || !ehDoMenu(post)
  const { name, phase, round = 0 } = post.map
  return name === antes.name && round >= (antes.round ?? 0) && (!acabou || phase === 'gameover')
}

function juntarSecoes(post: PostCs2, antes: PostCs2): PostCs2 {
  return {
    map: post.map ?? antes.map,
    // The menu's would read as dead with no kills beside the match that just ended.
    player: ehDoMenu(post) ? (antes.player ?? post.player) : (post.player ?? antes.player),
    round: post.round ?? antes.round,
    provider: post.provider?.steamid ? post.provider : antes.provider,
    phase_countdowns: post.phase_countdowns ?? antes.phase_countdowns,
    bomb: post.bomb ?? antes.bomb,
  }
}

/** The latest round's number in the game's own history, 0 while that is empty. */
const ultimoDecidido = (map: MapaDoPost | undefined) => historicoDeRounds(map?.round_wins, null).at(-1)?.round ?? 0

/** Overtime may count its rounds from 1 again: then only the latest side stands, that of the round just played. */
function ladosDeAntes(anterior: EstadoCs2 | null, map: MapaDoPost | undefined): EstadoCs2['lados'] {
  const lados = anterior?.lados ?? {}
  const [visto, lado] = Object.entries(lados).at(-1) ?? []
  const ultimo = ultimoDecidido(map)
  return lado && ultimo && ultimo + 1 < Number(visto) ? { [ultimo]: lado } : { ...lados }
}

export function montarEstado(post: PostCs2, anterior: EstadoCs2 | null): Omit<EstadoCs2, 'acumulado' | 'resumo'> {
  const bruto = juntarSecoes(post, anterior?.bruto ?? {})
  const { map, player, round, provider } = bruto
  const mostrado = player && (!provider?.steamid || player.steamid === provider.steamid) ? player : undefined
  const jogo = map ? lerJogo(map) : null

  const lados = ladosDeAntes(anterior, map)
  const ladoMostrado = LADO.get(mostrado?.team)
  if (map && ladoMostrado && !entreRounds(map, round?.phase))
    lados[(ultimoDecidido(map) || (map.round ?? 0)) + 1] = ladoMostrado
  // Somebody who watches a teammate still has their side.
  const meuLado = ladoMostrado ?? Object.values(lados).at(-1) ?? null

  const euVisto = mostrado ? lerJogador(mostrado) : (anterior?.euVisto ?? null)
  // Only a map has somebody to watch: a match may end on a teammate, and the menu goes on from there.
  const observando = !mostrado && post.map ? (player?.name ?? null) : null

  return {
    em: Date.now(),
    aoVivo: true,
    bruto,
    jogo,
    placar: lerPlacar(jogo, meuLado),
    round: round ? { fase: round.phase ?? null, bomba: round.bomb ?? null, venceu: round.win_team ?? null } : null,
    rounds: historicoDeRounds(map?.round_wins, meuLado, (round) => ladoEm(round, meuLado, lados, map)),
    lados,
    relogio: bruto.phase_countdowns ?? null,
    bomba: bruto.bomb ?? null,
    eu: mostrado || !post.map ? euVisto : null,
    euVisto,
    observando,
  }
}

/** A field of the wrong type counts as missing; what is no record at all changes nothing. */
export function lerEstado(post: unknown, anterior: EstadoCs2 | null = null): EstadoCs2 | null {
  const limpo = ehRegistro(post) && limpar(postCs2, post)
  if (!limpo) return anterior
  const antes = anterior?.bruto.map && !continua(limpo, anterior.bruto.map) ? null : anterior
  const estado = montarEstado(limpo, antes)
  const acumulado = acumularResumo(antes?.acumulado, estado.bruto.map, estado.eu, estado.relogio, estado.round?.fase)
  return { ...estado, acumulado, resumo: verResumo(acumulado) }
}
