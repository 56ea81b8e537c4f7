import { ehRegistro } from '#comum/json.ts'
import { naJanela } from '../estado/gatilhos.ts'
import { horaDoServico, RELOGIO_ACERTADO } from '../estado/horaDoServico.ts'
import { guardado } from '../pagina/guardado.ts'
import { useConfig } from '../preferencias/configuracao.ts'

/** What the user says to find company for a game. */
export interface Squad {
  jogo: string
  recado: string | null
  /** When the offer ends. */
  ate: number
}

const MINUTO_MS = 60_000
export const DURACOES = [
  { ms: 30 * MINUTO_MS, rotulo: '30 min' },
  { ms: 60 * MINUTO_MS, rotulo: '1 hora' },
  { ms: 180 * MINUTO_MS, rotulo: '3 horas' },
] as const

const CHAVE = guardado('murel:squad')
const EVENTO = 'murel:squad'

/** An offer is its author's: the next account on this machine doesn't make it. */
interface Guardado {
  conta: unknown
  squad: Squad
}

const minhaConta = () => useConfig.getState().name

function lerGuardado(): Guardado | null {
  const lido = CHAVE.lerJson()
  const { conta, jogo, recado, ate } = ehRegistro(lido) ? lido : {}
  if (!jogo || typeof jogo !== 'string' || typeof ate !== 'number' || ate <= horaDoServico()) return null
  return { conta, squad: { jogo, recado: typeof recado === 'string' ? recado : null, ate } }
}

let atual = lerGuardado()
// Where the machine's clock is ahead, an offer that holds looked over.
naJanela([RELOGIO_ACERTADO], () => {
  atual ??= lerGuardado()
})

export function definirSquad(novo: Squad | null): void {
  const squad = novo?.jogo ? { jogo: novo.jogo, recado: novo.recado || null, ate: Number(novo.ate) } : null
  atual = squad && { conta: minhaConta(), squad }
  CHAVE.gravar(squad && JSON.stringify({ ...squad, conta: minhaConta() }))
  window.dispatchEvent(new CustomEvent(EVENTO, { detail: squad }))
}

/** The user's own offer; one whose time is over is dropped, aloud, when it is next looked at. */
export function meuSquad(): Squad | null {
  if (!atual || atual.conta !== minhaConta()) return null
  if (atual.squad.ate > horaDoServico()) return atual.squad
  definirSquad(null)
  return null
}

export const aoMudarSquad = (fn: (squad: Squad | null) => void): (() => void) =>
  naJanela([EVENTO], (e) => fn(e instanceof CustomEvent ? e.detail : null))

export function tempoQueFalta(ms: number): string {
  const minutos = Math.max(1, Math.round(ms / MINUTO_MS))
  return minutos >= 60 ? `mais ${Math.round(minutos / 60)} h` : `mais ${minutos} min`
}
