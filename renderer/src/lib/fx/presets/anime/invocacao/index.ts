import type { Preset } from '../../../tipos.ts'
import { cenaAnel } from './anel.ts'
import { cenaCapa } from './capa.ts'
import { cenaJanela } from './janela.ts'
import { type Invocacao, PARAMS } from './params.ts'

/** An arrival in another world: a magic circle, a pillar of light, and a window that announces the new skill. */
export const invocacao = (): Preset<Invocacao> => ({
  params: { ...PARAMS },
  quadroDaVitrine: 2.2,
  entrada(tl, _p, { tremer }) {
    tl.tween('escuro', { em: 0, para: 1, dura: 0.35, curva: 'outCubic' })
    tl.tween('circulo', { em: 0.05, para: 1, dura: 0.9, curva: 'inOutCubic' })
    tl.tween('pilar', { em: 0.55, para: 1, dura: 0.6, curva: 'outQuart' })
    tl.chamar(0.55, () => tremer(1))
    tl.tween('anel', { em: 0.6, para: 1, dura: 0.6, curva: 'outCubic' })
    tl.por('abrirJanela', 0.95, true)
    tl.esperar(2.1)
  },
  camadas: [
    { tipo: 'canvas', slot: 'frente', cena: cenaCapa },
    { tipo: 'canvas', slot: 'fora', cena: cenaAnel },
    { tipo: 'canvas', slot: 'fora', cena: cenaJanela },
  ],
})
