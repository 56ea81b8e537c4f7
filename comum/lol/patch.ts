// What the service knows of the current patch.
import * as v from 'valibot'
import {
  cheio,
  contagem,
  cru,
  finito,
  listaDe,
  mapaOuVazio,
  marca,
  numero,
  palavra,
  talvez,
  talvezNulo,
  texto,
} from '../limpeza.ts'

const figura = v.object({ nome: cheio, icone: palavra })
export type Figura = v.InferOutput<typeof figura>

const itemDoPatch = v.object({
  ...figura.entries,
  preco: contagem,
  /** Cuts the enemy's healing. */
  grievous: marca,
  perfil: talvez(v.picklist(['tanque', 'fisico', 'magico'])),
  /** The threat signals that it answers. */
  contra: talvez(listaDe(cheio)),
})
export type ItemDoPatch = v.InferOutput<typeof itemDoPatch>

const campeaoDoPatch = v.object({
  /** The same text that the live game gives. */
  nome: cheio,
  dano: talvez(v.picklist(['kPhysical', 'kMagic', 'kMixed'])),
  cura: marca,
  /** Crowd control, toughness and mobility, 0 to 3 each. */
  cc: numero,
  dur: numero,
  mob: numero,
  papeis: talvez(listaDe(cheio)),
  arte: texto,
})
export type CampeaoDoPatch = v.InferOutput<typeof campeaoDoPatch>

/** Each section is a map by id. */
export const tabela = v.object({
  pronto: marca,
  itens: mapaOuVazio(itemDoPatch),
  campeoes: mapaOuVazio(campeaoDoPatch),
  runas: mapaOuVazio(v.object({ ...figura.entries, arvore: finito })),
  estilos: mapaOuVazio(figura),
  invocador: mapaOuVazio(figura),
})
export type Tabela = v.InferOutput<typeof tabela>

/** Some ids come as texts. */
const ids = listaDe(v.pipe(v.union([finito, v.pipe(cru, v.digits())]), v.transform(Number)))
const compra = v.object({ ids })
export type Compra = v.InferOutput<typeof compra>
const compras = talvez(listaDe(compra))

export const build = v.object({
  /** Percent. */
  vitorias: talvezNulo(finito),
  partidas: numero,
  inicio: talvez(compra),
  botas: talvez(compra),
  nucleo: talvez(compra),
  finais: compras,
  /** Some builds name their late items by slot, in place of `finais`. */
  quarto: compras,
  quinto: compras,
  sexto: compras,
  runas: talvez(v.object({ principaisIds: talvez(ids), secundariasIds: talvez(ids), modificadores: talvez(ids) })),
  feiticos: talvez(ids),
  /** A letter for each level. */
  habilidades: talvez(listaDe(cheio)),
})
export type Build = v.InferOutput<typeof build>

/** How likely each champion is to play each lane. */
export const chancesDeRota = mapaOuVazio(
  v.object({ top: numero, jungle: numero, mid: numero, adc: numero, support: numero }),
)
export type ChancesDeRota = v.InferOutput<typeof chancesDeRota>
