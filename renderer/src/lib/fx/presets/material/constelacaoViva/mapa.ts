// Where a person's stars stand, and which are joined.
import type { Membro } from '../../../../presenca/membros.ts'
import { limitar, TAU } from '../../../kit/index.ts'
import type { Geo } from '../../../tipos.ts'

export interface Lugar {
  x: number
  y: number
}

export interface Estrela extends Lugar {
  /** Its turn to light up. */
  i: number
  grande: boolean
  fase: number
}

type Aresta = readonly [de: Estrela, ate: Estrela]

export interface Mapa {
  estrelas: Estrela[]
  arestas: Aresta[]
}

const TENTATIVAS = 400
const ENTRE_ESTRELAS = 34
/** Every sky has these besides the ones that were earned. */
const PEQUENAS = 4

export const distancia = (a: Lugar, b: Lugar): number => Math.hypot(a.x - b.x, a.y - b.y)

export const conquistasDe = (perfil: Pick<Membro, 'selos'> | null): number =>
  perfil?.selos?.filter(({ tipo }) => tipo === 'conquista').length ?? 0

export const quantasEstrelas = (conquistas: number): number => limitar(conquistas + PEQUENAS, 5, 12)

const comprimento = ([de, ate]: Aresta) => distancia(de, ate)

/** The shortest lines that join them all, by Prim's algorithm. */
function ligar(estrelas: readonly Estrela[]): Aresta[] {
  const ligadas = new Set(estrelas.slice(0, 1))
  return estrelas.slice(1).map(() => {
    const soltas = estrelas.filter((estrela) => !ligadas.has(estrela))
    const aresta = [...ligadas]
      .flatMap((de) => soltas.map((ate): Aresta => [de, ate]))
      .reduce((menor, outra) => (comprimento(outra) < comprimento(menor) ? outra : menor))
    ligadas.add(aresta[1])
    return aresta
  })
}

/** A sky between `topo` and the cover's end; a small cover holds fewer stars than were earned. */
export function mapear(
  { w, capa, av }: Pick<Geo, 'w' | 'capa' | 'av'>,
  topo: number,
  conquistas: number,
  aleatorio: () => number,
): Mapa {
  const quantas = quantasEstrelas(conquistas)
  const grandes = conquistas ? quantas - PEQUENAS : 3
  const estrelas: Estrela[] = []
  for (let vez = 0; vez < TENTATIVAS && estrelas.length < quantas; vez++) {
    const lugar = { x: 16 + aleatorio() * (w - 32), y: topo + aleatorio() * (capa - 12 - topo) }
    if (distancia(lugar, av) < av.r + 16 || estrelas.some((outra) => distancia(lugar, outra) < ENTRE_ESTRELAS)) continue
    const i = estrelas.length
    estrelas.push({ ...lugar, i, grande: i < grandes, fase: aleatorio() * TAU })
  }
  return { estrelas, arestas: ligar(estrelas) }
}

/** Those within reach of a place, the nearest first. */
export const pertoDe = <T extends Lugar>(lugar: Lugar, quais: readonly T[], alcance: number): T[] =>
  quais.filter((outro) => distancia(lugar, outro) < alcance).sort((a, b) => distancia(lugar, a) - distancia(lugar, b))
