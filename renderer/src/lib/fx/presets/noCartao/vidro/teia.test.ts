/*
 * Checks the generated web over fifty seeds at each of three card widths: where the impact lies,
 * how many radial cracks there are, and when the shards fall.
 */
import { expect, test } from 'vitest'
import { varios } from '../../../kit/index.ts'
import { sementeDe } from '../../../semente.ts'
import { gerarTeia } from './teia.ts'

test.each([268, 344, 660])(
  'on a card of %i px the glass is struck on the right of the cover, and sheds shards',
  (w) => {
    const teias = varios(50, (i) => gerarTeia(sementeDe(`pessoa${i}`).hash, w, 700, 112))
    for (const { P, linhas, cacos } of teias) {
      expect(P[0] / w).toBeGreaterThanOrEqual(0.6)
      expect(P[1]).toBeLessThan(112)
      expect([11, 12, 13, 14]).toContain(linhas.filter(({ tipo }) => tipo === 'raio').length)
      // A still picture is taken at 2.6 s.
      expect(cacos.at(-1)?.solta).toBeLessThan(1.7)
    }
  },
)
