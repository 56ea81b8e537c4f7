import type { Escopo, Ler } from '../estado/escopo.ts'
import type { Navegacao } from '../navegacao/navegacao.ts'
import { useFaixas } from '../navegacao/useFaixas.ts'
import { useNavegacao } from '../navegacao/useNavegacao.ts'
import { podeAbrir } from './direitos.ts'
import { useCommunity } from './useCommunity.ts'
import { useServidorAberto } from './useServidores.ts'

const FECHADOS = { channelDialog: null, rolesOpen: false, servidorDialog: null } satisfies Partial<Navegacao>

/** Whether the user may be in the dialog that is open. */
function permitido(ler: Ler): boolean {
  const { channelDialog, rolesOpen, servidorDialog } = ler(useNavegacao)
  const { can } = ler(useCommunity)
  const { servidorAberto } = ler(useServidorAberto)
  if (rolesOpen) return can('roles.manage')
  if (servidorDialog) return !servidorAberto || podeAbrir(servidorDialog, servidorAberto, can)
  if (!channelDialog) return true
  return can(`channels.create_${channelDialog.kind}`) || (Boolean(channelDialog.channel) && can('channels.manage'))
}

/** Closes a dialog whose right was taken away. */
export function vigiarGestao({ ler, observar }: Escopo): void {
  const { mudar } = ler(useNavegacao)
  observar(
    (ler) => ler(useCommunity).ready && !permitido(ler),
    (perdeu) => {
      if (!perdeu) return
      mudar(FECHADOS)
      const { servidorAtual: este } = ler(useNavegacao)
      ler(useFaixas).setVoiceNotice(
        'Suas permissões neste servidor mudaram.',
        (ler) => ler(useNavegacao).servidorAtual === este && !ler(useNavegacao).privado,
      )
    },
  )
}
