// Where Data Dragon keeps the pictures that the pages ask CommunityDragon for.
import { dragoes } from '#comum/enderecos.ts'
import { ehRegistro } from '#comum/json.ts'
import { abrirDdragon, type Buscar, type CampeoesDoDdragon, type ItensDoDdragon } from './dragao.ts'

type Mapa = Record<string, string>

/**
 * What montarTabelas builds and traduzir searches. Text keys are in lower case because traduzir
 * lowers the whole address first; the values keep Data Dragon's own spelling, which goes into the
 * new address.
 */
export interface Tabelas {
  versao: string
  /** Champions' internal names, by their number and by their folder. */
  porNumero: Mapa
  porPasta: Mapa
  itens: string[]
  /** Paths as Data Dragon writes them, by their lower case. */
  runas: Mapa
  feiticos: Mapa
}

type Arvores = { icon?: string; slots: { runes: { icon?: string }[] }[] }[]
type Feiticos = { data: Record<string, { image?: { full?: string } }> }

/**
 * Added to the icons found in the rune trees, since montarTabelas takes from that file only the
 * trees' and their slots' icons.
 */
const FRAGMENTOS = [
  'StatModsAdaptiveForceIcon',
  'StatModsAdaptiveForceScalingIcon',
  'StatModsArmorIcon',
  'StatModsAttackSpeedIcon',
  'StatModsCDRScalingIcon',
  'StatModsHealthPlusIcon',
  'StatModsHealthScalingIcon',
  'StatModsMagicResIcon',
  'StatModsMovementSpeedIcon',
  'StatModsTenacityIcon',
].map((nome) => `perk-images/StatMods/${nome}.png`)

/**
 * Keys are written as soLetras would leave them. They are spread last in montarTabelas, so they
 * win over a downloaded entry with the same key.
 */
const FEITICO_APELIDO: Mapa = {
  summonerignite: 'SummonerDot.png',
  summonerteleportnew: 'SummonerTeleport.png',
  summonermark: 'SummonerSnowball.png',
}

/** Icons whose names don't begin with their item's id. */
const ITEM_POR_ARQUIVO: Mapa = {
  '2012_tunneler': '2021',
  item_consumable_shopreroll: '2147',
  '3191_battlemage_t2_seekersarmguard': '2420',
  '7111_overlordsbloodmail': '2501',
  boots_tier3_swiftness_64: '3170',
  boots_tier3_ionianboots_64: '3171',
  boots_tier3_berserkersgreaves_64: '3172',
  boots_tier3_mercury_64: '3173',
  boots_tier3_platedsteelcaps_64: '3174',
  boots_tier3_sorceror_64: '3175',
  '3744_enchanter_t3_staffofflowingwater': '6616',
}

/**
 * Lets names that differ in case or punctuation meet: "Summoner_Flash" and "SummonerFlash" both
 * become "summonerflash".
 */
const soLetras = (texto: string) => texto.toLowerCase().replace(/[^a-z0-9]/g, '')
/**
 * Own keys only, or a name such as "constructor" in an address would find a member that objects
 * inherit.
 */
const em = (mapa: Mapa, chave: string) => (Object.hasOwn(mapa, chave) ? mapa[chave] : undefined)

function montarTabelas(
  versao: string,
  champion: CampeoesDoDdragon,
  item: ItensDoDdragon,
  arvores: Arvores,
  summoner: Feiticos,
): Tabelas {
  const campeoes = Object.values(champion.data)
  // A tree has an icon of its own, so it is listed along with its runes.
  const runas = arvores.flatMap((arvore) => [arvore, ...arvore.slots.flatMap(({ runes }) => runes)])
  const icones = [...runas.flatMap(({ icon }) => icon || []), ...FRAGMENTOS]
  const feiticos: Mapa = {}
  for (const { image } of Object.values(summoner.data)) {
    // The key loses its extension and the value keeps it: "SummonerFlash.png" is filed under
    // "summonerflash". If two spells share a key, the first stays.
    if (image?.full) feiticos[soLetras(image.full.replace(/\.png$/i, ''))] ??= image.full
  }
  return {
    versao,
    porNumero: Object.fromEntries(campeoes.map(({ key, id }) => [key, id])),
    porPasta: Object.fromEntries(campeoes.map(({ id }) => [id.toLowerCase(), id])),
    itens: Object.keys(item.data),
    runas: Object.fromEntries(icones.map((icone) => [icone.toLowerCase(), icone])),
    feiticos: { ...feiticos, ...FEITICO_APELIDO },
  }
}

export async function baixarTabelas(buscar: Buscar): Promise<Tabelas> {
  const { versao, ler } = await abrirDdragon(buscar, 'en_US')
  const arquivos = await Promise.all([
    ler<CampeoesDoDdragon>('champion'),
    ler<ItensDoDdragon>('item'),
    ler<Arvores>('runesReforged'),
    ler<Feiticos>('summoner'),
  ])
  return montarTabelas(versao, ...arquivos)
}

/**
 * Checks the outer shape only: a version, a list of items and four records. The entries inside
 * them are not looked at.
 */
export const saoTabelas = (valor: unknown): valor is Tabelas =>
  ehRegistro(valor) &&
  Boolean(valor['versao']) &&
  Array.isArray(valor['itens']) &&
  ['porNumero', 'porPasta', 'runas', 'feiticos'].every((nome) => ehRegistro(valor[nome]))

interface Regra {
  padrao: RegExp
  /** Data Dragon's name for what the pattern caught, if it has one. */
  achar: (pego: string, tabelas: Tabelas) => string | undefined
  /**
   * Builds the path below /cdn/. Loading screens and runes ignore the version, as their paths
   * carry none.
   */
  alvo: (nome: string, versao: string) => string
}

/**
 * The first group of each pattern is what achar receives. Patterns are in lower case to fit the
 * lowered address.
 */
const REGRAS: Regra[] = [
  {
    padrao: /^v1\/champion-icons\/(\d+)\.png$/,
    achar: (numero, { porNumero }) => em(porNumero, numero),
    alvo: (id, versao) => `${versao}/img/champion/${id}.png`,
  },
  {
    padrao: /^assets\/items\/icons2d\/([^/]+)\.png$/,
    achar(arquivo, { itens }) {
      // The table goes first because its names can start with another number: "2012_tunneler" is
      // item 2021, not 2012. Otherwise the leading digits count, if an underscore or the end
      // follows: "3020_boots" gives "3020", and "12ab" gives nothing.
      const item = em(ITEM_POR_ARQUIVO, arquivo) ?? arquivo.match(/^\d+(?=_|$)/)?.[0]
      // An id that Data Dragon doesn't list yields undefined, so no address is made for it.
      return itens.find((id) => id === item)
    },
    alvo: (item, versao) => `${versao}/img/item/${item}.png`,
  },
  {
    padrao: /^assets\/characters\/([^/]+)\/skins\/(?:base|skin0)\/[^/]*loadscreen[^/]*\.(?:jpg|png)$/,
    achar: (pasta, { porPasta }) => em(porPasta, pasta),
    alvo: (id) => `img/champion/loading/${id}_0.jpg`,
  },
  { padrao: /^v1\/(perk-images\/.+)$/, achar: (icone, { runas }) => em(runas, icone), alvo: (icone) => `img/${icone}` },
  {
    padrao: /^data\/spells\/icons2d\/(.+)\.png$/,
    achar: (arquivo, { feiticos }) => em(feiticos, soLetras(arquivo)),
    alvo: (arquivo, versao) => `${versao}/img/spell/${arquivo}`,
  },
  {
    padrao: /^v1\/profile-icons\/(\d+)\.(?:jpg|png)$/,
    achar: (numero) => numero,
    alvo: (numero, versao) => `${versao}/img/profileicon/${numero}.png`,
  },
]

/**
 * Turns a CommunityDragon address into Data Dragon's. One ending in
 * "v1/champion-icons/103.png?x=1" loses its query, the first rule catches "103", and if porNumero
 * has "Ahri" there, the result ends in "/img/champion/Ahri.png". Null means no tables, another
 * kind of address, or a name that no rule could find.
 */
export function traduzir(endereco: string, tabelas: Tabelas | null): string | null {
  const [, resto] = endereco.toLowerCase().replace(/\?.*/, '').split('/plugins/rcp-be-lol-game-data/global/default/')
  if (!tabelas || !resto) return null
  for (const { padrao, achar, alvo } of REGRAS) {
    const pego = resto.match(padrao)?.[1]
    const nome = pego && achar(pego, tabelas)
    if (nome) return `${dragoes.riot}/cdn/${alvo(nome, tabelas.versao)}`
  }
  return null
}
