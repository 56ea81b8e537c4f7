/*
 * Turns the tables of champions, items, runes and spells into two sites of fixed files. The
 * content is made once, when the module loads: lists of path and content pairs go to siteDe, which
 * then answers from a Map by exact path, ignoring the query. Both sites draw on the same tables,
 * so ids, names and prices agree between them.
 */
import type { ServerResponse } from 'node:http'
import { CAMPEOES } from './campeoes.ts'
import { arte, emblema, medalha, retrato } from './desenhos.ts'
import { ARVORES, FEITICOS, ITENS } from './itens.ts'

/**
 * Stands first in versions.json and in the versioned paths below, so a client that takes the first
 * version finds its files; 16.23.1 is listed without any.
 */
const VERSAO = '16.24.1'
const RAIZ = '/latest/plugins/rcp-be-lol-game-data/global'
/**
 * Four trees and their sixteen runes, twenty medals in all.
 */
const RUNAS = ARVORES.flatMap((arvore) => [arvore, ...arvore.runas])

/** A site of fixed files: a text is a picture, anything else is JSON. */
function siteDe(arquivos: [caminho: string, conteudo: unknown][]) {
  const porCaminho = new Map(arquivos)
  return ({ pathname }: URL, resposta: ServerResponse): void => {
    const conteudo = porCaminho.get(pathname)
    if (!conteudo) resposta.writeHead(404).end()
    else if (typeof conteudo === 'string') resposta.writeHead(200, { 'content-type': 'image/svg+xml' }).end(conteudo)
    else resposta.writeHead(200, { 'content-type': 'application/json' }).end(JSON.stringify(conteudo))
  }
}

/**
 * The return type keeps the pairs as tuples, which siteDe asks for; without it they would widen to
 * string[].
 */
const cada = <T>(lista: T[], caminho: (de: T) => string, desenhar: (de: T) => string) =>
  lista.map((de): [string, string] => [caminho(de), desenhar(de)])

/**
 * Paths here are lower case while the JSON keeps capitals: the icon given as
 * ASSETS/Items/Icons2D/3031_espada.png is found at assets/items/icons2d/3031_espada.png, so
 * whoever asks has to lower it first.
 */
const naComunidade = (caminho: string) => `${RAIZ}/default/${caminho.toLowerCase()}`
/** Parts and boots all build into something. */
const vira = ({ perfil }: (typeof ITENS)[number]) => (perfil ? [] : [3031])
const tipos = ({ id }: (typeof ITENS)[number]) => (id === 2003 ? ['Consumable'] : [])

export const communityDragon = siteDe([
  [
    `${RAIZ}/pt_br/v1/items.json`,
    ITENS.map((item) => ({
      id: item.id,
      name: item.nome,
      priceTotal: item.preco,
      to: vira(item),
      categories: tipos(item),
      iconPath: `/lol-game-data/assets/${item.icone}`,
    })),
  ],
  [
    `${RAIZ}/pt_br/v1/champion-summary.json`,
    [{ id: -1, name: 'Nenhum', alias: 'None' }, ...CAMPEOES.map(({ id, nome, alias }) => ({ id, name: nome, alias }))],
  ],
  ...cada(CAMPEOES, ({ id }) => naComunidade(`v1/champion-icons/${id}.png`), retrato),
  ...cada(CAMPEOES, ({ alias }) => naComunidade(`assets/characters/${alias}/skins/base/${alias}loadscreen.jpg`), arte),
  ...cada([...ITENS, ...FEITICOS], ({ icone }) => naComunidade(icone), emblema),
  ...cada(RUNAS, ({ icone }) => naComunidade(`v1/${icone}`), medalha),
])

/**
 * Keys end up as text, and number-like ones are listed in ascending order, so items do not keep
 * the order of the table.
 */
const registro = <T>(lista: T[], entrada: (de: T) => [string | number, object]) => ({
  version: VERSAO,
  data: Object.fromEntries(lista.map(entrada)),
})

/**
 * A champion's id is its alias here and key its number as text: MonkeyKing has key '62' and name
 * 'Wukong'. The references in into are text too, unlike the numbers in items.json.
 */
const DADOS = {
  champion: registro(CAMPEOES, ({ id, alias, nome }) => [alias, { id: alias, key: String(id), name: nome }]),
  item: registro(ITENS, (i) => [
    i.id,
    { name: i.nome, gold: { total: i.preco }, into: vira(i).map(String), tags: tipos(i) },
  ]),
  summoner: registro(FEITICOS, ({ id, naRiot }) => [
    naRiot.replace('.png', ''),
    { key: String(id), image: { full: naRiot } },
  ]),
  runesReforged: ARVORES.map(({ id, icone, runas }) => ({
    id,
    icon: icone,
    slots: runas.map((runa) => ({ runes: [{ id: runa.id, icon: runa.icone }] })),
  })),
}

/**
 * Both languages share the same objects, so en_US gives Portuguese names as well.
 */
export const dataDragon = siteDe([
  ['/api/versions.json', [VERSAO, '16.23.1']],
  ...['en_US', 'pt_BR'].flatMap((lingua) =>
    Object.entries(DADOS).map(([nome, dados]): [string, object] => [
      `/cdn/${VERSAO}/data/${lingua}/${nome}.json`,
      dados,
    ]),
  ),
  ...cada(CAMPEOES, ({ alias }) => `/cdn/${VERSAO}/img/champion/${alias}.png`, retrato),
  ...cada(CAMPEOES, ({ alias }) => `/cdn/img/champion/loading/${alias}_0.jpg`, arte),
  ...cada(ITENS, ({ id }) => `/cdn/${VERSAO}/img/item/${id}.png`, emblema),
  ...cada(FEITICOS, ({ naRiot }) => `/cdn/${VERSAO}/img/spell/${naRiot}`, emblema),
  ...cada(RUNAS, ({ icone }) => `/cdn/img/${icone}`, medalha),
])
