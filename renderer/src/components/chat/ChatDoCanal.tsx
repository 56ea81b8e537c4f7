import { useCentro } from '../../lib/centro.ts'
import { useChatNotifications } from '../../lib/chat/useChatNotifications.ts'
import { useMembrosDoServidor } from '../../lib/presenca/useMembrosDoServidor.ts'
import { useCommunity } from '../../lib/servidores/useCommunity.ts'
import { Chat } from './Chat.tsx'

/** The chat of the open server's open text channel. */
export function ChatDoCanal() {
  const channel = useCentro((c) => c.activeText) ?? ''
  const nome = useCommunity((c) => c.textNames[channel])
  const membros = useMembrosDoServidor((m) => m.membrosDaTela)
  const onReading = useChatNotifications((n) => n.onReading)
  return <Chat channel={channel} channelLabel={nome ?? channel} mentionMembers={membros} onReading={onReading} />
}
