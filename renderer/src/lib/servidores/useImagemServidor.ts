import { useEffect, useState } from 'react'
import { insistir } from '../api/insistir.ts'
import { podeDesenhar } from '../api/podeDesenhar.ts'
import { type Escopo, useEscopo } from '../estado/escopo.ts'

type Tipo = 'icone' | 'capa'

/** By image id, for the page's life: an upload gives a new id. */
const pedidas = new Map<string, Promise<string | null>>()
const prontas = new Map<string, string>()

async function baixar({ api, fim }: Escopo, servidorId: string, tipo: Tipo, imagemId: string): Promise<string | null> {
  const imagem = new Image()
  try {
    const bytes = await insistir(() => api.imagemServidor(servidorId, tipo), fim)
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
  const escopo = useEscopo()
  const [url, setUrl] = useState(() => prontas.get(imagemId ?? '') ?? null)

  useEffect(() => {
    if (!servidorId || !imagemId) return
    let vivo = true
    const pedida = pedidas.get(imagemId) ?? baixar(escopo, servidorId, tipo, imagemId)
    pedidas.set(imagemId, pedida)
    pedida.then((pronta) => vivo && setUrl(pronta))
    return () => {
      vivo = false
    }
  }, [escopo, servidorId, tipo, imagemId])

  return servidorId && imagemId ? url : null
}
