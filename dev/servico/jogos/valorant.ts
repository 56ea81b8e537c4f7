// A Valorant profile, as the app read it from the Riot Client, made into the record that cards show.

import { limpar } from '#comum/limpeza.ts'
import { TIERS_VALORANT } from '#comum/ranques.ts'
import type { StatusValorant } from '#comum/tipos/conexoes.ts'
import { type Valorant, valorant } from '#comum/tipos/ranques.ts'
import type { PartidaValorantLocal, PerfilValorant } from '#comum/tipos/valorant.ts'
import { Recusa } from '../recusa.ts'
import type { Jogos } from './registros.ts'

/** Riot counts from 3, by threes; the last tier has no divisions. */
function casaDe(numero: number | null | undefined) {
  // For 14, the index is 4 - 1 = 3 and the division 14 % 3 + 1 = 3. Null, 0, 1 and 2 find no tier,
  // and the whole result is then undefined.
  const tier = numero ? TIERS_VALORANT[Math.floor(numero / 3) - 1]?.id : undefined
  return numero && tier ? { tier, divisao: tier === 'RADIANT' ? undefined : (numero % 3) + 1 } : undefined
}

function somasDe(partidas: PartidaValorantLocal[]) {
  // `Number` turns true into 1, so the same sum also counts wins and draws.
  const somar = (campo: 'abates' | 'mortes' | 'assistencias' | 'vitoria' | 'empate' | 'hs' | 'acs' | 'adr') =>
    partidas.reduce((soma, partida) => soma + Number(partida[campo]), 0)
  const [abates, mortes, vitorias, n] = [somar('abates'), somar('mortes'), somar('vitoria'), partidas.length]
  // Needs at least one match, or the averages would be NaN. With no deaths the kills are divided
  // by 1, so 7 kills give a `kd` of 7. Of 10 matches with 5 won and 1 drawn, 4 are lost and `taxa`
  // is 50.
  return {
    partidas: n,
    vitorias,
    derrotas: n - vitorias - somar('empate'),
    taxa: Math.round((100 * vitorias) / n),
    kd: Math.round((100 * abates) / (mortes || 1)) / 100,
    abates,
    mortes,
    assistencias: somar('assistencias'),
    hs: Math.round(somar('hs') / n),
    acs: Math.round(somar('acs') / n),
    adr: Math.round(somar('adr') / n),
  }
}

function estatisticasDe(partidas: PartidaValorantLocal[]): Valorant['estatisticas'] {
  // Keeps an empty list away from the divisions in `somasDe`; the groups made below hold at least
  // one match each.
  if (!partidas.length) return undefined
  const agentes = Array.from(
    Map.groupBy(partidas, ({ agente }) => agente),
    ([nome, dele]) => {
      const { partidas, taxa, kd } = somasDe(dele)
      return { nome, icone: dele[0]?.agenteIcone ?? undefined, partidas, taxa, kd }
    },
  )
  // Most played agent first; the sort is stable, so ties keep the order in which the agents first
  // appear in the matches.
  return { ...somasDe(partidas), agentes: agentes.sort((a, b) => b.partidas - a.partidas) }
}

/**
 * Without a tier, `casaDe` gives undefined, and spreading that adds no keys.
 */
const registroDe = ({ riotId, numero, rr, nivel, pico, partidas }: PerfilValorant): Valorant => ({
  ...casaDe(numero),
  riotId,
  rr,
  nivel: nivel ?? undefined,
  pico: casaDe(pico?.numero),
  estatisticas: estatisticasDe(partidas),
  // Of each match, what a card shows.
  partidas: limpar(valorant, { partidas })?.partidas,
})

export function statusValorant(jogos: Jogos, conta: string): StatusValorant {
  const { valorant = null, riotId: doLol = null } = jogos.ler(conta)
  return { enabled: true, linked: Boolean(valorant), riotId: valorant?.riotId ?? null, valorant, sugeridoRiotId: doLol }
}

/** Keeps the profile of the linked Riot ID. Playing links nobody: an account without a link stays without. */
export function sincronizarValorant(jogos: Jogos, conta: string, perfil: PerfilValorant): void {
  // The stored record is what says that an account is linked. The Riot IDs are compared without
  // regard to case, and a mismatch throws before anything is written, so the old record stays.
  const antes = jogos.ler(conta).valorant
  if (!antes) return
  if (antes.riotId?.toLowerCase() !== perfil.riotId.toLowerCase()) {
    throw new Recusa(409, `O Riot Client está com ${perfil.riotId}, que não é a conta vinculada.`)
  }
  jogos.guardar(conta, { valorant: registroDe(perfil) })
}
