import { useShallow } from 'zustand/shallow'
import type { Conversa } from '#comum/tipos/amigos.ts'
import { estaTrancada } from '../../../lib/amigos/estado.ts'
import { useConversa } from '../../../lib/amigos/nomes.ts'
import { useAmizade } from '../../../lib/amigos/useAmizade.ts'
import { usePrivado } from '../../../lib/amigos/usePrivado.ts'
import { useNomesDeVoz } from '../../../lib/nomesDeVoz.ts'
import { useMembros } from '../../../lib/presenca/useMembros.ts'
import { Chat } from '../../chat/Chat.tsx'
import type { Sala } from '../../chat/sala.ts'
import { AcoesDaConversa } from './AcoesDaConversa.tsx'

/** Why a conversation between two who are no longer friends can't be written, and the way back. */
function useTravaDaConversa(conversa: Conversa | null): Sala['travado'] {
  const { amizade, onAmizade } = useAmizade(conversa?.com?.id ?? '')
  if (!conversa || !estaTrancada(conversa)) return undefined
  const { nome, com } = conversa
  if (amizade === 'recebido') {
    const texto = `${nome} te mandou um pedido de amizade. Aceite para voltar a conversar.`
    return { texto, acao: 'Aceitar pedido', onAcao: onAmizade }
  }
  if (amizade === 'enviado') {
    return { texto: `Pedido enviado. Quando ${nome} aceitar, vocês voltam a conversar.`, acao: 'Pedido enviado' }
  }
  const texto = `Vocês não são amigos. Mande um pedido para conversar com ${nome}.`
  return { texto, acao: 'Adicionar amigo', ...(com && { onAcao: onAmizade }) }
}

/** The chat of a direct conversation or a group. */
export function ChatDaConversa({ id }: { id: string }) {
  const conversa = useConversa(id)
  const nome = useNomesDeVoz((n) => n.nomeDaSala(id))
  const onReading = usePrivado((p) => p.onReading)
  const travado = useTravaDaConversa(conversa)
  const membros = useMembros(
    useShallow(({ porConta }) => conversa?.membros.map((membro) => porConta.get(membro.id) ?? membro) ?? []),
  )
  return (
    <Chat
      privateChat
      channel={id}
      channelLabel={nome || 'Conversa'}
      mentionMembers={membros}
      onReading={onReading}
      acoes={conversa && <AcoesDaConversa conversa={conversa} />}
      travado={travado}
    />
  )
}
