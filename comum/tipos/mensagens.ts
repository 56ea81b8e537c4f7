import type { Mencao } from '../mencoes.ts'
import { ehRegistro } from './configuracao.ts'

/** Texts are measured in UTF-16 units, as mentions are. */
export const MAIOR_TEXTO = 4000
/** The longest text that travels with an upload. */
export const LEGENDA_MAX = 1000
export const MAIOR_CITACAO = 180
export const MAIOR_ANEXO = 50 * 1024 * 1024
export const PAGINA = 40
/** How many of a room's newest messages are followed for edits and deletions. */
export const CONHECIDAS = 200
export const PRAZO_EDICAO_MS = 2 * 60_000

/** For the asker alone, or for everybody in the room. */
export type Alcance = 'me' | 'everyone'

export interface Anexo {
  id: string
  name?: string
  size?: number
}

/** A GIF of GIPHY has only its id and name; any other is a stored picture with its credits. */
export interface GifDaMensagem {
  provider?: string
  id?: string
  name?: string
  url?: string
  credit?: string
  license?: string
  sourceUrl?: string
}

/** What an answer shows of the message that it answers. */
export interface MsgCitada {
  id: string
  author?: string
  kind?: string
  text?: string
  media?: { name?: string }
  gif?: boolean
  removed?: boolean
}

export interface Msg {
  id: string
  /** Made by the page that sent it, which knows its own message by it. */
  clientId?: string
  room: string
  author: string
  /** "text", "image", "video", "file", "gif", "entrada", "evento", "evento-aviso", or one that a newer service has. */
  kind: string
  text?: string
  mentions?: Mencao[]
  ts: number
  editedAt?: number
  editavelAte?: number
  canEdit?: boolean
  canDeleteForEveryone?: boolean
  isOwn?: boolean
  forwarded?: boolean
  replyTo?: MsgCitada
  media?: Anexo
  gif?: GifDaMensagem
  /** Only in the page's outbox. */
  pending?: boolean
  failed?: boolean
  error?: string
}

/** One page of a room's history, oldest first, and what became of the messages that the asker knew. */
export interface HistoryPage {
  messages: Msg[]
  removed: string[]
  edited: Msg[]
  readCursor: number
  canDeleteAll: boolean
}

export const fimDaEdicao = ({ editavelAte, ts }: Pick<Msg, 'editavelAte' | 'ts'>): number =>
  editavelAte ?? ts + PRAZO_EDICAO_MS

/** Answers the value if it is what it should be, else nothing. */
type Leitor<T> = (valor: unknown) => T | undefined

/** The last moment that a date can hold: a later one makes the time formatter throw. */
const MAIOR_DATA_MS = 8.64e15

const texto: Leitor<string> = (valor) => (typeof valor === 'string' ? valor : undefined)
const marca: Leitor<boolean> = (valor) => (typeof valor === 'boolean' ? valor : undefined)
const numero: Leitor<number> = (valor) =>
  typeof valor === 'number' && valor >= 0 && valor <= MAIOR_DATA_MS ? valor : undefined
const endereco: Leitor<string> = (valor) => texto(valor)?.match(/^https?:\/\/.+/)?.[0]

const lista =
  <T>(ler: Leitor<T>) =>
  (valor: unknown): T[] =>
    Array.isArray(valor) ? valor.flatMap((item) => ler(item) ?? []) : []

/** A record of the fields that are right; nothing when one that it can't do without is wrong. */
function registro<T>(campos: { [K in keyof T]?: Leitor<T[K]> }, ...precisa: (keyof T)[]): Leitor<T> {
  const nomes = Object.keys(campos) as (keyof T & string)[]
  return (valor) => {
    if (!ehRegistro(valor)) return undefined
    const limpo: Partial<T> = {}
    for (const nome of nomes) {
      const campo = campos[nome]?.(valor[nome])
      if (campo !== undefined) limpo[nome] = campo
    }
    return precisa.every((nome) => nome in limpo) ? (limpo as T) : undefined
  }
}

/** Cleans a message where it enters: a wrong field is dropped, the rest lives. */
export const lerMensagem = registro<Msg>(
  {
    id: texto,
    clientId: texto,
    room: (valor) => texto(valor) ?? '',
    author: (valor) => texto(valor) ?? '',
    kind: (valor) => texto(valor) ?? '',
    text: texto,
    mentions: lista(registro<Mencao>({ id: texto, start: numero, end: numero }, 'id', 'start', 'end')),
    ts: (valor) => numero(valor) ?? 0,
    editedAt: numero,
    editavelAte: numero,
    canEdit: marca,
    canDeleteForEveryone: marca,
    isOwn: marca,
    forwarded: marca,
    replyTo: registro<MsgCitada>(
      { id: texto, author: texto, kind: texto, text: texto, media: registro({ name: texto }), gif: marca, removed: marca },
      'id',
    ),
    media: registro<Anexo>({ id: texto, name: texto, size: numero }, 'id'),
    gif: registro<GifDaMensagem>({
      provider: texto,
      id: texto,
      name: texto,
      url: endereco,
      credit: texto,
      license: texto,
      sourceUrl: endereco,
    }),
  },
  'id',
)

export const lerPagina = (pagina: Record<string, unknown>): HistoryPage => ({
  messages: lista(lerMensagem)(pagina['messages']),
  removed: lista(texto)(pagina['removed']),
  edited: lista(lerMensagem)(pagina['edited']),
  readCursor: numero(pagina['readCursor']) ?? 0,
  canDeleteAll: pagina['canDeleteAll'] === true,
})
