import { useMemo, useState } from 'react'
import { useApi } from '../estado/escopo.ts'
import { useCarga } from '../pagina/useCarga.ts'

/** One page of the site's sounds: what is trending, or a search. It asks only while `ativa`. */
export function useBusca(ativa: boolean) {
  const api = useApi()
  /** Made anew to ask the same again. */
  const [pedido, pedir] = useState({ query: '', page: 1 })
  const [texto, digitar] = useState('')
  const carregar = useMemo(
    () => (ativa ? () => api.soundboardSounds(pedido.query, pedido.page) : undefined),
    [api, ativa, pedido],
  )
  const { carregando, dado, falha } = useCarga(carregar)

  return {
    ...pedido,
    sounds: dado?.sounds ?? [],
    hasMore: dado?.hasMore ?? false,
    erro: falha,
    loading: carregando,
    texto,
    digitar,
    buscar: () => pedir({ query: texto.trim(), page: 1 }),
    irPara: (page: number) => pedir({ ...pedido, page }),
    repetir: () => pedir({ ...pedido }),
  }
}

export type Busca = ReturnType<typeof useBusca>
