import { useMemo } from 'react'
import { ranksDasOpcoes } from '#comum/tipos/selos.ts'
import { useRiot } from '../conexoes/useRiot.ts'
import { useSelos } from '../conquistas/useSelos.ts'
import { derivar } from '../estado/escopo.ts'
import { useConfig } from '../preferencias/configuracao.ts'
import { useMembros } from '../presenca/useMembros.ts'
import { euDaConfig } from './eu.ts'
import type { PessoaDoCartao } from './ranks.ts'

const useComVinculos = derivar((ler): PessoaDoCartao => {
  const config = ler(useConfig)
  const eu = ler(useMembros).porConta.get(config.name ?? '')
  const { plano, verified, selos, tags, riotId, elo = null, valorant } = eu ?? {}
  const { riot, meuValorant = valorant } = ler(useRiot)
  // What the open settings know of the Riot links is newer than presence.
  const doLol = riot?.enabled ? { riotId: riot.riotId ?? undefined, elo: riot.elo ?? null } : { riotId, elo }
  return { ...euDaConfig(config), plano, verified, selos, tags, ...doLol, valorant: meuValorant ?? undefined }
})

/**
 * The user in the settings' preview: with every edit, link and badge at once, before presence tells of it. Until the badges
 * are there, they are those of presence.
 */
export function useEuNoCartao(): PessoaDoCartao {
  const eu = useComVinculos()
  const dados = useSelos((s) => s.dados)
  return useMemo(
    () => (dados ? { ...eu, selos: dados.selos, tags: dados.vitrine, ranks: ranksDasOpcoes(dados.opcoes) } : eu),
    [eu, dados],
  )
}
