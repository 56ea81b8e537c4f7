// The signed tokens (JWT, HS256) by which a media server knows who may do what.
import { createHmac, timingSafeEqual } from 'node:crypto'

export interface Chaves {
  chave: string
  segredo: string
}

/** A media server that speaks the LiveKit protocol: its WebSocket address, and the key pair that signs for it. */
export interface ServidorDeMidia extends Chaves {
  url: string
}

export interface Passe {
  /** The participant's identity. */
  sub?: string
  name?: string
  video: {
    room: string
    roomJoin?: boolean
    roomAdmin?: boolean
    roomCreate?: boolean
    canPublish?: boolean
    canSubscribe?: boolean
    canPublishData?: boolean
    canUpdateOwnMetadata?: boolean
  }
}

export const VALIDADE_S = 10 * 60

const agoraS = () => Math.floor(Date.now() / 1000)
const base64 = (valor: object) => Buffer.from(JSON.stringify(valor)).toString('base64url')
const assinatura = (corpo: string, segredo: string) => createHmac('sha256', segredo).update(corpo).digest()

export function assinar({ chave, segredo }: Chaves, passe: Passe): string {
  const agora = agoraS()
  const corpo = `${base64({ alg: 'HS256', typ: 'JWT' })}.${base64({ ...passe, iss: chave, nbf: agora, exp: agora + VALIDADE_S })}`
  return `${corpo}.${assinatura(corpo, segredo).toString('base64url')}`
}

/** What a token allows; nothing if it is forged or over. */
export function conferir({ chave, segredo }: Chaves, token: string): Passe | undefined {
  const [cabeca, corpo = '', assinado = ''] = token.split('.')
  const dada = Buffer.from(assinado, 'base64url')
  const certa = assinatura(`${cabeca}.${corpo}`, segredo)
  if (dada.length !== certa.length || !timingSafeEqual(dada, certa)) return undefined
  const passe: Passe & { iss: string; exp: number } = JSON.parse(Buffer.from(corpo, 'base64url').toString())
  return passe.iss === chave && passe.exp > agoraS() ? passe : undefined
}
