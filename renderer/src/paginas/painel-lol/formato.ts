import type { ModeloPainelLol } from '#comum/lol/painel.ts'
import { decimal } from '#comum/numeros.ts'

const MENOS = '−'

export type Tom = 'bom' | 'ruim' | 'neutro'

/** As the game writes gold. */
export function ouro(n: number | null): string {
  if (n === null) return '—'
  const modulo = Math.abs(n)
  const texto = modulo < 1000 ? Math.round(modulo) : `${decimal((Math.round(modulo / 100) / 10).toFixed(1))}k`
  return `${n < 0 ? MENOS : ''}${texto}`
}

export function comSinal(n: number | null, fmt: (n: number) => string = String): string {
  if (n === null) return '—'
  return n ? `${n > 0 ? '+' : MENOS}${fmt(Math.abs(n))}` : '0'
}

/** A difference within `folga` favours nobody. */
export function lado(n: number | null, folga = 0): Tom {
  if (n === null || Math.abs(n) <= folga) return 'neutro'
  return n > 0 ? 'bom' : 'ruim'
}

export const relogio = (segundos: number): string =>
  `${Math.floor(segundos / 60)}:${String(segundos % 60).padStart(2, '0')}`

const VEREDITO: Record<Tom, string> = { bom: 'Vantagem', ruim: 'Desvantagem', neutro: 'Equilibrado' }

/** In a lane a point is a level, 300 gold or 15 CS; between the teams, 1000 gold. More than one is a lead. */
export function dizer({ rota, times }: ModeloPainelLol): { txt: string; cls: Tom } {
  const pontos = rota
    ? (rota.diff.ouro ?? 0) / 300 + rota.diff.cs / 15 + rota.diff.nivel
    : (times.diff.ouro ?? 0) / 1000
  const cls = lado(pontos, 1)
  return { txt: `${VEREDITO[cls]} ${rota ? 'na rota' : 'no time'}`, cls }
}
