import { createHash } from 'node:crypto'
import { rmSync } from 'node:fs'
import { join } from 'node:path'
import type { SafeStorage } from 'electron'
import { gravarInteiro, insistir, lerSeHouver } from '../dados/gravar.ts'

export type Protecao = Pick<SafeStorage, 'isEncryptionAvailable' | 'encryptString' | 'decryptString'> &
  Partial<Pick<SafeStorage, 'getSelectedStorageBackend'>>

const REGRAVAR_MS = 5000

/** Refresh tokens on disk: one encrypted file per service, readable by this user of this system alone. */
export function criarCofre(pasta: string, protecao: Protecao) {
  const arquivo = (base: string) => join(pasta, `auth-${createHash('sha256').update(base).digest('hex')}.bin`)
  /** What the disk hasn't taken yet, by service: a token, or null for a file that has to go. */
  const devidos = new Map<string, string | null>()
  let relogio: NodeJS.Timeout | undefined

  /** Never fails: a file that another program holds counts as gone, and goes later. */
  function apagar(base: string): void {
    devidos.set(base, null)
    regravar()
  }

  /** Fails before anything is written where the system would keep the token as plain text. */
  function guardar(base: string, refreshToken: string): void {
    const emClaro = protecao.getSelectedStorageBackend?.() === 'basic_text'
    if (!protecao.isEncryptionAvailable() || emClaro) {
      throw new Error('O armazenamento protegido do sistema não está disponível.')
    }
    gravarInteiro(arquivo(base), protecao.encryptString(JSON.stringify({ base, refreshToken })))
    devidos.delete(base)
  }

  function regravar(): void {
    clearTimeout(relogio)
    for (const [base, refreshToken] of devidos) {
      try {
        if (refreshToken) guardar(base, refreshToken)
        else insistir(() => rmSync(arquivo(base), { force: true }))
        devidos.delete(base)
      } catch (erro) {
        console.warn('[contas] sessão ainda não gravada:', (erro as Error).message)
      }
    }
    if (devidos.size) relogio = setTimeout(regravar, REGRAVAR_MS).unref()
  }

  return {
    apagar,
    guardar,
    regravar,
    /** Never fails, but tries until the disk takes it: the token before this one no longer counts. */
    trocar(base: string, refreshToken: string): void {
      devidos.set(base, refreshToken)
      regravar()
    },
    /** The stored token. Only a file that can't be deciphered is removed: a busy one fails, another service's is none. */
    ler(base: string): string | undefined {
      const cifrado = devidos.get(base) === null ? undefined : lerSeHouver(arquivo(base))
      if (!cifrado) return undefined
      try {
        const { base: dono, refreshToken } = JSON.parse(protecao.decryptString(cifrado))
        return dono === base ? refreshToken : undefined
      } catch {
        apagar(base)
        return undefined
      }
    },
  }
}
