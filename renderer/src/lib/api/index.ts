import * as v from 'valibot'
import { texto as escrito } from '#comum/limpeza.ts'
import { amigos } from './amigos.ts'
import { criarChamadas } from './chamadas.ts'
import { chat } from './chat.ts'
import { createCommunityApi } from './comunidades/index.ts'
import { conexoes } from './conexoes.ts'
import { conquistas } from './conquistas.ts'
import { criarEstrada } from './estrada.ts'
import { createChatSubscriptions, criarAvisosPrivados } from './fluxosJuntos.ts'
import { createGiphyClient } from './giphy.ts'
import { jogos } from './jogos.ts'
import { loja } from './loja.ts'
import { criarMidia } from './midia.ts'
import { novidades } from './novidades.ts'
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
    ...operarTodas(authed, conexoes),
    ...criarSpotify(authed),
    ...operarTodas(authed, loja),
    ...operarTodas(authed, conquistas),
    ...operarTodas(authed, novidades),
    ...operarTodas(authed, jogos),
    ...criarProprias(authed),
    ...criarMidia(authed),
  }
}

export type Api = ReturnType<typeof createApi>
export { socketTicket } from './midia.ts'
export { FalhaDaApi } from './operacoes.ts'
