import { useMemo } from 'react'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { euDaConfig } from '../../../lib/perfil/eu.ts'
import { useConfig } from '../../../lib/preferencias/configuracao.ts'
import type { Membro } from '../../../lib/presenca/membros.ts'
import { useMembro } from '../../../lib/presenca/useMembros.ts'
import { useMembrosDoServidor } from '../../../lib/presenca/useMembrosDoServidor.ts'

/** Whom a popup shows: with their roles where the open server has them as a member; nobody when they aren't known. */
export function usePessoaDoPopup(conta: string): Membro | undefined {
  const emPrivado = useNavegacao((n) => Boolean(n.privado))
  const doServidor = useMembrosDoServidor((m) => m.membrosDaTela.find(({ name }) => name === conta))
  const presente = useMembro(conta)
  const config = useConfig((c) => (!presente && c.name === conta ? c : null))
  return useMemo(() => {
    if (doServidor && !emPrivado) return doServidor
    if (presente) return { ...presente, roles: [] }
    return config ? { ...euDaConfig(config), roles: [] } : undefined
  }, [emPrivado, doServidor, presente, config])
}
