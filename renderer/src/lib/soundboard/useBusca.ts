import { useEffect, useState } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { SoundboardSound } from '#comum/tipos/som.ts'
import { useApi } from '../estado/escopo.ts'

interface Pedido {
  query: string
  page: number
}

interface Resposta {
  /** The very request that it answers: asking the same again makes another. */
  pedido?: Pedido
  sounds: readonly SoundboardSound[]
  hasMore: boolean
  erro: string
}

const NADA: Resposta = { sounds: [], hasMore: false, erro: '' }

/** One page of the site's sounds: what is trending, or a search. It asks only while `ativa`. */
export function useBusca(ativa: boolean) {
  const api = useApi()
  const [pedido, pedir] = useState<Pedido>({ query: '', page: 1 })
  const [texto, digitar] = useState('')
  const [resposta, setResposta] = useState(NADA)

  useEffect(() => {
    if (!ativa) return
    let atual = true
    api.soundboardSounds(pedido.query, pedido.page).then(
      ({ sounds, hasMore }) => atual && setResposta({ pedido, sounds, hasMore, erro: '' }),
      (falha) => atual && setResposta({ ...NADA, pedido, erro: textoDaFalha(falha) }),
    )
    return () => {
      atual = false
      setResposta(NADA)
    }
  }, [api, ativa, pedido])

  const { sounds, hasMore, erro } = resposta
  return {
    ...pedido,
    sounds,
    hasMore,
    erro,
    loading: ativa && resposta.pedido !== pedido,
    texto,
    digitar,
    buscar: () => pedir({ query: texto.trim(), page: 1 }),
    irPara: (page: number) => pedir({ ...pedido, page }),
    repetir: () => pedir({ ...pedido }),
  }
}

export type Busca = ReturnType<typeof useBusca>
