import type { Pecas } from './pecas.ts'
import type { Conta } from './sessoes.ts'

/** The last steps of every sign-in, however it began. */
export function criarPassos({ sessoes, bilhetes, segundoFator }: Omit<Pecas, 'banco'>) {
  /** What stands between a proven account and its session: a deletion, the second factor, or nothing. */
  function seguir(conta: Conta) {
    if (conta.totp) {
      return { step: 'mfa', ticket: bilhetes.fazer('mfa', conta.id, {}).ticket }
    }
    if (conta.papel === 'admin') {
      const { segredo, uri } = segundoFator.preparar(conta)
      const message = 'Administradores entram com dois fatores.'
      return { step: 'mfa-setup', uri, message, ticket: bilhetes.fazer('mfa-setup', conta.id, { segredo }).ticket }
    }
    return abrir(conta)
  }

  /** The session itself, unless the account is about to be erased. */
  function abrir(conta: Conta) {
    if (!conta.apagaEm) return sessoes.abrir(conta.id)
    const dia = new Date(conta.apagaEm).toLocaleDateString('pt-BR', { day: 'numeric', month: 'long' })
    return {
      step: 'exclusao-agendada',
      message: `Esta conta será apagada em ${dia}.`,
      ticket: bilhetes.fazer('exclusao', conta.id, {}).ticket,
    }
  }

  return { seguir, abrir }
}
