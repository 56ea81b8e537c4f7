// Twenty champions under their real ids, four for each lane. The hue and the headgear are of the pictures drawn here.

export type Adorno = 'elmo' | 'capuz' | 'orelhas' | 'chifres' | 'coroa' | 'trancas' | 'faixa' | 'chapeu'
type Rota = 'top' | 'jungle' | 'mid' | 'adc' | 'support'
type Dano = 'kPhysical' | 'kMagic' | 'kMixed'
/**
 * A row is read by position. The three numbers in ccDurMob run from 0 to 3 in the table and become
 * cc, dur and mob in CAMPEOES.
 */
type Linha = [
  id: number,
  alias: string,
  nome: string,
  Rota,
  Dano,
  papel: string,
  ccDurMob: [number, number, number],
  matiz: number,
  Adorno,
]

/**
 * Alias and name differ where the name has a space or an apostrophe, or is another word
 * altogether: LeeSin, Kaisa, MonkeyKing. sites.ts builds paths and keys from the alias and gives
 * the name as text, so swapping them breaks the pictures' addresses. Ids have to be unique, since
 * campeaoDe stops at the first match.
 */
const LINHAS: Linha[] = [
  [86, 'Garen', 'Garen', 'top', 'kPhysical', 'fighter', [1, 3, 1], 218, 'elmo'],
  [122, 'Darius', 'Darius', 'top', 'kPhysical', 'fighter', [2, 2, 1], 356, 'chifres'],
  [266, 'Aatrox', 'Aatrox', 'top', 'kPhysical', 'fighter', [2, 3, 2], 8, 'chifres'],
  [54, 'Malphite', 'Malphite', 'top', 'kMagic', 'tank', [3, 3, 1], 32, 'coroa'],
  [64, 'LeeSin', 'Lee Sin', 'jungle', 'kPhysical', 'fighter', [2, 2, 3], 22, 'faixa'],
  [234, 'Viego', 'Viego', 'jungle', 'kPhysical', 'assassin', [1, 1, 2], 165, 'coroa'],
  [62, 'MonkeyKing', 'Wukong', 'jungle', 'kPhysical', 'fighter', [2, 2, 2], 40, 'faixa'],
  [32, 'Amumu', 'Amumu', 'jungle', 'kMagic', 'tank', [3, 3, 1], 140, 'capuz'],
  [103, 'Ahri', 'Ahri', 'mid', 'kMagic', 'mage', [2, 1, 3], 325, 'orelhas'],
  [134, 'Syndra', 'Syndra', 'mid', 'kMagic', 'mage', [2, 1, 1], 275, 'chifres'],
  [238, 'Zed', 'Zed', 'mid', 'kPhysical', 'assassin', [1, 1, 3], 348, 'capuz'],
  [99, 'Lux', 'Lux', 'mid', 'kMagic', 'mage', [2, 1, 1], 50, 'trancas'],
  [222, 'Jinx', 'Jinx', 'adc', 'kPhysical', 'marksman', [2, 1, 1], 198, 'trancas'],
  [145, 'Kaisa', "Kai'Sa", 'adc', 'kMixed', 'marksman', [0, 1, 3], 288, 'elmo'],
  [51, 'Caitlyn', 'Caitlyn', 'adc', 'kPhysical', 'marksman', [2, 1, 2], 255, 'chapeu'],
  [22, 'Ashe', 'Ashe', 'adc', 'kPhysical', 'marksman', [3, 1, 1], 208, 'capuz'],
  [412, 'Thresh', 'Thresh', 'support', 'kMagic', 'support', [3, 2, 1], 152, 'chifres'],
  [89, 'Leona', 'Leona', 'support', 'kMagic', 'tank', [3, 3, 1], 42, 'coroa'],
  [16, 'Soraka', 'Soraka', 'support', 'kMagic', 'support', [2, 1, 1], 236, 'orelhas'],
  [117, 'Lulu', 'Lulu', 'support', 'kMagic', 'support', [2, 1, 1], 300, 'chapeu'],
]

/**
 * Matched against the alias, not the name; an entry that fits no alias is passed over without an
 * error.
 */
const CURAM = ['Darius', 'Aatrox', 'Viego', 'Soraka']

/**
 * Lux, with [2, 1, 1], comes out with cc 2, dur 1, mob 1 and cura false.
 */
export const CAMPEOES = LINHAS.map(([id, alias, nome, rota, dano, papel, [cc, dur, mob], matiz, adorno]) => ({
  ...{ id, alias, nome, rota, dano, papel, cc, dur, mob, matiz, adorno },
  cura: CURAM.includes(alias),
}))
export type Campeao = (typeof CAMPEOES)[number]

/**
 * Throws on an unknown id, so the result needs no check. That includes -1, the 'Nenhum' entry that
 * sites.ts puts in its own list.
 */
export function campeaoDe(id: number): Campeao {
  const achado = CAMPEOES.find((campeao) => campeao.id === id)
  if (!achado) throw new Error(`Nenhum campeão ${id} aqui.`)
  return achado
}
