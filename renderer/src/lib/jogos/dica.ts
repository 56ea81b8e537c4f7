/** One piece of advice of a game's coach. Lists stand heaviest first. */
export interface Dica {
  /** Its kind; no two of one list share it. */
  chave: string
  peso: number
  titulo: string
  texto: string
  /** What to buy about it. */
  item?: { id: number; nome: string; preco: number; icone: string } | null
}

/** From this weight up a tip is drawn as strong. */
export const PESO_FORTE = 80
