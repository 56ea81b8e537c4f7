// How the souls move, are eaten and are replaced. Radii are in avatar radii.
import { blocosDe, chance, type Ponto, pick, rnd, TAU, varios, viver } from '../../../kit/index.ts'
import type { QuadroFx } from '../../../tipos.ts'
import type { P } from './params.ts'

export interface Alma {
  /** The point of a panel that it is drawn out of, and how much of the way from there is done. */
  de: Ponto | null
  chegando: number
  /** The radius that a spring pulls `r` toward. */
  Ro: number
  r: number
  vr: number
  th: number
  vel: number
  /** The orbit's tilt away from the viewer, and its turn on the card. */
  incl: number
  roll: number
  estado: 'orbita' | 'caindo'
  vida: number
  tam: number
  fase: number
  /** From -1, far behind the face, to 1. */
  z: number
  /** Newest first: the first is where it is. */
  rastro: Ponto[]
}

/** A wisp on its curve from a panel's top edge into the avatar. */
export interface Fiapo {
  de: Ponto
  por: Ponto
  k: number
  dura: number
  rastro: Ponto[]
}

const RASTRO_DA_ALMA = 24
const RASTRO_DO_FIAPO = 14
const CHEGADA_S = 1.3
const RAIO_DA_BOCA = 1.1

function novaAlma(partida: Partial<Alma>): Alma {
  const Ro = rnd(1.75, 2.9)
  const orbita = { Ro, r: Ro, vr: 0, th: rnd(0, TAU), incl: rnd(1.05, 1.3), roll: rnd(-0.45, 0.45) }
  const jeito = { vel: rnd(0.55, 0.95) * (chance(0.2) ? -1 : 1), tam: rnd(0.8, 1.25), fase: rnd(0, TAU) }
  return { ...orbita, ...jeito, de: null, chegando: 1, estado: 'orbita', vida: 0, z: 0, rastro: [], ...partida }
}

const umBloco = (f: QuadroFx) => pick(blocosDe(f).filter(({ w }) => w > 30))

/** Out of a panel, which dims; on a card without any, from far away. */
function almaDeReposicao(f: QuadroFx): Alma {
  const bloco = umBloco(f)
  if (!bloco) return novaAlma({ r: rnd(4.5, 6) })
  f.reacoes.acender(bloco, -0.6, 1100)
  return novaAlma({ de: [bloco.x + rnd(0.2, 0.8) * bloco.w, bloco.y + rnd(0.2, 0.8) * bloco.h], chegando: 0 })
}

function novoFiapo(f: QuadroFx): Fiapo[] {
  const bloco = umBloco(f)
  if (!bloco) return []
  const x = bloco.x + rnd(0.1, 0.9) * bloco.w
  const por: Ponto = [x + rnd(-60, 60), Math.min(bloco.y, f.geo.av.y) - rnd(10, 50)]
  return [{ de: [x, bloco.y], por, k: 0, dura: rnd(1.1, 1.8), rastro: [] }]
}

function deixarRastro(rastro: Ponto[], ponto: Ponto, maximo: number) {
  if (rastro.unshift(ponto) > maximo) rastro.pop()
}

/** Slow to leave, quick to arrive. */
function lugarDoFiapo({ de, por, k }: Fiapo, { geo: { av } }: QuadroFx): Ponto {
  const u = k * k
  const naCurva = (a: number, b: number, c: number) => (1 - u) ** 2 * a + 2 * u * (1 - u) * b + u * u * c
  return [naCurva(de[0], por[0], av.x), naCurva(de[1], por[1], av.y)]
}

/** On its tilted orbit, leaning toward the pointer and bobbing. */
function lugarNaOrbita({ r, th, incl, roll, vida, fase }: Alma, { p, geo: { av } }: QuadroFx): Ponto {
  const ao = av.r * r * Math.cos(th)
  const de = av.r * r * Math.sin(th) * Math.cos(incl)
  const x = av.x + ao * Math.cos(roll) - de * Math.sin(roll)
  const y = av.y + ao * Math.sin(roll) + de * Math.cos(roll)
  const longe = Math.hypot(p.mx - x, p.my - y)
  const puxa = longe > 1 ? (18 * p.hover * Math.exp(-longe / 90)) / longe : 0
  return [x + (p.mx - x) * puxa, y + (p.my - y) * puxa + 2 * Math.sin(1.3 * vida + fase)]
}

/** Part of the way from one point to another, in an arc that bulges right and up. */
function aCaminho(de: Ponto, ate: Ponto, parte: number): Ponto {
  const k = parte * parte * (3 - 2 * parte)
  const arco = 40 * Math.sin(Math.PI * k)
  return [de[0] + (ate[0] - de[0]) * k + arco, de[1] + (ate[1] - de[1]) * k - 0.6 * arco]
}

function mover(alma: Alma, f: QuadroFx) {
  const { dt, p } = f
  alma.vida += dt
  let veloc = alma.vel * (1 + 0.9 * p.fala + 0.4 * p.hover) * (1 - 0.6 * p.mudo)
  if (alma.estado === 'caindo') {
    alma.Ro = Math.max(0.6, alma.Ro - 1.6 * dt)
    veloc *= 4 / Math.max(0.6, alma.r)
  }
  alma.th += veloc * dt
  alma.vr += ((alma.Ro - alma.r) * 6 - 3.2 * alma.vr) * dt
  alma.r += alma.vr * dt
  alma.chegando = Math.min(1, alma.chegando + dt / CHEGADA_S)

  const lugar = lugarNaOrbita(alma, f)
  const de = alma.chegando < 1 && alma.de
  alma.z = de ? 1 : Math.sin(alma.th) * Math.sin(alma.incl)
  deixarRastro(alma.rastro, de ? aCaminho(de, lugar, alma.chegando) : lugar, RASTRO_DA_ALMA)
}

export function criarRonda() {
  const almas: Alma[] = []
  const fiapos: Fiapo[] = []
  let comeu = 0
  let proximaRefeicao = rnd(5, 8)
  let proximoFiapo = 1.2

  function alimentar(f: QuadroFx<P>) {
    proximaRefeicao -= f.dt
    if (proximaRefeicao <= 0) {
      proximaRefeicao = rnd(5, 9)
      const presa = almas.find(({ estado }) => estado === 'orbita')
      if (presa) presa.estado = 'caindo'
      almas.push(almaDeReposicao(f))
    }
    proximoFiapo -= f.dt * (1 + f.p.fala)
    if (proximoFiapo > 0) return
    proximoFiapo = rnd(0.35, 0.9)
    fiapos.push(...novoFiapo(f))
  }

  function passo(f: QuadroFx<P>) {
    if (f.p.almas > 0 && !almas.length) {
      const quantas = Math.max(4, Math.round(8 * f.q.particulas))
      almas.push(...varios(quantas, () => novaAlma({ r: 0.9, vr: rnd(3.5, 6) })))
    }
    if (f.p.almas >= 1) alimentar(f)
    comeu = Math.max(0, comeu - 2.5 * f.dt)
    viver(fiapos, (fiapo) => {
      fiapo.k += f.dt / fiapo.dura
      if (fiapo.k < 1) deixarRastro(fiapo.rastro, lugarDoFiapo(fiapo, f), RASTRO_DO_FIAPO)
      else comeu = Math.max(comeu, 0.35)
      return fiapo.k < 1
    })
    viver(almas, (alma) => {
      const engolida = alma.estado === 'caindo' && alma.r < RAIO_DA_BOCA
      if (engolida) comeu = 1
      else mover(alma, f)
      return !engolida
    })
  }

  /** `comeu` is the flash of a swallow, from 1 down to 0. */
  return { almas, fiapos, passo, comeu: () => comeu }
}
