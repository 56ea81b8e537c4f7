import { type DragEvent, useEffect, useRef, useState } from 'react'
import { naJanela } from '../../lib/estado/gatilhos.ts'

/** Takes files dropped from outside the app; without `onArquivos` it takes none. Spread `alvo` on the place. */
export function useSoltarArquivos(onArquivos: ((files: File[]) => void) | undefined) {
  const [porCima, setPorCima] = useState(false)
  // A picture dragged inside the page carries a file too.
  const deDentro = useRef(false)

  useEffect(
    () =>
      naJanela(['dragstart', 'dragend', 'blur'], ({ type }) => {
        deDentro.current = type === 'dragstart'
        setPorCima(false)
      }),
    [],
  )

  const serve = ({ dataTransfer }: DragEvent) =>
    Boolean(onArquivos) && !deDentro.current && dataTransfer.types.includes('Files')

  const alvo = {
    onDragOver(e: DragEvent) {
      e.preventDefault()
      e.dataTransfer.dropEffect = serve(e) ? 'copy' : 'none'
      setPorCima(serve(e))
    },
    onDragLeave({ currentTarget, relatedTarget }: DragEvent) {
      if (!(relatedTarget instanceof Node && currentTarget.contains(relatedTarget))) setPorCima(false)
    },
    onDrop(e: DragEvent) {
      e.preventDefault()
      setPorCima(false)
      if (serve(e)) onArquivos?.([...e.dataTransfer.files])
      deDentro.current = false
    },
  }
  return { porCima, alvo }
}
