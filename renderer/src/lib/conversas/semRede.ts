/** For `catch`: a request that got no answer fails in the browser's English, which no screen should show. */
export const semRede =
  (texto: string) =>
  (falha: unknown): never => {
    throw falha instanceof TypeError || falha instanceof DOMException ? new Error(texto) : falha
  }
