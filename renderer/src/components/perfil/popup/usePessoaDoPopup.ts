import { useMemo } from 'react'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import type { ConfiguracaoDaPagina } from '../../../lib/preferencias/carga.ts'
import { useConfig } from '../../../lib/preferencias/configuracao.ts'
import type { Membro } from '../../../lib/presenca/membros.ts'
import { useMembro } from '../../../lib/presenca/useMembros.ts'
import { useMembrosDoServidor } from '../../../lib/servidores/useMembrosDoServidor.ts'

/** The user as the configuration tells of them, before presence has answered. */
function euMesmo(name: string, config: ConfiguracaoDaPagina): Membro {
  const { account, apelido, avatar = null, cor, bio, capa, efeito, efeitoOpcoes, nomeEstilo, steamId } = config
  const perfil = { avatar, cor, bio, capa, efeito, efeitoOpcoes, nomeEstilo, steamId }
  const exibicao = apelido || account?.displayName || 'Alguém'
  return { ...perfil, name, exibicao, me: true, online: true, voice: null, sharing: false, roles: [] }
}

/** Whom a popup shows: with their roles where the open server has them as a member; nobody when they aren't known. */
export function usePessoaDoPopup(conta: string): Membro | undefined {
  const emPrivado = useNavegacao((n) => Boolean(n.privado))
  const doServidor = useMembrosDoServidor((m) => m.membrosDaTela.find(({ name }) => name === conta))
  const presente = useMembro(conta)
  const config = useConfig((c) => (!presente && c.name === conta ? c : null))
  return useMemo(() => {
    if (doServidor && !emPrivado) return doServidor
    if (presente) return { ...presente, roles: [] }
    return config ? euMesmo(conta, config) : undefined
  }, [conta, emPrivado, doServidor, presente, config])
}
