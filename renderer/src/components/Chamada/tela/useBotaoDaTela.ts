import { aquecerTelas } from '../../../lib/chamada/tela/fontes.ts'
import { useTela } from '../../../lib/chamada/tela/useTela.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { useSalasDeVoz } from '../../../lib/servidores/useSalasDeVoz.ts'

/** What a share button does, wherever it stands. A watch-together room offers none. */
export function useBotaoDaTela() {
  const sharing = useChamada((c) => c.sharing)
  const channel = useChamada((c) => c.channel)
  const salaDeAssistir = useSalasDeVoz((n) => n.ehSalaTv(channel))
  const onClick = useTela((t) => (sharing ? t.stopShare : t.onShare))
  const aquecer = sharing ? undefined : aquecerTelas
  return { sharing, salaDeAssistir, eventos: { onClick, onPointerEnter: aquecer, onFocus: aquecer } }
}
