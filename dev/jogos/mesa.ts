import { once } from 'node:events'
import type { Banco } from '../servico/banco.ts'

/** What `npm run jogo` hands a game. */
export interface Mesa {
  /** The user data folder of the app that plays. */
  dados: string
  /** The account that last signed in there. */
  conta: string
  /** The local service's data. */
  banco: Banco
  /** How many times faster than life. */
  velocidade: number
  /** Aborted by Ctrl+C. */
  fim: AbortSignal
}

export type Jogar = (mesa: Mesa) => Promise<void>

/** The shown name of the account that plays; undefined when the local service doesn't know it. */
export const nomeNaMesa = ({ banco, conta }: Mesa): string | undefined =>
  banco.um<{ exibicao: string }>('SELECT exibicao FROM pessoa WHERE id = ?', conta)?.exibicao

/** Keeps a game open until Ctrl+C. */
export async function ateOFim(jogo: string, fim: AbortSignal): Promise<void> {
  console.log(`[${jogo}] aberto até o Ctrl+C; o app o vê em até um minuto, se abriu com MUREL_COMO_WINDOWS=1.`)
  // A signal's listener alone doesn't keep the process alive.
  const vivo = setInterval(() => {}, 60_000)
  if (!fim.aborted) await once(fim, 'abort')
  clearInterval(vivo)
}
