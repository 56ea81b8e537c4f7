// What a scene carries from one step to the next.
import type { QuadroFx } from '../tipos.ts'
import { type Ponto, viver } from './numeros.ts'

/** Speech, of which a muted owner has none. */
export const falaDe = ({ p }: QuadroFx): number => p.fala * (1 - p.mudo)

export const chance = (probabilidade: number): boolean => Math.random() < probabilidade

/** Makes something again only when its arguments differ from the last ones. */
export function lembrar<A extends unknown[], T>(fazer: (...args: A) => T): (...args: A) => T {
  let ultimo: { args: A; feito: T } | undefined
  return (...args) => {
    if (!ultimo?.args.every((arg, i) => Object.is(arg, args[i]))) ultimo = { args, feito: fazer(...args) }
    return ultimo.feito
  }
}

/** Answers whether its measures differ from the last ones; the first time they do. */
export function criarVigia(): (...medidas: number[]) => boolean {
  let ultimas: number[] | undefined
  return (...medidas) => {
    const iguais = ultimas?.every((medida, i) => medida === medidas[i])
    ultimas = medidas
    return !iguais
  }
}

/** Adds up fractions of a birth and calls `nascer` for each whole one. Those beyond `vagas` wait for room. */
export function emissor(): (parte: number, nascer: () => void, vagas?: number) => void {
  let devidos = 0
  return (parte, nascer, vagas = Number.POSITIVE_INFINITY) => {
    devidos += parte
    for (let livres = vagas; devidos >= 1 && livres > 0; devidos--, livres--) nascer()
  }
}

/** Given a signal at every step, answers whether it has just risen past `limiar`. */
export function criarGatilho(limiar: number): (sinal: number) => boolean {
  let acima = false
  return (sinal) => {
    const antes = acima
    acima = sinal > limiar
    return acima && !antes
  }
}

/** Asked at every step, answers whether one of the entry's `momentos` has just begun. */
export function inicioDe(momento: string): (f: QuadroFx) => boolean {
  const comecou = criarGatilho(0)
  return ({ p }) => comecou(p.momentoK[momento] ?? 0)
}

/** The clock of something that speeds up and slows down: asked at every step, with the speed that it has then. */
export function criarRelogio(): (f: QuadroFx, velocidade: number) => number {
  let agora: number | undefined
  return ({ t, dt }, velocidade) => {
    agora = agora === undefined ? t : agora + dt * velocidade
    return agora
  }
}

/** The pointer's velocity in this step, in px/s; null off the card, at its first sample and while time stands. */
export function criarVelocimetro(): (f: QuadroFx) => Ponto | null {
  let amostra: Ponto | null = null
  return ({ mouse, dt }) => {
    const antes = amostra
    amostra = mouse.dentro ? [mouse.x, mouse.y] : null
    return antes && amostra && dt > 0 ? [(mouse.x - antes[0]) / dt, (mouse.y - antes[1]) / dt] : null
  }
}

/** Something that lasts `dura` seconds, of which it has lived `vida`. */
export interface Passageiro {
  vida: number
  dura: number
}

/** Ages a list, newest first, drops what has had its time, and visits the rest with the part `k` of it that is gone. */
export function envelhecer<T extends Passageiro>(lista: T[], dt: number, visitar: (item: T, k: number) => void): void {
  viver(lista, (item) => {
    item.vida += dt
    return item.vida <= item.dura && visitar(item, item.vida / item.dura)
  })
}
