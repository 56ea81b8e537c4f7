/*
 * Draws the icon of a Valorant tier, with an inline gem in the tier's colour as its fallback. The
 * tier's summary decides first: without one nothing is drawn, not even the gem.
 */
import { useId } from 'react'
import { resumoValorant, urlIconeTier } from '../../../lib/jogos/valorant.ts'
import { ImagemMidia } from './ImagemMidia.tsx'
import '../selos/Emblemas.css'

function Gema({ cor, tamanho }: { cor: string; tamanho: number }) {
  // Gradient ids are shared by the whole document, so with a fixed one several gems would all take
  // the colour of the first.
  const id = useId()
  return (
    <svg viewBox="0 0 48 48" width={tamanho} height={tamanho} aria-hidden="true">
      <linearGradient id={id} x2={0} y2={1}>
        <stop stopColor="#fff" stopOpacity={0.9} />
        <stop offset={0.35} stopColor={cor} />
        <stop offset={1} stopColor={cor} stopOpacity={0.55} />
      </linearGradient>
      <path d="M24 3 43 16 37 41H11L5 16Z" fill={`url(#${id})`} />
      <path d="M24 12 34 19 30 34H18L14 19Z" fill="#0b0912" opacity={0.55} />
      <path d="M24 17 29 21 27 30H21L19 21Z" fill={cor} />
    </svg>
  )
}

interface Props {
  tier?: string | undefined
  divisao?: number | undefined
  icone?: string | undefined
  tamanho?: number
}

/** The game's own icon of a tier, or a drawn gem when that doesn't arrive. */
export function EmblemaValorant({ tier, divisao, icone, tamanho = 24 }: Props) {
  // Needs only the tier, for its colour; the division and the icon matter just to the picture's
  // URL.
  const resumo = resumoValorant({ tier })
  if (!resumo) return null
  return (
    <ImagemMidia
      className="emblema"
      src={urlIconeTier(tier, divisao, icone)}
      tamanho={tamanho}
      fallback={<Gema cor={resumo.cor} tamanho={tamanho} />}
    />
  )
}
