import { createHmac, randomBytes } from 'node:crypto'
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

/** The chat key of this installation for one server: the same at every start, unrelated between servers. */
export function chatCredential(userData: string, server: string): string {
  const { origin } = new URL(server)
  if (!/^https?:\/\//.test(origin)) throw new Error('Servidor inválido.')
  const arquivo = join(userData, 'murel-chat-key')
  mkdirSync(userData, { recursive: true })
  try {
    writeFileSync(arquivo, randomBytes(32).toString('hex'), { flag: 'wx', mode: 0o600 })
  } catch (erro) {
    if ((erro as NodeJS.ErrnoException).code !== 'EEXIST') throw erro
  }
  const chave = readFileSync(arquivo, 'utf8').trim()
  if (!/^[0-9a-f]{64}$/.test(chave)) throw new Error('Chave do chat inválida.')
  return createHmac('sha256', chave).update(origin).digest('hex')
}
