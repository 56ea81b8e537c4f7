// The line's GPU layers: every effect has a particle scene round the card, and some a haze behind its content.
import type { ParticleSystem } from 'three.quarks'
import type { CamadaShader, CamadaVfx, Geo } from '../../tipos.ts'
import type { Bloom } from '../../vfx/contexto.ts'
import { faixa, taxa } from '../../vfx/kit.ts'

export type CenaVfx<P> = CamadaVfx<P>['cena']

export const luzEmVolta = <P>(cena: CenaVfx<P>, bloom: Bloom): CamadaVfx<P> => ({
  tipo: 'vfx',
  slot: 'fora',
  gpu: true,
  so: ['ultra', 'medio'],
  cena,
  bloom,
})

/** A haze has no fine detail, so half the resolution does. */
export const brumaAtras = <P>(frag: string, uniformes: NonNullable<CamadaShader<P>['uniformes']>): CamadaShader<P> => ({
  tipo: 'shader',
  slot: 'atras',
  gpu: true,
  escala: 0.5,
  frag,
  uniformes,
})

/** Lets a mist rise from just under the card. */
export function subirDoPe(nevoa: ParticleSystem, { w, h }: Geo, porSegundo: number): void {
  faixa(nevoa, w / 2, h + 10, w + 40, 20)
  taxa(nevoa, porSegundo)
}

interface Flancos {
  /** From the card's side to the middle of the band. */
  afastado: number
  largura: number
  /** Both as parts of the card's height. */
  meio: number
  altura: number
  porSegundo: number
}

/** Lays two systems along the card's left and right sides. */
export function ladear(par: readonly ParticleSystem[], { w, h }: Geo, flancos: Flancos): void {
  const { afastado, largura, meio, altura, porSegundo } = flancos
  for (const [direita, sistema] of par.entries()) {
    faixa(sistema, direita ? w + afastado : -afastado, meio * h, largura, altura * h)
    taxa(sistema, porSegundo)
  }
}
