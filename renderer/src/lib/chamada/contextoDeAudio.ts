/** Time for the worklets to run once more. */
const DESPEDIDA_MS = 200

/** Closes a context whose worklets were just told to end: closed before they have, it would never be collected. */
export function fecharAposWorklets(contexto: AudioContext): void {
  setTimeout(() => contexto.close().catch(() => {}), DESPEDIDA_MS)
}
