import { createHmac, randomBytes } from 'node:crypto'
import { mkdirSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { gravarInteiro, lerSeHouver } from '../dados/gravar.ts'

function criarChave(arquivo: string): string {
  const chave = randomBytes(32).toString('hex')
  mkdirSync(dirname(arquivo), { recursive: true })
  gravarInteiro(arquivo, chave)
  return chave
}

/** The chat key of this installation for one server: the same at every start, unrelated between servers. */
export function chatCredential(userData: string, server: string): string {
  const { origin } = new URL(server)
  if (!/^https?:\/\//.test(origin)) throw new Error('Servidor inválido.')
  const arquivo = join(userData, 'murel-chat-key')
  const chave = lerSeHouver(arquivo)?.toString().trim() || criarChave(arquivo)
  if (!/^[0-9a-f]{64}$/.test(chave)) throw new Error('Chave do chat inválida.')
  return createHmac('sha256', chave).update(origin).digest('hex')
}
