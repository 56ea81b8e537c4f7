// Stands in until the real theme module of this path is merged.
import { useSyncExternalStore } from 'react'

interface TemaDoApp {
  fundo?: { cena: string; cores: readonly [string, string, string] }
}

export const TEMAS: Record<string, TemaDoApp> = {
  gotico: {},
  aurora: { fundo: { cena: 'aurora', cores: ['#1fe0b0', '#3a7bff', '#a45cff'] } },
  galaxia: { fundo: { cena: 'galaxia', cores: ['#9fb4ff', '#ffc7ec', '#6fe3ff'] } },
  neon: { fundo: { cena: 'veu', cores: ['#ff3fae', '#33d2ff', '#14061f'] } },
  catedral: { fundo: { cena: 'raios', cores: ['#eef2ff', '#6f82ad', '#ffffff'] } },
  vigilia: { fundo: { cena: 'olhos', cores: ['#ff2414', '#ffd08a', '#16080a'] } },
  visceral: { fundo: { cena: 'veias', cores: ['#ff2246', '#5c0012', '#1a0306'] } },
  cinzas: { fundo: { cena: 'nevoa', cores: ['#8e949c', '#ff7a2e', '#0d0f12'] } },
  sinal: { fundo: { cena: 'estatica', cores: ['#8dffb0', '#ff1f3a', '#040806'] } },
  sakura: { fundo: { cena: 'sakura', cores: ['#f4a3c0', '#ffe4ee', '#fffafc'] } },
}

const raiz = document.documentElement
const ouvintes = new Set<() => void>()
const ouvir = (avisar: () => void) => {
  ouvintes.add(avisar)
  return () => ouvintes.delete(avisar)
}
const avisar = () => {
  for (const ouvinte of ouvintes) ouvinte()
}

export function aplicarTema(id: string): void {
  raiz.dataset['tema'] = id in TEMAS ? id : 'gotico'
  avisar()
}

export function aplicarFundo(fundo?: { tipo?: string }): void {
  if (fundo?.tipo === 'liso') raiz.dataset['fundo'] = 'liso'
  else delete raiz.dataset['fundo']
  avisar()
}

export const useTema = () => useSyncExternalStore(ouvir, () => raiz.dataset['tema'] ?? 'gotico')
export const useFundo = () => useSyncExternalStore(ouvir, () => raiz.dataset['fundo'] ?? 'tema')
