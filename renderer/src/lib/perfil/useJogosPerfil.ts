import { useEffect, useState } from 'react'
import type { JogosPerfil } from '#comum/tipos/ranques.ts'
import type { Api } from '../api/index.ts'

interface Estado {
  carregando: boolean
  dados: JogosPerfil | null
  erro: string | null
}

/** Somebody's linked games, asked for once. Without a client, as in a preview, nothing is asked. */
export function useJogosPerfil(api: Pick<Api, 'jogosPerfil'> | undefined, name: string): Estado {
  const [estado, setEstado] = useState<Estado>({ carregando: Boolean(api), dados: null, erro: null })
  useEffect(() => {
    if (!api) return
    let vale = true
    api.jogosPerfil(name).then(
      (dados) => vale && setEstado({ carregando: false, dados, erro: null }),
      (erro: Error) => vale && setEstado({ carregando: false, dados: null, erro: erro.message }),
    )
    return () => {
      vale = false
    }
  }, [api, name])
  return estado
}
