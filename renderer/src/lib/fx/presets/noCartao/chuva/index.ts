/*
 * Draws a rainy window over a card, one layer on canvas and one in the page. Both layers hold the
 * same `grandes` array, so the lenses sit on the drops that it lists. Each canvas frame runs from
 * fog through lightning and drops to the streaks outside.
 */
import { aditivo, caminhoCartao, clamp01, faseDe } from '../../../kit/index.ts'
import type { Cena, Preset } from '../../../tipos.ts'
import { type Corredora, criarGotas } from './gotas.ts'
import { lentes } from './lentes.ts'
import { criarNeblina } from './neblina.ts'
import { type Chuva, FASES, PARAMS } from './tema.ts'
import { criarFios, criarRelampago } from './temporal.ts'

/** The card is a window on a stormy night. It rains harder while the owner speaks. */
const cena =
  (grandes: Corredora[]): Cena<Chuva> =>
  ({ tremer }) => {
    const desenharNeblina = criarNeblina()
    const desenharRelampago = criarRelampago(tremer)
    const desenharGotas = criarGotas(grandes)
    const desenharFios = criarFios()

    return (ctx, f) => {
      const { p } = f
      const fase = faseDe(FASES, f)
      // Speech nearly doubles the rain and mute cuts it to 0.3: full `chuva`, `fala` and
      // `intensidade` without mute give 1.9.
      const forca = clamp01(p.chuva) * (1 + 0.9 * p.fala) * (1 - 0.7 * p.mudo) * (0.75 + 0.25 * p.intensidade)
      // Comes first because wiping erases from the canvas itself, and would take drops or
      // lightning with it.
      desenharNeblina(ctx, f, fase)
      ctx.save()
      caminhoCartao(ctx, f)
      ctx.clip()
      const tempo = { forca, clarao: desenharRelampago(ctx, f, fase) }
      desenharGotas(ctx, f, fase, tempo)
      ctx.restore()
      aditivo(ctx)
      desenharFios(ctx, f, fase, tempo)
    }
  }

export function chuvaNaVidraca(): Preset<Chuva> {
  const grandes: Corredora[] = []
  return {
    params: PARAMS,
    entrada(tl) {
      tl.tween('chuva', { em: 0, para: 1, dura: 0.8 })
      tl.por('raio1', 0.9, 1)
      tl.esperar(1.9)
    },
    camadas: [
      { tipo: 'canvas', slot: 'fora', cena: cena(grandes) },
      { tipo: 'dom', classe: 'fx-lentes', so: ['ultra', 'medio'], montar: lentes(grandes) },
    ],
  }
}
