// Darkness opens, runes light up, blood rises round the avatar and thorns sprout from it; then lightning strikes.
import { anelSemGpu } from '../../../kit/index.ts'
import type { Preset } from '../../../tipos.ts'
import { brumaAtras, luzEmVolta } from '../luz.ts'
import { espinhos } from './espinhos.ts'
import { estilhacos } from './estilhacos.ts'
import { fora } from './fora.ts'
import { frente } from './frente.ts'
import { sangueNosPaineis } from './paineis.ts'
import { type P, PARAMS } from './params.ts'
import { ANEL, NEVOA } from './sangue.glsl.ts'
import { vfxCrimson } from './vfx.ts'

export const crimsonAscension = (): Preset<P> => ({
  params: PARAMS,
  // The steps overlap on purpose: blood rises from 0.35 to 1.2 and thorns grow from 0.55 to 1.1,
  // so both are still moving when the bolt falls at 0.9.
  entrada(tl, _p, { tremer }) {
    tl.tween('escuro', { em: 0, para: 0, dura: 0.55, curva: 'outCubic' })
    tl.tween('runas', { em: 0.15, para: 1, dura: 0.6, curva: 'linear' })
    tl.tween('sangue', { em: 0.35, para: 1, dura: 0.85, curva: 'inOutCubic' })
    tl.tween('espinhos', { em: 0.55, para: 1, dura: 0.55 })
    // Three tweens share `olhos`, and each starts after the one before has ended: up to 1 by 0.8,
    // down to 0.25 by 1.72, then out from 1.8.
    tl.tween('olhos', { em: 0.7, para: 1, dura: 0.1, curva: 'outCubic' })
    tl.tween('olhos', { em: 0.82, para: 0.25, dura: 0.9, curva: 'outCubic' })
    // The bolt, the flash and the shake all carry the time 0.9 and must be moved together. `raio`
    // and `explosao` are never set back here; their readers act on them through triggers.
    tl.por('raio', 0.9, 1)
    tl.tween('clarao', { em: 0.9, saltaPara: 1, para: 0, dura: 0.35, curva: 'outCubic' })
    tl.chamar(0.9, () => tremer(3.5))
    tl.por('explosao', 1.1, 1)
    tl.tween('olhos', { em: 1.8, para: 0, dura: 0.6 })
  },
  camadas: [
    luzEmVolta(vfxCrimson, { forca: 1.7, limiar: 0.1 }),
    brumaAtras(NEVOA, (p) => ({ uSangue: p.sangue })),
    { tipo: 'shader', slot: 'aura', gpu: true, frag: ANEL, uniformes: (p) => ({ uSangue: p.sangue, uOlhos: p.olhos }) },
    {
      tipo: 'canvas',
      slot: 'aura',
      so: ['baixo'],
      cena: anelSemGpu<P>({ cor: '#e01c3d', miolo: '#1a0006', nivel: (p) => p.sangue }),
    },
    { tipo: 'dom', montar: espinhos },
    { tipo: 'canvas', cena: frente },
    { tipo: 'canvas', cena: sangueNosPaineis },
    { tipo: 'canvas', slot: 'fora', cena: fora },
    { tipo: 'canvas', slot: 'fora', cena: estilhacos() },
  ],
})
