import { contarFalhas } from '#comum/contarFalhas.ts'
import { umaPorVez } from '../estado/gatilhos.ts'

const MUDA = { type: 'none' } as const
/** For an output that fails again and again, or never answers whether it sounds. */
const RESPIRO_MS = 1000

const passar = (ms: number) => new Promise((pronto) => setTimeout(pronto, ms))

/** Chromium's contexts can choose their output device; the standard types don't know of it. */
interface ContextoComSaida extends AudioContext {
  readonly sinkId?: string | typeof MUDA
  setSinkId?(id: string | typeof MUDA): Promise<void>
}

/** Sends a context's sound to this output, or to the system's own (the empty id) when that can't be used. Never fails. */
export async function escolherSaida(contexto: ContextoComSaida, id: string): Promise<void> {
  await contexto.setSinkId?.(id).catch(() => contexto.setSinkId?.('').catch(() => {}))
}

interface Cuidados {
  /** The id of the output that is wanted by now; empty for the system's own. */
  desejada?(): string
  /** Told when that one goes away, and when it is in use again. */
  aoFaltar?(falta: boolean): void
}

/**
 * Keeps a context running until `fim`. Chromium suspends it for good when its output goes away, even if it only feeds what
 * others hear. Answers what takes it to the output that is wanted by now.
 */
export function manterSoando(
  contexto: ContextoComSaida,
  fim: AbortSignal,
  { desejada = () => '', aoFaltar }: Cuidados = {},
): () => void {
  const falhas = contarFalhas()
  let seguidas = 0
  let morta = false
  let faltava: boolean | undefined

  const acertar = umaPorVez(async () => {
    if (fim.aborted) return
    if (seguidas > 2) await passar(RESPIRO_MS)
    // A dead output is left only by way of another; where there is none, the silent one keeps the clock running.
    if (morta) {
      await contexto.setSinkId?.(MUDA).catch(() => {})
      morta = false
    }
    // It may only have been set up anew; one that fails again is left until the devices change.
    await escolherSaida(contexto, seguidas < 2 ? desejada() : '')
    await Promise.race([contexto.resume().catch(() => {}), passar(RESPIRO_MS)])
    if (fim.aborted) return
    if (contexto.state === 'running') falhas.deuCerto()
    const falta = desejada() !== '' && contexto.sinkId !== desejada()
    if (falta !== (faltava ?? falta)) aoFaltar?.(falta)
    faltava = falta
  })
  function deNovo() {
    falhas.esquecer()
    seguidas = 0
    acertar()
  }
  function falhou() {
    // A crash of the audio process is told twice.
    if (!morta) seguidas = falhas.falhou()
    morta = true
    acertar()
  }

  contexto.addEventListener('error', falhou, { signal: fim })
  contexto.addEventListener('statechange', () => contexto.state === 'suspended' && acertar(), { signal: fim })
  navigator.mediaDevices.addEventListener('devicechange', deNovo, { signal: fim })
  return deNovo
}
