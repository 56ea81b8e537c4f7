// Where a pair of eyes may open.
import { blocosDe, type Ponto, pick, pontoNaBorda, rnd } from '../../../kit/index.ts'
import type { QuadroFx } from '../../../tipos.ts'

const TENTATIVAS = 12

/** Clear of the avatar, and of the corner where the badges are. */
export function naCapa({ geo: { w, av } }: QuadroFx): Ponto {
  for (let i = 0; i < TENTATIVAS; i++) {
    const [x, y] = [rnd(22, w - 22), rnd(14, 48)]
    const nosSelos = x > w - 150 && y < 32
    if (!nosSelos && Math.hypot(x - av.x, y - av.y) >= av.r + 30) return [x, y]
  }
  return [0.6 * w, 44]
}

export function naFresta(f: QuadroFx): Ponto {
  const bloco = pick(blocosDe(f).filter(({ w }) => w > 70))
  return bloco ? [bloco.x + rnd(18, bloco.w - 18), bloco.y + bloco.h + 1.5] : naCapa(f)
}

export function foraDaBorda({ geo: { w, h } }: QuadroFx): Ponto {
  const [x, y, nx, ny] = pontoNaBorda(w, h, Math.random())
  const longe = rnd(16, 42)
  return [x + longe * nx, y + longe * ny]
}
