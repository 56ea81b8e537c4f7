import { useMemo } from 'react'
import type { Api } from '../api/index.ts'
import { useCarga } from '../pagina/useCarga.ts'

/** Somebody's linked games, asked for once. Without a client, as in a preview, nothing is asked. */
export const useJogosPerfil = (api: Pick<Api, 'jogosPerfil'> | undefined, name: string) =>
  useCarga(useMemo(() => api && (() => api.jogosPerfil(name)), [api, name]))
