import { createElement, Fragment, type ReactNode } from 'react'
import { ehParaMim, TODOS } from '#comum/mencoes.ts'
import type { Msg } from '#comum/tipos/mensagens.ts'
import { timeStr } from '../../../lib/chat/mensagem.ts'
import { messageText, type Trecho } from '../../../lib/chat/trechos.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { ChatAttachment } from './ChatAttachment.tsx'
import { GifDoChat } from './GifDoChat.tsx'

function desenhar({ texto, link, mencao }: Trecho, me: string): ReactNode {
  if (link) {
    return (
      <a href={texto} target="_blank" rel="noreferrer">
        {texto}
      </a>
    )
  }
  if (!mencao) return texto
  return (
    <span
      className="message-mencao"
      data-for-me={ehParaMim(mencao, me) || undefined}
      title={mencao.id === TODOS.id ? 'Todos nesta conversa' : 'Usuário mencionado'}
    >
      {texto}
    </span>
  )
}

/** What a common row holds. */
export function Body({ msg }: { msg: Msg }) {
  const { text, mentions, editedAt, forwarded, media, gif, kind } = msg
  const me = useApi().name
  return (
    <>
      {forwarded && <p className="message-nota">↪ Encaminhada</p>}
      {media && <ChatAttachment media={media} kind={kind} />}
      {text && (
        <p className="message-texto">
          {createElement(Fragment, null, ...messageText(text, mentions).map((trecho) => desenhar(trecho, me)))}
          {editedAt !== undefined && <small title={`Editada às ${timeStr(editedAt)}`}> (editada)</small>}
        </p>
      )}
      {kind === 'gif' && gif && <GifDoChat gif={gif} />}
    </>
  )
}
