import { type ReactNode, useState } from 'react'
import { useChat } from '../../lib/chat/useChat.ts'
import { Confirmar } from '../base/dialogos/Confirmar.tsx'

type Sair = () => Promise<unknown>

/** Whatever signs out goes through `aoSair`: it asks first when something written in the chat would be lost. */
export function useSaida(): { aoSair: (sair: Sair) => unknown; pergunta: ReactNode } {
  const temPendente = useChat((c) => c.temPendente)
  const [sair, setSair] = useState<Sair>()
  return {
    aoSair: (sair) => (temPendente() ? setSair(() => sair) : sair()),
    pergunta: sair && (
      <Confirmar
        titulo="Sair da conta?"
        texto="Há uma mensagem não enviada ou um texto pela metade no chat. Se você sair agora, isso se perde."
        acao="Sair"
        onConfirmar={sair}
        onFechar={() => setSair(undefined)}
      />
    ),
  }
}
