// Runs in the page: each film's frame at a moment of the loop, from 0 to 1.
import {
  aditivo,
  brilho,
  degradeLinear,
  desenharBrilho,
  retangulo,
  TAU,
} from '../../../renderer/src/lib/fx/kit/index.ts'
import { gerador } from '../../../renderer/src/lib/fx/semente.ts'
import type { Ctx } from '../../../renderer/src/lib/fx/tipos.ts'
import { fera } from './fera.ts'
import { ALTURA, cipo, floresta, LARGURA, samambaia } from './mata.ts'

type Camada = (ctx: Ctx, t: number) => void

const SOMBRA = '#03101f'
const PERTO = '#0a2c4d'
const LUAR = '#2f7fc4'

/** The beast looks out from between two ferns. */
const topo: Camada = (ctx, t) => {
  floresta(ctx, t)
  fera(ctx, 326, 108, t)
  samambaia(ctx, { de: [160, 262], rumo: -0.75, tamanho: 170, curva: 0.9, cor: SOMBRA }, t)
  samambaia(ctx, { de: [500, 240], rumo: -2.55, tamanho: 150, curva: -0.8, cor: SOMBRA }, t + 0.3)
  samambaia(ctx, { de: [492, -14], rumo: 2.2, tamanho: 120, curva: -0.8, cor: SOMBRA }, t + 0.6)
  samambaia(ctx, { de: [60, -20], rumo: 0.7, tamanho: 110, curva: 0.9, cor: SOMBRA }, t + 0.8)
}

const moldura: Camada = (ctx, t) => {
  for (const [i, x] of [5, LARGURA - 5].entries()) cipo(ctx, x, LUAR, t + 0.4 * i)
  const sorte = gerador(7)
  for (let x = -10; x < LARGURA + 20; x += 17) {
    const curva = 2.4 * (sorte() - 0.5)
    const pe = { rumo: -TAU / 4 + 0.4 * curva, tamanho: 44 + 30 * sorte(), curva }
    samambaia(ctx, { ...pe, de: [x, ALTURA + 12], cor: sorte() < 0.5 ? PERTO : LUAR }, t + sorte())
  }
}

/** Fireflies, which keep to the card's sides. */
const brilhos: Camada = (ctx, t) => {
  const sorte = gerador(3)
  aditivo(ctx)
  for (let i = 0; i < 46; i++) {
    const beira = 130 * sorte() ** 2
    const volta = TAU * (t + sorte())
    const x = (i % 2 ? beira : LARGURA - beira) + 16 * Math.sin(volta)
    const y = ALTURA * sorte() + 12 * Math.sin(2 * volta + i)
    const aceso = Math.max(0, Math.sin((1 + (i % 2)) * volta + i))
    desenharBrilho(ctx, brilho([90, 190, 255]), x, y, 10 + 14 * sorte(), aceso)
    desenharBrilho(ctx, brilho([255, 255, 255], 0.6), x, y, 4, 2 * aceso)
  }
}

/** It stands in for every layer, so only the card's top shows the beast. */
const parado: Camada = (ctx, t) => {
  topo(ctx, t)
  retangulo(ctx, degradeLinear(ctx, [0, 240], [0, 420], [0, '#02081400'], [1, '#02081466']), 0, 240, LARGURA, ALTURA)
  moldura(ctx, t)
}

const CAMADAS = { fundo: floresta, topo, moldura, brilhos, parado }

const tela = Object.assign(document.createElement('canvas'), { width: LARGURA, height: ALTURA })
const ctx = tela.getContext('2d', { willReadFrequently: true }) as Ctx

window.quadro = async (momento, tipo) => {
  const { camada, t } = momento as { camada: keyof typeof CAMADAS; t: number }
  ctx.reset()
  CAMADAS[camada](ctx, t)
  // The rest of the top film is never shown, and would only weigh.
  if (camada === 'topo') ctx.clearRect(0, 336, LARGURA, ALTURA)
  if (!tipo) return new Blob([ctx.getImageData(0, 0, LARGURA, ALTURA).data])
  return (await fetch(tela.toDataURL(tipo, 0.9))).blob()
}
