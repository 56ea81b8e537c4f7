import { type ComponentType, memo } from 'react'
import { EventoAviso, EventoMarcado } from '../../eventos/NoChat.tsx'
import { Entrada } from './Entrada.tsx'
import { LinhaComum, type PropsDaLinha } from './LinhaComum.tsx'
import './Message.css'

/** The kinds that are drawn as a line of their own. Any other, known or not, gets the common row. */
const LINHAS = new Map<string, ComponentType<PropsDaLinha>>([
  ['entrada', Entrada],
  ['evento', EventoMarcado],
  ['evento-aviso', EventoAviso],
])

/** One message of the log. Its element carries `data-msg-id`, by which the log finds it. */
export const Message = memo(function Message({ msg, prev }: PropsDaLinha) {
  const Linha = LINHAS.get(msg.kind) ?? LinhaComum
  return <Linha msg={msg} prev={prev} />
})
