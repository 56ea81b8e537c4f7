import type { Banco } from '../banco.ts'
import { Recusa } from '../recusa.ts'
import { codigoTotp, marca, novoSegredoTotp, novosCodigosDeRecuperacao, passoAgora } from './segredos.ts'
import type { Conta } from './sessoes.ts'

/** The authenticator of an account, and the codes that stand in for a lost one. */
export function criarSegundoFator(banco: Banco) {
  /** The step that a code belongs to, one step of clock error allowed. */
  const passoDe = (segredo: string, codigo: string) =>
    [0, -1, 1].map((d) => passoAgora() + d).find((passo) => codigoTotp(segredo, passo) === codigo)

  return {
    preparar({ email, nome }: Pick<Conta, 'email' | 'nome'>) {
      const segredo = novoSegredoTotp()
      const uri = `otpauth://totp/Murel:${encodeURIComponent(email ?? nome)}?secret=${segredo}&issuer=Murel`
      return { segredo, uri }
    },
    certo: (segredo: string, codigo: string) => passoDe(segredo, codigo) !== undefined,
    /** Turns it on; answers the recovery codes, which are shown once. */
    ativar(conta: string, segredo: string): string[] {
      const codigos = novosCodigosDeRecuperacao()
      banco.juntos(() => {
        banco.fazer('UPDATE conta SET totp = ?, totpPasso = NULL WHERE id = ?', segredo, conta)
        banco.fazer('DELETE FROM recuperacao WHERE conta = ?', conta)
        for (const codigo of codigos) banco.fazer('INSERT INTO recuperacao VALUES (?, ?)', conta, marca(codigo))
      })
      return codigos
    },
    desativar: (conta: string) => banco.fazer('UPDATE conta SET totp = NULL WHERE id = ?', conta),
    /** Whether a code proves the account: the authenticator's, each once, or a recovery code, which is then spent. */
    gastar({ id, totp, totpPasso }: Conta, codigo: string): boolean {
      if (!totp) return true
      const passo = passoDe(totp, codigo)
      if (passo !== undefined && passo > (totpPasso ?? 0)) {
        banco.fazer('UPDATE conta SET totpPasso = ? WHERE id = ?', passo, id)
        return true
      }
      const limpo = codigo.trim().toLowerCase()
      return banco.fazer('DELETE FROM recuperacao WHERE conta = ? AND codigo = ?', id, marca(limpo)) > 0
    },
    exigir(conta: Conta, codigo: string): void {
      if (!this.gastar(conta, codigo)) throw new Recusa(400, 'Código do autenticador errado.')
    },
  }
}

export type SegundoFator = ReturnType<typeof criarSegundoFator>
