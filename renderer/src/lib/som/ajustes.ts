import type { Sons } from '#comum/tipos/configuracao.ts'

export const SONS_PADRAO: Sons = Object.freeze({
  efeitos: true,
  mensagens: true,
  chamadas: true,
  volumeAvisos: 100,
  volumeChamadas: 100,
})

export const sonsComPadrao = (sons?: Partial<Sons>): Sons => ({ ...SONS_PADRAO, ...sons })

/** Squared, because the ear hears a straight slider as doing nothing until its last stretch. */
export const ganhoDoVolume = (volume: number): number => Math.min(1, Math.max(0, Number(volume) / 100 || 0)) ** 2

export type Grupo = 'mensagens' | 'efeitos' | 'chamadas'

export interface OpcoesDeSom extends Sons {
  ensurdecido: boolean
  /** The user's presence asks for silence. */
  silencioso: boolean
  /** The output's id; empty for the system's own. */
  dispositivo: string
}

export function liberado(opcoes: OpcoesDeSom, grupo: Grupo): boolean {
  if (opcoes.ensurdecido || opcoes.silencioso) return false
  return grupo === 'chamadas' ? opcoes.chamadas : opcoes.efeitos && opcoes[grupo]
}
