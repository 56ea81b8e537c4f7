import * as v from 'valibot'
import {
  cheio,
  contagem,
  cru,
  finito,
  listaDe,
  marca,
  nomeCheio,
  numero,
  talvez,
  talvezNulo,
  texto,
} from '../limpeza.ts'

/** From the lowest to the highest. */
export const RARIDADES = ['comum', 'raro', 'epico', 'lendario', 'mitico', 'beyond', 'unbound'] as const
export type Raridade = (typeof RARIDADES)[number]

/** How many achievements a profile shows. */
export const MAX_DESTAQUES = 3

const MAIOR_TIER = 39

/** An id that may become part of a class name. */
export const palavra = v.pipe(cru, v.regex(/^\w+$/))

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
  nome: nomeCheio,
  descricao: texto,
  jogo: cheio,
  /** Its step within its game's ladder, which is shown as a Roman numeral. */
  tier: talvez(v.pipe(finito, v.maxValue(MAIOR_TIER))),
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
export const colecao = v.object({
  conquistas: listaDe(conquista),
  destaques: talvez(listaDe(cheio)),
  /** The service picked the highlights itself; only `false` says otherwise. */
  automatico: marca,
  /** Unlocked since the person last saw the collection. */
  novas: talvez(listaDe(cheio)),
  horas: talvez(v.object({ murel: numero, cs2: numero, lol: numero, valorant: numero })),
  elo: talvez(
    v.object({
      cs2: talvez(v.object({ valor: finito })),
      lol: talvez(v.object({ nome: nomeCheio })),
      gc: talvez(v.object({ nivel: finito })),
      faceit: talvez(v.object({ elo: numero })),
    }),
  ),
})
export type Colecao = v.InferOutput<typeof colecao>
