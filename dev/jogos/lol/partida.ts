// A whole match, decided beforehand by a seed, and where everybody stands at any second of it.
import { ROTAS } from '#comum/lol/rotas.ts'
import { CAMPEOES, campeaoDe } from '../../fora/lol/campeoes.ts'
import { precoDe } from '../../fora/lol/itens.ts'
import { receitaDe } from '../../servico/lol/patch.ts'
import type { Escalado, Lance, PartidaJogada } from '../../servico/lol/riot.ts'

/** The user is the blue side's mid. */
export const MEU_LUGAR = 2

/**
 * Nine names for ten seats: `escalar` inserts the user among them.
 */
const OUTROS = [
  'Tijolo',
  'Capivara',
  'Pão de Queijo',
  'Farol',
  'Machadão',
  'Rei do Mato',
  'Lua Cheia',
  'Vazia',
  'Solzinha',
]
const CS_POR_MINUTO = { top: 7, jungle: 5.6, mid: 7.4, adc: 8, support: 1.2 }
const SENTINELA = 3340
/**
 * Only the minute and the kind are fixed; side and player are drawn. All fall before minute 25,
 * the shortest default length, but a shorter `duracaoS` drops the later ones.
 */
const OBJETIVOS: [minuto: number, Lance['tipo']][] = [
  [6, 'dragao'],
  [7, 'vastilarva'],
  [7.2, 'vastilarva'],
  [12, 'dragao'],
  [13, 'torre'],
  [15, 'arauto'],
  [16, 'torre'],
  [17, 'torre'],
  [18, 'dragao'],
  [21, 'torre'],
  [23, 'barao'],
  [24, 'inibidor'],
]

export interface Encomenda {
  riotId: string
  /** The same seed plays the same match; 0 is Ahri against Syndra. */
  semente?: number
  /** Somebody who plays with the user. */
  dupla?: string | undefined
  /**
   * In milliseconds, now by default. The match's id is this in whole seconds, so two matches need
   * different seconds to have different ids.
   */
  inicio?: number
  duracaoS?: number
}

/**
 * Each number comes from the one before, so a seed always gives the same series. The product stays
 * far below 2^53, which keeps the arithmetic exact. Seed 0 begins with about 0.354.
 */
function criarSorte(semente: number) {
  let estado = semente * 7919 + 104_729
  return () => {
    estado = (estado * 48_271) % 2_147_483_647
    return estado / 2_147_483_647
  }
}

function escalar({ riotId, semente = 0, dupla }: Encomenda): Escalado[] {
  const nomes = OUTROS.map((nome) => `${nome}#BR1`).toSpliced(MEU_LUGAR, 0, riotId)
  // Seat 3 is on the user's side, next in the order of lanes; the name that stood there drops out.
  if (dupla) nomes[MEU_LUGAR + 1] = dupla
  return (['ORDER', 'CHAOS'] as const).flatMap((time, lado) =>
    ROTAS.map((rota, i) => {
      const daRota = CAMPEOES.filter((campeao) => campeao.rota === rota)
      // People stay with one champion most of the time.
      const variacao = (semente + i) % 3 === 0 && semente ? semente : 0
      // Adding `lado` gives the two sides neighbouring champions, never the same one. For mid,
      // seed 0 takes the first and second of the lane, seed 1 the second and third. The remainder
      // counts on four champions per lane.
      return { time, rota, riotId: nomes[lado * 5 + i] ?? '', campeaoId: daRota[(variacao + lado) % 4]?.id ?? 0 }
    }),
  )
}

/**
 * Every draw comes from one series, so adding, removing or reordering a call to `sorte` changes
 * all that follows it, for every seed.
 */
function sortearLances(sorte: () => number, duracaoS: number, vencedor: number): Lance[] {
  const alguem = (lado: number) => lado * 5 + Math.floor(sorte() * 5)
  const umLado = () => (sorte() < 0.62 ? vencedor : 1 - vencedor)
  const lances = OBJETIVOS.map(([minuto, tipo]): Lance => ({ em: minuto * 60, tipo, quem: alguem(umLado()) }))
  // Kills start at 190 seconds and come 12 to 61 seconds apart.
  for (let em = 190; em < duracaoS; em += 12 + Math.floor(sorte() * 50)) {
    const lado = umLado()
    const quem = alguem(lado)
    // Three draws, without repeats and without the killer, leave from none to three helpers.
    const ajudas = [...new Set([alguem(lado), alguem(lado), alguem(lado)])].filter((outro) => outro !== quem)
    lances.push({ em, tipo: 'abate', quem, vitima: alguem(1 - lado), ajudas })
  }
  // Objectives were added before kills, so sorting is needed: event ids and the search for the
  // last death both rely on time order.
  return lances.filter(({ em }) => em < duracaoS).sort((a, b) => a.em - b.em)
}

/**
 * Works everything out from the start of the match up to `tempo`, and keeps nothing. The live
 * game, the final result and the minute by minute history therefore agree.
 */
export function situacaoDe(
  { id, lances }: Pick<PartidaJogada, 'id' | 'lances'>,
  jogador: Escalado,
  lugar: number,
  tempo: number,
) {
  const abates = lances.filter(({ tipo, em }) => tipo === 'abate' && em <= tempo)
  const mortes = abates.filter(({ vitima }) => vitima === lugar)
  const placar = {
    abates: abates.filter(({ quem }) => quem === lugar).length,
    mortes: mortes.length,
    assistencias: abates.filter(({ ajudas }) => ajudas?.includes(lugar)).length,
  }
  const minutos = tempo / 60
  // A steady factor for each seat in a match, from 0.85 to about 1.15.
  const jeito = 0.85 + ((id + lugar * 7) % 11) / 33
  const cs = Math.floor(Math.max(0, minutos - 1.5) * CS_POR_MINUTO[jogador.rota] * jeito)
  // A mid at minute 10 with `jeito` 0.85 and no kills or assists has 53 cs, so 500 + 1600 + 1113 =
  // 3213 gold.
  const ouro = Math.round(500 + minutos * 160 + cs * 21 + placar.abates * 300 + placar.assistencias * 110)
  const xp = Math.round(minutos * 380 + cs * 14 + placar.abates * 150)

  const { inicio, botas, nucleo, finais } = receitaDe(campeaoDe(jogador.campeaoId), jogador.rota)
  const itens: number[] = []
  let sobra = ouro
  // Buys in the order of the recipe and stops at the first item it can't pay for, even if a later
  // one is cheaper. Six at most, as the ward is added afterwards.
  for (const item of [inicio, botas, ...nucleo, ...finais].slice(0, 6)) {
    if (precoDe(item) > sobra) break
    sobra -= precoDe(item)
    itens.push(item)
  }
  // The wait grows with the time of death: whoever dies at 900 is out for 8 + 20 = 28 seconds, and
  // at 910 has 18 left.
  const ultimaMorte = mortes.at(-1)?.em
  return {
    ...{ ...placar, cs, ouro, xp, sobra },
    itens: [...itens, SENTINELA],
    nivel: Math.min(18, 1 + Math.floor(Math.sqrt(xp / 58))),
    dano: Math.round(minutos * 480 * jeito + placar.abates * 1400),
    visao: Math.round(minutos * jeito * (jogador.rota === 'support' ? 2 : 0.8)),
    voltaEm: ultimaMorte ? Math.max(0, ultimaMorte + 8 + ultimaMorte / 45 - tempo) : 0,
  }
}

export function inventarPartida(encomenda: Encomenda): PartidaJogada {
  const { semente = 0, inicio = Date.now() } = encomenda
  const sorte = criarSorte(semente)
  // The default draws from the series and a given length doesn't, so passing `duracaoS` also
  // changes the events that the same seed produces. Seed 0 lasts 1677 seconds.
  const { duracaoS = 25 * 60 + Math.floor(sorte() * 500) } = encomenda
  // Seeds 2, 5, 8 and so on are defeats. As a number it is also the winning side: 0 for blue, 1
  // for red.
  const perdemos = semente % 3 === 2
  const jogo = { id: Math.floor(inicio / 1000), lances: sortearLances(sorte, duracaoS, Number(perdemos)) }
  // The history has one entry per full minute, counting minute 0: 1677 seconds give 28 entries,
  // the last for minute 27.
  const jogadores = escalar(encomenda).map((jogador, lugar) => ({
    ...jogador,
    ...situacaoDe(jogo, jogador, lugar, duracaoS),
    minutos: Array.from({ length: duracaoS / 60 + 1 }, (_, minuto) => {
      const { ouro, cs, xp } = situacaoDe(jogo, jogador, lugar, minuto * 60)
      return { ouro, cs, xp }
    }),
  }))
  return { ...jogo, inicio, duracaoS, jogadores, fila: 'Ranqueada Solo/Duo', vencedor: perdemos ? 'CHAOS' : 'ORDER' }
}
