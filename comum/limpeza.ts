// The forms of records that other people write: a wrong field is dropped, the rest lives.
import * as v from 'valibot'

/** A field that counts as absent when it is anything else. */
export const talvez = <const F extends v.GenericSchema>(forma: F) => v.fallback(v.optional(forma), undefined)

/** The same for a field whose null says "none". */
export const talvezNulo = <const F extends v.GenericSchema>(forma: F) => v.fallback(v.nullish(forma), undefined)

/** A field that is null when it is anything else. */
export const ouNulo = <const F extends v.GenericSchema>(forma: F) => v.fallback(v.nullable(forma), null)

/** A list without its wrong entries. */
export const listaDe = <const F extends v.GenericSchema>(forma: F) =>
  v.pipe(
    v.array(talvez(forma)),
    v.transform((itens) => itens.filter((item) => item !== undefined) as v.InferOutput<F>[]),
  )

/** The same, and empty when it is no list. */
export const listaOuVazia = <const F extends v.GenericSchema>(forma: F) => v.fallback(listaDe(forma), [])

/** A list whose entries are cleaned one by one where they are read, since only few of them change. */
export const listaCrua = v.custom<readonly unknown[]>(Array.isArray)

/** A map by id without its wrong entries. */
export const mapaDe = <const F extends v.GenericSchema>(forma: F) =>
  v.pipe(
    v.record(v.string(), talvez(forma)),
    v.transform((mapa): Record<string, v.InferOutput<F>> => {
      const certas = Object.entries(mapa).filter(([, item]) => item !== undefined)
      return Object.fromEntries(certas)
    }),
  )

/** The same, and empty when it is no map. */
export const mapaOuVazio = <const F extends v.GenericSchema>(forma: F) => v.fallback(mapaDe(forma), {})

/** One field in place of the record around it. */
export const campo = <const F extends v.GenericSchema>(
  nome: string,
  forma: F,
): v.GenericSchema<unknown, v.InferOutput<F>> =>
  v.pipe(
    v.object({ [nome]: forma }),
    v.transform((registro) => registro[nome]),
  )

export const cheio = v.pipe(v.string(), v.nonEmpty())
export const finito = v.pipe(v.number(), v.finite())

/** The last moment that a date can hold: a later one makes the time formatter throw. */
const MAIOR_DATA_MS = 8.64e15
export const momento = v.pipe(finito, v.minValue(0), v.maxValue(MAIOR_DATA_MS))

/** No script stacks more marks on a letter. */
const ACENTOS_DEMAIS = /(?<=\p{M}{8})\p{M}+/gu
const VAZIO_LONGO = /\s{13,}/g
const DOZE_LINHAS = /^(?:[^\n]*\n){12}/

/** Characters without width keep the place of what goes, since mentions point into a text by position. */
const apagado = ({ length }: string) => '\u2060'.repeat(length)

/** What somebody wrote, less the accents and empty lines that would hold up whoever has to look at them. */
const escrito = v.pipe(
  v.string(),
  v.transform((cru) =>
    cru.replace(ACENTOS_DEMAIS, apagado).replace(VAZIO_LONGO, (vazio) => {
      const [fica] = DOZE_LINHAS.exec(vazio) ?? [vazio]
      return fica + apagado(vazio.slice(fica.length))
    }),
  ),
)

/** A text that is empty, and a mark that is off, when they are missing. */
export const palavra = v.fallback(escrito, '')
export const sim = v.fallback(v.boolean(), false)

export const texto = talvez(escrito)
export const numero = talvez(finito)
export const marca = talvez(v.boolean())
/** A count that is 0 when it is missing. */
export const contagem = v.fallback(finito, 0)

/** The cleaned record, or null when too little of it is right. */
export function limpar<F extends v.GenericSchema>(forma: F, valor: unknown): v.InferOutput<F> | null {
  const { success, output } = v.safeParse(forma, valor)
  return success ? output : null
}
