// What the League client tells, and what may be written into it.

export interface ColegaDeSelecao {
  cellId: number
  puuid: string | null
  /** The locked champion, else the one that the player hovers. */
  championId: number | null
  campeao: string | null
  travado: boolean
  /** The lane's shown name. */
  posicao: string | null
  /** The lane as the client names it. */
  rota: string | null
  eu: boolean
}

/** What friends read of the user. */
export interface StatusLol {
  texto: string
  /** Between matches: whatever else runs is what the user plays. */
  semPartida?: boolean
}

/** Outside champion select the lists are empty, and only the phase and the game's id say something. */
export interface SelecaoLol {
  fase: string
  gameId?: number | null
  fila?: string | null
  faseTimer?: string | null
  time: ColegaDeSelecao[]
  inimigos: { championId: number; campeao: string | null }[]
}

/** The app knows its own rune page and item sets by the beginning of their names. */
export const PREFIXO = 'Murel'
export const NOME_MAX = 25

export interface PaginaDoCliente {
  name: string
  primaryStyleId: number
  subStyleId: number
  /** Four of the main tree, two of the second, three shards. */
  selectedPerkIds: number[]
  current: boolean
  /** The shards are the usual ones, not the build's. Only the page reads it. */
  fragmentosPadrao?: boolean
}

export interface Bloco {
  type: string
  items: { id: string; count: number }[]
}

/** A set for one champion on Summoner's Rift. */
export const conjuntoDoCliente = (title: string, campeaoId: number, blocks: Bloco[]) => ({
  title,
  associatedChampions: [campeaoId],
  associatedMaps: [11],
  blocks,
  map: 'any',
  mode: 'any',
  type: 'custom',
  sortrank: 0,
  startedFrom: 'blank',
  preferredItemSlots: [],
})
export type ConjuntoDoCliente = ReturnType<typeof conjuntoDoCliente>
