// Prices and pictures of items and champions, for the panel.
import { join } from 'node:path'
import { dragoes } from '#comum/enderecos.ts'
import { ehRegistro } from '#comum/json.ts'
import { iconeCampeao, RAIZ } from '#comum/lol/enderecos.ts'
import {
  abrirDdragon,
  type Buscar,
  baixarJson,
  type CampeoesDoDdragon,
  gravarCache,
  type ItensDoDdragon,
  lerCache,
} from '../jogos/lol/dragao.ts'

const CATALOGO_VALE_MS = 3 * 24 * 3_600_000
const MENOR_PRECO_DE_COMPLETO = 2000
/** From here up the summary lists variants of champions for other modes. */
const PRIMEIRA_VARIANTE = 60_000

export interface CatalogoPainelLol {
  itens: Record<number, { preco: number; icone: string | null; completo: boolean }>
  /** By internal name and by shown name, in lower case. */
  campeoes: Record<string, { id: number; icone: string }>
}

interface ItemCru {
  id: number
  priceTotal?: number
  iconPath?: string
  to?: number[]
  categories?: string[]
}

interface CampeaoCru {
  id: number
  alias: string
  name: string
}

const item = (icone: string | null, preco = 0, vira: unknown[] = [], tipos: string[] = []) => ({
  preco,
  icone,
  completo: !vira.length && preco >= MENOR_PRECO_DE_COMPLETO && !tipos.includes('Consumable'),
})

function porNome(lista: (CampeaoCru & { icone: string })[]): CatalogoPainelLol['campeoes'] {
  const campeoes: CatalogoPainelLol['campeoes'] = {}
  for (const { id, icone, alias, name } of lista) {
    campeoes[alias.toLowerCase()] = { id, icone }
    campeoes[name.toLowerCase()] ??= { id, icone }
  }
  return campeoes
}

function montarCatalogo(itensCrus: ItemCru[], campeoesCrus: CampeaoCru[]): CatalogoPainelLol {
  const icone = (caminho?: string) =>
    caminho ? `${RAIZ}/default${caminho.toLowerCase().replace(/^\/lol-game-data\/assets/, '')}` : null
  const itens = itensCrus.filter(({ id }) => id > 0)
  const campeoes = campeoesCrus.filter(({ id }) => id > 0 && id < PRIMEIRA_VARIANTE)
  return {
    itens: Object.fromEntries(itens.map((i) => [i.id, item(icone(i.iconPath), i.priceTotal, i.to, i.categories)])),
    campeoes: porNome(campeoes.map((campeao) => ({ ...campeao, icone: iconeCampeao(campeao.id) }))),
  }
}

function montarCatalogoDdragon(versao: string, itens: ItensDoDdragon, campeoes: CampeoesDoDdragon): CatalogoPainelLol {
  const icone = (tipo: string, id: string) => `${dragoes.riot}/cdn/${versao}/img/${tipo}/${id}.png`
  return {
    itens: Object.fromEntries(
      Object.entries(itens.data).map(([id, i]) => [id, item(icone('item', id), i.gold?.total, i.into, i.tags)]),
    ),
    campeoes: porNome(
      Object.values(campeoes.data).map(({ key, id, name }) => ({
        id: Number(key),
        alias: id,
        name,
        icone: icone('champion', id),
      })),
    ),
  }
}

async function baixar(buscar: Buscar, avisar: (texto: string, erro: Error) => void): Promise<CatalogoPainelLol> {
  try {
    const [itens, campeoes] = await Promise.all([
      baixarJson<ItemCru[]>(buscar, `${RAIZ}/pt_br/v1/items.json`),
      baixarJson<CampeaoCru[]>(buscar, `${RAIZ}/pt_br/v1/champion-summary.json`),
    ])
    return montarCatalogo(itens, campeoes)
  } catch (erro) {
    avisar('[painel-lol] CDragon indisponível, indo pelo Data Dragon:', erro as Error)
    const { versao, ler } = await abrirDdragon(buscar, 'pt_BR')
    const [itens, campeoes] = await Promise.all([ler<ItensDoDdragon>('item'), ler<CampeoesDoDdragon>('champion')])
    return montarCatalogoDdragon(versao, itens, campeoes)
  }
}

const ehCatalogo = (valor: unknown): valor is CatalogoPainelLol =>
  ehRegistro(valor) && ehRegistro(valor['itens']) && ehRegistro(valor['campeoes'])

export function criarCatalogo(pastaCache: string, buscar: Buscar) {
  const arquivo = join(pastaCache, 'lol-painel-catalogo.json')
  let atual: CatalogoPainelLol | null = null
  let aCaminho: Promise<void> | undefined
  let falhou = false

  /** A match tries again every second; only the first failure is news. */
  function avisar(texto: string, erro: Error) {
    if (!falhou) console.warn(texto, erro.message)
  }

  async function carregar() {
    const { em, catalogo } = lerCache(arquivo)
    if (Date.now() - Number(em) < CATALOGO_VALE_MS && ehCatalogo(catalogo)) {
      atual = catalogo
      return
    }
    atual = await baixar(buscar, avisar)
    gravarCache(arquivo, { catalogo: atual })
  }

  return {
    atual: () => atual,
    falhou: () => falhou,
    /** Never fails: without both hosts there is no catalogue, and the next call tries again. */
    async garantir(): Promise<void> {
      if (atual) return
      aCaminho ??= carregar()
        .catch((erro: Error) => {
          avisar('[painel-lol] catálogo indisponível:', erro)
          falhou = true
        })
        .finally(() => {
          aCaminho = undefined
        })
      await aCaminho
    },
  }
}
