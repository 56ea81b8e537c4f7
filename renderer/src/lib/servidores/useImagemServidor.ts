import { useEffect, useState } from 'react'
import type { Api } from '../api/index.ts'
import { podeDesenhar } from '../api/podeDesenhar.ts'
import { useApi } from '../estado/escopo.ts'

type Tipo = 'icone' | 'capa'

/** By image id, for the page's life: an upload gives a new id. */
const pedidas = new Map<string, Promise<string | null>>()
const prontas = new Map<string, string>()

async function baixar(api: Api, servidorId: string, tipo: Tipo, imagemId: string): Promise<string | null> {
  const imagem = new Image()
  try {
    const bytes = await api.imagemServidor(servidorId, tipo)
    // They are whatever the owner sent.
    if (!(await podeDesenhar(bytes))) throw new Error('imagem grande demais')
    imagem.src = URL.createObjectURL(bytes)
    await imagem.decode()
    prontas.set(imagemId, imagem.src)
    return imagem.src
  } catch {
    URL.revokeObjectURL(imagem.src)
    pedidas.delete(imagemId)
    return null
  }
}

/** A local address of a server's picture; null without one. While another one loads, the one before stays. */
export function useImagemServidor(servidorId: string | undefined, tipo: Tipo, imagemId: string | undefined) {
  const api = useApi()
  const [url, setUrl] = useState(() => prontas.get(imagemId ?? '') ?? null)

  useEffect(() => {
    if (!servidorId || !imagemId) return
    let vivo = true
    const pedida = pedidas.get(imagemId) ?? baixar(api, servidorId, tipo, imagemId)
    pedidas.set(imagemId, pedida)
    pedida.then((pronta) => vivo && setUrl(pronta))
    return () => {
      vivo = false
    }
  }, [api, servidorId, tipo, imagemId])

  return servidorId && imagemId ? url : null
}
