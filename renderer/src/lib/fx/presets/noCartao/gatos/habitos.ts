// What the cats do: sit, walk along their panel, jump to another, and flee from the pointer.
import { chance, clamp01, rnd, sorteioDoBloco, TAU } from '../../../kit/index.ts'
import type { Bloco } from '../../../motor/blocos.ts'
import type { QuadroFx } from '../../../tipos.ts'
import { onde, sondar } from './poleiros.ts'

interface Lugar {
  bloco: Bloco
  x: number
}

type Acao =
  | { estado: 'sentado' }
  | { estado: 'andando'; alvo: number }
  /** `k` runs from 0 to 1. */
  | { estado: 'pulando'; x0: number; destino: Lugar; k: number }

export interface Gato extends Lugar {
  /** Of its feet. */
  y: number
  /** Its height. */
  s: number
  acao: Acao
  /** Until it next does something. */
  espera: number
  /** Its own clock. */
  fase: number
  /** It flees at 1. */
  medo: number
  /** 1 faces right, -1 left. */
  d: number
}

export type Pisar = (x: number, bloco: Bloco) => void

const SENTADO: Acao = { estado: 'sentado' }
const PASSO_PX_POR_S = 26
const ENTRE_PEGADAS_PX = 7
const PULO_S = 0.62
const PERTO_DEMAIS_PX = 34
const TENTATIVAS = 6
/** A shorter way isn't worth a walk. */
const MENOR_PASSEIO_PX = 10

/** Where a cat is, or is about to land. */
const lugarDe = (gato: Gato): Lugar => (gato.acao.estado === 'pulando' ? gato.acao.destino : gato)

const longeDosOutros = (bando: readonly Gato[], { bloco, x }: Lugar, s: number) =>
  bando.map(lugarDe).every((outro) => Math.abs(outro.bloco.y - bloco.y) >= s || Math.abs(outro.x - x) >= 1.1 * s)

/** One to a perch, in an order that is the person's own. */
export function acomodar(f: QuadroFx, quantos: number): Gato[] {
  const { xLivre } = sondar(f)
  const bando: Gato[] = []
  for (const bloco of onde(f.geo).sort((a, b) => sorteioDoBloco(f, a, 9) - sorteioDoBloco(f, b, 9))) {
    const s = 23 + 6 * sorteioDoBloco(f, bloco, 6)
    const x = xLivre(bloco, s)
    if (x === null || !longeDosOutros(bando, { bloco, x }, s)) continue
    const espera = rnd(4, 9) + 2 * bando.length
    bando.push({ bloco, x, y: bloco.y, s, acao: SENTADO, espera, fase: rnd(0, TAU), medo: 0, d: 1 })
    if (bando.length === quantos) break
  }
  return bando
}

/** An empty perch if there is one. Most cards have few, so then one that it must share, and at last its own. */
function novoLugar(f: QuadroFx, bando: readonly Gato[], gato: Gato): Lugar | null {
  const { xLivre } = sondar(f)
  const ocupacao = (bloco: Bloco) =>
    bloco === gato.bloco ? 2 : Number(bando.some((outro) => lugarDe(outro).bloco === bloco))
  const poleiros = onde(f.geo).map((bloco) => ({ bloco, vez: ocupacao(bloco) + Math.random() }))
  for (const { bloco } of poleiros.sort((a, b) => a.vez - b.vez)) {
    for (let i = 0; i < TENTATIVAS; i++) {
      const x = xLivre(bloco, gato.s, i + 3)
      if (x !== null && longeDosOutros(bando, { bloco, x }, gato.s)) return { bloco, x }
    }
  }
  return null
}

/** With nowhere to go, it stays. */
export function pular(f: QuadroFx, bando: readonly Gato[], gato: Gato): void {
  const destino = novoLugar(f, bando, gato)
  if (!destino) return
  gato.acao = { estado: 'pulando', x0: gato.x, destino, k: 0 }
  gato.d = destino.x > gato.x ? 1 : -1
}

/** Answers whether it found a free way along its own block. */
function passear(f: QuadroFx, bando: readonly Gato[], gato: Gato): boolean {
  const { bloco, x, s } = gato
  const { livre, xLivre } = sondar(f)
  const alvo = xLivre(bloco, s, Math.floor(rnd(0, 50)))
  if (alvo === null || Math.abs(alvo - x) <= MENOR_PASSEIO_PX) return false
  const outros = bando.filter((outro) => outro !== gato)
  if (!longeDosOutros(outros, { bloco, x: alvo }, s)) return false
  if (![0.33, 0.66].every((parte) => livre(bloco, x + (alvo - x) * parte, 0.75 * s))) return false
  gato.acao = { estado: 'andando', alvo }
  gato.d = Math.sign(alvo - x)
  return true
}

function ficarSentado(f: QuadroFx, bando: readonly Gato[], gato: Gato) {
  gato.espera -= f.dt
  if (gato.medo >= 1) {
    gato.medo = 0.6
    pular(f, bando, gato)
  } else if (gato.espera <= 0 && f.p.mudo < 0.5) {
    gato.espera = rnd(5, 10)
    if (!(chance(0.55) && passear(f, bando, gato))) pular(f, bando, gato)
  }
}

function andar({ dt }: QuadroFx, gato: Gato, alvo: number, pisar: Pisar) {
  const coluna = Math.floor(gato.x / ENTRE_PEGADAS_PX)
  gato.x += gato.d * PASSO_PX_POR_S * dt
  if (Math.floor(gato.x / ENTRE_PEGADAS_PX) !== coluna) pisar(gato.x, gato.bloco)
  if (gato.d * (gato.x - alvo) >= 0) gato.acao = SENTADO
}

function voar({ dt, reacoes }: QuadroFx, gato: Gato, salto: Acao & { estado: 'pulando' }, pisar: Pisar) {
  salto.k = Math.min(1, salto.k + dt / PULO_S)
  const { x0, destino, k } = salto
  const desnivel = destino.bloco.y - gato.bloco.y
  gato.x = x0 + (destino.x - x0) * k
  gato.y = gato.bloco.y + desnivel * k - Math.sin(Math.PI * k) * (26 + 0.25 * Math.abs(desnivel))
  if (k < 1) return
  Object.assign(gato, destino, { y: destino.bloco.y, acao: SENTADO })
  reacoes.bater(gato.bloco, 1.1, 0)
  for (const pata of [-3, 3]) pisar(gato.x + pata, gato.bloco)
}

/** One step of a cat's life. It holds still on a block that has left the page, until the card is measured again. */
export function agir(f: QuadroFx, bando: readonly Gato[], gato: Gato, pisar: Pisar): void {
  const { p, dt } = f
  const { acao } = gato
  const noAr = acao.estado === 'pulando'
  if (!noAr && !gato.bloco.el.isConnected) return
  gato.fase += dt
  const perto = !noAr && p.hover > 0.3 && Math.hypot(p.mx - gato.x, p.my - gato.y + 0.6 * gato.s) < PERTO_DEMAIS_PX
  gato.medo = clamp01(gato.medo + (perto ? 3 : -1.5) * dt)
  if (noAr) voar(f, gato, acao, pisar)
  else if (acao.estado === 'andando') andar(f, gato, acao.alvo, pisar)
  else ficarSentado(f, bando, gato)
}
