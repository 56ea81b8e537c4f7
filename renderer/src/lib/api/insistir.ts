import { FalhaDaApi } from './operacoes.ts'

const ESPERAS_MS = [2000, 5000, 15_000]
const DEPOIS_MS = 30_000

/** Whether asking again may help: what the service refuses, it goes on refusing. */
export function ehPassageira(falha: unknown): boolean {
  const status = falha instanceof FalhaDaApi ? falha.status : undefined
  return !status || status >= 500 || status === 429
}

const pausa = (ms: number, fim: AbortSignal | undefined) =>
  new Promise<void>((pronto) => {
    const seguir = () => {
      clearTimeout(relogio)
      fim?.removeEventListener('abort', seguir)
      pronto()
    }
    const relogio = setTimeout(seguir, ms)
    fim?.addEventListener('abort', seguir)
  })

/**
 * For what is asked once and needed from then on: after a failure again in 2, 5 and 15 s, then every 30 s, until it
 * comes. Fails with a refusal, and when `fim` is aborted.
 */
export async function insistir<T>(pedir: () => Promise<T>, fim?: AbortSignal): Promise<T> {
  for (let vez = 0; ; vez++) {
    fim?.throwIfAborted()
    try {
      return await pedir()
    } catch (falha) {
      if (!ehPassageira(falha)) throw falha
    }
    await pausa(ESPERAS_MS[vez] ?? DEPOIS_MS, fim)
  }
}
