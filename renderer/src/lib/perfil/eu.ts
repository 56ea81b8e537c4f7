import { useMemo } from 'react'
import type { ConfiguracaoDaPagina } from '../preferencias/carga.ts'
import { nomeMostrado, useConfig } from '../preferencias/configuracao.ts'
import type { Membro } from '../presenca/membros.ts'
import { useMembro } from '../presenca/useMembros.ts'

/** The user as the configuration tells of them, which knows of an edit before the service does. */
export function euDaConfig(config: ConfiguracaoDaPagina, presente?: Membro): Membro {
  const { name = '', account, avatar, apelido, cor, bio, status, steamId, capa } = config
  const { efeito, efeitoOpcoes, nomeEstilo } = config
  return {
    ...(presente ?? { me: true, voice: null, sharing: false }),
    ...{ name, nome: account?.displayName, exibicao: nomeMostrado(config), avatar: avatar || null, online: true },
    ...{ apelido, cor, bio, status, steamId, capa, efeito, efeitoOpcoes, nomeEstilo },
  }
}

/** The user as others see them, with seal, badges and ranks, and with every edit at once. */
export function useEu(): Membro {
  const config = useConfig()
  const presente = useMembro(config.name)
  return useMemo(() => euDaConfig(config, presente), [config, presente])
}
