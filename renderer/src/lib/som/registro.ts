import entrando from '../../assets/sons/call_incoming.wav'
import saindo from '../../assets/sons/call_outgoing.wav'
import direta from '../../assets/sons/dm.wav'
import mencao from '../../assets/sons/mention.wav'
import mensagem from '../../assets/sons/message.wav'
import outraMensagem from '../../assets/sons/message_alt.wav'
import importante from '../../assets/sons/notification_important.wav'
import type { Grupo } from './ajustes.ts'

export interface Som {
  url: string
  /** The switch that lets it sound. */
  grupo: Grupo
  /** The volume that it follows. */
  categoria: 'avisos' | 'chamadas'
  /** While a notice holds, lower ones are refused. */
  prioridade: number
  /** Milliseconds in which a second one counts as the same. */
  cooldown?: number
  /** A ring: its file is one cycle, which the engine repeats. */
  loop?: { cadaMs: number; maxMs: number }
  ganho?: number
  /** The longest that it holds its priority, in milliseconds. */
  segura?: number
}

export type RegistroDeSons = Readonly<Record<string, Som>>

const aviso = (url: string, grupo: Grupo, prioridade: number, cooldown: number): Som => ({
  url,
  grupo,
  categoria: 'avisos',
  prioridade,
  cooldown,
})

const toque = (url: string, cadaMs: number): Som => ({
  url,
  grupo: 'chamadas',
  categoria: 'chamadas',
  prioridade: 5,
  loop: { cadaMs, maxMs: 30_000 },
})

export const SOUND_REGISTRY: RegistroDeSons = Object.freeze({
  message: aviso(mensagem, 'mensagens', 1, 400),
  'message-alt': aviso(outraMensagem, 'mensagens', 1, 400),
  dm: aviso(direta, 'mensagens', 3, 800),
  mention: aviso(mencao, 'mensagens', 4, 1500),
  'notification-important': aviso(importante, 'efeitos', 2, 1500),
  'call-incoming': toque(entrando, 3000),
  'call-outgoing': toque(saindo, 2600),
})
