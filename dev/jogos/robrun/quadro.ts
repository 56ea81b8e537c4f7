// What the game draws: a city at night, and the notices of the sales just made.
import type { Rectangle, Size } from 'electron'
import { brl } from '#comum/robrun/formato.ts'
import { emBranco, type Pixels } from '../../electron/pixels.ts'
import { LETRAS, type Ponto } from './letras.ts'

/**
 * Red first, unlike the pixels, which `pintar` writes blue first.
 */
type Cor = readonly [r: number, g: number, b: number]

/** Bright enough to count as ink beside the text. */
const BARRA: Cor = [110, 250, 120]
const PLACA: Cor = [14, 44, 30]
const TEXTO: Cor = [214, 255, 224]
const JANELA: Cor = [240, 200, 110]

/** In heights of a letter. */
const MEIO_TRACO = 0.07
/**
 * Added after each sign's own width, so narrow signs such as the dot take less room.
 */
const ENTRE_LETRAS = 0.3

/**
 * Fills a rectangle, cut to the frame. Columns are clamped because rows lie end to end in the
 * buffer: an area from -3, 10 wide, fills columns 0 to 6 instead of spilling into the row above.
 * One wholly outside paints nothing.
 */
function pintar({ bgra, width, height }: Pixels, area: Rectangle, [r, g, b]: Cor) {
  const coluna = (x: number) => Math.max(0, Math.min(width, Math.round(x)))
  const cor = Buffer.from([b, g, r, 255])
  for (let y = Math.max(0, Math.round(area.y)); y < Math.min(height, Math.round(area.y + area.height)); y++) {
    bgra.fill(cor, 4 * (y * width + coluna(area.x)), 4 * (y * width + coluna(area.x + area.width)))
  }
}

/**
 * Sines take the place of chance, so the same size gives the same city each time.
 */
function cidade(tamanho: Size): Pixels {
  const quadro = emBranco(tamanho)
  const { width, height } = tamanho
  for (let y = 0; y < height; y++) {
    const baixo = y / height
    pintar(quadro, { x: 0, y, width, height: 1 }, [16 + 90 * baixo, 18 + 30 * baixo, 48 + 40 * baixo])
  }
  // The unit of the scene, 20 pixels at 1080 lines: a building is then 130 wide, with 10 of sky
  // before the next.
  const passo = height / 54
  for (let predio = 0, x = 0; x < width; predio++, x += 7 * passo) {
    // Between 0.25 and 0.65 of the height; the building runs past the bottom, where `pintar` cuts
    // it.
    const topo = height * (0.45 + 0.2 * Math.sin(predio * 2.4))
    pintar(quadro, { x, y: topo, width: 6.5 * passo, height }, [14, 15, 26 + 8 * (predio % 3)])
    // Sixteen rows of three windows, of which the sine lights some.
    for (let i = 0; i < 48; i++) {
      const [jx, jy] = [x + passo * (1 + 1.8 * (i % 3)), topo + passo * (1 + 2 * Math.floor(i / 3))]
      if (Math.sin(i * 7.3 + predio) > 0.45) pintar(quadro, { x: jx, y: jy, width: 0.8 * passo, height: passo }, JANELA)
    }
  }
  // Green, and no notices: a sign too wide for a bar, and a lamp too short for one.
  pintar(quadro, { x: 0.62 * width, y: 0.78 * height, width: 5 * passo, height: 2 * passo }, BARRA)
  pintar(quadro, { x: 0.9 * width, y: 0.85 * height, width: 0.3 * passo, height: 0.6 * passo }, BARRA)
  return quadro
}

function distancia([x, y]: Ponto, [ax, ay]: Ponto, [bx, by]: Ponto): number {
  const [dx, dy] = [bx - ax, by - ay]
  // Where along the segment the nearest point lies, held between its ends. The `|| 1` avoids 0/0
  // when both ends are the same point, as for the first point of each stroke.
  const t = Math.max(0, Math.min(1, ((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy || 1)))
  return Math.hypot(x - ax - t * dx, y - ay - t * dy)
}

/** Draws a sign with smooth edges, and answers its width. */
function escrever(quadro: Pixels, sinal: string, x0: number, y0: number, corpo: number): number {
  const tracos = LETRAS[sinal] ?? []
  const largura = corpo * Math.max(...tracos.flat().map(([x]) => x))
  // A quarter of a letter to spare on each side, for the stroke's thickness and for `$`, which
  // reaches 0.08 beyond the box.
  for (let y = Math.floor(y0 - corpo / 4); y < y0 + 1.25 * corpo; y++) {
    for (let x = Math.floor(x0 - corpo / 4); x < x0 + largura + corpo / 4; x++) {
      // The pixel's centre, in the letter's own units.
      const aqui: Ponto = [(x + 0.5 - x0) / corpo, (y + 0.5 - y0) / corpo]
      const perto = Math.min(...tracos.flatMap((traco) => traco.map((p, i) => distancia(aqui, traco[i - 1] ?? p, p))))
      // How much of the pixel is ink: 0.5 right at the stroke's edge, all from half a pixel
      // inside, none from half a pixel outside.
      const coberto = Math.min(1, (MEIO_TRACO - perto) * corpo + 0.5)
      if (coberto <= 0) continue
      // Blends from the plate's colour, not from what is in the frame, so the plate must be
      // painted first.
      const canal = (i: 0 | 1 | 2) => PLACA[i] + (TEXTO[i] - PLACA[i]) * coberto
      pintar(quadro, { x, y, width: 1, height: 1 }, [canal(0), canal(1), canal(2)])
    }
  }
  return largura
}

/** A frame of any size, with a notice for each amount, from the top. */
export function desenharQuadro(tamanho: Size, valores: readonly number[]): Pixels {
  const quadro = cidade(tamanho)
  const height = Math.round(tamanho.height * 0.04)
  const corpo = 0.46 * height
  const x = tamanho.width - 8.5 * height
  valores.forEach((valor, i) => {
    // At 1080 lines the first two start at 432 and 501. The step of 1.6 heights exceeds the
    // plate's 1.4, so plates don't touch.
    const y = Math.round(tamanho.height * 0.4 + 1.6 * height * i)
    pintar(quadro, { x: x - 2, y: y - 0.2 * height, width: 7.6 * height, height: 1.4 * height }, PLACA)
    pintar(quadro, { x, y, width: 0.14 * height, height }, BARRA)
    let caneta = x + 0.8 * height
    for (const sinal of `+$${brl(valor)}`) {
      caneta += escrever(quadro, sinal, caneta, y + (height - corpo) / 2, corpo) + ENTRE_LETRAS * corpo
    }
  })
  return quadro
}
