import type { BloomEffect } from 'postprocessing'
import type { Scene, Texture } from 'three'
import type { BatchedRenderer } from 'three.quarks'
import type { Textura } from './texturas.ts'

export interface Bloom {
  forca?: number
  /** The luminance from which things glow. */
  limiar?: number
  raio?: number
}

/**
 * What a particle scene is built from. Its world is the card's pixels, y down; colours above 1 glow. A preset imports
 * none of these libraries itself, so that the levels without particles never load them.
 */
export interface ContextoVfx {
  three: typeof import('./three.ts')
  quarks: typeof import('./quarks.ts')
  cena: Scene
  /** Draws and moves every particle system. */
  lote: BatchedRenderer
  tex: (nome: Textura) => Texture
  bloom: BloomEffect
}
