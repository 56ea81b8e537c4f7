/*
 * Recomputes, on each render, the places a message can go to, from the community, server, private
 * conversation and member stores it subscribes to. Both kinds end up in one `Destino` shape, where
 * `grupo` carries the server's name for a channel and a fixed label for a conversation.
 */
import { estaTrancada } from '../amigos/estado.ts'
import { nomeDaConversa } from '../amigos/nomes.ts'
import { usePrivado } from '../amigos/usePrivado.ts'
import { useMembros } from '../presenca/useMembros.ts'
import { useCommunity } from '../servidores/useCommunity.ts'
import { useServidorAberto } from '../servidores/useServidores.ts'
import type { Destino } from './estado.ts'

/** Where a message can be forwarded to: the open server's channels, then the conversations that may be written. */
export function useDestinos(): Destino[] {
  const { text, textNames } = useCommunity()
  const grupo = useServidorAberto((s) => s.servidorAberto?.nome) ?? 'Servidor'
  // Filtered after the selector has answered: a selector that filtered would give a new array each
  // time, never equal to its last.
  const conversas = usePrivado((p) => p.conversas).filter((conversa) => !estaTrancada(conversa))
  const porConta = useMembros((m) => m.porConta)
  return [
    ...text.map((room): Destino => ({ room, nome: textNames[room] ?? room, tipo: 'canal', grupo })),
    ...conversas.map((conversa) => ({
      room: conversa.id,
      nome: nomeDaConversa(conversa, porConta) || 'Conversa',
      tipo: conversa.tipo,
      grupo: conversa.tipo === 'grupo' ? 'Grupo' : 'Mensagem direta',
    })),
  ]
}
