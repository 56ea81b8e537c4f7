import { criarEstrada } from './estrada.ts'
import { criarMidia } from './midia.ts'

interface Entrada {
  tokenUrl: string
  /** The signed-in account's id. */
  name: string
}

/** The page's client of the service: built once by the main screen, handed to everything that talks to it. */
export function createApi({ tokenUrl, name }: Entrada) {
  const { authed, setToken } = criarEstrada(tokenUrl)
  return { name, tokenUrl, authed, setToken, ...criarMidia(authed) }
}

export type Api = ReturnType<typeof createApi>
export { socketTicket } from './midia.ts'
export { FalhaDaApi } from './operacoes.ts'
