// The forms of records that other people write: a wrong field is dropped, the rest lives.
import * as v from 'valibot'

/** A field that counts as absent when it is anything else. */
export const talvez = <const F extends v.GenericSchema>(forma: F) => v.fallback(v.optional(forma), undefined)

/** The same for a field whose null says "none". */
export const talvezNulo = <const F extends v.GenericSchema>(forma: F) => v.fallback(v.nullish(forma), undefined)

/** A list without its wrong entries. */
export const listaDe = <const F extends v.GenericSchema>(forma: F) =>
  v.pipe(
    v.array(talvez(forma)),
    v.transform((itens) => itens.filter((item) => item !== undefined) as v.InferOutput<F>[]),
  )

export const cheio = v.pipe(v.string(), v.nonEmpty())
export const finito = v.pipe(v.number(), v.finite())

export const texto = talvez(v.string())
export const numero = talvez(finito)
export const marca = talvez(v.boolean())
/** A count that is 0 when it is missing. */
export const contagem = v.fallback(finito, 0)

/** The cleaned record, or null when too little of it is right. */
export function limpar<F extends v.GenericSchema>(forma: F, valor: unknown): v.InferOutput<F> | null {
  const { success, output } = v.safeParse(forma, valor)
  return success ? output : null
}
