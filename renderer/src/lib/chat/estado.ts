import type { Alcance, Msg } from '#comum/tipos/mensagens.ts'
import type { EstadoDoFluxo } from '../api/fluxo.ts'

export type DialogoDoChat =
  { tipo: 'excluir'; msg: Msg; scope: Alcance } | { tipo: 'encaminhar'; msg: Msg } | { tipo: 'limpar' }

/** The open room. All of it begins anew at every switch. */
export interface EstadoDaSala {
  room: string | null
  /** The room's stored messages and its outbox, oldest first. */
  lista: readonly Msg[]
  /** Older pages: there may be more, one is on its way, or the start is in the list. */
  antigas: 'idle' | 'loading' | 'fim'
  /** Until the first sync has ended, well or not. */
  loading: boolean
  historyError: string
  connection: EstadoDoFluxo
  /** The read position that the last sync told. */
  readCursor: number | undefined
  podeApagarTudo: boolean
  respondendo: Msg | null
  dialogo: DialogoDoChat | null
  /** Trimmed and in lower case. */
  query: string
  aviso: string
  /** Grows when the user sends something, which takes the view to the bottom. */
  envios: number
}

export interface EstadoDoChat extends EstadoDaSala {
  /** How far each room's uploads are; empty when none runs. */
  busy: Readonly<Record<string, string>>
}

export const SEM_SALA: EstadoDaSala = {
  room: null,
  lista: [],
  antigas: 'idle',
  loading: true,
  historyError: '',
  connection: 'connecting',
  readCursor: undefined,
  podeApagarTudo: false,
  respondendo: null,
  dialogo: null,
  query: '',
  aviso: '',
  envios: 0,
}

/** A place that a message can be forwarded to. */
export interface Destino {
  room: string
  nome: string
  tipo: 'canal' | 'grupo' | 'dm'
  /** Its second line: the server's name, or the kind of conversation. */
  grupo: string
}
