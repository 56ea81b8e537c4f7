// The running game's own API on port 2999.
import { Hono } from 'hono'
import { semTag } from '#comum/lol/partida.ts'
import { POSICAO_DA_ROTA } from '#comum/lol/rotas.ts'
import { campeaoDe } from '../../fora/lol/campeoes.ts'
import type { Lance, PartidaJogada } from '../../servico/lol/riot.ts'
import { MEU_LUGAR, situacaoDe } from './partida.ts'
import { servirComTls } from './tls.ts'

/**
 * Fixed, unlike the client's port, so two matches can't be open on one machine at once.
 */
const PORTA = 2999
/**
 * Picked by the time of the kill, in steps of six minutes: 360 seconds gives index 1, Water, and
 * 720 gives index 2, Earth.
 */
const DRAGOES = ['Fire', 'Water', 'Earth', 'Hextech']
/**
 * The record type demands a name for every kind of event, so a new kind doesn't compile until it
 * has one here.
 */
const EVENTOS: Record<Lance['tipo'], string> = {
  abate: 'ChampionKill',
  dragao: 'DragonKill',
  vastilarva: 'HordeKill',
  arauto: 'HeraldKill',
  barao: 'BaronKill',
  torre: 'TurretKilled',
  inibidor: 'InhibKilled',
}

/**
 * Answers the whole list up to `tempo` on every request. The events of a match are sorted by time,
 * so the list only grows at its end and an event keeps its `EventID` from one request to the next.
 */
function eventosAte({ lances, jogadores }: PartidaJogada, tempo: number) {
  const nome = (lugar: number) => semTag(jogadores[lugar]?.riotId)
  const passados = lances.filter(({ em }) => em <= tempo)
  const eventos = passados.map(({ em, tipo, quem, vitima, ajudas = [] }, i) => {
    // The structure that falls belongs to the other side: a blue killer brings down a `T200` tower
    // or a `TChaos` inhibitor. The second at the end of the name tells structures of one side
    // apart.
    const nosso = jogadores[quem]?.time === 'ORDER'
    return {
      EventID: i + 1,
      EventName: EVENTOS[tipo],
      EventTime: em + 0.37,
      KillerName: nome(quem),
      Assisters: ajudas.map(nome),
      ...(vitima !== undefined && { VictimName: nome(vitima) }),
      ...(tipo === 'dragao' && { DragonType: DRAGOES[Math.floor(em / 360) % 4], Stolen: 'False' }),
      ...(tipo === 'torre' && { TurretKilled: `Turret_${nosso ? 'T200' : 'T100'}_L2_P3_${em}` }),
      ...(tipo === 'inibidor' && { InhibKilled: `Inhib_${nosso ? 'TChaos' : 'TOrder'}_L1_P1_${em}` }),
    }
  })
  // Id 0 is taken here, which is why the others start at 1.
  return [{ EventID: 0, EventName: 'GameStart', EventTime: 0.03 }, ...eventos]
}

/** `/liveclientdata/allgamedata` at one second of a match. */
export function dadosDoJogo(partida: PartidaJogada, tempo: number) {
  // The order of the spreads matters: the players of a match already carry their final figures,
  // and those at `tempo` must overwrite them.
  const agora = partida.jogadores.map((jogador, lugar) => ({
    ...jogador,
    ...situacaoDe(partida, jogador, lugar, tempo),
  }))
  // The defaults cover an empty seat, which the type allows for; the active player is then a
  // nameless one at level 1.
  const { riotId = '', nivel = 1, sobra = 0, itens = [] } = agora[MEU_LUGAR] ?? {}
  // The penetration percentages run backwards: 1 is none, and item 3135 lowers the magic one to
  // 0.6. Gold gets a fraction, as does the game time below, so readers can't count on whole
  // numbers.
  return {
    activePlayer: {
      riotId,
      summonerName: riotId,
      level: nivel,
      currentGold: sobra + 0.4,
      championStats: {
        armor: 21 + nivel * 4.2,
        magicResist: 30 + nivel * 1.3,
        maxHealth: 590 + nivel * 96,
        attackDamage: 53 + nivel * 3,
        abilityPower: itens.length * 45,
        physicalLethality: 0,
        armorPenetrationPercent: 1,
        magicPenetrationFlat: itens.includes(3020) ? 12 : 0,
        magicPenetrationPercent: itens.includes(3135) ? 0.6 : 1,
        moveSpeed: 375,
      },
    },
    allPlayers: agora.map((jogador) => ({
      riotId: jogador.riotId,
      summonerName: jogador.riotId,
      championName: campeaoDe(jogador.campeaoId).nome,
      rawChampionName: `game_character_displayname_${campeaoDe(jogador.campeaoId).alias}`,
      team: jogador.time,
      position: POSICAO_DA_ROTA[jogador.rota],
      level: jogador.nivel,
      isBot: false,
      isDead: jogador.voltaEm > 0,
      respawnTimer: jogador.voltaEm,
      items: jogador.itens.map((itemID, slot) => ({ itemID, slot, count: 1 })),
      scores: {
        kills: jogador.abates,
        deaths: jogador.mortes,
        assists: jogador.assistencias,
        creepScore: jogador.cs,
        wardScore: jogador.visao,
      },
    })),
    events: { Events: eventosAte(partida, tempo) },
    gameData: { gameMode: 'CLASSIC', gameTime: tempo + 0.21, mapName: 'Map11', mapNumber: 11, mapTerrain: 'Default' },
  }
}

/**
 * `tempo` is asked on each request, so the match advances with the caller's clock and nothing here
 * keeps time.
 */
export const abrirJogo = (partida: PartidaJogada, tempo: () => number) =>
  servirComTls(
    new Hono().get('/liveclientdata/allgamedata', (c) => c.json(dadosDoJogo(partida, tempo()))),
    PORTA,
  )
