import type { JogadorCs2 } from '#comum/cs2/aoVivo.ts'

/** By the game's internal names; one that isn't here is its name in capitals. */
const NOMES = new Map([
  ['glock', 'Glock-18'],
  ['hkp2000', 'P2000'],
  ['usp_silencer', 'USP-S'],
  ['elite', 'Dual Berettas'],
  ['fiveseven', 'Five-SeveN'],
  ['tec9', 'Tec-9'],
  ['cz75a', 'CZ75-Auto'],
  ['deagle', 'Desert Eagle'],
  ['revolver', 'Revólver R8'],
  ['mac10', 'MAC-10'],
  ['mp5sd', 'MP5-SD'],
  ['ump45', 'UMP-45'],
  ['bizon', 'PP-Bizon'],
  ['nova', 'Nova'],
  ['sawedoff', 'Sawed-Off'],
  ['mag7', 'MAG-7'],
  ['negev', 'Negev'],
  ['galilar', 'Galil AR'],
  ['ak47', 'AK-47'],
  ['m4a1', 'M4A4'],
  ['m4a1_silencer', 'M4A1-S'],
  ['ssg08', 'SSG 08'],
  ['sg556', 'SG 553'],
  ['scar20', 'SCAR-20'],
  ['taser', 'Zeus x27'],
  ['flashbang', 'Granada de luz'],
  ['hegrenade', 'Granada explosiva'],
  ['smokegrenade', 'Granada de fumaça'],
  ['incgrenade', 'Granada incendiária'],
  ['molotov', 'Molotov'],
  ['decoy', 'Granada chamariz'],
])

/** A weapon as players call it. Every knife has an internal name of its own. */
export const nomeDaArma = ({ nome, tipo }: NonNullable<JogadorCs2['arma']>): string =>
  tipo === 'Knife' ? 'Faca' : (NOMES.get(nome) ?? nome.replaceAll('_', ' ').toUpperCase())
