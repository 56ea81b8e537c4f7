/*
 * Gives the timetable by which an achievement is presented. `etapasDe` looks for a script under
 * the animation id first, and only without one does the rarity choose between the two fixed
 * timetables.
 */
import type { Conquista } from '#comum/tipos/conquistas.ts'
import { eTopo } from './textos.ts'

export type Etapa = 'prologo' | 'frase' | 'cena' | 'nome' | 'rotulo'

/** A stage, and the milliseconds at which it begins. */
type Passo = readonly [Etapa, number]
/**
 * Never empty by type, so a reader can take the first stage unchecked.
 */
type Etapas = readonly [Passo, ...Passo[]]

interface Roteiro {
  prologoMs: number
  frase: string
}

/** The achievements that play a prologue and a phrase before their tag, by animation id. */
export const ROTEIROS: ReadonlyMap<string | undefined, Roteiro> = new Map([
  ['gc_beyond_club', { prologoMs: 1500, frase: 'YOU OUTGREW THE LOBBY.' }],
  ['fc_beyond_ten', { prologoMs: 2700, frase: 'LEVELS WERE NEVER THE LIMIT.' }],
  ['val_beyond_protocol', { prologoMs: 1900, frase: 'PROTOCOL OVERRIDDEN.' }],
  ['murel_unbound', { prologoMs: 2800, frase: 'THERE IS NOTHING LEFT TO CROSS.' }],
])

const ETAPAS: Etapas = [
  ['cena', 0],
  ['nome', 180],
  ['rotulo', 800],
]

const ETAPAS_BEYOND: Etapas = [
  ['cena', 0],
  ['nome', 450],
  ['rotulo', 1500],
]

/**
 * Everything after the prologue moves with its length: 1500 ms puts the phrase at 1500, the name
 * at 2700 and the tag at 3800. There is no 'cena' stage here.
 */
const etapasDoRoteiro = ({ prologoMs }: Roteiro): Etapas => [
  ['prologo', 0],
  ['frase', prologoMs],
  ['nome', prologoMs + 1200],
  ['rotulo', prologoMs + 2300],
]

export function etapasDe({ animacao, raridade }: Conquista): Etapas {
  const roteiro = ROTEIROS.get(animacao)
  if (roteiro) return etapasDoRoteiro(roteiro)
  return eTopo(raridade) ? ETAPAS_BEYOND : ETAPAS
}
