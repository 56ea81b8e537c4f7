import { type RefObject, useCallback, useEffect, useRef, useState } from 'react'
import { podeDesenhar } from '../../../lib/api/podeDesenhar.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { semMover } from './semMover.ts'

const SEM_BYTES = { url: '', carregando: false, erro: '', desenhavel: false }

/** Ends when the browser knows the picture's size, so that it takes its whole place in the frame in which it comes. */
const abrirImagem = (url: string) =>
  new Promise<unknown>((pronto) => {
    const imagem = new Image()
    imagem.onload = imagem.onerror = () => pronto(imagem)
    imagem.src = url
  })

/**
 * An attachment's bytes as a local address: fetched once, when asked for, and released with the component. What comes
 * in `lugar` moves nobody who reads on.
 */
export function useBytes(id: string, lugar?: RefObject<HTMLElement | null>) {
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
      const url = URL.createObjectURL(bytes)
      if (lugar && desenhavel) await abrirImagem(url)
      return url
    }
    const esta = baixar().catch(() => '')
    carga.current = esta
    const url = await esta
    if (carga.current !== esta) return ''
    if (!url) carga.current = undefined
    semMover(lugar?.current, () =>
      setEstado({ url, desenhavel, carregando: false, erro: url ? '' : 'Anexo indisponível. Tente novamente.' }),
    )
    return url
  }, [api, id, lugar])

  return { ...estado, carregar }
}
