// A match, invented round by round: the game posts it, and Leetify keeps it.
export type Time = 'CT' | 'T'

export const ROUNDS_POR_TEMPO = 12
const PARA_VENCER = 13

export interface Round {
  lado: Time
  venceu: boolean
  /** As the game writes it: `ct_win_elimination`. */
  fim: string
  abates: number
  cabecas: number
  assistiu: boolean
  /** `porUltimo` ends the round. */
  morte: 'antes' | 'porUltimo' | null
  mvp: boolean
}

export interface Partida {
  semente: number
  mapa: string
  rounds: Round[]
}

/** The same numbers from 0 to 1 for the same seed. */
export function sorteio(semente: number): () => number {
  let estado = semente
  return () => {
    estado = (estado + 0x6d2b79f5) | 0
    const mistura = Math.imul(estado ^ (estado >>> 15), estado | 1)
    return ((mistura ^ (mistura + Math.imul(mistura ^ (mistura >>> 7), mistura | 61))) >>> 0) / 2 ** 32
  }
}

export const oposto = (lado: Time): Time => (lado === 'CT' ? 'T' : 'CT')

export function totaisDe(rounds: Round[]) {
  const somar = (valor: (round: Round) => unknown) => rounds.reduce((soma, round) => soma + Number(valor(round)), 0)
  return {
    abates: somar((r) => r.abates),
    cabecas: somar((r) => r.cabecas),
    mortes: somar((r) => r.morte !== null),
    assistencias: somar((r) => r.assistiu),
    mvps: somar((r) => r.mvp),
    meu: somar((r) => r.venceu),
    deles: somar((r) => !r.venceu),
  }
}

const FINS = { CT: ['elimination', 'elimination', 'defuse', 'time'], T: ['elimination', 'bomb'] }
const ABATES = [0, 0, 0, 0, 1, 1, 1, 2, 2, 3]

function inventarRound(lado: Time, sortear: () => number): Round {
  const umDe = <T>(opcoes: T[]) => opcoes[Math.floor(sortear() * opcoes.length)]
  const venceu = sortear() < 0.53
  const vencedor = venceu ? lado : oposto(lado)
  const como = umDe(FINS[vencedor])
  const abates = umDe(ABATES) ?? 0
  const eliminado = !venceu && como === 'elimination'
  const morreu = eliminado || sortear() < 0.5
  return {
    lado,
    venceu,
    fim: `${vencedor.toLowerCase()}_win_${como}`,
    abates,
    cabecas: Math.round(abates * sortear() * 0.9),
    assistiu: sortear() < 0.2,
    morte: morreu ? (eliminado && sortear() < 0.3 ? 'porUltimo' : 'antes') : null,
    mvp: venceu && abates >= 2,
  }
}

/** The user starts as CT on even seeds. Every match has an ace in its third round, and the user last to die in its fourth. */
export function inventarPartida(semente: number, mapa = 'de_mirage'): Partida {
  const sortear = sorteio(semente)
  const inicial: Time = semente % 2 ? 'T' : 'CT'
  const eliminou = (lado: Time) => `${lado.toLowerCase()}_win_elimination`
  const marcados: Record<number, Partial<Round>> = {
    3: { venceu: true, fim: eliminou(inicial), abates: 5, cabecas: 3, morte: null, mvp: true },
    4: { venceu: false, fim: eliminou(oposto(inicial)), morte: 'porUltimo', mvp: false },
  }
  const rounds: Round[] = []
  while (rounds.length < 2 * ROUNDS_POR_TEMPO) {
    const lado = rounds.length < ROUNDS_POR_TEMPO ? inicial : oposto(inicial)
    rounds.push({ ...inventarRound(lado, sortear), ...marcados[rounds.length + 1] })
    const { meu, deles } = totaisDe(rounds)
    if (Math.max(meu, deles) === PARA_VENCER) break
  }
  return { semente, mapa, rounds }
}
