/*
 * Server-name rule: trims before measuring, so blanks alone fail as empty.
 */
import * as v from 'valibot'

export const nome = v.pipe(
  v.string(),
  v.trim(),
  v.minLength(1, 'Escreva um nome.'),
  v.maxLength(48, 'O nome tem até 48 caracteres.'),
)
