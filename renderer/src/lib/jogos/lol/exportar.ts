// A build, in the forms that the League client keeps.
import {
  type ConjuntoDoCliente,
  conjuntoDoCliente,
  NOME_MAX,
  type PaginaDoCliente,
  PREFIXO,
} from '#comum/lol/cliente.ts'
import type { Build, Tabela } from '#comum/lol/patch.ts'
import { idsDe } from './tabela.ts'

const FRAGMENTOS_PADRAO = [5008, 5008, 5011]

const nomeDe = (campeao: string | null) => `${PREFIXO} · ${campeao || 'build'}`

/** Null unless the build has four runes of one tree and two of another. */
export function paginaDeRunas(
  build: Build,
  runas: Tabela['runas'] | undefined,
  nomeCampeao: string | null,
): PaginaDoCliente | null {
  const { principaisIds = [], secundariasIds = [], modificadores = [] } = build.runas ?? {}
  const arvoreDe = (ids: number[], quantas: number) => {
    const arvores = new Set(ids.map((id) => runas?.[id]?.arvore))
    return ids.length === quantas && arvores.size === 1 ? [...arvores][0] : undefined
  }
  const [primaryStyleId, subStyleId] = [arvoreDe(principaisIds, 4), arvoreDe(secundariasIds, 2)]
  if (!primaryStyleId || !subStyleId || primaryStyleId === subStyleId) return null

  const fragmentos = modificadores.map(Number).filter(Number.isInteger)
  const fragmentosPadrao = fragmentos.length !== FRAGMENTOS_PADRAO.length
  return {
    name: nomeDe(nomeCampeao).slice(0, NOME_MAX),
    primaryStyleId,
    subStyleId,
    selectedPerkIds: [...principaisIds, ...secundariasIds, ...(fragmentosPadrao ? FRAGMENTOS_PADRAO : fragmentos)].map(
      Number,
    ),
    current: true,
    fragmentosPadrao,
  }
}

export function conjuntoDeItens(
  build: Build,
  campeaoId: number | null,
  nomeCampeao: string | null,
): ConjuntoDoCliente | null {
  const { inicio, botas, nucleo, finais = [], quarto = [], quinto = [], sexto = [] } = build
  const compras = {
    Começo: [inicio],
    Botas: [botas],
    Núcleo: [nucleo],
    'Opções de fim de jogo': finais.length ? finais : [...quarto, ...quinto, ...sexto],
  }
  const blocos = Object.entries(compras).flatMap(([type, compra]) => {
    const ids = [...new Set(idsDe(compra).map(Number))].filter((id) => Number.isInteger(id) && id > 0)
    return ids.length ? { type, items: ids.map((id) => ({ id: String(id), count: 1 })) } : []
  })
  return campeaoId && blocos.length ? conjuntoDoCliente(nomeDe(nomeCampeao), campeaoId, blocos) : null
}
