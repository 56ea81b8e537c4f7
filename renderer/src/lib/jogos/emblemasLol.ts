import { COR_DO_TIER } from './elo.ts'

/** The left wing's blades, in the order in which the tiers gain them. */
const PENAS = [
  'M23 37 11 30l2 9 13 9z',
  'M22 31 5 19l3 12 15 9z',
  'M27 47 14 43l5 8 11 3z',
  'M22 25 7 7l1 13 14 12z',
  'M24 21 16 4l-1 11 7 10z',
]
/** From the platinum up: a spike, three, a crown. */
const COROAS = ['M32 6l4 9-4 3-4-3z', 'M32 4l3.5 9 6-4-2 10H24.5l-2-10 6 4z', 'M32 0l4 10 7-6-1.5 14h-19L21 4l7 6z']

/** A faceted shield in the tier's metal, with more wing and crown at every step. */
function desenhar(cor: string, degrau: number): string {
  const asa = PENAS.slice(0, 1 + Math.floor((degrau + 1) / 2.25))
    .map((d) => `<path d="${d}"/>`)
    .reverse()
    .join('')
  const coroa = COROAS[Math.floor((degrau - 4) / 2)]
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64">
    <linearGradient id="m" x2=".35" y2="1">
      <stop stop-color="color-mix(in srgb,${cor} 35%,#fff)"/><stop offset=".45" stop-color="${cor}"/>
      <stop offset="1" stop-color="color-mix(in srgb,${cor} 45%,#000)"/>
    </linearGradient>
    <radialGradient id="l"><stop stop-color="${cor}" stop-opacity=".8"/><stop offset="1" stop-color="${cor}" stop-opacity="0"/></radialGradient>
    <circle cx="32" cy="33" r="30" fill="url(#l)" opacity="${degrau / 14}"/>
    <g fill="url(#m)" stroke="color-mix(in srgb,${cor} 25%,#000)" stroke-width=".8" stroke-linejoin="round">
      ${asa}<g transform="matrix(-1 0 0 1 64 0)">${asa}</g>${coroa ? `<path d="${coroa}"/>` : ''}
      <path d="M32 14l13 7-1 20-12 19-12-19-1-20z"/>
      <path d="M32 19l9 5-.8 16L32 53l-8.2-13-.8-16z" fill="color-mix(in srgb,${cor} 16%,#07080d)"/>
    </g>
    <circle cx="32" cy="34" r="11" fill="url(#l)"/>
    <path d="M32 24l6 10-6 12-6-12z" fill="url(#m)"/><path d="M32 24v10h-6z" fill="#fff" opacity=".55"/>
    <path d="M32 34h6l-6 12z" opacity=".3"/>
  </svg>`
  return `data:image/svg+xml,${encodeURIComponent(svg.replace(/\s+/g, ' '))}`
}

/** The address of each tier's emblem. */
export const EMBLEMAS: ReadonlyMap<string, string> = new Map(
  [...COR_DO_TIER].map(([tier, cor], degrau) => [tier, desenhar(cor, degrau)]),
)
