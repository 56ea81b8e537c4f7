// The players whom the outside sites know. Anybody else is unknown there.
import type { RegistrosDeJogo } from '../jogos/registros.ts'

/**
 * The fixed numbers agree with each other: 66 wins in 66 + 54 = 120 games are 55 percent. Keep
 * `taxa` in step when changing them.
 */
const soloq = (tier: string, divisao: string, pontos: number) => ({
  soloq: { tier, divisao, pontos, vitorias: 66, derrotas: 54, taxa: 55 },
})

export const NA_RIOT: ({ riotId: string } & Pick<RegistrosDeJogo, 'elo' | 'valorant'>)[] = [
  {
    riotId: 'ana#BR1',
    elo: soloq('EMERALD', 'II', 61),
    valorant: { tier: 'PLATINUM', divisao: 2, rr: 47, nivel: 132, pico: { tier: 'DIAMOND', divisao: 1 } },
  },
  { riotId: 'Relampago#TOP', elo: soloq('GOLD', 'I', 12), valorant: { tier: 'IMMORTAL', divisao: 1, rr: 88 } },
  { riotId: 'Novato#0001', elo: { semRanqueada: true }, valorant: { nivel: 7 } },
]

/**
 * The order matters: the first entry also stands for accounts that have a Steam name and no id.
 * The later entries leave out fields on purpose of lookup, so code that reads them must cope with
 * a missing `elo`, `apelido`, `faceit` or `gc`.
 */
export const NA_STEAM: ({ steamId: string; steamName: string } & Pick<RegistrosDeJogo, 'faceit' | 'gc'>)[] = [
  {
    steamId: '76561198000000001',
    steamName: 'ana_clutch',
    faceit: { apelido: 'ana_clutch', nivel: 8, elo: 1612 },
    gc: { id: 1001, apelido: 'anaribeiro', nivel: 18 },
  },
  {
    steamId: '76561198000000002',
    steamName: 'novato',
    faceit: { apelido: 'novato', nivel: 1 },
    gc: { id: 1002, nivel: 0 },
  },
  { steamId: '76561198000000003', steamName: 'so_casual' },
]

export const NO_PUBG = ['AnaDePaina', 'GuizaoBR', 'FrangoFrito']

/**
 * Only the case of letters is ignored; spaces, accents and the tag after "#" still count.
 */
export const mesmoNome = (um: string, outro: string): boolean => um.toLowerCase() === outro.toLowerCase()
