import { createHash } from 'node:crypto'
import { readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import type { SafeStorage } from 'electron'
import { gravarInteiro } from '../dados/gravar.ts'

export type Protecao = Pick<SafeStorage, 'isEncryptionAvailable' | 'encryptString' | 'decryptString'> &
  Partial<Pick<SafeStorage, 'getSelectedStorageBackend'>>

/** Refresh tokens on disk: one encrypted file per service, readable by this user of this system alone. */
export function criarCofre(pasta: string, protecao: Protecao) {
  const arquivo = (base: string) => join(pasta, `auth-${createHash('sha256').update(base).digest('hex')}.bin`)

  function apagar(base: string): void {
    rmSync(arquivo(base), { force: true })
  }

  return {
    apagar,
    /** Fails before anything is written where the system would keep the token as plain text. */
    guardar(base: string, refreshToken: string): void {
      const emClaro = protecao.getSelectedStorageBackend?.() === 'basic_text'
      if (!protecao.isEncryptionAvailable() || emClaro) {
        throw new Error('O armazenamento protegido do sistema não está disponível.')
      }
      gravarInteiro(arquivo(base), protecao.encryptString(JSON.stringify({ base, refreshToken })))
    },
    /** The stored token; a file that can't be read any more is removed, one of another service is left alone. */
    ler(base: string): string | undefined {
      try {
        const { base: dono, refreshToken } = JSON.parse(protecao.decryptString(readFileSync(arquivo(base))))
        return dono === base ? refreshToken : undefined
      } catch (erro) {
        if ((erro as NodeJS.ErrnoException).code !== 'ENOENT') apagar(base)
        return undefined
      }
    },
  }
}
