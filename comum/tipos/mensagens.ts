import * as v from 'valibot'
import {
  campo,
  cheio,
  contagem,
  cru,
  finito,
  listaDe,
  marca,
  momento,
  numero,
  palavra,
  talvez,
  texto,
  textoAte,
} from '../limpeza.ts'

/** Texts are measured in UTF-16 units, as mentions are. */
export const MAIOR_TEXTO = 4000
/** The longest text that travels with an upload. */
export const LEGENDA_MAX = 1000
export const MAIOR_CITACAO = 180
export const MAIOR_NOME_DE_ANEXO = 255
export const MAIOR_ANEXO = 50 * 1024 * 1024
export const PAGINA = 40
/** How many of a room's newest messages are followed for edits and deletions. */
export const CONHECIDAS = 200
export const PRAZO_EDICAO_MS = 2 * 60_000

/** For the asker alone, or for everybody in the room. */
export type Alcance = 'me' | 'everyone'

const endereco = talvez(v.pipe(cru, v.regex(/^https?:\/\//)))

const anexo = v.object({ id: cheio, name: textoAte(MAIOR_NOME_DE_ANEXO), size: numero })

const MAIOR_CREDITO = 200

/** A GIF of GIPHY has only its id and name; any other is a stored picture with its credits. */
const gif = v.object({
  provider: texto,
  id: texto,
  name: textoAte(MAIOR_CREDITO),
  url: endereco,
  credit: textoAte(MAIOR_CREDITO),
  license: textoAte(MAIOR_CREDITO),
  sourceUrl: endereco,
})

/** What an answer shows of the message that it answers. */
const citada = v.object({
  id: cheio,
  author: texto,
  kind: texto,
  text: textoAte(MAIOR_CITACAO),
  media: talvez(v.object({ name: textoAte(MAIOR_NOME_DE_ANEXO) })),
  gif: marca,
  removed: marca,
})

const mensagem = v.object({
  id: cheio,
  /** Made by the page that sent it, which knows its own message by it. */
  clientId: texto,
  room: palavra,
  author: palavra,
  /** "text", "image", "video", "file", "gif", "entrada", "evento", "evento-aviso", or one that a newer service has. */
  kind: palavra,
  text: textoAte(MAIOR_TEXTO),
  mentions: talvez(listaDe(v.object({ id: cheio, start: finito, end: finito }))),
  ts: v.fallback(momento, 0),
  editedAt: talvez(momento),
  editavelAte: talvez(momento),
  canEdit: marca,
  canDeleteForEveryone: marca,
  isOwn: marca,
  forwarded: marca,
  replyTo: talvez(citada),
  media: talvez(anexo),
  gif: talvez(gif),
})

const mensagens = v.fallback(listaDe(mensagem), [])

/** One page of a room's history, oldest first, and what became of the messages that the asker knew. */
export const pagina = v.object({
  messages: mensagens,
  removed: v.fallback(listaDe(cheio), []),
  edited: mensagens,
  readCursor: contagem,
  canDeleteAll: v.fallback(v.boolean(), false),
})

export type Anexo = v.InferOutput<typeof anexo>
export type GifDaMensagem = v.InferOutput<typeof gif>
export type MsgCitada = v.InferOutput<typeof citada>

export interface Msg extends v.InferOutput<typeof mensagem> {
  /** These three exist only in the page's outbox. */
  pending?: boolean
  failed?: boolean
  error?: string
}

export type HistoryPage = v.InferOutput<typeof pagina>

/** The stored message in the answer to a send. */
export const mensagemGuardada = campo('message', mensagem)

export const fimDaEdicao = ({ editavelAte, ts }: Pick<Msg, 'editavelAte' | 'ts'>): number =>
  editavelAte ?? ts + PRAZO_EDICAO_MS
