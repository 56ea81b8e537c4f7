// A Valorant profile on its way from the Riot Client to the service.
import * as v from 'valibot'
import { cru } from '../limpeza.ts'

const textoOuNada = v.nullable(cru)
const numeroOuNada = v.nullable(v.number())

const partida = v.strictObject({
  id: cru,
  quando: v.number(),
  fila: cru,
  agenteUuid: textoOuNada,
  agente: cru,
  funcao: textoOuNada,
  agenteIcone: textoOuNada,
  mapaUrl: textoOuNada,
  mapa: cru,
  mapaIcone: textoOuNada,
  vitoria: v.boolean(),
  empate: v.boolean(),
  /** Rounds won and lost: "13–11". */
  placar: cru,
  abates: v.number(),
  mortes: v.number(),
  assistencias: v.number(),
  /** Score and damage per round, and the percent of hits that were to the head. */
  acs: numeroOuNada,
  adr: numeroOuNada,
  hs: numeroOuNada,
  rrMudanca: numeroOuNada,
})
export type PartidaValorantLocal = v.InferOutput<typeof partida>

export const perfilValorant = v.strictObject({
  puuid: cru,
  riotId: cru,
  regiao: cru,
  nivel: numeroOuNada,
  cardUuid: textoOuNada,
  /** Riot's number of the tier: 3 is Iron 1, and 27 Radiant. */
  numero: numeroOuNada,
  rr: v.number(),
  pico: v.nullable(v.strictObject({ numero: v.number() })),
  /** Newest first. */
  partidas: v.pipe(v.array(partida), v.maxLength(100)),
  atualizadoEm: v.number(),
})
export type PerfilValorant = v.InferOutput<typeof perfilValorant>

/** The `motivo` of an outage at Riot. */
export const RIOT_CALADA = 'A Riot não respondeu. Tente de novo em instantes.'

/** `motivo` is for the user; a reading that failed unexpectedly has none. */
export type PerfilValorantLocal = { disponivel: true; perfil: PerfilValorant } | { disponivel: false; motivo?: string }
