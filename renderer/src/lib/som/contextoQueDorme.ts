const nada = () => {}

/**
 * An audio context that is made on first need and is awake for so long after it was last asked for. One that runs
 * keeps the device open, and computes its silence all day.
 */
export function contextoQueDorme(acordadoMs: number): () => AudioContext {
  let contexto: AudioContext | undefined
  let sono: ReturnType<typeof setTimeout> | undefined
  return () => {
    contexto ??= new AudioContext()
    // Whatever its state says: a suspension may be on its way.
    contexto.resume().catch(nada)
    clearTimeout(sono)
    sono = setTimeout(() => contexto?.suspend().catch(nada), acordadoMs)
    return contexto
  }
}
