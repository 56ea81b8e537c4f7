// Teaches the small network behind the live background `veu` what to paint: `node dev/preparar.mjs dev/arte/veu.ts`, then `npm run fix`.
// biome-ignore-all lint/style/noNonNullAssertion: every index below lies inside its array
import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { raiz } from '../construir.ts'

const { sin, exp, sqrt, random } = Math
const PASSOS = 60_000
const LOTE = 256

/** Every layer hears all that came before it, from the first input or the first hidden unit on. */
const CAMADAS = [
  { fontes: [0, 6], unidades: 16 },
  { fontes: [6, 22], unidades: 8 },
  { fontes: [6, 30], unidades: 8 },
  { fontes: [6, 38], unidades: 3 },
] as const

/** The middle of the three inputs that breathe, each by 0.1. */
const FOLEGO = [0.3948333106474662, 0.36, 0.14] as const

const rampa = (a: number, b: number, x: number) => {
  const t = Math.min(1, Math.max(0, (x - a) / (b - a)))
  return t * t * (3 - 2 * t)
}

/** Light on a fold of silk: a crisp edge, then a long way into the shade. */
const prega = (u: number, fina: number, larga: number) => (u < 0 ? exp(-((u / fina) ** 2)) : exp(-((u / larga) ** 1.3)))

/** Red, green and blue of the veil: three folds across the picture, most light at the top (y = -1). */
function pintura(x: number, y: number, [a, b, c]: readonly [number, number, number]): [number, number, number] {
  const q = (x + 1.4 * y) / 2
  const t = (1.4 * x - y) / 2
  const onda = 0.28 * sin(1.6 * t + 0.5 * a) + 0.12 * sin(3.1 * t + 1.2 + 0.8 * b)
  const p1 = prega(-(q + onda + 0.62), 0.14, 0.5)
  const p2 = prega(-(q + onda * 1.3 - 0.12 + 0.08 * sin(2.2 * t + c)), 0.11, 0.45)
  const p3 = prega(-(q + 0.8 * onda - 0.85 + 0.1 * sin(2 * t - 1 - c)), 0.12, 0.5)
  const forma = (1 - (1 - 0.86 * p1) * (1 - 0.8 * p2) * (1 - 0.62 * p3)) * (1 - 0.72 * rampa(-0.5, 1, y))
  const vermelho = 0.15 + (0.75 * (0.15 * p1 + 0.9 * p2 + 0.35 * p3 + 0.02)) / (p1 + p2 + p3 + 0.04)
  return [forma * vermelho, 0.3 * forma, forma]
}

const total = CAMADAS.reduce((soma, { fontes, unidades }) => soma + unidades * (1 + fontes[1] - fontes[0]), 0)
const pesos = new Float64Array(total)
let k = 0
for (const { fontes, unidades } of CAMADAS) {
  const n = fontes[1] - fontes[0]
  for (let u = 0; u < unidades * (n + 1); u++) pesos[k++] = ((random() - 0.5) * 2 * 4) / sqrt(n)
}

const valores = new Float64Array(41)
const erros = new Float64Array(41)
const inclinacao = new Float64Array(total)

/** Runs the network on `valores` and adds to `inclinacao` how each weight should change. */
function aprender(alvo: readonly number[]): number {
  let p = 0
  let v = 6
  for (const { fontes, unidades } of CAMADAS) {
    for (let u = 0; u < unidades; u++) {
      let soma = pesos[p++]!
      for (let i = fontes[0]; i < fontes[1]; i++) soma += pesos[p++]! * valores[i]!
      valores[v++] = 1 / (1 + exp(-soma))
    }
  }
  erros.fill(0)
  let perda = 0
  for (let i = 0; i < 3; i++) {
    const e = valores[38 + i]! - alvo[i]!
    erros[38 + i] = e
    perda += e * e
  }
  for (const { fontes, unidades } of CAMADAS.toReversed()) {
    for (let u = 0; u < unidades; u++) {
      v--
      const e = erros[v]! * valores[v]! * (1 - valores[v]!)
      for (let i = fontes[1] - 1; i >= fontes[0]; i--) {
        p--
        erros[i]! += e * pesos[p]!
        inclinacao[p]! += e * valores[i]!
      }
      inclinacao[--p]! += e
    }
  }
  return perda
}

const media = new Float64Array(total)
const variancia = new Float64Array(total)
let perda = 0
for (let passo = 1; passo <= PASSOS; passo++) {
  inclinacao.fill(0)
  for (let i = 0; i < LOTE; i++) {
    const x = (random() - 0.5) * 2 * (random() < 0.7 ? 1.8 : 2.5)
    const y = (random() - 0.5) * 2.1
    const folego = [random() * 2 - 1, random() * 2 - 1, random() * 2 - 1] as const
    valores.set([x, y, ...FOLEGO.map((meio, n) => meio + 0.1 * folego[n]!), Math.hypot(x, y)])
    perda += aprender(pintura(x, y, folego))
  }
  const ritmo = 0.01 * (0.5 + 0.5 * Math.cos((Math.PI * passo) / PASSOS)) + 1e-5
  for (let i = 0; i < total; i++) {
    const g = inclinacao[i]! / LOTE
    media[i] = 0.9 * media[i]! + 0.1 * g
    variancia[i] = 0.999 * variancia[i]! + 0.001 * g * g
    pesos[i]! -= (ritmo * media[i]!) / (1 - 0.9 ** passo) / (sqrt(variancia[i]! / (1 - 0.999 ** passo)) + 1e-8)
  }
  if (passo % 5000 === 0) {
    console.log(`${passo}: ${sqrt(perda / 5000 / LOTE / 3).toFixed(4)}`)
    perda = 0
  }
}

k = 0
const camadas = CAMADAS.map(({ fontes, unidades }) =>
  Array.from({ length: unidades }, () =>
    Array.from({ length: 1 + fontes[1] - fontes[0] }, () => Number(pesos[k++]!.toFixed(3))),
  ),
)
const arquivo = 'renderer/src/lib/fundoVivo/cenas/veuPesos.ts'
writeFileSync(
  join(raiz, arquivo),
  `// biome-ignore-all lint/suspicious/noApproximativeNumericConstant: written by dev/arte/veu.ts

/** The network of \`veu\`: layers of units, each its bias and then its weights. */
export const PESOS = ${JSON.stringify(camadas)}
`,
)
