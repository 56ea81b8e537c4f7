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
  const { plano, verified, riotId, elo = null, valorant } = ler(useMembros).porConta.get(config.name ?? '') ?? {}
  const { riot, meuValorant = valorant } = ler(useRiot)
  // What the open settings know of the Riot links is newer than presence.
  const doLol = riot?.enabled ? { riotId: riot.riotId ?? undefined, elo: riot.elo ?? null } : { riotId, elo }
  return { ...euDaConfig(config), plano, verified, ...doLol, valorant: meuValorant ?? undefined }
})

/** The user in the settings' preview: with every edit, link and badge at once, before presence tells of it. */
export function useEuNoCartao(): PessoaDoCartao {
  const eu = useComVinculos()
  const dados = useSelos((s) => s.dados)
  return useMemo(
    () => ({ ...eu, selos: dados?.selos, tags: dados?.vitrine, ranks: ranksDasOpcoes(dados?.opcoes) }),
    [eu, dados],
  )
}
