/*
 * Turns raw inputs (voice, pointer, microphone level, presence) into the eased numbers of one
 * shared `Sinais` object. `sinaisIniciais` builds it at rest, and the `seguir` functions then pull
 * its fields towards their targets by a step of `dt`. The function that `criarMomentos` returns
 * writes `momento` and `momentoK` in the same object. They all change it in place, so it must
 * exist first and be the one that the scenes read.
 */
import type { Membro } from '../../presenca/membros.ts'
import type { Estado, Momento, OpcoesResolvidas } from '../ficha.ts'
import { aproximar, sortear } from '../kit/numeros.ts'
import type { Leitura } from '../nivelLocal.ts'
import type { Semente } from '../semente.ts'
import type { Geo, QuadroFx, Sinais } from '../tipos.ts'

/** The first wait is this much of a usual one. */
const PRIMEIRA_ESPERA = 0.6

/** Presence has cleaned the record already: a stream that is there is a valid one. */
const ESTADOS: Record<Estado, (perfil: Membro) => unknown> = {
  // Not the activity line, which also tells of music.
  jogando: ({ jogo, game }) => jogo || game,
  musica: ({ spotify }) => spotify?.isPlaying,
  aoVivo: ({ aoVivo }) => aoVivo,
  recemChegou: ({ recemChegou }) => recemChegou,
}

export const ehEstado = (nome: string): nome is Estado => nome in ESTADOS

export const sinaisIniciais = ({ av }: Geo, { semente, variante }: Semente, opcoes: OpcoesResolvidas): Sinais => ({
  fala: 0,
  mudo: 0,
  hover: 0,
  mx: av.x,
  my: av.y,
  semente,
  variante,
  fase: opcoes.fase,
  intensidade: opcoes.intensidade,
  nivel: 0,
  graves: 0,
  agudos: 0,
  jogando: 0,
  musica: 0,
  aoVivo: 0,
  recemChegou: 0,
  momento: {},
  momentoK: {},
})

export function seguirVozEPonteiro({ p, dt, voz, mouse, geo }: QuadroFx): void {
  // With the pointer outside, the target is the avatar's centre, so `mx` and `my` glide home
  // instead of staying where the pointer left.
  const alvo = mouse.dentro ? mouse : geo.av
  p.fala = voz.falando ? aproximar(p.fala, 1, dt, 14) : aproximar(p.fala, 0, dt, 4)
  p.mudo = aproximar(p.mudo, Number(voz.mudo), dt, 5)
  p.hover = aproximar(p.hover, Number(mouse.dentro), dt, 6)
  p.mx = aproximar(p.mx, alvo.x, dt, 8)
  p.my = aproximar(p.my, alvo.y, dt, 8)
}

export function seguirNivel({ p, dt }: QuadroFx, { nivel, graves, agudos }: Leitura): void {
  p.nivel = aproximar(p.nivel, nivel, dt, nivel > p.nivel ? 18 : 5)
  p.graves = aproximar(p.graves, graves, dt, 10)
  p.agudos = aproximar(p.agudos, agudos, dt, 10)
}

export function seguirEstados({ p, dt, perfil }: QuadroFx, estados: readonly Estado[]): void {
  // No profile counts as no state: the target becomes 0 and the signal eases out instead of
  // jumping.
  for (const estado of estados) p[estado] = aproximar(p[estado], perfil && ESTADOS[estado](perfil) ? 1 : 0, dt, 3)
}

/** Answers what moves an effect's moments on by a step. */
export function criarMomentos(momentos: readonly Momento[], p: Sinais) {
  // `k` is negative while a moment waits.
  const relogios = momentos.map((momento) => ({ ...momento, falta: PRIMEIRA_ESPERA * sortear(momento.a), k: -1 }))
  // The sine makes a swell, 0 at `k` 0 and 1 at `k` 0.5, while `momentoK` keeps the plain
  // progress.
  function mostrar(nome: string, k: number) {
    p.momento[nome] = Math.sin(Math.PI * k)
    p.momentoK[nome] = k
  }
  for (const { nome } of momentos) mostrar(nome, 0)

  return (dt: number) => {
    for (const relogio of relogios) {
      if (relogio.k < 0) {
        relogio.falta -= dt
        if (relogio.falta > 0) continue
        relogio.k = 0
        // The step that ends the wait only arms the clock; progress starts with the next one.
        continue
      }
      relogio.k += dt / relogio.dura
      // A finished moment goes back to waiting with a newly drawn pause. The `Math.max` below
      // shows its -1 as 0, so scenes see it at rest.
      if (relogio.k >= 1) Object.assign(relogio, { k: -1, falta: sortear(relogio.a) })
      mostrar(relogio.nome, Math.max(0, relogio.k))
    }
  }
}
