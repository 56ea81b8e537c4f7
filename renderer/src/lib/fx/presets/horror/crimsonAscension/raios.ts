import { blocosDe, chance, galhos, type Passageiro, type Ponto, pick, raio, rnd } from '../../../kit/index.ts'
import type { Bloco } from '../../../motor/blocos.ts'
import type { Geo, QuadroFx } from '../../../tipos.ts'

export interface Raio extends Passageiro {
  pts: Ponto[]
  galhos: Ponto[][]
  forca: number
  /** The blocks that it strikes, and the corners where it does. */
  atingidos: Bloco[]
  marcas: Ponto[]
}

const NOVOS_SORTEIOS = 4

function livre(pts: Ponto[], ramos: Ponto[][], dura: number, forca: number): Raio {
  return { pts, galhos: ramos, vida: 0, dura, forca, atingidos: [], marcas: [] }
}

/** The one that tears across the whole card. */
export function raioForte({ w, h }: Geo): Raio {
  const pts = raio(w + 40, -40, -30, 0.72 * h, 70, 6)
  return livre(pts, galhos(pts, 5, 70), 0.45, 1)
}

/** Two panels or buttons, different ones if luck allows. */
function doisAlvos(f: QuadroFx): [Bloco, Bloco] | null {
  const alvos = blocosDe(f, ['painel', 'botao']).filter(({ w }) => w > 40)
  const a = alvos.length > 1 && pick(alvos)
  if (!a) return null
  let b = a
  for (let i = 0; i <= NOVOS_SORTEIOS && b === a; i++) b = pick(alvos) ?? a
  return [a, b]
}

const cantoDeCima = ({ x, y, w }: Bloco): Ponto => [chance(0.5) ? x + w - 3 : x + 3, y + 3]

/** From the upper right, jumping between two blocks; on a card without them, straight across. */
export function raioFraco(f: QuadroFx): Raio {
  const { w, h } = f.geo
  const de: Ponto = [rnd(0.6 * w, w + 30), rnd(-30, 0.3 * h)]
  const atingidos = doisAlvos(f)
  if (!atingidos) {
    const pts = raio(...de, rnd(-30, 0.4 * w), de[1] + rnd(0.35 * h, 0.6 * h), 40, 6)
    return livre(pts, galhos(pts, 2, 35), 0.3, 0.55)
  }
  const [a, b] = [cantoDeCima(atingidos[0]), cantoDeCima(atingidos[1])]
  const ate: Ponto = [b[0] + rnd(-40, 40), Math.min(h + 30, b[1] + rnd(60, 140))]
  const pts = [...raio(...de, ...a, 30), ...raio(...a, ...b, 22).slice(1), ...raio(...b, ...ate, 26).slice(1)]
  return { ...livre(pts, galhos(pts, 3, 30), 0.34, 0.65), atingidos, marcas: [a, b] }
}
