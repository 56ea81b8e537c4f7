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
