/*
 * Makes and checks the secrets of the account code: random tokens and codes, salted scrypt
 * passwords, and time-based codes from an HMAC. A password is checked by deriving it afresh with
 * the stored salt; nothing here keeps state.
 */
import { createHash, createHmac, randomBytes, randomInt, scrypt, timingSafeEqual } from 'node:crypto'
import { promisify } from 'node:util'

const derivar = promisify(scrypt) as (senha: string, sal: Buffer, tamanho: number) => Promise<Buffer>

export const novoToken = (): string => randomBytes(32).toString('base64url')

/** What is kept of a token or code: enough to know it again, not to use it. */
export const marca = (segredo: string): string => createHash('sha256').update(segredo).digest('base64url')

export async function cifrarSenha(senha: string): Promise<string> {
  const sal = randomBytes(16)
  return `${sal.toString('base64url')}.${(await derivar(senha, sal, 64)).toString('base64url')}`
}

export async function conferirSenha(senha: string, guardada: string | null | undefined): Promise<boolean> {
  // Without an account the work is the same, so that its time tells nothing.
  const [sal, certa] = (guardada ?? `${marca('')}.${marca('')}`).split('.').map((p) => Buffer.from(p, 'base64url'))
  if (!sal || !certa) return false
  const feita = await derivar(senha, sal, 64)
  // The value used without an account decodes to 32 bytes where scrypt gives 64, so the length
  // check turns it down after the full work. That check also has to come first, because
  // timingSafeEqual throws on unequal lengths.
  return feita.length === certa.length && timingSafeEqual(feita, certa)
}

export const novoCodigo = (digitos: number): string => String(randomInt(10 ** digitos)).padStart(digitos, '0')

/**
 * Ten codes shaped like a1b2c-3d4e5: five random bytes in hex, with a dash that counts as part of
 * the code.
 */
export const novosCodigosDeRecuperacao = (): string[] =>
  Array.from({ length: 10 }, () => randomBytes(5).toString('hex').replace(/^.{5}/, '$&-'))

const BASE32 = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567'
const PASSO_S = 30

/**
 * 256 is a multiple of 32, so the remainder favours no letter.
 */
export const novoSegredoTotp = (): string => Array.from(randomBytes(32), (b) => BASE32[b % 32]).join('')

const deBase32 = (texto: string): Buffer => {
  const bits = [...texto].map((letra) => BASE32.indexOf(letra).toString(2).padStart(5, '0')).join('')
  return Buffer.from((bits.match(/.{8}/g) ?? []).map((byte) => Number.parseInt(byte, 2)))
}

/** The six digits that an authenticator shows in one 30-second step. */
export function codigoTotp(segredo: string, passo: number): string {
  const contador = Buffer.alloc(8)
  contador.writeBigUInt64BE(BigInt(passo))
  const hmac = createHmac('sha1', deBase32(segredo)).update(contador).digest()
  // The last byte's low four bits pick where to read: at most 15, so the four bytes end inside the
  // 20 of SHA-1. The mask clears the top bit.
  const numero = hmac.readUInt32BE((hmac.at(-1) ?? 0) & 15) & 0x7fffffff
  return String(numero % 1_000_000).padStart(6, '0')
}

export const passoAgora = (): number => Math.floor(Date.now() / 1000 / PASSO_S)
