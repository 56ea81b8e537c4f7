/*
 * Draws blossoms, a ribbon, halftone dots and fireworks, partly from sprites and partly from
 * paths. Motion is a function of `t` alone, and cycles are faded out where they wrap. Sprites
 * drawn with `desenharSprite` are given `v` in their alpha, while glows from `luz` and filled
 * paths fade through the context's alpha. Solid shapes need normal blending, so sparkles that
 * should glow come after a switch back to additive.
 */
import {
  aditivo,
  brilho,
  type CoresDaFita,
  type CoresDaPetala,
  caminhoCurva,
  caminhoKira,
  clamp01,
  desenharLaco,
  desenharSprite,
  em,
  encher,
  normal,
  type Rgb,
  rgb,
  rgba,
  riscar,
  saida,
  spriteFlor,
  spriteKira,
  spritePetala,
  TAU,
} from '../../kit/index.ts'
import { luz, type Vinheta } from '../faixa.ts'

const SAKURA: CoresDaPetala = {
  base: [255, 246, 250],
  ponta: [255, 170, 196],
  veio: [214, 120, 150],
  miolo: [232, 84, 134],
}
const CETIM: CoresDaFita = { frente: [255, 132, 182], verso: [206, 62, 126], brilho: [255, 238, 247] }
const FOGOS: readonly Rgb[] = [
  [255, 200, 110],
  [255, 120, 190],
]

/** From the right end, from the top, radius. */
const FLORES = [
  [14, 2, 6],
  [34, 5, 5],
  [50, 7, 4.5],
] as const

export const SHOUJO = {
  sakura(ctx, { w, h, t, e, v }) {
    normal(ctx)
    ctx.lineCap = 'round'
    caminhoCurva(ctx, [w + 6, -4], [w - 22, 4], [w - 18 - 34 * e, 2 + 6 * e])
    riscar(ctx, '#2a1219', 2.4)
    for (const [i, [recuo, y, raio]] of FLORES.entries()) {
      // Opens the flowers one after another: the first is full at e = 0.45, the third at 0.82.
      const aberta = clamp01(2.2 * e - 0.4 * i)
      desenharSprite(ctx, spriteFlor(SAKURA), w - recuo, y, raio * aberta, 0.2 * t + i, aberta * v)
    }
    for (let i = 0; i < 7; i++) {
      const k = (0.32 * t + i / 7) % 1
      const x = w - 12 - 0.55 * w * k + 4 * Math.sin(2 * t + 2 * i)
      const y = 4 + (h - 6) * k + 3 * Math.sin(1.4 * t + i)
      const face = Math.cos(3 * t + 1.7 * i)
      // Zero at both ends of the fall, so a petal isn't seen jumping back to the start.
      const alfa = Math.sin(Math.PI * k) * e * v
      // The cosine mimics a petal turning over: its sign picks the side shown and its size the
      // width, held at 0.15 or more so that it doesn't vanish edge-on.
      desenharSprite(ctx, spritePetala(SAKURA, face < 0), x, y, 3.6, 1.5 * t + i, alfa, Math.max(0.15, Math.abs(face)))
    }
  },

  laco(ctx, { w, cy, t, e, v, c2 }) {
    normal(ctx)
    em(ctx, w - 26, 6, 0.05 * Math.sin(1.3 * t), () => {
      // Runs ahead of `e` without passing 1: at e = 0.5 the bow is already at 0.75.
      const tamanho = e + 0.25 * Math.sin(Math.PI * e)
      ctx.scale(tamanho, tamanho)
      for (const lado of [-1, 1]) {
        caminhoCurva(ctx, [0, 2], [6 * lado, 12], [lado * (5 + 2 * Math.sin(2 * t + lado)), 22])
        riscar(ctx, rgb(CETIM.verso), 3)
      }
      desenharLaco(ctx, 6.5, CETIM, { balanco: Math.sin(1.4 * t) })
    })
    aditivo(ctx)
    for (let i = 0; i < 2; i++) {
      const pisca = Math.max(0, Math.sin(2.4 * t + 2.6 * i))
      desenharSprite(ctx, spriteKira(c2), w - 52 - 22 * i, cy - 6 + 12 * i, (2.5 + 4 * pisca) * e, 0, pisca * e * v)
    }
  },

  manga(ctx, { w, h, cy, t, e, c2 }) {
    normal(ctx)
    ctx.beginPath()
    for (let y = 2; y < h; y += 4) {
      // Shifts alternate rows by half a step, for a halftone pattern. The dots grow towards the
      // right end, and those under 0.3 px are skipped.
      for (let x = y % 8 === 2 ? 0 : 2; x < 48; x += 4) {
        const r = (x / 48) * 1.5 * e
        if (r < 0.3) continue
        // Without this move, `arc` would join each dot to the previous one with a line.
        ctx.moveTo(w - 48 + x + r, y)
        ctx.arc(w - 48 + x, y, r, 0, TAU)
      }
    }
    encher(ctx, rgba(c2, 0.4 * e))
    for (let i = 0; i < 2; i++) {
      const r = (6 - 2 * i) * e * (0.6 + 0.4 * Math.max(0, Math.sin(2 * t + 2 * i)))
      if (r < 0.5) continue
      em(ctx, w - 16 - 14 * i, cy - 5 + 12 * i, 0, () => {
        caminhoKira(ctx, r + 1.4, 0.22)
        encher(ctx, '#2a0c1c')
        caminhoKira(ctx, r, 0.22)
        encher(ctx, '#ffffff')
      })
    }
  },

  hanabi(ctx, { w, cy, t, e }) {
    for (const [j, cor] of FOGOS.entries()) {
      const k = ((t - 0.9 * j) / 1.8) % 1
      // The remainder keeps the sign of a negative number, so the second burst, at k = -0.5 when t
      // is 0, waits until 0.9 s. From then on the two alternate half a cycle apart.
      if (k < 0) continue
      const raio = 10 * saida(k) * e
      for (let i = 0; i < 14; i++) {
        const x = w - 16 - 8 * j + raio * Math.cos((i * TAU) / 14)
        // The last term makes the sparks sink faster and faster, by 6 px at the end.
        const y = cy - 6 + 10 * j + raio * Math.sin((i * TAU) / 14) + 6 * k * k
        // Full brightness until k = 0.6, then a fade to nothing by the end of the burst.
        luz(ctx, brilho(cor, 0.35), x, y, 2.2, e * clamp01((1 - k) / 0.4))
      }
    }
  },
} satisfies Record<string, Vinheta>
