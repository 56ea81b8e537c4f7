// The tape's picture: static, scan lines, the tracking band, the glitches' bars and the player's display.
import {
  aditivo,
  chance,
  degradeLinear,
  elipse,
  envelhecer,
  lembrar,
  normal,
  opacidade,
  type Passageiro,
  retangulo,
  rnd,
  sprite,
  trechoVisivel,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Desenho, QuadroFx } from '../../../tipos.ts'
import { FOSFORO, VERMELHO } from './cores.ts'
import { barras, type Falhas } from './falhas.ts'
import type { P } from './params.ts'

/** The side of the static's tile, in grains, and of a grain in pixels. */
const RUIDO = 128
const GRAO_PX = 2
const BRANCO = 0xffffff
/** How far bars may stick out at the card's sides. */
const SOBRA_PX = 60

/** Answers what fills a card with fresh static: mostly faint specks of white, which leave white letters as they are. */
function criarChiado() {
  const tela = Object.assign(document.createElement('canvas'), { width: RUIDO, height: RUIDO })
  const imagem = new ImageData(RUIDO, RUIDO)
  const graos = new Uint32Array(imagem.data.buffer)
  const lado = RUIDO * GRAO_PX

  function sortear() {
    // A congruential generator: far cheaper than so many calls of `Math.random`.
    let acaso = rnd(0, 2 ** 32)
    for (let i = 0; i < graos.length; i++) {
      acaso = (Math.imul(acaso, 1664525) + 1013904223) | 0
      graos[i] = (((acaso >>> 24) ** 2) << 16) | BRANCO
    }
    tela.getContext('2d')?.putImageData(imagem, 0, 0)
  }

  return (ctx: Ctx, w: number, h: number) => {
    sortear()
    ctx.imageSmoothingEnabled = false
    for (let y = 0; y < h; y += lado) for (let x = 0; x < w; x += lado) ctx.drawImage(tela, x, y, lado, lado)
  }
}

/** Darkens every third row. */
function padraoVarredura(ctx: Ctx) {
  const ladrilho = sprite('varredura', 3, (ctx) => retangulo(ctx, 'rgba(0,0,0,.55)', 0, 2, 3, 1))
  return ctx.createPattern(ladrilho, 'repeat') ?? 'transparent'
}

const rastreio: Desenho = (ctx, { t, geo: { w, h } }) => {
  const y = ((38 * t) % (h + 60)) - 46
  const luz = degradeLinear(ctx, [0, y], [0, y + 32], [0, '#fff0'], [0.5, 'rgba(210,255,225,.1)'], [1, '#fff0'])
  opacidade(ctx, 1)
  retangulo(ctx, luz, 0, y, w, 32)
}

const doisDigitos = (n: number) => String(n).padStart(2, '0')

/** It starts at 03:13:00, and never reaches four o'clock. */
function relogio(t: number): string {
  const segundos = Math.floor(t)
  return `03:${13 + (Math.floor(segundos / 60) % 47)}:${doisDigitos(segundos % 60)}`
}

/** In the card's lower right corner, where it is seen to end at `h`. */
function visor(ctx: Ctx, { t, p, geo: { w } }: QuadroFx<P>, h: number) {
  const pausado = p.mudo > 0.5
  normal(ctx)
  opacidade(ctx, 0.75 * (1 - p.chiado))
  ctx.font = '600 9px ui-monospace, Consolas, monospace'
  ctx.textAlign = 'right'
  ctx.fillStyle = FOSFORO
  ctx.fillText(pausado ? '▮▮ PAUSE' : relogio(t), w - 12, h - 10)
  if (pausado || Math.floor(1.6 * t) % 2) return
  elipse(ctx, VERMELHO, w - 72, h - 13, 3)
  ctx.fillText('REC', w - 92, h - 10)
}

export const frente =
  (falhas: Falhas): Cena<P> =>
  ({ q }) => {
    const chiar = criarChiado()
    const varredura = lembrar(padraoVarredura)
    const linhas: (Passageiro & { y: number; h: number })[] = []

    return (ctx, f) => {
      const { dt, p } = f
      const { w, h } = f.geo
      falhas.passo(f)
      const grao = 0.05 + 0.05 * p.fala + (falhas.ativa() ? 0.22 : 0)
      const forca = q.particulas < 0.5 ? 0.8 : 1
      opacidade(ctx, p.chiado * forca)
      retangulo(ctx, '#000', 0, 0, w, h)
      opacidade(ctx, Math.max(p.chiado, grao) * forca)
      chiar(ctx, w, h)
      opacidade(ctx, 0.35)
      ctx.fillStyle = varredura(ctx)
      ctx.fillRect(0, 0, w, h)
      rastreio(ctx, f)

      aditivo(ctx)
      barras(ctx, falhas.lista, 0, w)
      if (falhas.ativa() && chance(0.3)) linhas.push({ y: rnd(0, h), h: rnd(1, 3), vida: 0, dura: 0.5 })
      envelhecer(linhas, dt, (linha, k) => {
        opacidade(ctx, 0.35 * (1 - k))
        retangulo(ctx, FOSFORO, 0, linha.y, w, linha.h)
      })
    }
  }

/** The player's display, which stays in sight while the card scrolls, and the bars' ends beyond the card's sides. */
export const fora =
  (falhas: Falhas): Cena<P> =>
  ({ fora }) =>
  (ctx, f) => {
    const { w, h } = f.geo
    visor(ctx, f, trechoVisivel(ctx, f, fora)[1])
    if (!falhas.ativa()) return
    ctx.beginPath()
    for (const x of [-SOBRA_PX, w]) ctx.rect(x, -10, SOBRA_PX, h + 20)
    ctx.clip()
    aditivo(ctx)
    barras(ctx, falhas.lista, -rnd(20, SOBRA_PX), w + rnd(20, SOBRA_PX), 0.7)
  }
