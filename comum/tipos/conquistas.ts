import * as v from 'valibot'
import { cheio, contagem, finito, listaDe, marca, numero, talvez, talvezNulo, texto } from '../limpeza.ts'

/** From the lowest to the highest. */
export const RARIDADES = ['comum', 'raro', 'epico', 'lendario', 'mitico', 'beyond', 'unbound'] as const
export type Raridade = (typeof RARIDADES)[number]

/** How many achievements a profile shows. */
export const MAX_DESTAQUES = 3

/** An id that may become part of a class name. */
export const palavra = v.pipe(v.string(), v.regex(/^\w+$/))

const parte = v.object({
  /** The kind of requirement; unique within one achievement. */
  chave: cheio,
  ok: marca,
  atual: numero,
  alvo: numero,
  /** The name of the rank to reach. */
  alvoNome: texto,
  /** The words after the number of a generic requirement. */
  rotulo: texto,
  unidade: talvez(v.picklist(['h', 'dias'])),
  /** The service has no source for this rank of the person. */
  semFonte: marca,
})
export type Parte = v.InferOutput<typeof parte>

export const conquista = v.object({
  id: cheio,
  nome: cheio,
  descricao: texto,
  jogo: cheio,
  /** Its step within its game's ladder. */
  tier: numero,
  /** One of `RARIDADES`, or one that this version doesn't know. */
  raridade: palavra,
  animacao: talvez(palavra),
  secreta: marca,
  desbloqueada: marca,
  /** When it was unlocked. */
  em: numero,
  /** The share of people who hold it, in percent, and their number. */
  porcento: talvezNulo(finito),
  quantos: numero,
  progresso: talvez(v.object({ pct: contagem, partes: v.fallback(listaDe(parte), []) })),
})
export type Conquista = v.InferOutput<typeof conquista>

/** The whole catalogue with one person's state. */
export interface Colecao {
  conquistas: Conquista[]
  destaques?: string[]
  /** The service picked the highlights itself; only `false` says otherwise. */
  automatico?: boolean
  /** Unlocked since the person last saw the collection. */
  novas?: string[]
  horas?: Partial<Record<'murel' | 'cs2' | 'lol' | 'valorant', number>>
  elo?: {
    cs2?: { valor: number } | undefined
    lol?: { nome: string } | undefined
    gc?: { nivel: number } | undefined
    faceit?: { elo: number | undefined } | undefined
  }
}
