// What games have told of the people of the example.
import { MIDIA_DO_VALORANT } from '../../../comum/enderecos.ts'
import type { Valorant } from '../../../comum/tipos/ranques.ts'
import type { RegistrosDeJogo } from '../jogos/registros.ts'

const MINUTO_MS = 60_000

const icone = (agente: string) => `${MIDIA_DO_VALORANT}/agents/${agente.toLowerCase()}/displayicon.png`

const PARTIDAS = [
  ['Sage', 'Ascent', 21, 12, 9, '13–8', 19],
  ['Killjoy', 'Haven', 14, 17, 4, '10–13', -16],
  ['Sage', 'Lotus', 18, 18, 11, '14–14', 0],
  ['Omen', 'Bind', 25, 11, 6, '13–5', 24],
] as const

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

const QUEDAS = [
  [1, 'Erangel', 7, 912, 35],
  [6, 'Miramar', 1, 240, 130],
  [23, 'Taego', 0, 64, 3000],
] as const

export const OUTROS_JOGOS: RegistrosDeJogo = {
  pubg: {
    verificado: true,
    apelido: 'BiaNaZona',
    ranque: { tier: 'Diamond', sub: 3, modo: 'Squad FPP', pontos: 3214, partidas: 74, kda: 3.1, dano: 342 },
    partidas: QUEDAS.map(([colocacao, mapa, abates, dano, haMinutos]) => ({
      id: mapa,
      venceu: colocacao === 1,
      colocacao,
      mapa,
      modo: 'Squad',
      tipo: colocacao === 1 ? 'competitive' : 'official',
      abates,
      dano,
      squad: [{ nome: 'Caio' }, { nome: 'Gui' }],
      em: Date.now() - haMinutos * MINUTO_MS,
    })),
  },
  fortnite: {
    verificado: true,
    apelido: 'bia.constrói',
    stats: {
      geral: { vitorias: 118, kd: 2.4, taxaVitoria: 9.2, partidas: 1283, abates: 2796, horas: 310, top10: 402 },
      nivelPasse: 87,
    },
  },
  robrun: {
    dinheiro: 1_284_500,
    saques: 96,
    maiorSaque: 88_200,
    kills: 412,
    mortes: 217,
    partidas: 154,
  },
}
