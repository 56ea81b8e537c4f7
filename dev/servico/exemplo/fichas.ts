// What games have told of the people of the example.
import { MIDIA_DO_VALORANT } from '#comum/enderecos.ts'
import type { Valorant } from '#comum/tipos/ranques.ts'
import { contaFortnite, contaPubg } from '../jogos/amostras.ts'
import type { RegistrosDeJogo } from '../jogos/registros.ts'

/**
 * The agent's name is lowercased to form the path, so it must match the folder's name there.
 */
const icone = (agente: string) => `${MIDIA_DO_VALORANT}/agents/${agente.toLowerCase()}/displayicon.png`

/**
 * In order: agent, map, kills, deaths, assists, score, and the change in `rr`. `as const` keeps
 * each row a fixed tuple, so unpacking it below gives every position its own type.
 */
const PARTIDAS = [
  ['Sage', 'Ascent', 21, 12, 9, '13–8', 19],
  ['Killjoy', 'Haven', 14, 17, 4, '10–13', -16],
  ['Sage', 'Lotus', 18, 18, 11, '14–14', 0],
  ['Omen', 'Bind', 25, 11, 6, '13–5', 24],
] as const

/**
 * The totals agree with one another and should be changed together: 49 wins of 86 are 57%, 1462
 * kills over 1239 deaths give 1.18, and the agents' 41, 27 and 18 matches add up to 86. Each
 * match's outcome follows from its `rr` change, so Lotus with 0 is a draw. Its map serves as its
 * id, so no map may appear twice in `PARTIDAS`.
 */
export const VALORANT: Valorant = {
  tier: 'ASCENDANT',
  divisao: 2,
  rr: 64,
  nivel: 212,
  riotId: 'biazinha#BR1',
  pico: { tier: 'IMMORTAL', divisao: 1, episodio: 'Ato II' },
  estatisticas: {
    partidas: 86,
    vitorias: 49,
    derrotas: 37,
    taxa: 57,
    kd: 1.18,
    abates: 1462,
    mortes: 1239,
    assistencias: 571,
    hs: 27,
    acs: 231,
    adr: 149,
    agentes: [
      { nome: 'Sage', icone: icone('Sage'), partidas: 41, taxa: 61, kd: 1.21 },
      { nome: 'Killjoy', icone: icone('Killjoy'), partidas: 27, taxa: 52, kd: 1.09 },
      { nome: 'Omen', icone: icone('Omen'), partidas: 18, taxa: 56, kd: 1.24 },
    ],
  },
  partidas: PARTIDAS.map(([agente, mapa, abates, mortes, assistencias, placar, rrMudanca]) => ({
    id: mapa,
    vitoria: rrMudanca > 0,
    empate: rrMudanca === 0,
    agente,
    agenteIcone: icone(agente),
    mapa,
    abates,
    mortes,
    assistencias,
    acs: abates * 12 + assistencias,
    hs: abates + 8,
    placar,
    rrMudanca,
  })),
}

export const OUTROS_JOGOS: RegistrosDeJogo = {
  pubg: contaPubg('BiaNaZona'),
  fortnite: contaFortnite('bia.constrói'),
  robrun: {
    dinheiro: 1_284_500,
    saques: 96,
    maiorSaque: 88_200,
    kills: 412,
    mortes: 217,
    partidas: 154,
  },
}
