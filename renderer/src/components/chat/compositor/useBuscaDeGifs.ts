import { useCallback, useEffect, useRef, useState } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { Gif } from '../../../lib/api/giphy.ts'
import { useApi } from '../../../lib/estado/escopo.ts'

const ESPERA_MS = 350

const COMECO = { results: [] as Gif[], next: null as number | null, loading: true, erro: '' }

/** The GIFs that a text finds, page by page. A new text gives up whatever was asked for the old one. */
export function useBuscaDeGifs(query: string) {
  const api = useApi()
  const [estado, setEstado] = useState(COMECO)
  const busca = useRef(new AbortController())

  const buscar = useCallback(
    async (offset: number) => {
      const { signal } = busca.current
      setEstado((antes) => ({ ...antes, loading: true, erro: '' }))
      try {
        const { results, next } = await api.searchGifs(query, { offset, signal })
        signal.throwIfAborted()
        setEstado((antes) => {
          const porId = new Map([...(offset ? antes.results : []), ...results].map((gif) => [gif.id, gif]))
          return { results: [...porId.values()], next, loading: false, erro: '' }
        })
      } catch (falha) {
        if (!signal.aborted) setEstado((antes) => ({ ...antes, loading: false, erro: textoDaFalha(falha) }))
      }
    },
    [api, query],
  )

  useEffect(() => {
    const esta = new AbortController()
    busca.current = esta
    setEstado(COMECO)
    const espera = setTimeout(buscar, ESPERA_MS, 0)
    return () => {
      clearTimeout(espera)
      esta.abort()
    }
  }, [buscar])

  /** Asks for the page that comes next, which after a failure is the one that failed. */
  return { ...estado, continuar: () => buscar(estado.next ?? 0) }
}
