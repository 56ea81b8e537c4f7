import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { criarRolagem } from '../../lib/chat/rolagem.ts'
import { useChat } from '../../lib/chat/useChat.ts'
import { useEscopo } from '../../lib/estado/escopo.ts'
import { useSala } from './sala.ts'

/** Puts the scroll rules on the log's element, for as long as its room is open. */
export function useRolagem() {
  const { channel, onReading } = useSala()
  const chat = useEscopo().store(useChat)
  const janela = useRef<HTMLDivElement>(null)
  const rolagem = useRef<ReturnType<typeof criarRolagem>>(undefined)
  const [newMessages, setNewMessages] = useState(false)
  const onLeitura = useEffectEvent((visible: boolean, cursor?: number) => onReading(channel, visible, cursor))

  useLayoutEffect(() => {
    if (!janela.current) return
    rolagem.current = criarRolagem(janela.current, chat, { onNovas: setNewMessages, onLeitura })
    return rolagem.current.parar
  }, [chat])

  return { janela, newMessages, descer: () => rolagem.current?.descer() }
}
