// What the service knows of the people in a match.
import * as v from 'valibot'
import {
  cheio,
  contagem,
  cru,
  finito,
  listaDe,
  listaOuVazia,
  marca,
  numero,
  ouNulo,
  palavra,
  sim,
  talvez,
  talvezNulo,
  texto,
} from '../limpeza.ts'
import { elo } from '../tipos/ranques.ts'

/**
 * The Riot ID comes in two parts here, but as a single `riotId` in `jogadorDaRiot`. The `puuid` is
 * what matches the two, and there it may be null.
 */
export const eloDoColega = v.object({ puuid: cheio, nome: texto, tag: texto, elo: talvezNulo(elo) })
export type EloDoColega = v.InferOutput<typeof eloDoColega>

/** Somebody's recent ranked matches. */
export const forma = v.object({
  erro: texto,
  partidas: numero,
  vitorias: contagem,
  derrotas: contagem,
  noCampeao: talvez(v.object({ partidas: contagem, taxa: contagem })),
  etiquetas: listaOuVazia(v.object({ tipo: palavra, texto: cheio })),
})
export type Forma = v.InferOutput<typeof forma>

/**
 * Identity may be lacking, as `puuid` and `riotId` are both nullable, so code that looks a player
 * up needs a path for null. `posicaoCrua` is raw text, not one of `ROTAS`.
 */
const jogadorDaRiot = v.object({
  puuid: talvezNulo(cheio),
  championId: finito,
  riotId: talvezNulo(cru),
  aliado: sim,
  eu: sim,
  anonimo: marca,
  elo: talvezNulo(elo),
  maestria: talvezNulo(v.object({ nunca: marca, pontos: numero })),
  feiticos: talvez(listaDe(finito)),
  runaPrincipal: talvezNulo(finito),
  arvores: talvez(listaDe(finito)),
  selva: marca,
  posicaoCrua: talvezNulo(cru),
})
export type JogadorDaRiot = v.InferOutput<typeof jogadorDaRiot>

const partidaDaRiot = v.object({
  /** Seconds. */
  duracao: numero,
  jogadores: listaOuVazia(jogadorDaRiot),
})
export type PartidaDaRiot = v.InferOutput<typeof partidaDaRiot>

/** An answer that doesn't speak of the link is one to somebody who has it. */
export const respostaDaPartida = v.object({
  partida: ouNulo(partidaDaRiot),
  vinculado: v.fallback(v.boolean(), true),
})
/**
 * Partial, so that an answer may consist of an error alone. `erro` isn't in the schema, and
 * `v.object` drops keys that it doesn't know, so it has to be added after parsing.
 */
export type RespostaDaPartida = Partial<v.InferOutput<typeof respostaDaPartida>> & { erro?: string }
