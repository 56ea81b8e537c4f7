import { limpar } from '../../../../comum/tipos/limpeza.ts'
import { type JogosVinculados, jogosVinculados } from '../../../../comum/tipos/ranques.ts'
import type { PerfilValorant, StatusValorant } from '../../../../comum/tipos/valorant.ts'
import { calada, FalhaDaApi, fixo, macia, type Resposta, rota, texto } from './operacoes.ts'

const DEZ_S = 10_000
const EPIC = 'https://www.epicgames.com/'

/** Where to send the browser, as a sign-in's answer names it. */
const url = ({ url }: Resposta) => url as string
const faixas = ({ tracks }: Resposta) => (tracks as Resposta[] | undefined) ?? []

export interface EstadoDaLigacao extends Resposta {
  enabled: boolean
  linked: boolean
}

/** The user's accounts elsewhere: the service links them, the app only shows and asks. */
export const ligacoes = {
  youtubeStatus: macia<[], EstadoDaLigacao>('GET /youtube/status', {
    enabled: false,
    linked: false,
    buscaPorNome: false,
  }),
  youtubeLoginUrl: texto<[], string>('POST /youtube/login-url', 'Login do YouTube indisponível.', { ler: url }),
  youtubeUnlink: calada<[]>('POST /youtube/unlink'),
  youtubePlaylists: texto<[], Resposta[]>('GET /youtube/playlists', 'Não consegui ler suas playlists.', {
    ler: ({ playlists }) => (playlists as Resposta[] | undefined) ?? [],
  }),
  youtubePlaylist: texto<[id: string], Resposta[]>(
    ['GET', (id) => `/youtube/playlist?id=${encodeURIComponent(id)}`],
    'Não consegui abrir a playlist.',
    { ler: faixas },
  ),
  youtubeNovidades: texto<[], Resposta[]>('GET /youtube/novidades', 'Não consegui buscar novidades.', { ler: faixas }),

  /** A link or a name: the service finds out which. */
  buscarMusica: texto<[termo: string, options?: { signal?: AbortSignal }], Resposta[]>(
    ['GET', (termo) => `/youtube/search?q=${encodeURIComponent(termo)}`],
    'A busca não respondeu.',
    { ler: faixas, sinal: (_, options) => options?.signal },
  ),

  twitchStatus: macia<[], EstadoDaLigacao>('GET /twitch/status', { enabled: false, linked: false }),
  twitchLoginUrl: texto<[], string>('POST /twitch/login-url', 'Login da Twitch indisponível.', { ler: url }),
  twitchUnlink: fixo<[], void>('POST /twitch/unlink', 'Não consegui desvincular a Twitch.', { ler: null }),

  steamLoginUrl: texto<[], string>('POST /steam/login-url', 'Steam indisponível.', { ler: url }),
  resolveSteam: texto<[input: string], string>('POST /steam/resolve', 'Não consegui achar esse perfil.', {
    corpo: (input) => ({ input }),
    ler: ({ steamId }) => steamId as string,
  }),
  gcStatus: texto<[]>('GET /gc/status', 'Não consegui ver a sua conta da Gamers Club.', { fresco: true }),
  gcVincular: texto<[perfil: string]>('POST /gc/vincular', 'Não consegui vincular a conta da GC.', {
    corpo: (perfil) => ({ perfil }),
  }),
  gcDesvincular: fixo<[], void>('POST /gc/desvincular', 'Não consegui desvincular a conta da GC.', { ler: null }),
  faceitStatus: texto<[]>('GET /faceit/status', 'Não consegui ver a sua conta da FACEIT.', { fresco: true }),
  faceitVincular: texto<[]>('POST /faceit/vincular', 'Não consegui vincular a conta da FACEIT.'),
  faceitDesvincular: fixo<[], void>('POST /faceit/desvincular', 'Não consegui desvincular a conta da FACEIT.', {
    ler: null,
  }),

  riotStatus: macia<[], { enabled: boolean; riotId: string | null }>('GET /riot/status', {
    enabled: false,
    riotId: null,
  }),
  riotVincular: texto<[riotId: string]>('POST /riot/vincular', 'Não consegui vincular a conta.', {
    corpo: (riotId) => ({ riotId }),
  }),
  riotDesvincular: calada<[]>('POST /riot/desvincular'),
  valorantStatus: macia<[], EstadoDaLigacao>(
    'GET /riot/valorant/status',
    { enabled: true, linked: false },
    { fresco: true, espera: DEZ_S },
  ),
  valorantVincular: texto<[riotId: string, extra?: Resposta]>(
    'POST /riot/valorant/vincular',
    'Não consegui vincular o VALORANT.',
    { corpo: (riotId, extra) => ({ riotId, ...extra }), espera: 15_000 },
  ),
  valorantSincronizar: texto<[perfil?: PerfilValorant], StatusValorant>(
    'POST /riot/valorant/sincronizar',
    'Não consegui sincronizar os dados de VALORANT.',
    { corpo: (perfil) => ({ perfil }), espera: 15_000 },
  ),
  valorantLoginUrl: texto<[], string>('POST /riot/valorant/login-url', 'O login da Riot está indisponível agora.', {
    espera: DEZ_S,
    ler: url,
  }),
  valorantDesvincular: texto<[], void>(
    'POST /riot/valorant/desvincular',
    'Não consegui desvincular o VALORANT. Tente novamente.',
    { espera: DEZ_S, ler: null },
  ),

  jogosStatus: macia<[], { pubg: boolean; fortniteStats: boolean }>(
    'GET /jogos/status',
    { pubg: false, fortniteStats: false },
    { espera: 8000 },
  ),
  jogosMinhas: fixo<[], JogosVinculados>('GET /jogos/minhas', 'Não consegui ver as suas contas de jogo.', {
    fresco: true,
    espera: DEZ_S,
    ler: (resposta) => limpar(jogosVinculados, resposta) ?? {},
  }),
  vincularJogo: texto<[jogo: 'pubg', nome: string]>(
    ['POST', (jogo) => rota`/jogos/${jogo}/vincular`],
    'Não consegui vincular agora.',
    { corpo: (_, nome) => ({ nome }), espera: 30_000 },
  ),
  conferirPubg: texto<[]>('POST /jogos/pubg/conferir', 'Não consegui conferir agora.', { espera: 60_000 }),
  inicioEpic: texto<[], string>('POST /jogos/fortnite/epic/inicio', 'Não consegui abrir o login da Epic.', {
    espera: DEZ_S,
    // No other site is ever opened for this sign-in.
    ler: ({ url, error }) => {
      if (typeof url === 'string' && url.startsWith(EPIC)) return url
      throw new FalhaDaApi((error as string) || 'Não consegui abrir o login da Epic.')
    },
  }),
  desvincularJogo: fixo<[jogo: 'pubg' | 'fortnite'], void>(
    ['POST', (jogo) => rota`/jogos/${jogo}/desvincular`],
    'Não consegui desvincular. Tente de novo.',
    { espera: DEZ_S, ler: null },
  ),
}
