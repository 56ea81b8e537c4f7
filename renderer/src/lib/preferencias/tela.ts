import type { ConfiguracaoDaPagina } from './carga.ts'

/** Which screen the record leads to: signing in, the birth date that is still missing, or the main one. */
export function telaDe({ tokenUrl, account, name }: ConfiguracaoDaPagina): 'entrada' | 'nascimento' | 'principal' {
  if (!tokenUrl || !account || !name) return 'entrada'
  return account.birthDate ? 'principal' : 'nascimento'
}
