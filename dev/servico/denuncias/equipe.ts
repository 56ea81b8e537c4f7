import type { Context } from 'hono'
import * as v from 'valibot'
import { MAIOR_MOTIVO, MENOR_MOTIVO, motivoBasta } from '#comum/tipos/denuncias.ts'
import type { Banco } from '../banco.ts'
import type { Conta, Sessoes } from '../contas/sessoes.ts'
import { textoAte } from '../eventos/formas.ts'
import { Recusa } from '../recusa.ts'

/** The reason that is recorded with every decision. */
export const motivo = v.pipe(
  textoAte(MAIOR_MOTIVO),
  v.check(motivoBasta, `O motivo tem pelo menos ${MENOR_MOTIVO} caracteres.`),
)

/** Who sends a request under `/platform`: one of the staff, who has just given an authenticator code. */
export function exigirEquipe(sessoes: Sessoes, c: Context): Conta {
  const { conta, sessao } = sessoes.quem(c)
  if (conta.papel !== 'admin') throw new Recusa(403, 'Isto é só para a equipe do Murel.')
  // Without an authenticator a step-up proves nothing.
  if (!conta.totp) throw new Recusa(403, 'Saia e entre de novo para ativar o autenticador, que a equipe precisa ter.')
  if (!sessoes.confirmouAgora(sessao)) throw new Recusa(403, 'Confirme o código do autenticador.', 'exige_2fa')
  return conta
}

/** Answers whether an account has that address. */
export const porNaEquipe = (banco: Banco, email: string): boolean =>
  banco.fazer(`UPDATE conta SET papel = 'admin' WHERE email = ?`, email.trim().toLowerCase()) > 0
