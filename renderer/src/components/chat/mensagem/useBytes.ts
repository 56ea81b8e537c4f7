import { useCallback, useEffect, useRef, useState } from 'react'
import { podeDesenhar } from '../../../lib/api/podeDesenhar.ts'
import { useApi } from '../../../lib/estado/escopo.ts'

const SEM_BYTES = { url: '', carregando: false, erro: '', desenhavel: false }

/** An attachment's bytes as a local address: fetched once, when asked for, and released with the component. */
export function useBytes(id: string) {
  const api = useApi()
  const [estado, setEstado] = useState(SEM_BYTES)
  const carga = useRef<Promise<string>>(undefined)

  useEffect(
    () => () => {
      carga.current?.then(URL.revokeObjectURL)
      carga.current = undefined
    },
    [],
  )

  /** Answers the address, or the empty text when there is none. */
  const carregar = useCallback(async (): Promise<string> => {
    if (carga.current) return carga.current
    setEstado({ ...SEM_BYTES, carregando: true })
    let desenhavel = false
    const baixar = async () => {
      const bytes = await api.mediaBlob(id)
      desenhavel = await podeDesenhar(bytes)
      return URL.createObjectURL(bytes)
    }
    const esta = baixar().catch(() => '')
    carga.current = esta
    const url = await esta
    if (carga.current !== esta) return ''
    if (!url) carga.current = undefined
    setEstado({ url, desenhavel, carregando: false, erro: url ? '' : 'Anexo indisponível. Tente novamente.' })
    return url
  }, [api, id])

  return { ...estado, carregar }
}
