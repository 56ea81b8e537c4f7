// What can be told of one message by looking at it.

import { MAIOR_TEXTO, type Msg } from '#comum/tipos/mensagens.ts'
import { formatoLocal } from '../pagina/formatoLocal.ts'

const MESMO_GRUPO_MS = 5 * 60_000
const MIB = 1024 * 1024

export const timeStr = formatoLocal({ hour: '2-digit', minute: '2-digit' })

export const ehMinha = ({ isOwn, author }: Msg, me: string): boolean => isOwn ?? author === me

export const NAO_CABE = `A mensagem tem até ${MAIOR_TEXTO} caracteres. Encurte-a, ou mande em partes.`

/** The service has it. */
export const confirmada = ({ pending, failed }: Msg): boolean => !pending && !failed

/** It goes on from the one above, and so needs neither avatar nor name. */
export const continua = (msg: Msg, prev: Msg | undefined): boolean =>
  prev?.author === msg.author &&
  prev.kind === 'text' &&
  msg.kind === 'text' &&
  !msg.replyTo &&
  !msg.forwarded &&
  msg.ts - prev.ts < MESMO_GRUPO_MS

/** `procura` is in lower case. */
export const contem = ({ text, media, gif }: Msg, procura: string): boolean =>
  [text, media?.name, gif?.name].join(' ').toLowerCase().includes(procura)

export function tamanho(bytes: number | undefined): string {
  if (!bytes) return 'Arquivo'
  return bytes >= MIB ? `${(bytes / MIB).toFixed(1)} MB` : `${(bytes / 1024).toFixed(1)} KB`
}

export const tamanhoCurto = (bytes: number): string =>
  bytes >= MIB ? tamanho(bytes) : `${Math.max(1, Math.round(bytes / 1024))} KB`

/** A file's name with its hidden characters shown: one that reverses the text would pass "gpj.exe" off as "exe.jpg". */
export const nomeVisivel = (nome = ''): string => nome.replace(/[\p{Cc}\u202a-\u202e\u2066-\u2069]/gu, '�')
