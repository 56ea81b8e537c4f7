import type { Api } from '../api/index.ts'

/** Tells the service how far each conversation was read: one report at a time for each, always the highest cursor. */
export function criarLeituras(api: Api, aoLer: () => void) {
  const cursores = new Map<string, { confirmado: number; querido: number; enviando: boolean }>()

  return async function onReading(id: string, visivel: boolean, cursor = Number.NaN): Promise<void> {
    if (!visivel || !Number.isSafeInteger(cursor)) return
    const leitura = cursores.get(id) ?? { confirmado: 0, querido: 0, enviando: false }
    cursores.set(id, leitura)
    leitura.querido = Math.max(leitura.querido, cursor)
    if (leitura.enviando || leitura.confirmado >= leitura.querido) return

    leitura.enviando = true
    try {
      while (leitura.querido > leitura.confirmado) {
        const enviado = leitura.querido
        await api.lerConversa(id, enviado)
        leitura.confirmado = enviado
      }
      aoLer()
    } catch {
      // The next report sends it again.
    } finally {
      leitura.enviando = false
    }
  }
}
