import { create } from 'zustand'
import { murelApp } from '../../ponte.ts'

/** The theme's own art or animation, only its colour, or the user's own picture. */
export const TIPOS_FUNDO = ['tema', 'liso', 'proprio'] as const
export type TipoFundo = (typeof TIPOS_FUNDO)[number]

export interface Fundo {
  tipo: TipoFundo
  /** How dark the veil over an own picture is, 0.2 to 0.85. */
  escuro: number
}

export const ESCURO_PADRAO = 0.55
export const ESCURO_MIN = 0.2
export const ESCURO_MAX = 0.85

/** A background choice out of anything that the configuration may hold. */
export function normalizarFundo(f: unknown): Fundo {
  const { tipo, escuro } = (f ?? {}) as Partial<Fundo>
  return {
    tipo: TIPOS_FUNDO.find((t) => t === tipo) ?? 'tema',
    escuro: Number.isFinite(escuro) ? Math.min(ESCURO_MAX, Math.max(ESCURO_MIN, escuro as number)) : ESCURO_PADRAO,
  }
}

/** The background kind in force: a missing own picture counts as the theme's. */
export const useFundo = create<TipoFundo>(() => 'tema')

/** The own picture as an address of this page. */
let endereco: string | undefined

export async function urlDoFundoSalvo({ recarregar = false } = {}): Promise<string | undefined> {
  if (endereco && !recarregar) return endereco
  const bytes = await murelApp.lerFundo()
  // Somebody who asked at the same time was quicker, and shows that address by now.
  if (endereco && !recarregar) return endereco
  esquecerFundoSalvo()
  if (bytes) endereco = URL.createObjectURL(new Blob([new Uint8Array(bytes)], { type: 'image/webp' }))
  return endereco
}

export function esquecerFundoSalvo(): void {
  if (endereco) URL.revokeObjectURL(endereco)
  endereco = undefined
}

/** Puts a background choice behind the app; answers the kind that it came to. */
export function aplicarFundo(fundo?: unknown, url: string | undefined = endereco): TipoFundo {
  const { style, dataset } = document.documentElement
  const { tipo, escuro } = normalizarFundo(fundo)
  const efetivo = tipo === 'proprio' && !url ? 'tema' : tipo
  if (efetivo === 'tema') delete dataset['fundo']
  else dataset['fundo'] = efetivo
  style.setProperty('--fundo-veu', String(escuro))
  if (efetivo === 'proprio') style.setProperty('--fundo-img', `url("${url}")`)
  else style.removeProperty('--fundo-img')
  useFundo.setState(efetivo)
  return efetivo
}
