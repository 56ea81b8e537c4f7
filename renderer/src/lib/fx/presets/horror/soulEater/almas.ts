import {
  aditivo,
  brilho,
  clamp01,
  desenharBrilho,
  elipse,
  LADOS,
  limitar,
  normal,
  opacidade,
  type Ponto,
} from '../../../kit/index.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'
import type { P } from './params.ts'
import { type Alma, criarRonda, type Fiapo } from './ronda.ts'

const OCO = '#1c0838'
/** Of glows between two points of a trail. */
const MAIS_CONTAS = 6

/** The souls, which two layers draw: those behind the face, and those in front of it with the wisps. */
export function criarAlmas() {
  const [cabeca, aura] = [brilho([236, 228, 255], 0.22), brilho([150, 90, 255])]
  const cranio = brilho([206, 180, 255], 0.6)
  const ronda = criarRonda()
  let ultimoPasso = -1

  /** It thins and fades toward its oldest point. */
  function desenharRastro(ctx: Ctx, rastro: readonly Ponto[], fino: number, grosso: number, alfa: number) {
    for (const [i, [x, y]] of rastro.entries()) {
      const [ax, ay] = rastro[i + 1] ?? [x, y]
      const k = 1 - i / rastro.length
      const raio = fino + (grosso - fino) * k
      // A fast one would leave a row of beads.
      const contas = limitar(Math.round(Math.hypot(ax - x, ay - y) / (0.7 * raio)), 1, MAIS_CONTAS)
      for (let conta = 0; conta < contas; conta++) {
        desenharBrilho(ctx, aura, x + ((ax - x) * conta) / contas, y + ((ay - y) * conta) / contas, raio, alfa * k)
      }
    }
  }

  function desenharFiapo(ctx: Ctx, { k, rastro }: Fiapo, luz: number) {
    if (!rastro[0]) return
    const nasc = Math.min(1, 6 * k) * luz
    desenharRastro(ctx, rastro, 3, 11, 0.45 * nasc)
    desenharBrilho(ctx, aura, ...rastro[0], 12, 0.5 * nasc)
    desenharBrilho(ctx, cabeca, ...rastro[0], 3.4, 0.9 * nasc)
  }

  /** The panel's glow, which fades as its soul leaves it. */
  function desenharOrigem(ctx: Ctx, { de, chegando }: Alma) {
    if (!de) return
    desenharBrilho(ctx, aura, ...de, 14 + 20 * chegando, 0.8 * (1 - chegando))
    desenharBrilho(ctx, cabeca, ...de, 5, 0.9 * (1 - chegando))
  }

  /** Hollow eyes and a mouth, in a head of so many pixels. */
  function desenharRosto(ctx: Ctx, x: number, y: number, r: number, alfa: number) {
    desenharBrilho(ctx, cranio, x, y, 1.5 * r, alfa)
    normal(ctx)
    opacidade(ctx, 0.8 * alfa)
    for (const lado of LADOS) elipse(ctx, OCO, x + 0.42 * lado * r, y - 0.12 * r, 0.25 * r, 0.36 * r)
    elipse(ctx, OCO, x, y + 0.58 * r, 0.17 * r, 0.27 * r)
    aditivo(ctx)
  }

  function desenharAlma(ctx: Ctx, { z, vida, tam, rastro }: Alma, luz: number) {
    if (!rastro[0]) return
    const perto = 0.55 + (0.45 * (z + 1)) / 2
    const alfa = Math.min(1, vida / 0.6) * perto * luz
    const escala = tam * perto
    desenharRastro(ctx, rastro, 2.5 * escala, 9.5 * escala, 0.3 * alfa)
    desenharBrilho(ctx, aura, ...rastro[0], 17 * escala, 0.55 * alfa)
    desenharBrilho(ctx, cabeca, ...rastro[0], 7 * escala, alfa)
    // Far behind the head it would be too small to read.
    desenharRosto(ctx, ...rastro[0], 4.6 * escala, alfa * clamp01(1 + 2 * z))
  }

  return {
    comeu: ronda.comeu,
    desenhar(ctx: Ctx, f: QuadroFx<P>, lado: 'tras' | 'frente') {
      if (f.t !== ultimoPasso) ronda.passo(f)
      ultimoPasso = f.t
      const luz = 1 - 0.5 * f.p.mudo
      const naFrente = lado === 'frente'
      aditivo(ctx)
      if (naFrente) {
        for (const fiapo of ronda.fiapos) desenharFiapo(ctx, fiapo, luz)
        for (const alma of ronda.almas) desenharOrigem(ctx, alma)
      }
      for (const alma of ronda.almas) if (alma.z >= 0 === naFrente) desenharAlma(ctx, alma, luz)
    },
  }
}
