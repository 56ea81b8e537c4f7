// What the service works out from finished matches.
import * as v from 'valibot'
import {
  cheio,
  contagem,
  cru,
  finito,
  listaOuVazia,
  marca,
  momento,
  nomeCheio,
  numero,
  palavra,
  sim,
  talvez,
  talvezNulo,
  texto,
} from '../limpeza.ts'
import { elo } from '../tipos/ranques.ts'
import { ROTAS } from './rotas.ts'

/**
 * Plain entries rather than a schema, so that `resultado` and `carreira` can spread them. A key
 * added here reaches both, and `Placar` gives it as a number whatever its own schema yields.
 */
const placar = { abates: contagem, mortes: contagem, assistencias: contagem }
export type Placar = Record<keyof typeof placar, number>
/**
 * Shared by `eu` in an analysis, the history's latest matches and `partidaRecente`. In a spread
 * the later key wins, so a field of the same name written after it would replace the one from
 * here.
 */
const resultado = { ...placar, venceu: sim, campeao: palavra }

/**
 * The fallback of `metricas` works on the object as a whole: when it is missing, all five figures
 * read 0, so a 0 there may also mean "not measured". In `momentos`, `minuto` may be a text or a
 * number; reckoning with time should rest on `em`.
 */
export const analise = v.object({
  remake: marca,
  /** There when the grade's reference is by lane and rank. */
  tier: texto,
  letra: texto,
  /** 0 to 100. */
  nota: contagem,
  eu: v.object({
    ...resultado,
    campeaoId: contagem,
    rota: talvez(v.picklist(ROTAS)),
    cs: contagem,
    dano: contagem,
    visao: contagem,
    itens: listaOuVazia(finito),
  }),
  partida: v.object({ nomeFila: palavra, duracaoS: contagem, inicio: talvez(momento) }),
  metricas: v.fallback(
    v.object({ kda: contagem, csMin: contagem, parteDoDano: contagem, visaoMin: contagem, kp: contagem }),
    { kda: 0, csMin: 0, parteDoDano: 0, visaoMin: 0, kp: 0 },
  ),
  destaque: texto,
  dicas: listaOuVazia(cheio),
  oponente: talvez(v.object({ campeao: cheio })),
  /** The lead over the lane opponent. */
  tempo: listaOuVazia(
    v.object({ minuto: finito, difOuro: talvezNulo(finito), difCs: talvezNulo(finito), difXp: talvezNulo(finito) }),
  ),
  momentos: listaOuVazia(v.object({ minuto: v.union([cru, finito]), texto: cheio, tipo: palavra, em: finito })),
})
export type Analise = v.InferOutput<typeof analise>

/**
 * `status` isn't held to a list of words here, and `analise` is optional beside it, so test for
 * the analysis itself before reading it.
 */
export const respostaDaAnalise = v.object({ status: texto, analise: talvez(analise) })
export type RespostaDaAnalise = v.InferOutput<typeof respostaDaAnalise>

/**
 * One shape for two meanings: a `csMin` of 0.4 is a level in `media`, but a shift of 0.4 in
 * `tendencia`. Either may be absent, since `talvez` is part of the constant.
 */
const medias = talvez(v.object({ nota: numero, csMin: numero, kda: numero }))

/**
 * The totals and `ultimas` are separate fields and nothing ties their sizes together, so a win
 * rate comes from `vitorias` over `partidas`, not from counting the list. With 0 matches that
 * division has no result.
 */
const historico = v.object({
  partidas: contagem,
  vitorias: contagem,
  media: medias,
  /** The change over the recent matches. */
  tendencia: medias,
  ultimas: listaOuVazia(
    v.object({
      id: cheio,
      ...resultado,
      campeaoId: contagem,
      nomeFila: palavra,
      inicio: talvez(momento),
      letra: texto,
    }),
  ),
})
export type Historico = v.InferOutput<typeof historico>

/**
 * The link has its own field, so an account without one can be told from a linked account that has
 * no history.
 */
export const respostaDoHistorico = v.object({ vinculado: marca, historico: talvezNulo(historico) })
export type RespostaDoHistorico = v.InferOutput<typeof respostaDoHistorico>

/**
 * Ten names pass; eleven make the list invalid, since `maxLength` rejects and doesn't cut.
 */
const dupla = v.pipe(v.array(nomeCheio), v.maxLength(10))

/**
 * `nomes` is required and `exibicoes` optional. Each is checked by itself, so equal lengths aren't
 * assured to code that pairs them by index.
 */
export const grupoLol = v.object({
  duplas: listaOuVazia(v.object({ nomes: dupla, exibicoes: talvez(dupla), taxa: contagem, partidas: contagem })),
})
export type GrupoLol = v.InferOutput<typeof grupoLol>

/**
 * `atual` and `meta` can't be compared without `sentido`: 4 against a goal of 5 falls short when
 * more is better, but is on the good side when `sentido` is below 0.
 */
const metaPessoal = v.object({
  id: cheio,
  nome: palavra,
  principal: sim,
  atual: contagem,
  meta: finito,
  /** High elo's value. */
  referencia: talvezNulo(finito),
  unidade: palavra,
  /** Below 0 when less is better. */
  sentido: contagem,
  situacao: texto,
  batidas: contagem,
  /** Newest first. */
  ultimas: listaOuVazia(v.object({ valor: finito, bateu: sim })),
})
export type MetaPessoal = v.InferOutput<typeof metaPessoal>

/**
 * Entries again, spread into both the goals' `foco` and each of `opcoes`, so that an option can be
 * matched to the current focus by `campeaoId` and `rota`.
 */
const foco = { campeaoId: finito, rota: cheio, campeao: palavra, nomeRota: palavra }
/**
 * Derived through the schema's type alone, as no schema of just these four fields is built.
 */
export type Foco = v.InferOutput<v.ObjectSchema<typeof foco, undefined>>

/**
 * `partidas` stands at four places here, and each count belongs to the object that holds it.
 */
const metas = v.object({
  status: texto,
  minimo: contagem,
  partidas: contagem,
  metas: listaOuVazia(metaPessoal),
  /** With `baseRota` the goals stand on all matches of the lane, not on the champion's. */
  foco: talvez(v.object({ ...foco, baseRota: marca, partidasBase: contagem })),
  opcoes: listaOuVazia(v.object({ ...foco, partidas: contagem })),
  referencia: talvezNulo(v.object({ de: palavra, partidas: contagem })),
  /** The service's collection of high-elo matches. */
  altoElo: talvez(v.object({ motivo: texto, pausada: marca, partidas: numero })),
  incompleto: marca,
})
export type Metas = v.InferOutput<typeof metas>

/**
 * Missing goals don't say why they are missing: `vinculado` and `erro` have to be read beside
 * them.
 */
export const respostaDasMetas = v.object({ vinculado: marca, erro: texto, metas: talvez(metas) })
export type RespostaDasMetas = v.InferOutput<typeof respostaDasMetas>

/**
 * One streak serves both directions: `quantas` 3 with `venceu` false is three losses in a row.
 */
const carreira = v.object({
  ...placar,
  taxa: contagem,
  partidas: contagem,
  vitorias: contagem,
  derrotas: contagem,
  sequencia: talvezNulo(v.object({ quantas: contagem, venceu: sim })),
  kda: contagem,
  kp: contagem,
  csMin: contagem,
  duracaoMin: contagem,
  danoMin: contagem,
  visaoMin: contagem,
  ouroMin: contagem,
})
export type Carreira = v.InferOutput<typeof carreira>

/**
 * Not interchangeable with the history's `ultimas`: the queue and the start are called `fila` and
 * `quando` here, and the champion comes without an id.
 */
const partidaRecente = v.object({
  id: cheio,
  ...resultado,
  remake: marca,
  fila: palavra,
  csMin: contagem,
  danoMin: contagem,
  duracaoS: contagem,
  quando: talvez(momento),
})
export type PartidaRecente = v.InferOutput<typeof partidaRecente>

/**
 * `carreira` is the one section without a wrapper for absence, so a profile that lacks it doesn't
 * validate, while one without `elo` does.
 */
const perfilLol = v.object({
  partidas: numero,
  /** Riot asked the service to wait, so the newest matches are missing. */
  incompleto: marca,
  carreira,
  elo: talvez(elo),
  rotas: listaOuVazia(v.object({ rota: cheio, partidas: contagem, vitorias: contagem })),
  campeoes: listaOuVazia(
    v.object({
      campeaoId: finito,
      campeao: palavra,
      taxa: contagem,
      partidas: contagem,
      kda: contagem,
      csMin: contagem,
    }),
  ),
  colegas: listaOuVazia(
    v.object({
      puuid: cheio,
      riotId: texto,
      partidas: contagem,
      taxa: contagem,
      murel: talvez(v.object({ nome: palavra })),
    }),
  ),
  recentes: listaOuVazia(partidaRecente),
})
export type PerfilLol = v.InferOutput<typeof perfilLol>

/**
 * `riotId` lies outside `perfil`, so it can be shown even when the profile is null.
 */
export const perfilDeCarreiraLol = v.object({ vinculado: marca, riotId: texto, perfil: talvezNulo(perfilLol) })
export type PerfilDeCarreiraLol = v.InferOutput<typeof perfilDeCarreiraLol>
