/*
 * Paints the night on the card's cover: sky, stars, moon, haze, a dark city with flickering
 * windows, and a seated cat. `erguerCidade` lays the city out and the scene remembers it, so a
 * frame only repaints that layout with new opacities and the moon's position. The paint order is
 * the depth order: the moon must come before the silhouette that hides it.
 */
import {
  aditivo,
  brilho,
  clamp01,
  degradeLinear,
  desenharBrilho,
  elipse,
  faseDe,
  gatoSentado,
  hexRgb,
  lembrar,
  misturar,
  naCapa,
  normal,
  opacidade,
  type Ponto,
  retangulo,
  rgba,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { FASES, type Fase, type Gatos, piscar } from './tema.ts'

const ESTRELAS = 22
const JANELAS_POR_PREDIO = 3
/** The city starts and ends this far beyond the card. */
const SOBRA_PX = 6

/** Of radius 1, lit on its lower right. */
const CRESCENTE = new Path2D('M0-1A1 1 0 1 1-.726.688A.92.92 0 0 0 0-1Z')

interface Predio {
  x: number
  larg: number
  alto: number
  /** On top of the gable; 0 for none. */
  agulha: number
}

/**
 * The tip of the roof, which `silhuetaDe` draws to and the cat sits on. With capa 100, x 0, larg
 * 20, alto 30 and no spire it is (10, 59): 30 of wall and 11 of gable.
 */
const cumeDe = ({ x, larg, alto, agulha }: Predio, capa: number): Ponto => [
  x + larg / 2,
  capa - alto - 0.55 * larg - agulha,
]

/**
 * The path starts and ends on the floor line, so `fill` closes it along the bottom.
 */
function silhuetaDe(predios: readonly Predio[], capa: number): Path2D {
  const silhueta = new Path2D()
  silhueta.moveTo(-SOBRA_PX, capa)
  for (const predio of predios) {
    const { x, larg, alto } = predio
    silhueta.lineTo(x, capa)
    silhueta.lineTo(x, capa - alto)
    silhueta.lineTo(...cumeDe(predio, capa))
    silhueta.lineTo(x + larg, capa - alto)
    silhueta.lineTo(x + larg, capa)
  }
  return silhueta
}

/** The order of the draws is what keeps a person's city the same. */
function erguerCidade(aleatorio: () => number, w: number, capa: number) {
  const predios: Predio[] = []
  const janelas: { x: number; y: number; fase: number }[] = []
  for (let x = -SOBRA_PX; x < w + SOBRA_PX; ) {
    const larg = 14 + 20 * aleatorio()
    const alto = capa * (0.18 + 0.22 * aleatorio())
    // The height of a spire is drawn only when there is one, so changing the 0.3 shifts the later
    // draws and with them the rest of the city.
    predios.push({ x, larg, alto, agulha: aleatorio() < 0.3 ? capa * (0.12 + 0.16 * aleatorio()) : 0 })
    for (let i = 0; i < JANELAS_POR_PREDIO; i++) {
      if (aleatorio() >= 0.45) continue
      janelas.push({
        x: x + 4 + aleatorio() * (larg - 8),
        y: capa - alto * (0.25 + 0.5 * aleatorio()),
        fase: TAU * aleatorio(),
      })
    }
    x += larg - 1
  }
  const aDireita = predios.filter(({ x }) => x > 0.5 * w && x < w - 30)
  // If no building starts between the middle and 30 px from the right edge, the tallest of all is
  // taken. The loop above adds at least one, which `reduce` needs, having no initial value.
  const torre = (aDireita.length ? aDireita : predios).reduce((a, b) => (b.alto + b.agulha > a.alto + a.agulha ? b : a))
  // Raised before `silhuetaDe` and `cumeDe` run, so that the outline and the perch agree. With
  // capa 100 a bare roof gets a spire of 20.
  torre.agulha = Math.max(torre.agulha, 0.2 * capa)
  const estrelas = varios(ESTRELAS, () => ({
    x: aleatorio() * w,
    y: aleatorio() * 0.55 * capa,
    fase: TAU * aleatorio(),
    lado: 0.5 + aleatorio(),
  }))
  return { silhueta: silhuetaDe(predios, capa), janelas, estrelas, poleiro: cumeDe(torre, capa) }
}

/** It rises from behind the roofs. */
function lua(ctx: Ctx, { p, geo: { w, capa } }: QuadroFx<Gatos>, fase: Fase) {
  const r = 0.26 * capa
  // At `lua` 0 its centre is at 1.12 of the cover's height, below the floor; at 1 it rests at
  // 0.42.
  const [x, y] = [0.8 * w, (0.42 + 0.7 * (1 - p.lua)) * capa]
  ctx.save()
  aditivo(ctx)
  desenharBrilho(ctx, brilho(fase.lua, 0.2), x, y, 3.2 * r, 0.5 * p.lua * p.ceu)
  normal(ctx)
  opacidade(ctx, p.lua * p.ceu)
  ctx.transform(r, 0, 0, r, x, y)
  elipse(ctx, rgba(misturar(hexRgb(fase.ceu[1]), fase.lua, 0.16), 0.9), 0, 0, 1)
  ctx.fillStyle = rgba(fase.lua, 1)
  ctx.fill(CRESCENTE)
  ctx.restore()
}

/** Night over a city of gables and spires, with a cat on the tallest. */
export const capa: Cena<Gatos> = () => {
  const cidadeDe = lembrar(erguerCidade)

  return (ctx, f) => {
    const { t, p } = f
    const k = p.ceu
    if (k <= 0) return
    const fase = faseDe(FASES, f)
    const { w, capa: chao } = f.geo
    const { silhueta, janelas, estrelas, poleiro } = cidadeDe(f.semente.aleatorio, w, chao)
    naCapa(ctx, f, () => {
      opacidade(ctx, 0.94 * k * p.intensidade)
      retangulo(ctx, degradeLinear(ctx, [0, 0], [0, chao], [0, fase.ceu[0]], [1, fase.ceu[1]]), 0, 0, w, chao)
      for (const estrela of estrelas) {
        opacidade(ctx, k * (0.35 + 0.35 * Math.sin(1.3 * t + estrela.fase)))
        retangulo(ctx, '#efe6ff', estrela.x, estrela.y, estrela.lado, estrela.lado)
      }
      lua(ctx, f, fase)

      opacidade(ctx, k)
      const bruma = degradeLinear(ctx, [0, 0.55 * chao], [0, chao], [0, rgba(fase.olho, 0)], [1, rgba(fase.olho, 0.12)])
      retangulo(ctx, bruma, 0, 0.55 * chao, w, 0.45 * chao)
      ctx.fillStyle = '#04020a'
      ctx.fill(silhueta)
      for (const janela of janelas) {
        opacidade(ctx, k * (0.55 + 0.35 * Math.sin(2.2 * t + janela.fase) * Math.sin(0.7 * t + 2 * janela.fase)))
        retangulo(ctx, '#ffbe5a', janela.x, janela.y, 2, 3)
      }
      gatoSentado(ctx, poleiro[0], poleiro[1] + 1, 17, {
        cor: fase.olho,
        olhar: [-0.4, 0.3],
        abre: clamp01(p.olhos) * piscar(t, 7.3),
        rabo: 0.9 * Math.sin(1.1 * t),
        alfa: k,
        brilhoOlho: 0.6,
        contorno: rgba(fase.lua, 0.5 * k),
      })
    })
  }
}
