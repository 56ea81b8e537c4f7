import { TIERS_VALORANT } from '#comum/ranques.ts'
import { responderDesenho } from '../respostas.ts'
import type { Site } from '../site.ts'

/** A cut stone with a notch for each division; the numbers begin at 3 and go by threes. */
function iconeDoTier(numero: number): string | undefined {
  const cor = TIERS_VALORANT[Math.floor(numero / 3) - 1]?.cor
  const entalhes = Array.from(
    { length: (numero % 3) + 1 },
    (_, i) => `M${32 + i * 10 - (numero % 3) * 5} 54l4 4-4 4-4-4z`,
  )
  return (
    cor &&
    `<path d="M32 2 58 20 32 52 6 20z${entalhes.join('')}" fill="${cor}"/><path d="M32 2v50L6 20z" fill="#fff" opacity=".3"/>
    <path d="M32 13 46 22 32 39 18 22z" fill="#0b0912" opacity=".7"/><path d="m32 19 6 4-6 8-6-8z" fill="${cor}"/>`
  )
}

/** A hooded bust in a colour that the agent's id gives. */
function iconeDoAgente(id: string): string {
  const matiz = [...id].reduce((soma, letra) => soma + letra.charCodeAt(0) * 7, 0) % 360
  return `<path d="M0 0h64v64H0z" fill="hsl(${matiz} 50% 42%)"/>
    <path d="M6 64c0-12 7-16 13-18-7-14-2-32 13-38 15 6 20 24 13 38 6 2 13 6 13 18z" fill="hsl(${matiz} 45% 14%)"/>
    <path d="m22 29 10 3 10-3-2 6-8 3-8-3z" fill="hsl(${matiz} 95% 78%)"/>`
}

/** The icons of tiers and agents. */
export const midiaDoValorant: Site = ({ pathname }, resposta) => {
  const tier = pathname.match(/^\/competitivetiers\/[\w-]+\/(\d+)\/largeicon\.png$/)?.[1]
  const agente = pathname.match(/^\/agents\/([\w-]+)\/displayicon\.png$/)?.[1]
  const desenho = tier ? iconeDoTier(Number(tier)) : agente && iconeDoAgente(agente)
  responderDesenho(resposta, '64 64', desenho)
}
