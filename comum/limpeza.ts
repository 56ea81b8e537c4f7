// The forms of records that other people write: a wrong field is dropped, the rest lives. A text that is too long is wrong,
// but for the forms that end in `Ate`, which cut it.
import * as v from 'valibot'
import { cortar } from './letras.ts'

/** Nothing but files is longer. What is gets dropped: cut short, an id or an address would be another one. */
const MAIOR_TEXTO = 10_000
const MAIOR_ARQUIVO = 10_000_000
/** No list that is shown is longer. */
const MAIS_ITENS = 2000
/** A server's members, or everybody on the service. */
export const MAIS_PESSOAS = 50_000

/** A field that counts as absent when it is anything else. */
export const talvez = <const F extends v.GenericSchema>(forma: F) => v.fallback(v.optional(forma), undefined)

/** The same for a field whose null says "none". */
export const talvezNulo = <const F extends v.GenericSchema>(forma: F) => v.fallback(v.nullish(forma), undefined)

/** A field that is null when it is anything else. */
export const ouNulo = <const F extends v.GenericSchema>(forma: F) => v.fallback(v.nullable(forma), null)

/** A list without its wrong entries, and without those beyond the largest count. */
export const listaDe = <const F extends v.GenericSchema>(forma: F, mais = MAIS_ITENS) =>
  v.pipe(
    v.array(talvez(forma)),
    v.transform((itens) => itens.filter((item) => item !== undefined).slice(0, mais) as v.InferOutput<F>[]),
  )

/** The same, and empty when it is no list. */
export const listaOuVazia = <const F extends v.GenericSchema>(forma: F) => v.fallback(listaDe(forma), [])

/** A list whose entries are cleaned one by one where they are read, since only few of them change. */
export const listaCrua = v.pipe(
  v.custom<readonly unknown[]>(Array.isArray),
  v.transform((itens) => (itens.length > MAIS_PESSOAS ? itens.slice(0, MAIS_PESSOAS) : itens)),
)

/** A map by id without its wrong entries. */
export const mapaDe = <const F extends v.GenericSchema>(forma: F) =>
  v.pipe(
    v.record(v.string(), talvez(forma)),
    v.transform((mapa): Record<string, v.InferOutput<F>> => {
      const certas = Object.entries(mapa).filter(([, item]) => item !== undefined)
      return Object.fromEntries(certas.slice(0, MAIS_PESSOAS))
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

/** A text that programs read, as it came. */
export const cru = v.pipe(v.string(), v.maxLength(MAIOR_TEXTO))
export const cheio = v.pipe(cru, v.nonEmpty())
/** In base64. */
export const arquivo = v.pipe(v.string(), v.nonEmpty(), v.maxLength(MAIOR_ARQUIVO))
/** Larger ones aren't exact, and take a line to write. */
export const finito = v.pipe(v.number(), v.minValue(Number.MIN_SAFE_INTEGER), v.maxValue(Number.MAX_SAFE_INTEGER))

/** A day before the last moment that a date can hold: a later one makes the time formatter throw, somewhere on earth. */
const MAIOR_DATA_MS = 8.64e15 - 86_400_000
export const momento = v.pipe(v.number(), v.minValue(0), v.maxValue(MAIOR_DATA_MS))

/** No script stacks more marks on a letter. */
const ACENTOS_DEMAIS = /(?<=\p{M}{8})\p{M}+/gu
const VAZIO_LONGO = /\s{13,}/g
const DOZE_LINHAS = /^(?:[^\n]*\n){12}/

/** Characters without width keep the place of what goes, since mentions point into a text by position. */
const apagado = ({ length }: string) => '\u2060'.repeat(length)

/** One line in Latin letters, as nearly every text is: it has neither loose accents nor empty lines. */
const COMUM = /^[ -\u024f]*$/

/** What somebody wrote, less the accents and empty lines that would hold up whoever has to look at them. */
function amansar(dito: string): string {
  if (COMUM.test(dito)) return dito
  return dito.replace(ACENTOS_DEMAIS, apagado).replace(VAZIO_LONGO, (vazio) => {
    const [fica] = DOZE_LINHAS.exec(vazio) ?? [vazio]
    return fica + apagado(vazio.slice(fica.length))
  })
}

const escrito = v.pipe(cru, v.transform(amansar))

/** The same of any length, cut at the largest that the app's own fields take. */
export const escritoAte = (maior: number) =>
  v.pipe(
    v.string(),
    // Two units more tell `cortar` where a letter ends.
    v.transform((dito) => cortar(amansar(dito.slice(0, maior + 2)), maior)),
  )

/** A text that is empty, and a mark that is off, when they are missing. */
export const palavra = v.fallback(escrito, '')
export const palavraAte = (maior: number) => v.fallback(escritoAte(maior), '')
export const sim = v.fallback(v.boolean(), false)

export const texto = talvez(escrito)
export const textoAte = (maior: number) => talvez(escritoAte(maior))
/** For what must say something. */
export const cheioAte = (maior: number) => v.pipe(escritoAte(maior), v.nonEmpty())

/** Of a person, a server, a room, a team or a game. The app's own fields take less, but other sites have names too. */
const MAIOR_NOME = 100
export const nome = palavraAte(MAIOR_NOME)
export const nomeCheio = cheioAte(MAIOR_NOME)
export const numero = talvez(finito)
export const marca = talvez(v.boolean())
/** Of a rank or in a match, as its box has room for. */
export const pontuacao = v.pipe(v.number(), v.minValue(0), v.maxValue(99_999))
/** A count that is 0 when it is missing. */
export const contagem = v.fallback(finito, 0)

/** The cleaned record, or null when too little of it is right. */
export function limpar<F extends v.GenericSchema>(forma: F, valor: unknown): v.InferOutput<F> | null {
  const { success, output } = v.safeParse(forma, valor)
  return success ? output : null
}
