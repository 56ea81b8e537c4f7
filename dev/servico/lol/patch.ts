/*
 * Turns the static lists of champions, items, runes and spells into the patch data that the app
 * asks for. The lookup table is built once at load, while recipes, builds and lane chances are
 * computed per call. A champion's class picks a recipe, which `buildDe` extends with figures
 * derived from ids, so equal questions get equal answers.
 */
import { RAIZ } from '#comum/lol/enderecos.ts'
import type { Build, ChancesDeRota, Tabela } from '#comum/lol/patch.ts'
import { ROTAS, type Rota } from '#comum/lol/rotas.ts'
import { CAMPEOES, type Campeao } from '../../fora/lol/campeoes.ts'
import { ARVORES, FEITICOS, ITENS } from '../../fora/lol/itens.ts'

/**
 * Only the path is lowercased; the root stays as it is.
 */
const imagem = (caminho: string) => `${RAIZ}/default/${caminho.toLowerCase()}`
/**
 * Keys are ids, so if a list repeats one, its last entry stays.
 */
const porId = <T extends { id: number }, V>(lista: T[], valor: (de: T) => V) =>
  Object.fromEntries(lista.map((de) => [de.id, valor(de)]))

export const TABELA: Tabela = {
  pronto: true,
  itens: porId(ITENS, ({ nome, preco, icone, perfil, contra }) => ({
    ...{ nome, preco, contra, ...(perfil && { perfil }) },
    icone: imagem(icone),
    grievous: contra.includes('Healing'),
  })),
  campeoes: porId(CAMPEOES, ({ alias, nome, dano, cura, cc, dur, mob, papel }) => ({
    ...{ nome, dano, cura, cc, dur, mob },
    papeis: [papel],
    arte: imagem(`assets/characters/${alias}/skins/base/${alias}loadscreen.jpg`),
  })),
  runas: porId(
    ARVORES.flatMap(({ id, runas }) => runas.map((runa) => ({ ...runa, arvore: id }))),
    ({ nome, icone, arvore }) => ({ nome, arvore, icone: imagem(`v1/${icone}`) }),
  ),
  estilos: porId(ARVORES, ({ nome, icone }) => ({ nome, icone: imagem(`v1/${icone}`) })),
  invocador: porId(FEITICOS, ({ nome, icone }) => ({ nome, icone: imagem(icone) })),
}

/**
 * This object also gives the recipes their type. In `arvores` the order matters: the primary tree
 * comes first, the secondary second.
 */
const MAGO = { inicio: 1056, botas: 3020, nucleo: [6655, 4645, 3089], finais: [3135, 3157], arvores: [8100, 8200] }
const TANQUE = { inicio: 1054, botas: 3111, nucleo: [3068, 3190, 3065], finais: [3143, 4401], arvores: [8400, 8000] }
const LUTADOR = { inicio: 1055, botas: 3047, nucleo: [6631, 3071, 6333], finais: [3026, 3156], arvores: [8000, 8400] }
/**
 * Each spread comes first so that the fields after it override it: support keeps the tank's
 * `finais` and `arvores`. A class without an entry falls back to `LUTADOR` in `receitaDe`.
 */
const POR_PAPEL: Record<string, typeof MAGO> = {
  mage: MAGO,
  tank: TANQUE,
  support: { ...TANQUE, inicio: 3860, botas: 3158, nucleo: [3190, 3109, 3065] },
  assassin: { ...LUTADOR, botas: 3158, nucleo: [3142, 6692, 3071], arvores: [8100, 8000] },
  marksman: { ...LUTADOR, botas: 3006, nucleo: [6672, 3031, 3046], finais: [3036, 3026], arvores: [8000, 8200] },
}

const FLASH = 4
const SEGUNDO_FEITICO: Record<Rota, number> = { top: 12, jungle: 11, mid: 14, adc: 7, support: 14 }

/** What a champion buys and takes along, by its class. */
export function receitaDe(campeao: Campeao, rota: Rota) {
  const receita = POR_PAPEL[campeao.papel] ?? LUTADOR
  // A tree that isn't in the list gives undefined, which the defaults turn into an empty list.
  const [principais = [], segundas = []] = receita.arvores.map((id) =>
    ARVORES.find((arvore) => arvore.id === id)?.runas.map((runa) => runa.id),
  )
  // The secondary tree contributes its second and third runes: [a, b, c, d] gives [b, c].
  // `arvores` stays in the result because `jogadorDaRiot` reads it.
  return { ...receita, principais, secundarias: segundas.slice(1, 3), feiticos: [FLASH, SEGUNDO_FEITICO[rota]] }
}

/** A matchup is one of four in its lane, so it has a quarter of the matches. */
export function buildDe(campeao: Campeao, rota: Rota, contra: number | undefined): Build {
  const { inicio, botas, nucleo, finais, principais, secundarias, feiticos } = receitaDe(campeao, rota)
  // `vitorias` falls between 48 and 53. Champion 103 alone gets 48 + 103 % 6 = 49 and 3721 × 4 =
  // 14884 matches; against 134 it gets 48 + 237 % 6 = 51 and 3721.
  return {
    vitorias: 48 + ((campeao.id + (contra ?? 0)) % 6),
    partidas: (3000 + campeao.id * 7) * (contra ? 1 : 4),
    inicio: { ids: [inicio, 2003, 2003] },
    botas: { ids: [botas] },
    nucleo: { ids: nucleo },
    finais: finais.map((id) => ({ ids: [id] })),
    runas: { principaisIds: principais, secundariasIds: secundarias, modificadores: [5008, 5008, 5001] },
    feiticos,
    habilidades: [...'QWEQQRQWQWRWWEEREE'],
  }
}

/**
 * The five lanes add up to one: 0.88 for the champion's own and 0.03 for each of the other four.
 * Ids that match no champion are left out, and repeated ones give a single entry.
 */
export const chancesDe = (ids: number[]): ChancesDeRota =>
  porId(
    CAMPEOES.filter(({ id }) => ids.includes(id)),
    (campeao) => Object.fromEntries(ROTAS.map((rota) => [rota, rota === campeao.rota ? 0.88 : 0.03])),
  )
