// What games know of a person, as the service keeps it.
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
  pontuacao,
  talvez,
  talvezNulo,
  texto,
} from '../limpeza.ts'
import { registroRobrun } from '../robrun/contadores.ts'

const filaLol = v.object({
  tier: cheio,
  divisao: texto,
  pontos: talvez(pontuacao),
  vitorias: numero,
  derrotas: numero,
  /** Percent of wins. */
  taxa: talvezNulo(finito),
})
export type FilaLol = v.InferOutput<typeof filaLol>

export const elo = v.object({
  soloq: talvezNulo(filaLol),
  flex: talvezNulo(filaLol),
  /** No ranked game this season. */
  semRanqueada: marca,
})
/** Somebody's League ranks. */
export type Elo = v.InferOutput<typeof elo>

const agente = v.object({ nome: cheio, icone: texto, partidas: contagem, taxa: contagem, kd: numero })

const estatisticasValorant = v.object({
  partidas: contagem,
  vitorias: contagem,
  derrotas: contagem,
  taxa: contagem,
  kd: numero,
  abates: contagem,
  mortes: contagem,
  assistencias: contagem,
  /** Percent of headshots. */
  hs: numero,
  /** Average combat score. */
  acs: numero,
  /** Average damage per round. */
  adr: numero,
  agentes: talvez(listaDe(agente)),
})

const partidaValorant = v.object({
  id: cheio,
  vitoria: marca,
  empate: marca,
  agente: texto,
  agenteIcone: texto,
  mapa: texto,
  abates: contagem,
  mortes: contagem,
  assistencias: contagem,
  acs: numero,
  hs: numero,
  placar: texto,
  rrMudanca: talvezNulo(finito),
})
export type PartidaValorant = v.InferOutput<typeof partidaValorant>

export const valorant = v.object({
  tier: texto,
  divisao: numero,
  icone: texto,
  /** Ranked rating within the tier, 0 to 100. */
  rr: numero,
  nivel: numero,
  riotId: texto,
  pico: talvez(v.object({ tier: cheio, divisao: numero, episodio: texto })),
  estatisticas: talvez(estatisticasValorant),
  partidas: talvez(listaDe(partidaValorant)),
})
export type Valorant = v.InferOutput<typeof valorant>

const partidaPubg = v.object({
  id: cheio,
  venceu: marca,
  colocacao: numero,
  mapa: texto,
  modo: texto,
  /** "competitive" for a ranked match. */
  tipo: texto,
  abates: contagem,
  dano: contagem,
  squad: talvez(listaDe(v.object({ nome: nomeCheio }))),
  em: numero,
})
export type PartidaPubg = v.InferOutput<typeof partidaPubg>

const pubg = v.object({
  ranque: talvez(
    v.object({
      tier: cheio,
      sub: talvez(v.union([cru, finito])),
      modo: texto,
      pontos: contagem,
      partidas: contagem,
      kda: contagem,
      /** Average of a match. */
      dano: contagem,
    }),
  ),
  partidas: talvez(listaDe(partidaPubg)),
  apelido: texto,
})
export type Pubg = v.InferOutput<typeof pubg>

const geralFortnite = v.object({
  vitorias: contagem,
  kd: contagem,
  taxaVitoria: contagem,
  partidas: contagem,
  abates: contagem,
  horas: contagem,
  top10: numero,
})

const modoFortnite = talvez(v.object({ partidas: contagem, vitorias: contagem, kd: contagem }))

const fortnite = v.object({
  /** The account hides its statistics in the game. */
  privada: marca,
  stats: talvez(
    v.object({
      geral: talvez(geralFortnite),
      solo: modoFortnite,
      duo: modoFortnite,
      squad: modoFortnite,
      nivelPasse: numero,
    }),
  ),
  apelido: texto,
})
export type Fortnite = v.InferOutput<typeof fortnite>

const robrun = v.object({
  dinheiro: numero,
  saques: numero,
  taxaExtracao: numero,
  maiorSaque: numero,
  kills: numero,
  kd: numero,
  mortes: numero,
  partidas: numero,
  /** Played with the app open. */
  horasMurel: numero,
  apelido: texto,
})
export type Robrun = v.InferOutput<typeof robrun>

export const jogosPerfil = v.object({ pubg: talvez(pubg), fortnite: talvez(fortnite), robrun: talvez(robrun) })
/** The linked games that presence doesn't carry; they are asked for when somebody wants to see them. */
export type JogosPerfil = v.InferOutput<typeof jogosPerfil>

/** Until its proof is given, a player name is only a claim, and nobody else sees it. */
const contaPubg = v.object({
  ...pubg.entries,
  verificado: marca,
  desafio: talvez(v.object({ expira: numero, expirou: marca })),
})
export type ContaPubg = v.InferOutput<typeof contaPubg>

const contaFortnite = v.object({ ...fortnite.entries, verificado: marca })
export type ContaFortnite = v.InferOutput<typeof contaFortnite>

export const jogosVinculados = v.object({
  pubg: talvez(contaPubg),
  fortnite: talvez(contaFortnite),
  robrun: talvez(registroRobrun),
  /** The ways of linking that the service has switched on. */
  ligados: talvez(v.object({ pubg: marca, epic: marca })),
})
/** The user's own accounts. */
export type JogosVinculados = v.InferOutput<typeof jogosVinculados>
