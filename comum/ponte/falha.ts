const PREFIXO = /^Error invoking remote method '[^']*':\s+(?:\w*Error:\s*)?/

/** The text of a failure, without what the transport put before it. Harmless on a text that has no prefix. */
export const textoDaFalha = (falha: unknown): string =>
  (falha instanceof Error ? falha.message : String(falha)).replace(PREFIXO, '').trim()

/** A failed request whose message can be shown as it is. */
export const limpo = <T>(promessa: Promise<T>, falhaVazia: string): Promise<T> =>
  promessa.catch((falha) => {
    throw new Error(textoDaFalha(falha) || falhaVazia)
  })
