import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { ChatDaConversa } from '../amigos/conversa/ChatDaConversa.tsx'
import { ChatDoCanal } from '../chat/ChatDoCanal.tsx'

/** The chat of wherever the user is. */
export function ChatAberto() {
  const conversa = useNavegacao((n) => n.privado?.conversa)
  return conversa ? <ChatDaConversa id={conversa} /> : <ChatDoCanal />
}
