// The chat's two kinds of row that speak of events.

import type { Msg } from '#comum/tipos/mensagens.ts'
import { useControles } from '../../lib/chamada/controles.ts'
import { useNomeDoAutor } from '../../lib/chat/autores.ts'
import { useEscopo } from '../../lib/estado/escopo.ts'
import { useEventosDoChat } from '../../lib/eventos/useEventos.ts'
import { Hora } from '../base/Hora.tsx'
import { EventoCartao } from './EventoCartao.tsx'

function EventoNoChat({ id }: { id: string }) {
  const { evento, responder } = useEventosDoChat(id)
  const { ler } = useEscopo()
  if (!evento)
    return <p className="evento">{evento === null ? 'Evento que não existe mais.' : 'Carregando o evento…'}</p>
  return (
    <EventoCartao
      evento={evento}
      compacto
      onResponder={responder}
      onEntrarNaSala={(sala) => ler(useControles).entrarNaSala(sala)}
    />
  )
}

/** The message's text is the event's id. */
export function EventoMarcado({ msg: { id, author, ts, text = '' } }: { msg: Msg }) {
  return (
    <div className="message message-entrada" data-msg-id={id} tabIndex={-1}>
      <p>
        <b>{useNomeDoAutor(author)}</b> marcou um evento ·{' '}
        <time>
          <Hora ms={ts} />
        </time>
      </p>
      <EventoNoChat key={text} id={text} />
    </div>
  )
}

export const EventoAviso = ({ msg: { id, ts, text } }: { msg: Msg }) => (
  <p className="message message-entrada" data-msg-id={id} tabIndex={-1}>
    <span aria-hidden="true">📅</span>
    {text}
    <time>
      <Hora ms={ts} />
    </time>
  </p>
)
