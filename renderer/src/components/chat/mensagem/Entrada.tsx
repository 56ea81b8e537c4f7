import type { Msg } from '#comum/tipos/mensagens.ts'
import { useNomeDoAutor } from '../../../lib/chat/autores.ts'
import { Hora } from '../../base/Hora.tsx'

/** What stands before the name, and after it. */
const BOAS_VINDAS = [
  ['', ' chegou no servidor. Boas-vindas!'],
  ['', ' acabou de entrar. Chega mais!'],
  ['Todo mundo dando boas-vindas para ', '!'],
  ['', ' apareceu por aqui. Sejam gentis!'],
]

/** By the message's id, so that everybody reads the same one. */
function boasVindas(id: string) {
  let h = 0
  for (const letra of id) h = (h * 31 + letra.charCodeAt(0)) >>> 0
  return BOAS_VINDAS[h % BOAS_VINDAS.length] ?? []
}

/** Somebody joined the server. */
export function Entrada({ msg }: { msg: Msg }) {
  const [antes, depois] = boasVindas(msg.id)
  return (
    <p className="message message-entrada" data-msg-id={msg.id} tabIndex={-1}>
      <span aria-hidden="true">👋</span>
      {antes}
      <b>{useNomeDoAutor(msg.author)}</b>
      {depois}
      <time>
        <Hora ms={msg.ts} />
      </time>
    </p>
  )
}
