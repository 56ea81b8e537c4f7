import { crc32 } from 'node:zlib'
import type { JogadorDaRiot } from '#comum/lol/jogadores.ts'
import { POSICAO_DA_ROTA } from '#comum/lol/rotas.ts'
import type { Elo } from '#comum/tipos/ranques.ts'
import { campeaoDe } from '../../fora/lol/campeoes.ts'
import { porCento } from './analise.ts'
import { receitaDe } from './patch.ts'
import { type Escalado, puuidDe } from './riot.ts'

const TIERS = ['SILVER', 'GOLD', 'GOLD', 'PLATINUM', 'PLATINUM', 'EMERALD', 'DIAMOND']
const DIVISOES = ['I', 'II', 'III', 'IV']

/** The rank of somebody of whom nothing is kept follows from their name; one in eight has none. */
export function eloPeloNome(riotId: string): Elo {
  const n = crc32(riotId)
  const tier = TIERS[n % 8]
  const [vitorias, derrotas] = [40 + (n % 37), 40 + (n % 29)]
  const taxa = porCento(vitorias, vitorias + derrotas)
  return { soloq: tier ? { tier, divisao: DIVISOES[(n >>> 3) % 4], pontos: n % 100, vitorias, derrotas, taxa } : null }
}

/** Somebody in a running match, as `eu` is told of them. The other team's support hides their profile. */
export function jogadorDaRiot(jogador: Escalado, eu: Escalado, elo: Elo): JogadorDaRiot {
  const { riotId, campeaoId, rota, time } = jogador
  const { feiticos, principais, arvores } = receitaDe(campeaoDe(campeaoId), rota)
  const aliado = time === eu.time
  const aVista = {
    ...{ aliado, feiticos, arvores },
    championId: campeaoId,
    eu: jogador === eu,
    runaPrincipal: principais[0] ?? null,
    selva: rota === 'jungle',
    posicaoCrua: POSICAO_DA_ROTA[rota],
  }
  if (!aliado && rota === 'support') return { ...aVista, anonimo: true }
  const pontos = crc32(`${riotId}${campeaoId}`) % 260_000
  return { ...aVista, riotId, elo, puuid: puuidDe(riotId), maestria: pontos < 30_000 ? { nunca: true } : { pontos } }
}
