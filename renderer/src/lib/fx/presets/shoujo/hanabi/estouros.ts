// A burst: its sparks, how they fall and how they fade.
import {
  aditivo,
  brilho,
  caminhoPor,
  clamp01,
  desenharBrilho,
  faseDe,
  type Intervalo,
  misturar,
  mover,
  type Ponto,
  polar,
  type Rgb,
  rgb,
  riscar,
  rnd,
  type Sprite,
  saida,
  sortear,
  sprite,
  TAU,
  varios,
  viver,
} from '../../../kit/index.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'
import { FASES, type Tipo } from './fases.ts'
import type { Hanabi } from './params.ts'

/** What bursts, and where. */
export interface Carga {
  ax: number
  ay: number
  tipo: Tipo
  cor: Rgb
  /** What a chrysanthemum turns into. */
  cor2: Rgb
}

interface Faisca {
  x: number
  y: number
  vx: number
  vy: number
  dura: number
  /** Its last places, x and y in turn. */
  hist: number[]
  pisca: number
}

export interface Estouro {
  tipo: Tipo
  centro: Ponto
  /** The smoke that it lights up for an instant. */
  fumaca: Sprite
  vida: number
  /** By the step of its change of colour. */
  cores: { tinta: string; spr: Sprite }[]
  faiscas: Faisca[]
}

interface Receita {
  faiscas: number
  velocidade: number
  dura: Intervalo
  arrasto: number
  /** Its part of the gravity. */
  peso: number
  /** How many places its trail keeps, and how wide that is. */
  rastro: number
  traco: number
  raio: number
  clarao: number
}

const FLOR: Receita = {
  faiscas: 80,
  velocidade: 150,
  dura: [1.1, 1.7],
  arrasto: 1.7,
  peso: 0.6,
  rastro: 0,
  traco: 1.5,
  raio: 3.6,
  clarao: 1,
}

const RECEITAS: Record<Tipo, Receita> = {
  kiku: { ...FLOR, rastro: 5 },
  botan: { ...FLOR, raio: 4.6 },
  yanagi: {
    ...FLOR,
    faiscas: 56,
    velocidade: 100,
    dura: [1.8, 2.6],
    arrasto: 2.2,
    peso: 0.85,
    rastro: 11,
    traco: 1.3,
    clarao: 0.7,
  },
  // Its speed multiplies the heart's curve, which is 16 wide.
  coracao: { ...FLOR, faiscas: 60, velocidade: 8.4, dura: [1.3, 1.6], arrasto: 1.4, peso: 0.35 },
}

export const POLVORA: Rgb = [255, 236, 210]
const OURO: Rgb = [255, 206, 120]
const GRAVIDADE = 46
const MAIOR_CLARAO = 1.6
const DEGRAUS_DE_COR = 4
const RAIO_DO_MIOLO = 1.6
const FUMACA_S = 0.6

/** A coloured glow round a white-hot core, as one picture. */
const spriteFaisca = (cor: Rgb, raio: number) =>
  sprite(`faisca${cor}/${raio}`, 24, (ctx, tam) => {
    const meio = tam / 2
    aditivo(ctx)
    desenharBrilho(ctx, brilho(cor, 0.35), meio, meio, meio, 0.95)
    desenharBrilho(ctx, brilho(POLVORA), meio, meio, (meio * RAIO_DO_MIOLO) / raio, 0.85)
  })

const noCoracao = (a: number): Ponto => [
  16 * Math.sin(a) ** 3,
  -(13 * Math.cos(a) - 5 * Math.cos(2 * a) - 2 * Math.cos(3 * a) - Math.cos(4 * a)),
]

/** Anywhere on a sphere, seen from the front. */
const naEsfera = () => polar(0, 0, Math.sqrt(1 - rnd(-1, 1) ** 2), rnd(0, TAU))

/** Also flashes the sky. `forca` scales how fast the sparks leave. */
export function estourar(f: QuadroFx<Hanabi>, { ax, ay, tipo, cor, cor2 }: Carga, forca: number): Estouro {
  const { p, q } = f
  const receita = RECEITAS[tipo]
  const propria = { kiku: cor, botan: cor, yanagi: OURO, coracao: faseDe(FASES, f).coracao }[tipo]
  p.clarao = Math.min(MAIOR_CLARAO, p.clarao + receita.clarao)
  p.corClarao = propria

  const cores = varios(tipo === 'kiku' ? DEGRAUS_DE_COR + 1 : 1, (degrau) => {
    const [r, g, b] = misturar(propria, cor2, degrau / DEGRAUS_DE_COR)
    const inteira: Rgb = [Math.round(r), Math.round(g), Math.round(b)]
    return { tinta: rgb(inteira), spr: spriteFaisca(inteira, receita.raio) }
  })
  const n = Math.round(receita.faiscas * q.particulas * Math.min(1.2, p.intensidade))
  const v = receita.velocidade * forca * rnd(0.88, 1.12)
  const faiscas = varios(n, (j): Faisca => {
    const [dx, dy] = tipo === 'coracao' ? noCoracao((j / n) * TAU) : naEsfera()
    return { x: ax, y: ay, vx: dx * v, vy: dy * v, dura: sortear(receita.dura), hist: [], pisca: rnd(0, TAU) }
  })
  return { tipo, centro: [ax, ay], fumaca: brilho(propria), vida: 0, cores, faiscas }
}

/** Moves a burst on and draws it, for additive blending; answers whether anything is left of it. */
export function arder(ctx: Ctx, estouro: Estouro, dt: number, esc: number): boolean {
  estouro.vida += dt
  const { tipo, vida, cores, faiscas } = estouro
  const { arrasto, peso, rastro, traco, raio } = RECEITAS[tipo]
  const freio = 1 - arrasto * dt
  const r = raio * esc
  ctx.lineWidth = traco * esc
  const dissipou = saida(vida / FUMACA_S)
  desenharBrilho(ctx, estouro.fumaca, ...estouro.centro, (24 + 56 * dissipou) * esc, 0.5 * (1 - vida / FUMACA_S))

  viver(faiscas, (faisca) => {
    const k = vida / faisca.dura
    const cor = cores[Math.round((cores.length - 1) * clamp01((k - 0.55) / 0.2))]
    if (k >= 1 || !cor) return false
    faisca.vx *= freio
    faisca.vy = faisca.vy * freio + GRAVIDADE * esc * peso * dt
    mover(faisca, dt)
    const { x, y, hist } = faisca
    const crepita = tipo === 'botan' && k > 0.5 && Math.sin(38 * vida + faisca.pisca) <= 0
    const alfa = Math.min(1, (1 - k) / 0.3) * (crepita ? 0.15 : 1)

    if (rastro && dt > 0 && hist.push(x, y) > 2 * rastro) hist.splice(0, 2)
    if (hist.length > 2) {
      ctx.globalAlpha = 0.35 * alfa
      ctx.strokeStyle = cor.tinta
      ctx.beginPath()
      for (let i = 0; i < hist.length; i += 2) ctx.lineTo(hist[i] ?? x, hist[i + 1] ?? y)
      ctx.stroke()
    }
    ctx.globalAlpha = alfa
    return ctx.drawImage(cor.spr, x - r, y - r, 2 * r, 2 * r)
  })
  return faiscas.length > 0
}

const PONTOS_PARADOS = 64

/** Uneven, and the same every time. */
const irregular = (j: number) => 0.55 + 0.45 * Math.abs((Math.sin(12.9898 * j) * 43758.5453) % 1)

/** A burst held still, for reduced motion. */
export function congelado(
  ctx: Ctx,
  [cx, cy]: Ponto,
  raio: number,
  esc: number,
  cor: Rgb,
  forma: 'kiku' | 'coracao',
): void {
  for (let j = 0; j < PONTOS_PARADOS; j++) {
    const angulo = (j / PONTOS_PARADOS) * TAU
    const [curvaX, curvaY] = noCoracao(angulo)
    const [dx, dy] = forma === 'coracao' ? [curvaX / 17, curvaY / 17] : polar(0, 0, irregular(j), angulo)
    const ponto: Ponto = [cx + raio * dx, cy + raio * dy + 6 * esc * (dx * dx + dy * dy)]
    if (forma === 'kiku') {
      caminhoPor(ctx, [[cx + 0.72 * raio * dx, cy + 0.72 * raio * dy], ponto])
      riscar(ctx, rgb(cor, 0.3), 1.4 * esc)
    }
    desenharBrilho(ctx, brilho(cor, 0.35), ...ponto, 3.4 * esc, 0.9)
  }
}
