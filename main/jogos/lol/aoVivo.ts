// The running match, as the game itself serves it.
import type { EventoLol, JogadorAoVivo, Lado, PartidaLolAoVivo } from '#comum/lol/partida.ts'
import { nomeDaPosicao } from '#comum/lol/rotas.ts'
import { pedirLocal } from '../local.ts'

const PORTA = 2999
const PRAZO_MS = 4000

type Numeros = Partial<Record<string, number>>

interface JogadorCru {
  riotId?: string
  riotIdGameName?: string
  riotIdTagLine?: string
  summonerName?: string
  championName?: string
  rawChampionName?: string
  team?: string
  position?: string
  level?: number
  isDead?: boolean
  respawnTimer?: number
  scores?: Numeros
  items?: { itemID?: number }[]
}

type EventoCru = { EventName?: string; EventTime?: number } & Partial<
  Record<'KillerName' | 'Acer' | 'DragonType' | 'TurretKilled' | 'InhibKilled', string>
>

export interface JogoCru {
  /** Holds only an error while the user watches somebody else's game. */
  activePlayer?: {
    riotId?: string
    summonerName?: string
    currentGold?: number
    level?: number
    championStats?: Numeros
  }
  allPlayers?: JogadorCru[]
  events?: { Events?: EventoCru[] }
  gameData?: { gameTime?: number; gameMode?: string; mapNumber?: number }
}

const inteiro = (valor: number | undefined) => Math.round(valor ?? 0)
/**
 * Whatever isn't CHAOS counts as ORDER, a player who wasn't found included.
 */
const ladoDe = (jogador: JogadorCru | undefined): Lado => (jogador?.team === 'CHAOS' ? 'CHAOS' : 'ORDER')

/**
 * An empty string falls through to the next source like a missing one. A game name "Ana" without a
 * tag line gives "Ana#". The last resort is null, never undefined, which `jogadorDe` relies on:
 * with `meuNome` undefined, nobody is taken for the user.
 */
const riotIdDe = ({ riotId, riotIdGameName, riotIdTagLine = '', summonerName }: JogadorCru) =>
  riotId || (riotIdGameName && `${riotIdGameName}#${riotIdTagLine}`) || summonerName || null

/**
 * Every missing number becomes 0, and item slots with no id or with id 0 are dropped. `aliado`
 * compares the raw team with `meuTime`, so a player without a team is nobody's ally, although
 * `time` says ORDER.
 */
function jogadorDe(cru: JogadorCru, meuNome: string | undefined, meuTime: Lado): JogadorAoVivo {
  const { scores = {}, items = [], position } = cru
  const riotId = riotIdDe(cru)
  return {
    riotId,
    campeao: cru.championName ?? '',
    chave: cru.rawChampionName?.replace(/^game_character_displayname_/, '') || null,
    time: ladoDe(cru),
    rota: nomeDaPosicao(position),
    // A mode without lanes may put everybody in the same one, "NONE".
    posicaoCrua: (position !== 'NONE' && position) || null,
    nivel: cru.level ?? 0,
    morto: Boolean(cru.isDead),
    voltaEm: inteiro(cru.respawnTimer),
    abates: scores['kills'] ?? 0,
    mortes: scores['deaths'] ?? 0,
    assistencias: scores['assists'] ?? 0,
    cs: scores['creepScore'] ?? 0,
    visao: scores['wardScore'] ?? 0,
    itens: items.flatMap(({ itemID }) => itemID || []),
    aliado: cru.team === meuTime,
    eu: riotId === meuNome,
  }
}

function meusNumeros({ currentGold, level, championStats: atributos = {} }: NonNullable<JogoCru['activePlayer']>) {
  // The game gives the share of the target's resistance that remains.
  const porCento = (resta = 1) => Math.round(100 * resta - 100)
  // The two percentages come out as the change in resistance: a remaining share of 0.7 gives -30,
  // and a missing one counts as 1 and gives 0. `nivel` alone stays null when unknown.
  return {
    ouro: inteiro(currentGold),
    nivel: level ?? null,
    armadura: inteiro(atributos['armor']),
    resistenciaMagica: inteiro(atributos['magicResist']),
    vidaMax: inteiro(atributos['maxHealth']),
    danoDeAtaque: inteiro(atributos['attackDamage']),
    poderDeHabilidade: inteiro(atributos['abilityPower']),
    penetracaoArmadura: inteiro(atributos['physicalLethality']),
    penetracaoArmaduraPct: porCento(atributos['armorPenetrationPercent']),
    penetracaoMagica: inteiro(atributos['magicPenetrationFlat']),
    penetracaoMagicaPct: porCento(atributos['magicPenetrationPercent']),
  }
}

/**
 * A fallen turret fills both `tipo` and `alvo`, an inhibitor only `alvo`. `Acer` counts only when
 * no killer is named.
 */
const eventoDe = (cru: EventoCru): EventoLol => ({
  nome: cru.EventName ?? '',
  em: inteiro(cru.EventTime),
  quem: cru.KillerName || cru.Acer || null,
  tipo: cru.DragonType || cru.TurretKilled || null,
  alvo: cru.TurretKilled || cru.InhibKilled || null,
})

export function montarPartida({
  allPlayers: todos,
  activePlayer: ativo = {},
  gameData,
  events,
}: JogoCru): PartidaLolAoVivo | null {
  // Without players there is no match to show, whatever else the answer holds.
  if (!Array.isArray(todos) || !todos.length) return null
  const meuNome = ativo.riotId || ativo.summonerName || undefined
  // The full Riot ID is tried first, then the bare summoner name, which must not be empty or two
  // blanks would match. A spectator has neither, so the side falls to ORDER.
  const meuTime = ladoDe(
    todos.find((jogador) => riotIdDe(jogador) === meuNome) ??
      todos.find(({ summonerName }) => summonerName && summonerName === ativo.summonerName),
  )
  // Sides and champions name the match. Sorting keeps the id the same when the game lists its
  // players in another order: ORDER:Ahri and CHAOS:Zed give "CHAOS:Zed|ORDER:Ahri" either way.
  return {
    id: todos
      .map(({ team, championName }) => `${team}:${championName}`)
      .sort()
      .join('|'),
    tempo: inteiro(gameData?.gameTime),
    modo: gameData?.gameMode ?? null,
    mapa: gameData?.mapNumber ?? null,
    jogadores: todos.map((jogador) => jogadorDe(jogador, meuNome, meuTime)),
    meuTime,
    eu: meusNumeros(ativo),
    eventos: (events?.Events ?? []).map(eventoDe),
  }
}

export async function partidaAoVivo(): Promise<PartidaLolAoVivo | null> {
  const caminho = '/liveclientdata/allgamedata'
  const { status, dados } = await pedirLocal<JogoCru>({ porta: PORTA, caminho, prazoMs: PRAZO_MS })
  // `pedirLocal` never fails but answers status 0 when nobody listens, so a closed game ends here
  // as null too.
  return status === 200 && dados ? montarPartida(dados) : null
}
