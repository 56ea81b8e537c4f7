/*
 * Keeps one picture on disk: it checks size and signature before writing, answers null when the
 * file cannot be read, and ties saving, reading and removing to one path chosen when the functions
 * are made.
 */
import { mkdirSync, readFileSync, rmSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { gravarInteiro } from '../dados/gravar.ts'
import { pastaDeDados } from '../dados/pasta.ts'

const MAIOR_FUNDO = 8 * 1024 * 1024

/**
 * Bytes 4 to 7 hold the RIFF size, which differs from file to file, so the check skips them.
 */
const ehWebp = (bytes: Buffer) =>
  bytes.length > 12 && bytes.toString('latin1', 0, 4) === 'RIFF' && bytes.toString('latin1', 8, 12) === 'WEBP'

/** The picture that the user chose as the app's background: one file, replaced whole. */
export function criarFundo(arquivo: string) {
  return {
    salvarFundo(dados: Uint8Array | number[] | null | undefined): true {
      // Any other kind of value becomes an empty buffer, which fails the signature check and so
      // ends in the same error.
      const bytes = dados instanceof Uint8Array || Array.isArray(dados) ? Buffer.from(dados) : Buffer.alloc(0)
      if (bytes.length > MAIOR_FUNDO || !ehWebp(bytes)) throw new Error('Imagem inválida.')
      mkdirSync(dirname(arquivo), { recursive: true })
      gravarInteiro(arquivo, bytes)
      return true
    },
    lerFundo(): Uint8Array | null {
      try {
        return readFileSync(arquivo)
      } catch {
        return null
      }
    },
    apagarFundo(): true {
      rmSync(arquivo, { force: true })
      return true
    },
  }
}

export const { salvarFundo, lerFundo, apagarFundo } = criarFundo(join(pastaDeDados, 'fundo', 'proprio.webp'))
