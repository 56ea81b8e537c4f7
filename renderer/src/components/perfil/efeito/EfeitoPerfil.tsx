import { lazy, Suspense } from 'react'
import { fichaDe } from '../../../lib/fx/presets/index.ts'
import { EfeitoEmVideo } from './EfeitoEmVideo.tsx'
import type { PropsDoMotor } from './EfeitoMotor.tsx'
import './efeito.css'

const EfeitoMotor = lazy(async () => ({ default: (await import('./EfeitoMotor.tsx')).EfeitoMotor }))

interface Props extends Omit<PropsDoMotor, 'ficha' | 'teto'> {
  /** As a profile stores it. */
  efeito: string | undefined
  /** The pointer is on a miniature. */
  foco?: boolean
}

/** Plays somebody's effect on the card that it is a direct child of. */
export function EfeitoPerfil({ efeito, foco = false, ...resto }: Props) {
  const ficha = fichaDe(efeito)
  const { contexto, chave = 0, pausado = false } = resto
  if (ficha?.video)
    return <EfeitoEmVideo key={`${ficha.id}:${chave}`} id={ficha.id} video={ficha.video} pausado={pausado} />
  if (!ficha) return null
  const naVitrine = foco ? 'medio' : 'baixo'
  return (
    <Suspense>
      <EfeitoMotor ficha={ficha} teto={contexto === 'vitrine' ? naVitrine : 'ultra'} {...resto} />
    </Suspense>
  )
}
