import type { Qualidade } from '../motor/qualidade.ts'
import type { Area, Geo, QuadroFx, Tremer } from '../tipos.ts'

/** What a runner makes a layer from. */
export interface Pedido<Def> {
  def: Def
  slot: HTMLElement
  q: Qualidade
  area: () => Area
  geo: Geo
  tremer: Tremer
  fora: boolean
  /** For a layer that gets no WebGL context. */
  onSemGpu: () => void
}

export interface CamadaAtiva {
  quadro(f: QuadroFx): void
  /** The same step without its painting, for a layer that can save that. */
  ensaiar?(f: QuadroFx): void
  parar(): void
  fisica?: boolean
}

export function novaTela(slot: HTMLElement, classe = ''): HTMLCanvasElement {
  return slot.appendChild(Object.assign(document.createElement('canvas'), { className: `fx-tela ${classe}`.trim() }))
}

export const emPixels = (medida: number, escala: number): number => Math.max(1, Math.round(medida * escala))

/** Sizes a canvas for an area; answers whether that changed it. */
export function ajustarTela(tela: HTMLCanvasElement, { w, h }: Area, escala: number): boolean {
  const width = emPixels(w, escala)
  const height = emPixels(h, escala)
  if (tela.width === width && tela.height === height) return false
  Object.assign(tela, { width, height })
  return true
}

export const OPCOES_DO_CONTEXTO: WebGLContextAttributes = {
  alpha: true,
  premultipliedAlpha: true,
  antialias: false,
  depth: false,
  stencil: false,
  powerPreference: 'low-power',
}
