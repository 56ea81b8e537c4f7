import { useMemo } from 'react'
import { ranksDasOpcoes } from '../../../../comum/tipos/selos.ts'
import { useRiot } from '../conexoes/useRiot.ts'
import { derivar } from '../estado/escopo.ts'
import { nomeMostrado, useConfig } from '../preferencias/configuracao.ts'
import { useMembros } from '../presenca/useMembros.ts'
import type { PessoaDoCartao } from './ranks.ts'
import { useSelos } from './useSelos.ts'

const useEu = derivar((ler): PessoaDoCartao => {
  const config = ler(useConfig)
  const {
    name = '',
    account,
    apelido,
    avatar,
    cor,
    bio,
    status,
    steamId,
    capa,
    efeito,
    efeitoOpcoes,
    nomeEstilo,
  } = config
  const { plano, riotId, elo = null, valorant } = ler(useMembros).porConta.get(name) ?? {}
  const { riot, meuValorant = valorant } = ler(useRiot)
  // What the open settings know of the Riot links is newer than presence.
  const doLol = riot?.enabled ? { riotId: riot.riotId ?? undefined, elo: riot.elo ?? null } : { riotId, elo }
  return {
    ...{ name, nome: account?.displayName, exibicao: nomeMostrado(config), avatar: avatar || null },
    ...{ apelido, cor, bio, status, steamId, capa, efeito, efeitoOpcoes, nomeEstilo },
    ...{ plano, ...doLol, valorant: meuValorant ?? undefined },
    ...{ me: true, online: true, voice: null, sharing: false },
  }
})

/** The user as a preview of their card shows them: with every edit at once, before the service has heard of it. */
export function useEuNoCartao(): PessoaDoCartao {
  const eu = useEu()
  const dados = useSelos((s) => s.dados)
  return useMemo(
    () => ({ ...eu, selos: dados?.selos, tags: dados?.vitrine, ranks: ranksDasOpcoes(dados?.opcoes) }),
    [eu, dados],
  )
}
