import type { Banco } from '../servico/banco.ts'

/** What `npm run jogo` hands a game. */
export interface Mesa {
  /** The user data folder of the app that plays. */
  dados: string
  /** The account that last signed in there. */
  conta: string | undefined
  /** The local service's data. */
  banco: Banco
  /** How many times faster than life. */
  velocidade: number
  /** Aborted by Ctrl+C. */
  fim: AbortSignal
}

export type Jogar = (mesa: Mesa) => Promise<void>
