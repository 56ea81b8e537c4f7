/*
 * Input rules shared by forms, with the messages shown on refusal; the start is compared with the
 * clock at each parse, not at load.
 */
import * as v from 'valibot'
import { relogio } from '../relogio.ts'

const UM_ANO_MS = 366 * 86_400_000

export const jogo = v.picklist(['lol', 'cs2', 'valorant', 'outro'], 'Este jogo não existe.')

export const inicio = v.pipe(
  v.number(),
  v.integer(),
  v.check((ms) => ms > relogio.agora(), 'Esse horário já passou.'),
  v.check((ms) => ms < relogio.agora() + UM_ANO_MS, 'Marque para até um ano à frente.'),
)

/**
 * Trimmed before it is measured, so outer spaces don't count.
 */
export const textoAte = (maior: number) =>
  v.pipe(v.string(), v.trim(), v.maxLength(maior, `O texto tem até ${maior} caracteres.`))

export const nomeAte = (maior: number) => v.pipe(textoAte(maior), v.nonEmpty('Escreva um nome.'))
