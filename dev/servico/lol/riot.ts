// What Riot would know: the matches that `dev/jogos` has played.
import type { Placar } from '#comum/lol/carreira.ts'
import type { Lado } from '#comum/lol/partida.ts'
import type { Rota } from '#comum/lol/rotas.ts'
import type { Banco } from '../banco.ts'

export interface Escalado {
  riotId: string
  campeaoId: number
  rota: Rota
  time: Lado
}

export interface Marca {
  ouro: number
  cs: number
  xp: number
}

export interface Participante extends Escalado, Placar, Marca {
  dano: number
  visao: number
  itens: number[]
  /** Where they stood at each full minute. */
  minutos: Marca[]
}

export interface Lance {
  /** Seconds of game. */
  em: number
  tipo: 'abate' | 'dragao' | 'vastilarva' | 'arauto' | 'barao' | 'torre' | 'inibidor'
  /** Places in the match's list of players. */
  quem: number
  vitima?: number
  ajudas?: number[]
}

export interface PartidaJogada {
  id: number
  fila: string
  inicio: number
  duracaoS: number
  vencedor: Lado
  jogadores: Participante[]
  lances: Lance[]
}

/** Riot publishes a result some time after the match's end. */
type Estado = 'emJogo' | 'acabada' | 'publicada'

/** Opaque to the app; here it is only the Riot ID in other letters. */
export const puuidDe = (riotId: string): string => Buffer.from(riotId).toString('base64url')
export const riotIdDe = (puuid: string): string => Buffer.from(puuid, 'base64url').toString()

export function criarRiot(banco: Banco) {
  return {
    guardar(partida: PartidaJogada, estado: Estado): void {
      banco.fazer('INSERT OR REPLACE INTO partidaLol VALUES (?, ?, ?)', partida.id, estado, JSON.stringify(partida))
    },
    /** Newest first. */
    partidasDe: (riotId: string, estado: Estado = 'publicada'): PartidaJogada[] =>
      banco
        .todos<{ dados: string }>('SELECT dados FROM partidaLol WHERE estado = ? ORDER BY id DESC', estado)
        .map(({ dados }): PartidaJogada => JSON.parse(dados))
        .filter(({ jogadores }) => jogadores.some((jogador) => jogador.riotId === riotId)),
    /** For tests, by path: an HTTP status to refuse with, or a body to answer in place of the true one. */
    imprevistos: new Map<string, 404 | 429 | 502 | object>(),
  }
}

export type Riot = ReturnType<typeof criarRiot>
