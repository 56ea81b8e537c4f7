import { clamp01, rnd, TAU, varios } from '../../../kit/index.ts'
import type { CamadaDom } from '../../../tipos.ts'
import { atribuir, degradeSvg, no } from '../svg.ts'
import type { P } from './params.ts'

const QUANTOS = 17
/** From the avatar's rim to the thorns' roots, which lie in the ring of blood. */
const RAIZ_PX = 6.5

/** A thorn along +x, with its root on the y axis. */
function contorno(longo: boolean): string {
  const len = longo ? rnd(13, 21) : rnd(6, 10)
  const b = (longo ? rnd(4.2, 5.4) : rnd(3, 4)) / 2
  const curva = rnd(-0.35, 0.35) * len
  const [cx, cy] = [0.55 * len, 0.6 * curva]
  return `M0 ${-b} Q${cx} ${cy - 0.4 * b} ${len} ${0.35 * curva} Q${cx} ${cy + 0.4 * b} 0 ${b}Z`
}

/** A crown of thorns, long and short in turn, that sprout clockwise from the top and throb with speech. */
export const espinhos: CamadaDom<P>['montar'] = (el) => {
  const svg = no(el, 'svg')
  const fill = degradeSvg(svg, 'fx-espinho', {}, [
    { offset: 0, 'stop-color': '#3a020c' },
    { offset: 0.55, 'stop-color': '#12000a' },
    { offset: 1, 'stop-color': '#050005' },
  ])
  const coroa = no(svg, 'g', { fill, stroke: 'rgba(255,48,80,.55)', 'stroke-width': 0.6, 'stroke-linejoin': 'round' })
  const todos = varios(QUANTOS, (i) => ({
    ang: (TAU * i) / QUANTOS + rnd(-0.08, 0.08) - TAU / 4,
    caminho: no(coroa, 'path', { d: contorno(i % 2 === 0) }),
    atraso: (0.45 * i) / QUANTOS + rnd(0, 0.08),
  }))

  return {
    quadro({ t, p, geo: { av } }) {
      const aura = `drop-shadow(0 0 ${2 + 5 * p.olhos}px rgba(224,28,61,${0.35 + 0.4 * p.olhos}))`
      atribuir(coroa, { transform: `translate(${av.x} ${av.y})`, filter: aura })
      const pulso = 1 + 0.12 * p.fala * (0.7 + 0.3 * Math.sin(12 * t))
      for (const [i, { ang, caminho, atraso }] of todos.entries()) {
        const k = clamp01((1.45 * p.espinhos - atraso) / 0.55)
        const estica = (k * (1 + 0.28 * Math.sin(Math.PI * k)) * pulso).toFixed(2)
        const graus = (((ang + 0.015 * Math.sin(0.4 * t + i)) * 360) / TAU).toFixed(1)
        const transform = `rotate(${graus}) translate(${av.r + RAIZ_PX}) scale(${estica} 1)`
        atribuir(caminho, { transform, opacity: Number(k > 0) })
      }
    },
  }
}
