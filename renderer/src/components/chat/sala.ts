import { createContext, type ReactNode, use } from 'react'
import type { Mencionavel } from '#comum/mencoes.ts'

/** What tells a channel's chat from a conversation's. */
export interface Sala {
  channel: string
  channelLabel: string
  privateChat?: boolean
  mentionMembers: readonly Mencionavel[]
  /** Whether the user has the room's newest messages before their eyes, and up to where that reads it. */
  onReading: (room: string, visible: boolean, cursor?: number) => void
  /** More buttons for the top bar. */
  acoes?: ReactNode
  /** Why the room may not be written, and what can be done about it. */
  travado?: { texto: string; acao?: string; onAcao?: () => void } | undefined
}

export const SalaContext = createContext<Sala | null>(null)

export function useSala(): Sala {
  const sala = use(SalaContext)
  if (!sala) throw new Error('Esta peça só funciona dentro do chat.')
  return sala
}

/** The room as sentences name it. */
export const nomeDaSala = ({ privateChat, channelLabel }: Sala): string =>
  privateChat ? channelLabel : `#${channelLabel}`
