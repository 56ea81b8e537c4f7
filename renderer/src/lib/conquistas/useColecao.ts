import { useEffect, useState } from 'react'
import type { Colecao } from '#comum/tipos/conquistas.ts'
import { useEscopo } from '../estado/escopo.ts'
import { useMembros } from '../presenca/useMembros.ts'

/** Loads the collection once. What is new in it counts as seen from then on, so that no unlock plays twice. */
export function useColecao() {
  const { api, ler } = useEscopo()
  const [estado, setEstado] = useState<{ colecao?: Colecao; erro?: string }>({})

  useEffect(() => {
    let aberta = true
    api.conquistas().then(
      (colecao) => {
        if (!aberta) return
        setEstado({ colecao })
        if (colecao.novas?.length) api.conquistasVistas(colecao.novas)
        ler(useMembros).verConquistas()
      },
      (erro: Error) => aberta && setEstado({ erro: erro.message }),
    )
    return () => {
      aberta = false
    }
  }, [api, ler])

  return estado
}
