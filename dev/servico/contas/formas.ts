/*
 * Valibot schemas for the account routes. The wizard's form is lenient and fills in blanks,
 * because it arrives whole at steps that need little of it; the stricter schemas are applied by
 * the step that uses the field.
 */
import * as v from 'valibot'

export const IDADE_MINIMA = 13

const texto = (maior: number) => v.optional(v.pipe(v.string(), v.maxLength(maior)), '')

/** The sign-in form: it is sent whole at every step, and each step takes what it needs. */
export const formulario = v.object({
  email: texto(254),
  password: texto(256),
  displayName: texto(32),
  birthDate: texto(10),
  declaracao: v.optional(v.boolean(), false),
  ticket: v.optional(v.string()),
  code: texto(64),
  mfaCode: texto(64),
})

export const email = v.pipe(v.string(), v.trim(), v.toLowerCase(), v.email('Informe um e-mail válido.'))

export const senhaNova = v.pipe(v.string(), v.minLength(15, 'A senha precisa de pelo menos 15 caracteres.'))

export const nome = v.pipe(v.string(), v.trim(), v.minLength(1, 'Informe o seu nome.'), v.maxLength(32))

/**
 * At noon UTC on 10 June 2030, 2017-06-10 passes and 2017-06-11 does not. The lower bound compares
 * text, which orders yyyy-mm-dd strings as dates.
 */
const velhoOBastante = (data: string) => {
  const limite = new Date()
  limite.setFullYear(limite.getFullYear() - IDADE_MINIMA)
  return new Date(data) <= limite && data >= '1900-01-01'
}

export const nascimento = v.pipe(
  v.string(),
  v.isoDate('Informe a sua data de nascimento.'),
  v.check(velhoOBastante, `O Murel é para quem tem ${IDADE_MINIMA} anos ou mais.`),
)

export const declaracao = v.literal(true, 'Confirme a declaração para continuar.')
