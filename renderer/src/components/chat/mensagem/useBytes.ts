import { useCallback, useEffect, useRef, useState } from 'react'
import { useApi } from '../../../lib/estado/escopo.ts'

/** An attachment's bytes as a local address: fetched once, when asked for, and released with the component. */
export function useBytes(id: string) {
  const api = useApi()
  const [estado, setEstado] = useState({ url: '', carregando: false, erro: '' })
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
    setEstado({ url: '', carregando: true, erro: '' })
    const esta = api.mediaBlobUrl(id).catch(() => '')
    carga.current = esta
    const url = await esta
    if (carga.current !== esta) return ''
    if (!url) carga.current = undefined
    setEstado({ url, carregando: false, erro: url ? '' : 'Anexo indisponível. Tente novamente.' })
    return url
  }, [api, id])

  return { ...estado, carregar }
}
