// Black cats. Each stands on its (x, y), and `s` is about its height.
import type { Ctx } from '../tipos.ts'
import { type Rgb, rgb } from './cores.ts'
import { LADOS, type Ponto, TAU } from './numeros.ts'
import { aditivo, caminhoElipse, elipse, encher, normal, opacidade, riscar } from './pincel.ts'
import { brilho, desenharBrilho } from './sprites.ts'

export const CORPO = '#07040b'

const CONTORNO_PX = 1.6

interface Olhos {
  cor: Rgb
  /** Where the pupils turn: a direction no longer than 1. */
  olhar?: Ponto
  /** 0 shuts them. */
  abre?: number
  /** Widens the pupils, and a sitting cat's tail. */
  assustado?: number
  brilhoOlho?: number
}

interface Pelo {
  /** The phase of the tail's swing. */
  rabo?: number
  /** Of the body; the eyes stay opaque. */
  alfa?: number
  contorno?: string | null
}

interface Sentado extends Olhos, Pelo {
  /** 1 flattens the ears. */
  baixa?: number
  so?: 'tudo' | 'olhos'
}

interface DeLado extends Pick<Olhos, 'cor' | 'brilhoOlho'>, Pelo {
  /** 1 faces right, -1 left. */
  d?: number
  /** The phase of the walk. */
  passo?: number
  /** 1 is stretched out in a jump. */
  pulo?: number
}

function brilhar(ctx: Ctx, cor: Rgb, x: number, y: number, raio: number, alfa: number) {
  aditivo(ctx)
  desenharBrilho(ctx, brilho(cor, 0.25), x, y, raio, alfa)
  normal(ctx)
}

interface Parte {
  caminho: () => void
  /** Of a leg or a tail, which is a stroke. */
  grossura?: number
}

/** The outline runs round all of the parts together, and none shows where they meet. */
function silhueta(ctx: Ctx, contorno: string | null, partes: readonly Parte[]) {
  ctx.lineCap = 'round'
  ctx.lineJoin = 'round'
  for (const { caminho, grossura = 0 } of partes) {
    if (!contorno) break
    caminho()
    riscar(ctx, contorno, grossura + CONTORNO_PX)
  }
  for (const { caminho, grossura } of partes) {
    caminho()
    if (grossura) riscar(ctx, CORPO, grossura)
    else encher(ctx, CORPO)
  }
}

export function olhos(ctx: Ctx, x: number, y: number, s: number, opcoes: Olhos): void {
  const { cor, olhar = [0, 0], abre = 1, assustado = 0, brilhoOlho = 0.5 } = opcoes
  if (abre <= 0.03) return
  const rx = 0.055 * s
  const ry = 0.04 * s * abre
  const fenda = rx * (0.18 + 0.5 * assustado)
  ctx.save()
  ctx.globalAlpha = 1
  for (const lado of LADOS) {
    const cx = x + lado * 0.085 * s
    brilhar(ctx, cor, cx, y, 0.22 * s, brilhoOlho * abre)
    elipse(ctx, rgb(cor), cx, y, rx, Math.max(0.3, ry))
    elipse(ctx, CORPO, cx + olhar[0] * 0.45 * rx, y + olhar[1] * 0.3 * ry, fenda, Math.max(0.3, 0.95 * ry))
  }
  ctx.restore()
}

/** Adds a head's two ears to the current path. */
export function orelhas(ctx: Ctx, cx: number, cy: number, r: number, baixa: number): void {
  for (const lado of LADOS) {
    const cantos: Ponto[] = [
      [cx + 0.62 * lado * r, cy - 0.55 * r],
      [cx + lado * r * (0.95 + 0.45 * baixa), cy - r * (1.55 - 0.75 * baixa)],
      [cx + 0.12 * lado * r, cy - 0.95 * r],
    ]
    // Both clockwise, like the head: wound the other way, an ear would cut a hole where they overlap.
    if (lado > 0) cantos.reverse()
    for (const [i, canto] of cantos.entries()) ctx[i ? 'lineTo' : 'moveTo'](...canto)
    ctx.closePath()
  }
}

function cabeca(ctx: Ctx, x: number, y: number, r: number, baixa: number) {
  ctx.moveTo(x + r, y)
  ctx.arc(x, y, Math.max(0, r), 0, TAU)
  orelhas(ctx, x, y, r, baixa)
}

export function gatoSentado(ctx: Ctx, x: number, y: number, s: number, opcoes: Sentado): void {
  const { rabo = 0, baixa = 0, assustado = 0, alfa = 1, so = 'tudo', contorno = null } = opcoes
  ctx.save()
  ctx.translate(x, y)
  if (so === 'tudo') {
    const ponta: Ponto = [(0.52 + 0.14 * Math.sin(rabo)) * s, (-0.5 - 0.06 * Math.cos(rabo)) * s]
    function corpo() {
      ctx.beginPath()
      ctx.moveTo(-0.36 * s, 0)
      ctx.bezierCurveTo(-0.46 * s, -0.32 * s, -0.3 * s, -0.6 * s, -0.14 * s, -0.66 * s)
      ctx.lineTo(0.14 * s, -0.66 * s)
      ctx.bezierCurveTo(0.3 * s, -0.6 * s, 0.46 * s, -0.32 * s, 0.36 * s, 0)
      ctx.closePath()
      cabeca(ctx, 0, -0.8 * s, 0.2 * s, baixa)
    }
    function cauda() {
      ctx.beginPath()
      ctx.moveTo(0.26 * s, -0.06 * s)
      ctx.bezierCurveTo(0.62 * s, 0, 0.66 * s, -0.32 * s, ...ponta)
    }
    opacidade(ctx, alfa)
    silhueta(ctx, contorno, [{ caminho: corpo }, { caminho: cauda, grossura: s * (0.085 + 0.08 * assustado) }])
  }
  olhos(ctx, 0, -0.8 * s, s, opcoes)
  ctx.restore()
}

const PATAS = [
  [0.26, 0],
  [0.16, Math.PI],
  [-0.22, Math.PI],
  [-0.32, 0],
] as const

export function gatoDeLado(ctx: Ctx, x: number, y: number, s: number, opcoes: DeLado): void {
  const { cor, d = 1, passo = 0, pulo = 0, rabo = 0, alfa = 1, brilhoOlho = 0.5, contorno = null } = opcoes
  const comprido = s * (1 + 0.35 * pulo)
  const lombo = -0.42 * s
  const r = 0.16 * s
  const [hx, hy] = [0.46 * comprido, lombo - r - 0.08 * s * pulo]
  const abano = Math.sin(rabo)
  const ponta: Ponto = [(-0.48 + 0.12 * abano) * s, lombo - 0.62 * s]
  function corpo() {
    caminhoElipse(ctx, 0, lombo, 0.4 * comprido, 0.17 * s, -0.15 * pulo)
    cabeca(ctx, hx, hy, r, 0.5 * pulo)
  }
  function patas() {
    ctx.beginPath()
    for (const [lugar, fase] of PATAS) {
      const a = pulo > 0 ? Math.sign(lugar) * 0.7 * pulo : 0.45 * Math.sin(passo + fase)
      ctx.moveTo(lugar * comprido, lombo + 0.08 * s)
      ctx.lineTo(lugar * comprido + 0.36 * s * Math.sin(a), lombo + 0.08 * s + 0.34 * s * Math.cos(a))
    }
  }
  function cauda() {
    ctx.beginPath()
    ctx.moveTo(-0.38 * comprido, lombo - 0.04 * s)
    ctx.bezierCurveTo(-0.62 * s, lombo - 0.12 * s, (-0.6 + 0.08 * abano) * s, lombo - 0.5 * s, ...ponta)
  }
  ctx.save()
  ctx.translate(x, y)
  ctx.scale(d, 1)
  opacidade(ctx, alfa)
  silhueta(ctx, contorno, [
    { caminho: corpo },
    { caminho: patas, grossura: 0.075 * s },
    { caminho: cauda, grossura: 0.08 * s },
  ])

  const olho: Ponto = [hx + 0.45 * r, hy - 0.05 * r]
  brilhar(ctx, cor, ...olho, 0.18 * s, brilhoOlho)
  opacidade(ctx, brilhoOlho)
  elipse(ctx, rgb(cor), ...olho, 0.04 * s, 0.03 * s)
  ctx.restore()
}

const DEDOS = [
  [-1.05, -1.1],
  [-0.38, -1.55],
  [0.38, -1.55],
  [1.05, -1.1],
] as const

/** A paw print, in the current fill. */
export function pegada(ctx: Ctx, x: number, y: number, r: number): void {
  caminhoElipse(ctx, x, y, r, 0.8 * r)
  for (const [dx, dy] of DEDOS) {
    ctx.moveTo(x + (dx + 0.38) * r, y + dy * r)
    ctx.arc(x + dx * r, y + dy * r, 0.38 * r, 0, TAU)
  }
  ctx.fill()
}
