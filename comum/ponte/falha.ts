const PREFIXO = /^Error invoking remote method '[^']*':\s+(?:\w*Error:\s*)?/

export const SEM_REDE = 'Não consegui chegar ao servidor.'
export const DEMOROU = 'O servidor demorou demais para responder.'

/** A failure in words to show: without what the bridge put before it, and in place of the engine's English. */
export function textoDaFalha(falha: unknown): string {
  if (!(falha instanceof Error)) return String(falha).replace(PREFIXO, '').trim()
  if (falha.name === 'TimeoutError') return DEMOROU
  if (falha instanceof TypeError && /^(Failed to fetch|network error)/.test(falha.message)) return SEM_REDE
  return textoDaFalha(falha.message)
}

/** A failed request whose message can be shown as it is. */
export const limpo = <T>(promessa: Promise<T>, falhaVazia: string): Promise<T> =>
  promessa.catch((falha) => {
    throw new Error(textoDaFalha(falha) || falhaVazia)
  })
