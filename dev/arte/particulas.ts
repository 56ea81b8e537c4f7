// Draws the pictures that card effects' particles wear: `npm run particulas`. White, with the shape in the alpha.
import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { clamp01, type Ponto, TAU } from '../../renderer/src/lib/fx/kit/numeros.ts'
import { fnv1a, gerador } from '../../renderer/src/lib/fx/semente.ts'
import { png } from './png.ts'

const PASTA = join(import.meta.dirname, '../../renderer/src/assets/particulas')

/** The alpha at a point; both axes run from -1 to 1. */
type Forma = (x: number, y: number) => number
type Traco = readonly [de: Ponto, ate: Ponto, largura: number]

const sino = (d: number, largura: number) => Math.exp(-((d / largura) ** 2))
const polar = (r: number, angulo: number): Ponto => [r * Math.sin(angulo), -r * Math.cos(angulo)]
const vezes = <T>(n: number, fazer: (i: number) => T) => Array.from({ length: n }, (_, i) => fazer(i))

function degrau(de: number, ate: number, x: number) {
  const k = clamp01((x - de) / (ate - de))
  return k * k * (3 - 2 * k)
}

/** Fractal value noise, from 0 to 1. */
function criarRuido(nome: string): (x: number, y: number, oitavas?: number) => number {
  const grade = vezes(64 * 64, gerador(fnv1a(nome)))
  const no = (i: number, j: number) => grade[(i & 63) * 64 + (j & 63)] ?? 0
  function liso(x: number, y: number) {
    const [i, j] = [Math.floor(x), Math.floor(y)]
    const [u, v] = [degrau(0, 1, x - i), degrau(0, 1, y - j)]
    return (no(i, j) * (1 - u) + no(i + 1, j) * u) * (1 - v) + (no(i, j + 1) * (1 - u) + no(i + 1, j + 1) * u) * v
  }
  return function ruido(x, y, oitavas = 5): number {
    if (oitavas === 1) return liso(x, y)
    return 0.52 * liso(x, y) + 0.48 * ruido(1.6 * x + 1.2 * y + 7, 1.6 * y - 1.2 * x + 3, oitavas - 1)
  }
}

/** Puffs, bent by noise and eaten by finer noise. */
function fumaca(nome: string, quantos: number, torcao: number, grao: number): Forma {
  const ruido = criarRuido(nome)
  const sorte = gerador(fnv1a(nome))
  const tufos = vezes(
    quantos,
    (i) => [...polar(0.14 + 0.26 * sorte(), (TAU * (i + sorte())) / quantos), 0.24 + 0.14 * sorte()] as const,
  )
  return (x0, y0) => {
    const x = x0 + torcao * (ruido(2.2 * x0 + 11, 2.2 * y0) - 0.5)
    const y = y0 + torcao * (ruido(2.2 * x0, 2.2 * y0 + 29) - 0.5)
    const massa =
      1 - Math.exp(-1.3 * tufos.reduce((soma, [cx, cy, r]) => soma + sino(Math.hypot(x - cx, y - cy), r), 0))
    const dobras = ruido(grao * x + 40, grao * y + 40)
    // Bright where the noise folds over, as the curls of real smoke are.
    const fiapos = 1 - Math.abs(2 * ruido(1.3 * grao * x + 9, 1.3 * grao * y + 70, 3) - 1)
    return 0.8 * degrau(-0.1, 1.1, massa * (0.1 + 0.9 * dobras + 0.4 * fiapos ** 4)) * degrau(0, 0.3, massa)
  }
}

/** A wisp that curls and thins, without any grain: scenes also show it as small as a soul. */
function vulto(nome: string): Forma {
  const ruido = criarRuido(nome)
  const tufos = vezes(12, (i) => [...polar(0.44 - 0.01 * i, 2.2 - 0.36 * i), 0.41 - 0.016 * i, 1 - 0.05 * i] as const)
  return (x0, y0) => {
    const x = x0 + 0.5 * (ruido(1.4 * x0 + 11, 1.4 * y0, 2) - 0.5)
    const y = y0 + 0.5 * (ruido(1.4 * x0, 1.4 * y0 + 29, 2) - 0.5)
    const massa = tufos.reduce((soma, [cx, cy, r, forca]) => soma + forca * sino(Math.hypot(x - cx, y - cy), r), 0)
    return 0.82 * (1 - Math.exp(-0.3 * massa ** 1.5)) * (0.45 + 0.75 * ruido(2 * x + 40, 2 * y + 40, 2))
  }
}

/** A line's light: a sharp core in a faint glow. */
const fio = (d: number, largura: number) => Math.min(1, 1.15 * sino(d, largura) + 0.2 * sino(d, 4 * largura))

const tracos =
  (todos: readonly Traco[]): Forma =>
  (x, y) => {
    let luz = 0
    for (const [[ax, ay], [bx, by], largura] of todos) {
      const k = clamp01(((x - ax) * (bx - ax) + (y - ay) * (by - ay)) / ((bx - ax) ** 2 + (by - ay) ** 2 || 1))
      const d2 = (x - ax - k * (bx - ax)) ** 2 + (y - ay - k * (by - ay)) ** 2
      if (d2 < 100 * largura ** 2) luz = Math.max(luz, fio(Math.sqrt(d2), largura))
    }
    return luz
  }

const roda = ([cx, cy]: Ponto, r: number, largura: number, lados = 72): Traco[] =>
  vezes(lados, (i) => {
    const [[ax, ay], [bx, by]] = [polar(r, (TAU * i) / lados), polar(r, (TAU * (i + 1)) / lados)]
    return [[cx + ax, cy + ay], [cx + bx, cy + by], largura]
  })

/** A star in a band of runes, with a seal on each point. */
function circuloMagico(pontas: number, salto: number, runas: number): Forma {
  const sorte = gerador(pontas)
  const ponta = (i: number, r = 0.66) => polar(r, (TAU * i) / pontas)
  const runa = (i: number): Traco[] => {
    const em = (lado: number, altura: number) => polar(0.73 + 0.1 * altura, (TAU * (i + 0.27 * lado)) / runas)
    const altura = () => Math.floor(3 * sorte()) / 2
    const haste = Math.floor(3 * sorte()) - 1
    return [[em(haste, 0), em(haste, 1), 0.006], ...vezes(2, (): Traco => [em(-1, altura()), em(1, altura()), 0.006])]
  }
  const miolo = 0.66 * Math.cos((Math.PI * salto) / pontas) - 0.035
  return tracos([
    ...roda([0, 0], 0.89, 0.011),
    ...roda([0, 0], 0.68, 0.008),
    ...roda([0, 0], miolo, 0.006),
    ...roda([0, 0], miolo / 3, 0.006, 24),
    ...vezes(runas, runa).flat(),
    ...vezes(pontas, (i): Traco => [ponta(i), ponta(i + salto), 0.009]),
    ...vezes(pontas, (i) => roda(ponta(i + 0.5, 0.56), 0.05, 0.006, 16)).flat(),
  ])
}

/** A bolt from top to bottom that forks, and thins toward every end. */
function faisca(nome: string, forquilhas: number): Forma {
  const sorte = gerador(fnv1a(nome))
  function quebrar(de: Ponto, ate: Ponto, niveis: number): Ponto[] {
    if (!niveis) return [ate]
    const desvio = 0.5 * (sorte() - 0.5)
    const meio: Ponto = [
      (de[0] + ate[0]) / 2 + desvio * (ate[1] - de[1]),
      (de[1] + ate[1]) / 2 - desvio * (ate[0] - de[0]),
    ]
    return [...quebrar(de, meio, niveis - 1), ...quebrar(meio, ate, niveis - 1)]
  }
  const ramo = (de: Ponto, ate: Ponto, largura: (k: number) => number) =>
    quebrar(de, ate, 5).map(
      (ponto, i, pontos): Traco => [pontos[i - 1] ?? de, ponto, 0.004 + largura(i / pontos.length)],
    )
  const tronco = ramo([0, -0.88], [0, 0.88], (k) => 0.018 * Math.sin(Math.PI * k))
  const ramos = tronco.slice(5, 24).filter((_, i) => i % Math.ceil(19 / forquilhas) === 0)
  const galhos = ramos.flatMap(([[x, y]], i) =>
    ramo([x, y], [x + (i % 2 ? 1 : -1) * (0.25 + 0.25 * sorte()), y + 0.2 + 0.25 * sorte()], (k) => 0.008 * (1 - k)),
  )
  return tracos([...tronco, ...galhos])
}

function anel(raio: number, largura: number, veu: number): Forma {
  const ruido = criarRuido('anel')
  return (x, y) => {
    const r = Math.hypot(x, y)
    const fibras = ruido(20 + (7 * x) / (r || 1), 20 + (7 * y) / (r || 1), 3)
    return (
      sino(r - raio, largura) * (0.75 + 0.25 * fibras) +
      veu * fibras * sino(r - raio, r < raio ? 5 * largura : 1.5 * largura)
    )
  }
}

/** A glow without an edge or a point anywhere: scenes stretch it over half a card, where bloom would flatten them. */
const brilho: Forma = (x, y) => {
  const r = Math.hypot(x, y)
  return 0.52 * sino(r, 0.57) + 0.28 * sino(r, 0.28)
}

const fibra = criarRuido('fibra')

const espiral: Forma = (x, y) => {
  const r = Math.hypot(x, y)
  const fase = 3 * Math.atan2(y, x) + 10 * r
  const braco = (0.5 + 0.5 * Math.cos(fase)) ** (3 + 14 * r)
  return braco * (0.45 + 1.1 * fibra(9 + 5 * Math.sin(fase), 5 * r, 3)) * degrau(0.03, 0.25, r) * sino(r, 1.1) * 1.15
}

const garra: Forma = (x, y) => {
  const [ao, de] = [0.87 * y - 0.5 * x, 0.87 * x + 0.5 * y]
  const rasgos = [-1, 0, 1].map((i) => {
    const k = clamp01(1 - ((ao - 0.06 * i) / (0.84 - 0.14 * Math.abs(i))) ** 2)
    const largura = 0.06 * k ** 1.5 * (0.5 + fibra(14 * ao + 30, 9 * i + 20, 3))
    return k && fio(de - 0.27 * i + 0.2 * ao * ao - 0.04, 0.003 + 0.7 * largura) * Math.min(1, 5 * k)
  })
  return Math.max(...rasgos)
}

/** For what lies round the avatar all the time: at full strength its bloom would drown what is drawn there. */
const atenuada =
  (k: number, forma: Forma): Forma =>
  (x, y) =>
    k * forma(x, y)

/** Name, side in pixels, shape. */
const FIGURAS: readonly [string, number, Forma][] = [
  ['fumaca1', 256, fumaca('fumaca1', 7, 0.55, 3.4)],
  ['fumaca2', 256, fumaca('fumaca2', 9, 0.75, 2.6)],
  ['fumaca3', 256, vulto('fumaca3')],
  ['brilho', 256, brilho],
  ['ponto', 64, (x, y) => 0.75 * sino(Math.hypot(x, y), 0.55) + 0.35 * sino(Math.hypot(x, y), 0.8)],
  ['anelFino', 256, anel(0.82, 0.018, 0.16)],
  ['anel', 256, atenuada(0.62, anel(0.72, 0.09, 0.4))],
  ['pentagrama', 512, atenuada(0.7, circuloMagico(5, 2, 30))],
  ['heptagrama', 512, atenuada(0.76, circuloMagico(7, 3, 35))],
  ['raio1', 256, faisca('raio1', 3)],
  ['raio2', 256, faisca('raio2', 5)],
  ['espiral', 256, espiral],
  ['garra', 256, garra],
]

mkdirSync(PASTA, { recursive: true })
for (const [nome, lado, forma] of FIGURAS) {
  const imagem = png(lado, lado, (i, j) => {
    const [x, y] = [(2 * i + 1) / lado - 1, (2 * j + 1) / lado - 1]
    // Whatever is left at the edge would show, under bloom, as the picture's outline.
    return [255, 255 * clamp01(forma(x, y)) * (1 - degrau(0.9, 0.99, Math.hypot(x, y)))]
  })
  writeFileSync(join(PASTA, `${nome}.png`), imagem)
}
