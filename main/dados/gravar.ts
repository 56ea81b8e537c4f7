import { closeSync, fsyncSync, openSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'

const TENTATIVAS = 10
const ESPERA_MS = 20

/** Another program (a virus scanner, a backup) has the file for a moment. */
export const ocupado = (erro: unknown): boolean =>
  ['EBUSY', 'EPERM', 'EACCES', 'EAGAIN'].includes((erro as NodeJS.ErrnoException).code ?? '')

/** Runs a file operation again while the file is busy, blocking for 200 ms at most. */
export function insistir<T>(fazer: () => T): T {
  for (let tentativa = 1; ; tentativa++) {
    try {
      return fazer()
    } catch (erro) {
      if (!ocupado(erro) || tentativa === TENTATIVAS) throw erro
      Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, ESPERA_MS)
    }
  }
}

/** A file's bytes, or nothing when there is no such file. */
export function lerSeHouver(arquivo: string): Buffer | undefined {
  try {
    return insistir(() => readFileSync(arquivo))
  } catch (erro) {
    if ((erro as NodeJS.ErrnoException).code === 'ENOENT') return undefined
    throw erro
  }
}

/** Replaces a file so that a crash at any moment leaves the old content or the new one, never a part. */
export function gravarInteiro(arquivo: string, conteudo: string | Uint8Array): void {
  const novo = `${arquivo}.tmp`
  try {
    const fd = openSync(novo, 'w', 0o600)
    try {
      writeFileSync(fd, conteudo)
      fsyncSync(fd)
    } finally {
      closeSync(fd)
    }
    insistir(() => renameSync(novo, arquivo))
  } catch (erro) {
    rmSync(novo, { force: true })
    throw erro
  }
  firmarPasta(dirname(arquivo))
}

/** Makes a rename outlive a power cut, where folders can be flushed (not on Windows). */
function firmarPasta(pasta: string) {
  if (process.platform === 'win32') return
  const fd = openSync(pasta, 'r')
  try {
    fsyncSync(fd)
  } finally {
    closeSync(fd)
  }
}
