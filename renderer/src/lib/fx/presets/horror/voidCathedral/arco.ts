import { clamp01, lembrar } from '../../../kit/index.ts'
import type { CamadaDom } from '../../../tipos.ts'
import { atribuir, degradeSvg, no } from '../svg.ts'
import type { P } from './params.ts'

// Every path has the avatar's centre for its origin.

const ESTRELA = 'M0 -7 Q1 -1 7 0 Q1 1 0 7 Q-1 1 -7 0 Q-1 -1 0 -7'
/** Without it, lines of light are lost on a bright cover. */
const SOMBRA = 'drop-shadow(0 0 2px #1d0a40)'
const FOLHA_PX = 3.4

/** A pointed arch, from its left foot over the apex to its right foot; `mola` is where it begins to curve. */
function ogiva(lx: number, base: number, mola: number, ponta: number): string {
  const curva = `A${1.9 * lx} ${1.9 * lx} 0 0 1`
  return `M${-lx} ${base} V${mola} ${curva} 0 ${ponta} ${curva} ${lx} ${mola} V${base}`
}

function folha(x: number, y: number): string {
  const meia = `A${FOLHA_PX} ${FOLHA_PX} 0 0 1`
  return `M${x - FOLHA_PX} ${y} ${meia} ${x + FOLHA_PX} ${y} ${meia} ${x - FOLHA_PX} ${y}`
}

const trifolio = (y: number) => folha(0, y - 3.2) + folha(-3.9, y + 2.6) + folha(3.9, y + 2.6)

/** Two pointed arches and a trefoil that draw themselves in light, under a star. */
export const arco: CamadaDom<P>['montar'] = (el) => {
  const svg = no(el, 'svg')
  const stroke = degradeSvg(svg, 'fx-arco', { x2: 0, y2: 1 }, [
    { offset: 0, 'stop-color': '#f4eeff' },
    { offset: 0.55, 'stop-color': '#b48cff' },
    { offset: 1, 'stop-color': '#7c3aed', 'stop-opacity': 0 },
  ])
  const grupo = no(svg, 'g', { fill: 'none', 'stroke-linecap': 'round' })
  const traco = (largura: number) =>
    no(grupo, 'path', { stroke, 'stroke-width': largura, pathLength: 1, 'stroke-dasharray': '1 1' })
  const [fora, dentro, trevo] = [traco(1.6), traco(0.9), traco(0.9)]
  // Apart, since the arch's shadows would otherwise be worked out anew with each of its twinkles.
  const ceu = no(svg, 'g')
  const grupos = [grupo, ceu]
  const estrela = no(ceu, 'path', { d: ESTRELA, fill: '#fbf8ff' })

  const erguer = lembrar((x: number, y: number, r: number) => {
    for (const um of grupos) atribuir(um, { transform: `translate(${x} ${y})` })
    atribuir(fora, { d: ogiva(r + 13, 0.7 * r, -2, -r - 50) })
    atribuir(dentro, { d: ogiva(r + 7, 0.55 * r, 2, -r - 36) })
    atribuir(trevo, { d: trifolio(-r - 19) })
  })
  // With nothing drawn, the round cap would still leave a dot.
  const tracar = (caminho: Element, parte: number) =>
    atribuir(caminho, { 'stroke-dashoffset': 1 - clamp01(parte), opacity: Number(parte > 0) })

  return {
    quadro({ t, p, geo: { av } }) {
      erguer(av.x, av.y, av.r)
      tracar(fora, p.arco)
      tracar(dentro, 1.2 * p.arco - 0.2)
      tracar(trevo, 1.6 * p.arco - 0.6)
      atribuir(estrela, {
        opacity: clamp01(p.estrela * (0.75 + 0.25 * Math.sin(2.3 * t)) * (1 + 0.4 * p.fala)).toFixed(2),
        transform: `translate(0 ${-av.r - 62}) rotate(${(8 * Math.sin(0.5 * t)).toFixed(1)})`,
      })
      const aura = `drop-shadow(0 0 ${(3 + 4 * p.fala).toFixed(1)}px rgba(160,110,255,.85))`
      const filter = `${aura} drop-shadow(0 0 1px #fff) ${SOMBRA}`
      for (const um of grupos) atribuir(um, { filter, opacity: (1 - 0.5 * p.mudo).toFixed(2) })
    },
  }
}
