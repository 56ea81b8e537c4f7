// A black panther's head, from the front: a relief lit by the moon, and combed with hairs that take its light.
import {
  aditivo,
  brilho,
  caminhoCurva,
  clamp01,
  degradeLinear,
  degradeRadial,
  desenharBrilho,
  elipse,
  encher,
  misturar,
  normal,
  type Rgb,
  retangulo,
  rgb,
  riscar,
  TAU,
} from '../../../renderer/src/lib/fx/kit/index.ts'
import { gerador } from '../../../renderer/src/lib/fx/semente.ts'
import type { Ctx } from '../../../renderer/src/lib/fx/tipos.ts'

/** Half the side of the picture that holds the head, whose middle lies between the eyes. */
const MEIO = 170
const NITIDEZ = 2
const PELOS = 150_000
const BREU = '#01040a'
const LUAR: Rgb = [90, 165, 255]
const OLHO = { x: 35, y: -4 }

/** Of the right half: where each mound lies, its radii, the height that it starts at and how far it swells. */
const MONTES: readonly (readonly [x: number, y: number, rx: number, ry: number, base: number, alto: number])[] = [
  [0, 150, 118, 130, -60, 50], // chest
  [70, -66, 24, 29, -4, 16], // ear
  [0, -6, 86, 68, 0, 52], // skull
  [44, 22, 48, 50, 0, 42], // cheek
  [26, -25, 28, 17, 36, 17], // brow
  [0, 12, 20, 42, 44, 28], // bridge
  [0, 76, 27, 20, 26, 28], // chin
  [19, 54, 25, 20, 44, 30], // whisker pad
]
/** Hollows: the eye's socket, the ear's shell, the furrow of the forehead. */
const COVAS = [
  [31, -3, 17, 10, 13],
  [71, -67, 13, 17, 20],
  [0, -36, 6, 26, 5],
] as const

/** The relief's height, or nothing beside the beast. */
function altura(x: number, y: number): number | undefined {
  let soma = 0
  for (const [cx, cy, rx, ry, base, alto] of MONTES) {
    for (const lado of cx ? [-1, 1] : [1]) {
      const dentro = 1 - ((lado * x - cx) / rx) ** 2 - ((y - cy) / ry) ** 2
      // A soft maximum, so that mounds run into one another.
      if (dentro > 0) soma += Math.exp((base + alto * Math.sqrt(dentro)) / 5)
    }
  }
  if (!soma) return undefined
  let z = 5 * Math.log(soma)
  for (const [cx, cy, rx, ry, fundo] of COVAS)
    z -= fundo * Math.exp(-(((Math.abs(x) - cx) / rx) ** 2) - ((y - cy) / ry) ** 2)
  return z
}

/** The moon stands above and to the left; a little comes back from the right. */
function luzEm(x: number, y: number, z: number): number {
  const nx = ((altura(x - 2, y) ?? z - 8) - (altura(x + 2, y) ?? z - 8)) / 4
  const ny = ((altura(x, y - 2) ?? z - 8) - (altura(x, y + 2) ?? z - 8)) / 4
  const n = Math.hypot(nx, ny, 1)
  const lua = Math.max(0, (-0.55 * nx - 0.7 * ny + 0.45) / n)
  const volta = Math.max(0, (0.9 * nx - 0.2 * ny + 0.2) / n)
  return (0.04 + 0.62 * lua ** 3 + 0.24 * volta ** 4) * clamp01(0.62 + z / 110)
}

function pentear(ctx: Ctx) {
  const sorte = gerador(5)
  ctx.lineCap = 'round'
  for (let i = 0; i < PELOS; i++) {
    const [x, y] = [MEIO * (2 * sorte() - 1), MEIO * (2 * sorte() - 1)]
    const z = altura(x, y)
    if (z === undefined) continue
    // Hair runs away from the nose, and grows longer on its way.
    const longe = Math.hypot(x, y - 36)
    const rumo = Math.atan2(y - 36 + 0.35 * Math.abs(x), x) + 0.5 * (sorte() - 0.5)
    const tamanho = (1.5 + longe / 20) * (0.5 + sorte())
    ctx.beginPath()
    ctx.moveTo(x, y)
    ctx.lineTo(x + tamanho * Math.cos(rumo), y + tamanho * Math.sin(rumo))
    riscar(ctx, rgb(misturar([1, 4, 10], LUAR, luzEm(x, y, z) * (0.45 + sorte() ** 2))), 0.8)
  }
}

function dosDoisLados(ctx: Ctx, desenhar: (lado: number) => void) {
  for (const lado of [-1, 1]) {
    ctx.save()
    ctx.scale(lado, 1)
    desenhar(lado)
    ctx.restore()
  }
}

function focinho(ctx: Ctx) {
  const sorte = gerador(9)
  dosDoisLados(ctx, () => {
    // The lip, the fang under it, and the dark line that runs down from the eye.
    ctx.beginPath()
    ctx.moveTo(0, 46)
    ctx.lineTo(0, 61)
    ctx.bezierCurveTo(8, 72, 28, 76, 39, 63)
    riscar(ctx, BREU, 3)
    caminhoCurva(ctx, [17, 72], [18, 82], [20.5, 88])
    ctx.quadraticCurveTo(24, 80, 24.5, 72)
    encher(ctx, degradeLinear(ctx, [0, 71], [0, 88], [0, '#3d5f84'], [1, '#d6ebff']))
    caminhoCurva(ctx, [20, 3], [16, 14], [19, 30])
    riscar(ctx, '#01040a99', 3.5)
    for (let fila = 0; fila < 3; fila++) {
      for (let i = 0; i < 3; i++) {
        const [x, y] = [16 + 6.5 * i, 52 + 5 * fila - 1.5 * i]
        elipse(ctx, BREU, x, y, 1.1)
        caminhoCurva(ctx, [x, y], [x + 40, y - 12 + 9 * fila], [x + 62 + 30 * sorte(), y - 4 + 17 * fila + 7 * i])
        riscar(ctx, degradeLinear(ctx, [x, 0], [x + 90, 0], [0, '#bfe0ffaa'], [1, '#bfe0ff11']), 0.7)
      }
    }
  })
  ctx.fillStyle = degradeLinear(ctx, [-4, 29], [0, 47], [0, '#35597f'], [0.4, '#0a1626'], [1, BREU])
  ctx.fill(new Path2D('M-17 32Q-10 28 0 31Q10 28 17 32Q18 39 7 44Q3 50 0 50Q-3 50 -7 44Q-18 39 -17 32Z'))
  dosDoisLados(ctx, () => elipse(ctx, '#000', 10, 39, 5.5, 2.6, -0.45))
}

const LADO = 2 * MEIO * NITIDEZ
const cabeca = Object.assign(document.createElement('canvas'), { width: LADO, height: LADO })
const pincel = cabeca.getContext('2d') as Ctx
pincel.setTransform(NITIDEZ, 0, 0, NITIDEZ, LADO / 2, LADO / 2)
pentear(pincel)
focinho(pincel)
// Its chest is lost in the dark.
pincel.globalCompositeOperation = 'destination-out'
retangulo(pincel, degradeLinear(pincel, [0, 105], [0, MEIO], [0, '#0000'], [1, '#000']), -MEIO, 105, 2 * MEIO, MEIO)

function olho(ctx: Ctx, lado: number, aberto: number, olhar: number) {
  ctx.translate(OLHO.x, OLHO.y)
  ctx.beginPath()
  ctx.moveTo(-15, 7)
  ctx.bezierCurveTo(-10, 6 - 12 * aberto, 6, 2 - 11 * aberto, 17, -7)
  ctx.bezierCurveTo(15, 8, 0, 12, -15, 7)
  ctx.lineJoin = 'round'
  riscar(ctx, BREU, 7)
  encher(ctx, degradeRadial(ctx, [1, 3], 16, [0, '#e2fbff'], [0.4, '#5cc8ff'], [1, '#0d4fd0']))
  ctx.save()
  ctx.clip()
  elipse(ctx, BREU, 1 + lado * olhar, -0.5, 2.7, 6.5)
  elipse(ctx, '#fff', 1 - 4 * lado, -1, 1.4)
  ctx.restore()
  aditivo(ctx)
  desenharBrilho(ctx, brilho([40, 130, 255]), 1, 2, 36, 0.5 * aberto)
  normal(ctx)
}

/** It breathes, looks from side to side, and blinks once in the loop. */
export function fera(ctx: Ctx, x: number, y: number, t: number): void {
  const aberto = 1 - Math.exp(-(((t - 0.8) / 0.022) ** 2))
  ctx.save()
  ctx.translate(x + 3 * Math.sin(TAU * t), y + 1.6 * Math.sin(2 * TAU * t))
  ctx.rotate(-0.04 + 0.02 * Math.cos(TAU * t))
  ctx.imageSmoothingQuality = 'high'
  ctx.drawImage(cabeca, -MEIO, -MEIO, 2 * MEIO, 2 * MEIO)
  dosDoisLados(ctx, (lado) => olho(ctx, lado, aberto, 2.5 * Math.sin(TAU * t + 1)))
  ctx.restore()
}
