import * as v from 'valibot'
import { texto as escrito } from '#comum/limpeza.ts'
import { amigos } from './amigos.ts'
import { criarChamadas } from './chamadas.ts'
import { chat } from './chat.ts'
import { createCommunityApi } from './comunidades/index.ts'
import { criarEstrada } from './estrada.ts'
import { createChatSubscriptions, criarAvisosPrivados } from './fluxosJuntos.ts'
import { createGiphyClient } from './giphy.ts'
import { jogos } from './jogos.ts'
import { ligacoes } from './ligacoes.ts'
import { conquistas, loja, notas } from './loja.ts'
import { criarMidia } from './midia.ts'
import { operar, operarTodas, RAPIDA, texto } from './operacoes.ts'
import { criarProprias } from './proprias.ts'
import { criarSoundboard } from './soundboard.ts'
import { criarSpotify } from './spotify.ts'

interface Entrada {
  tokenUrl: string
  /** The signed-in account's id. */
  name: string
}

const configDoGiphy = texto<[], { apiKey?: string | undefined }>(
  'GET /message/gifs/config',
  'Não consegui carregar a busca do GIPHY.',
  { ...RAPIDA, forma: v.object({ apiKey: escrito }) },
)

/** The page's client of the service: built once by the main screen, handed to everything that talks to it. */
export function createApi({ tokenUrl, name }: Entrada) {
  const { authed, setToken, aCaminho } = criarEstrada(tokenUrl)
  const gifs = createGiphyClient(operar(authed, configDoGiphy))
  return {
    searchGifs: gifs.search,
    getGif: gifs.get,
    ...createCommunityApi(authed),
    ...criarSoundboard(authed),
    ...operarTodas(authed, amigos, RAPIDA),
    subscribePrivado: criarAvisosPrivados(authed),
    name,
    tokenUrl,
    setToken,
    aCaminho,
    ...criarChamadas(authed),
    ...operarTodas(authed, chat),
    subscribeChat: createChatSubscriptions(authed),
    ...operarTodas(authed, ligacoes),
    ...criarSpotify(authed),
    ...operarTodas(authed, loja),
    ...operarTodas(authed, conquistas),
    ...operarTodas(authed, notas),
    ...operarTodas(authed, jogos),
    ...criarProprias(authed),
    ...criarMidia(authed),
  }
}

export type Api = ReturnType<typeof createApi>
export { socketTicket } from './midia.ts'
export { FalhaDaApi } from './operacoes.ts'
