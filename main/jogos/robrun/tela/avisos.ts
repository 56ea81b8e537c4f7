import type { NativeImage, Rectangle, Size } from 'electron'
import { acharBarras, type Barra } from './barras.ts'
import { type Digitos, prepararDigitos } from './digitos.ts'

/** Where the game shows its notices, in parts of its picture. */
const AREA = { x0: 0.55, y0: 0.3, x1: 1, y1: 0.92 }
/** A notice's width, and its margin above and below, in heights of its bar. */
const AVISO = { largura: 7, margem: 0.15 }
const MENOR_ALTURA = 8
const AMPLIAR = 4

export function areaDeBusca({ width, height }: Size): Rectangle {
  const [x, y] = [Math.round(width * AREA.x0), Math.round(height * AREA.y0)]
  return { x, y, width: Math.round(width * AREA.x1) - x, height: Math.round(height * AREA.y1) - y }
}

const limitesDaBarra = ({ width, height }: Size) => ({
  minAltura: Math.max(MENOR_ALTURA, Math.round(0.018 * height)),
  maxAltura: Math.round(0.07 * height),
  maxLargura: Math.max(4, Math.round(0.012 * width)),
})

function digitosAoLado({ x0, y0, y1 }: Barra, area: NativeImage): Digitos | null {
  const limite = area.getSize()
  const altura = y1 - y0 + 1
  const margem = Math.round(AVISO.margem * altura)
  const y = Math.max(0, y0 - margem)
  const width = Math.min(AVISO.largura * altura, limite.width - x0)
  const height = Math.min(y1 + 1 + margem, limite.height) - y
  if (width < 2 * altura || height < MENOR_ALTURA) return null
  const grande = { width: width * AMPLIAR, height: height * AMPLIAR }
  const aviso = area.crop({ x: x0, y, width, height }).resize({ ...grande, quality: 'best' })
  return prepararDigitos(aviso.toBitmap(), grande.width, grande.height)
}

/** The digits beside each bar of the game's picture, top first; null for a bar without any. */
export function acharAvisos(imagem: NativeImage): (Digitos | null)[] {
  const area = imagem.crop(areaDeBusca(imagem.getSize()))
  const { width, height } = area.getSize()
  const barras = acharBarras(area.toBitmap(), width, height, limitesDaBarra(imagem.getSize()))
  return barras.map((barra) => digitosAoLado(barra, area))
}
