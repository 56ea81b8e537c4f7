/** Of the context's own clock, which stands still while a busy machine doesn't get to its worklets. */
const DESPEDIDA_S = 0.2
const OLHAR_MS = 50
/** The clock of a context without a working device never moves. */
const DESISTIR_MS = 5000

/** Closes a context whose worklets were just told to end: closed before they have, it would never be collected. */
export function fecharAposWorklets(contexto: AudioContext): void {
  const fim = contexto.currentTime + DESPEDIDA_S
  let esperado = 0
  const relogio = setInterval(() => {
    esperado += OLHAR_MS
    if (contexto.currentTime < fim && esperado < DESISTIR_MS) return
    clearInterval(relogio)
    contexto.close().catch(() => {})
  }, OLHAR_MS)
}
