import type { Lado } from '#comum/lol/partida.ts'
import type { PartidaDoPainel } from './modelo.ts'

type Linha = [
  time: Lado,
  posicao: string,
  campeao: string,
  nivel: number,
  kda: [number, number, number],
  cs: number,
  itens: number[],
]

const JOGADORES: Linha[] = [
  ['ORDER', 'TOP', 'Garen', 13, [3, 2, 4], 148, [3071, 3047, 6333, 1028, 3340]],
  ['ORDER', 'JUNGLE', 'Lee Sin', 12, [5, 3, 7], 121, [3142, 6692, 3158, 3364]],
  ['ORDER', 'MIDDLE', 'Ahri', 14, [6, 1, 5], 176, [6655, 3020, 4645, 1058, 3340]],
  ['ORDER', 'BOTTOM', 'Jinx', 12, [4, 3, 3], 162, [3031, 3006, 6672, 1037, 3363]],
  ['ORDER', 'UTILITY', 'Thresh', 10, [0, 3, 12], 22, [3190, 3117, 3860, 3364]],
  ['CHAOS', 'TOP', 'Darius', 12, [2, 3, 1], 139, [6631, 3047, 1037, 3340]],
  ['CHAOS', 'JUNGLE', 'Viego', 12, [3, 4, 2], 118, [6672, 3006, 1036, 3364]],
  ['CHAOS', 'MIDDLE', 'Syndra', 12, [2, 4, 3], 139, [6653, 3020, 1052, 3340]],
  ['CHAOS', 'BOTTOM', "Kai'Sa", 12, [3, 4, 1], 171, [6672, 3006, 3124, 3363]],
  ['CHAOS', 'UTILITY', 'Leona', 10, [0, 4, 5], 28, [3190, 3111, 3860, 3364]],
]

const CHAVES: Record<string, string> = { 'Lee Sin': 'LeeSin', "Kai'Sa": 'Kaisa' }

const dragao = (quem: string, tipo: string) => ({ nome: 'DragonKill', quem, tipo, alvo: null })
const vastilarva = (quem: string) => ({ nome: 'HordeKill', quem, tipo: null, alvo: null })
const torre = (alvo: string) => ({ nome: 'TurretKilled', quem: null, tipo: alvo, alvo })

/** The match that the panel shows while the user places it outside a game. */
export const EXEMPLO: PartidaDoPainel = {
  tempo: 1112,
  modo: 'CLASSIC',
  meuTime: 'ORDER',
  jogadores: JOGADORES.map(([time, posicaoCrua, campeao, nivel, [abates, mortes, assistencias], cs, itens]) => ({
    ...{ time, posicaoCrua, campeao, nivel, abates, mortes, assistencias, cs, itens },
    riotId: `${campeao}#BR1`,
    chave: CHAVES[campeao] ?? campeao,
    eu: campeao === 'Ahri',
    morto: campeao === 'Syndra',
    voltaEm: campeao === 'Syndra' ? 17 : 0,
  })),
  eventos: [
    dragao('Lee Sin', 'Fire'),
    vastilarva('Lee Sin'),
    vastilarva('Lee Sin'),
    vastilarva('Viego'),
    dragao('Viego', 'Water'),
    torre('Turret_T2_C_05_A'),
    torre('Turret_T2_L_03_A'),
    torre('Turret_T1_R_03_A'),
    dragao('Jinx', 'Earth'),
  ],
}
