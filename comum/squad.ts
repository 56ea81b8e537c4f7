/** Of the note beside an offer, in UTF-16 units. */
export const MAIOR_RECADO = 60

/** The games that one can look for a squad in, by id, in the order offered. */
export const JOGOS_SQUAD: ReadonlyMap<string, string> = new Map([
  ['fortnite', 'Fortnite'],
  ['roblox', 'Roblox'],
  ['cod', 'Call of Duty'],
  ['bf6', 'Battlefield 6'],
  ['pubg', 'PUBG'],
  ['robrun', 'ROB RUN'],
  ['cs2', 'CS2'],
  ['valorant', 'VALORANT'],
  ['lol', 'League of Legends'],
])

export const nomeDoJogoSquad = (id: string): string => JOGOS_SQUAD.get(id) ?? id
