/** One key of the browser's storage. Where that fails, nothing is there and nothing is kept. */
export function guardado(chave: string) {
  function ler(): string | null {
    try {
      return localStorage.getItem(chave)
    } catch {
      return null
    }
  }
  return {
    ler,
    /** What was stored as JSON, of whatever shape; null when it isn't JSON. */
    lerJson(): unknown {
      try {
        return JSON.parse(ler() ?? 'null')
      } catch {
        return null
      }
    },
    /** Null removes the key. */
    gravar(texto: string | null): void {
      try {
        if (texto === null) localStorage.removeItem(chave)
        else localStorage.setItem(chave, texto)
      } catch {
        // It lasts as long as the page.
      }
    },
  }
}
