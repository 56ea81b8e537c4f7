import { useCallback, useEffect, useRef, useState } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { Servidor } from '#comum/tipos/servidores.ts'
import { useApi } from '../../../lib/estado/escopo.ts'

const ESPERA_DA_DIGITACAO_MS = 300

interface Achados {
  /** What was searched for: the cursor is good for nothing else. */
  q: string
  servidores: Servidor[]
  cursor: string | undefined
}

/** The servers that a text finds, a page at a time. The latest request wins; a failure keeps the list. */
export function useBusca(texto: string) {
  const api = useApi()
  const [achados, setAchados] = useState<Achados>()
  const [falha, setFalha] = useState('')
  const ultimo = useRef(0)

  const pedir = useCallback(
    async (q: string, antes?: Achados) => {
      const este = ++ultimo.current
      try {
        const { servidores, cursor } = await api.descobrir(q, antes?.cursor)
        if (este !== ultimo.current) return
        // A server listed between two pages pushes another onto both.
        const porId = new Map([...(antes?.servidores ?? []), ...servidores].map((servidor) => [servidor.id, servidor]))
        setAchados({ q, servidores: [...porId.values()], cursor })
        setFalha('')
      } catch (erro) {
        if (este === ultimo.current) setFalha(textoDaFalha(erro))
      }
    },
    [api],
  )

  const q = texto.trim()
  useEffect(() => {
    const espera = setTimeout(pedir, texto ? ESPERA_DA_DIGITACAO_MS : 0, texto.trim())
    return () => clearTimeout(espera)
  }, [pedir, texto])

  return {
    servidores: achados?.servidores,
    falha,
    buscarDeNovo: () => pedir(q),
    mostrarMais: achados?.cursor && achados.q === q ? () => pedir(q, achados) : undefined,
  }
}
