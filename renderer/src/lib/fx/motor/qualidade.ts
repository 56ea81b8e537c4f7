import { abrirContexto, soltarContexto } from '../orcamento.ts'

export type Nivel = 'ultra' | 'medio' | 'baixo'

export interface Qualidade {
  nome: Nivel
  /** The pixel ratio of canvas layers. */
  dpr: () => number
  fps: number
  escalaShader: number
  /** What every count of particles is multiplied by. */
  particulas: number
  gpu: boolean
}

const daTela = (teto: number) => Math.min(teto, devicePixelRatio || 1)

export const QUALIDADES: Readonly<Record<Nivel, Qualidade>> = {
  ultra: { nome: 'ultra', dpr: () => daTela(2), fps: 60, escalaShader: daTela(1.5), particulas: 1, gpu: true },
  medio: { nome: 'medio', dpr: () => 1, fps: 30, escalaShader: 0.6, particulas: 0.6, gpu: true },
  baixo: { nome: 'baixo', dpr: () => 1, fps: 30, escalaShader: 0, particulas: 0.4, gpu: false },
}

/** A level; a soft intensity thins its particles. */
export function qualidadeDe(nome: Nivel, intensidade = 1): Qualidade {
  const q = QUALIDADES[nome]
  return intensidade < 1 ? { ...q, particulas: q.particulas * intensidade } : q
}

let temWebgl2 = false

/** A no isn't remembered: the page may only have been out of contexts. */
export function suportaWebgl2(): boolean {
  if (temWebgl2) return true
  const gl = abrirContexto(document.createElement('canvas'), {})
  if (gl) soltarContexto(gl)
  temWebgl2 = gl !== null
  return temWebgl2
}
