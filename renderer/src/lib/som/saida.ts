/** Chromium's contexts can choose their output device; the standard types don't know of it. */
interface ContextoComSaida extends AudioContext {
  setSinkId?(id: string): Promise<void>
}

/** Sends a context's sound to this output, or to the system's own (the empty id) when that can't be used. Never fails. */
export async function escolherSaida(contexto: ContextoComSaida, id: string): Promise<void> {
  await contexto.setSinkId?.(id).catch(() => contexto.setSinkId?.('').catch(() => {}))
}
