import { ehRegistro } from '#comum/json.ts'
import { somOuNada } from '#comum/soundboard.ts'
import type { SoundboardSound } from '#comum/tipos/som.ts'

const VOLUME_PADRAO = 40
export const MAIS_FAVORITOS = 200

/** They hold for effects, entry sounds and join tones alike, and only for the user. */
export interface SoundboardPreferences {
  /** 0 to 100. */
  volume: number
  muted: boolean
}

export function soundboardPreferences(valor?: unknown): SoundboardPreferences {
  const { volume, muted } = ehRegistro(valor) ? valor : {}
  const ehNumero = typeof volume === 'number' && Number.isFinite(volume)
  return { volume: ehNumero ? Math.min(100, Math.max(0, volume)) : VOLUME_PADRAO, muted: muted === true }
}

export const effectsMuted = ({ volume, muted }: SoundboardPreferences): boolean => muted || volume === 0

/** A stored list without its wrong entries; a repeated id keeps its first place and its last data. */
export function soundboardFavorites(lista: unknown): SoundboardSound[] {
  if (!Array.isArray(lista)) return []
  const sons = lista.slice(0, MAIS_FAVORITOS).flatMap((som) => somOuNada(som) ?? [])
  return [...new Map(sons.map((som) => [som.id, som])).values()]
}
