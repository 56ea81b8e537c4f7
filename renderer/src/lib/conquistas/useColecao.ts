import { useEffect } from 'react'
import { useEscopo } from '../estado/escopo.ts'
import { useCarga } from '../pagina/useCarga.ts'
import { useMembros } from '../presenca/useMembros.ts'
import { useSelos } from './useSelos.ts'

/** The collection. What is new in it counts as seen once it shows, so that no unlock plays twice. */
export function useColecao() {
  const { api, ler } = useEscopo()
  const carga = useCarga(useSelos((s) => s.abrirColecao))
  const { dado: colecao } = carga

  useEffect(() => {
    if (!colecao) return
    if (colecao.novas?.length) api.conquistasVistas(colecao.novas)
    ler(useMembros).verConquistas()
  }, [colecao, api, ler])

  return carga
}
