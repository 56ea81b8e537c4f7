import type { Amigo, Conversa, EstadoDeAmigos } from '#comum/tipos/amigos.ts'

export interface LigacaoRecebida {
  conversa: string
  /** The caller's account. */
  de: string
  nome?: string | undefined
  /** The group's name, when the call is in one. */
  grupo?: string | undefined
  /** When it came, by this machine's clock. */
  em: number
}

export interface Recado {
  id: string
  texto: string
  tom: 'aviso' | 'boa' | 'ruim'
}

export interface EstadoPrivado extends EstadoDeAmigos {
  conversas: readonly Conversa[]
  /** One for each conversation that rings, the oldest first. */
  ligacoes: readonly LigacaoRecebida[]
  recados: readonly Recado[]
  /** Until the first sync has ended, well or badly. */
  loading: boolean
  error: string
  /** Unread messages, without those of muted conversations. */
  naoLidas: number
  /** Friend requests that wait for the user's answer. */
  pendentes: number
}

export type Relacao = 'amigo' | 'enviado' | 'recebido' | 'bloqueado' | 'nada'

export function relacaoCom({ amigos, pedidos, bloqueados }: EstadoDeAmigos, conta: string): Relacao {
  const esta = (lista: readonly Amigo[]) => lista.some(({ id }) => id === conta)
  if (esta(amigos)) return 'amigo'
  if (esta(pedidos.enviados)) return 'enviado'
  if (esta(pedidos.recebidos)) return 'recebido'
  return esta(bloqueados) ? 'bloqueado' : 'nada'
}

/** Whether somebody else is in its call. The service may hear only later that the user has left it. */
export const temChamada = ({ emChamada }: Conversa, eu: string): boolean => emChamada.some((conta) => conta !== eu)

export const estaTrancada = (conversa: Conversa | null): boolean => conversa?.podeEscrever === false
