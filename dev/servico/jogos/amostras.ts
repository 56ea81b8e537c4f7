// What PUBG, Epic and Steam would tell of an account.
import type { ContaFortnite, ContaPubg } from '#comum/tipos/ranques.ts'
import { JOGOS_DA_STEAM } from '../../fora/steam/catalogo.ts'
import { relogio } from '../relogio.ts'
import type { Biblioteca } from './registros.ts'

const MINUTO_MS = 60_000
const DIA_MS = 86_400_000
const MAPAS = ['Erangel', 'Miramar', 'Taego', 'Vikendi']

/** Place, kills and damage; newest first. */
// biome-ignore format: a table
const QUEDAS = [
  [1, 7, 912], [6, 1, 240], [23, 0, 64], [3, 4, 518], [41, 2, 187], [10, 3, 366],
  [1, 5, 1104], [17, 1, 152], [58, 0, 0], [8, 2, 301], [11, 3, 275], [29, 1, 98],
] as const

export const contaPubg = (apelido: string): ContaPubg => ({
  verificado: true,
  apelido,
  ranque: { tier: 'Diamond', sub: 3, modo: 'Squad FPP', pontos: 3214, partidas: 74, kda: 3.1, dano: 342 },
  partidas: QUEDAS.map(([colocacao, abates, dano], i) => ({
    id: `queda-${i}`,
    venceu: colocacao === 1,
    colocacao,
    mapa: MAPAS[i % MAPAS.length],
    modo: ['Squad', 'Dupla', 'Solo'][i % 3],
    tipo: i % 3 ? 'official' : 'competitive',
    abates,
    dano,
    squad: [{ nome: 'Caio' }, { nome: 'Gui' }].slice(i % 3),
    em: relogio.agora() - (35 + 95 * i * i) * MINUTO_MS,
  })),
})

export const contaFortnite = (apelido: string): ContaFortnite => ({
  verificado: true,
  apelido,
  stats: {
    nivelPasse: 87,
    geral: { vitorias: 118, kd: 2.4, taxaVitoria: 9.2, partidas: 1283, abates: 2796, horas: 310, top10: 402 },
    solo: { partidas: 214, vitorias: 11, kd: 1.8 },
    duo: { partidas: 0, vitorias: 0, kd: 0 },
    squad: { partidas: 1069, vitorias: 107, kd: 2.53 },
  },
})

/** Hours in all, hours lately, and days since it was last opened; a game with no hours never was. */
// biome-ignore format: a table
const TEMPOS = [[1284, 14, 1], [212, 6.5, 3], [96, 0, 74], [61, 2, 9], [18, 1, 12], [7, 0, 200], [0, 0, 0], [0, 0, 0], [0, 0, 0]] as const

export const biblioteca = (): Biblioteca =>
  TEMPOS.map(([horas, horasRecentes, haDias], i) => ({
    appid: JOGOS_DA_STEAM[i]?.appid ?? 0,
    horas,
    horasRecentes,
    ...(horas > 0 && { ultimaVez: relogio.agora() - haDias * DIA_MS }),
  }))
