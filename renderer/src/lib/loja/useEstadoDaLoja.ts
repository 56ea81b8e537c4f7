import { useCallback, useEffect, useRef, useState } from 'react'
import type { EstadoDaLoja } from '#comum/loja/estado.ts'
import { useApi } from '../estado/escopo.ts'

/** What the user owns and what a server has. The last answer stays until a newer request's comes; failures are silent. */
export function useEstadoDaLoja(servidor: string) {
  const api = useApi()
  const [estado, setEstado] = useState<EstadoDaLoja>({})
  const ordem = useRef({ pedidos: 0, aplicado: 0 }).current

  const carregarEstado = useCallback(async () => {
    const este = ++ordem.pedidos
    const novo = await api.lojaEstado(servidor).catch(() => null)
    if (!novo || este < ordem.aplicado) return
    ordem.aplicado = este
    setEstado(novo)
  }, [api, servidor, ordem])

  useEffect(() => {
    carregarEstado()
  }, [carregarEstado])

  return { estado, carregarEstado }
}
