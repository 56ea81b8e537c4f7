import * as v from 'valibot'
import { autorizacoes } from '#comum/enderecos.ts'
import { campo, cheio, listaOuVazia, sim } from '#comum/limpeza.ts'
import {
  type ContaFaceit,
  type ContaGc,
  type ContaRiot,
  contaFaceit,
  contaGc,
  contaRiot,
  type ProvaDoPubg,
  provaDoPubg,
  type StatusDaLigacao,
  type StatusValorant,
  statusDaLigacao,
  statusValorant,
} from '#comum/tipos/conexoes.ts'
import { type JogosVinculados, jogosVinculados } from '#comum/tipos/ranques.ts'
import type { PerfilValorant } from '#comum/tipos/valorant.ts'
import { fixo, macia, type Resposta, rota, texto } from './operacoes.ts'

const DEZ_S = 10_000
const EPIC = `${autorizacoes.epic.origem}/`

/** Where to send the browser, as a sign-in's answer names it. */
const url = campo('url', cheio)
const registros = listaOuVazia(v.record(v.string(), v.unknown()))
const faixas = campo('tracks', registros)

const SEM_CANAL = { enabled: false, linked: false }
const doCanal = { espera: DEZ_S, forma: statusDaLigacao }

/** The user's accounts elsewhere: the service links them, the app only shows and asks. */
export const conexoes = {
  youtubeStatus: macia<[], StatusDaLigacao>('GET /youtube/status', SEM_CANAL, doCanal),
  youtubeLoginUrl: texto<[], string>('POST /youtube/login-url', 'Login do YouTube indisponível.', {
    semEfeito: true,
    forma: url,
  }),
  youtubeUnlink: fixo<[], void>('POST /youtube/unlink', 'Não consegui desvincular o YouTube.', { forma: null }),
  youtubePlaylists: texto<[], Resposta[]>('GET /youtube/playlists', 'Não consegui ler suas playlists.', {
    forma: campo('playlists', registros),
  }),
  youtubePlaylist: texto<[id: string], Resposta[]>(
    ['GET', (id) => `/youtube/playlist?id=${encodeURIComponent(id)}`],
    'Não consegui abrir a playlist.',
    { forma: faixas },
  ),
  youtubeNovidades: texto<[], Resposta[]>('GET /youtube/novidades', 'Não consegui buscar novidades.', {
    forma: faixas,
  }),

  /** A link or a name: the service finds out which. */
  buscarMusica: texto<[termo: string, options?: { signal?: AbortSignal }], Resposta[]>(
    ['GET', (termo) => `/youtube/search?q=${encodeURIComponent(termo)}`],
    'A busca não respondeu.',
    { forma: faixas, sinal: (_, options) => options?.signal },
  ),

  twitchStatus: macia<[], StatusDaLigacao>('GET /twitch/status', SEM_CANAL, doCanal),
  twitchLoginUrl: texto<[], string>('POST /twitch/login-url', 'Login da Twitch indisponível.', {
    semEfeito: true,
    forma: url,
  }),
  twitchUnlink: fixo<[], void>('POST /twitch/unlink', 'Não consegui desvincular a Twitch.', { forma: null }),

  steamLoginUrl: texto<[], string>('POST /steam/login-url', 'Steam indisponível.', { semEfeito: true, forma: url }),
  resolveSteam: texto<[input: string], string>('POST /steam/resolve', 'Não consegui achar esse perfil.', {
    semEfeito: true,
    corpo: (input) => ({ input }),
    forma: campo('steamId', cheio),
  }),
  gcStatus: texto<[], ContaGc>('GET /gc/status', 'Não consegui ver a sua conta da Gamers Club.', {
    fresco: true,
    forma: contaGc,
  }),
  gcVincular: texto<[perfil: string], ContaGc>('POST /gc/vincular', 'Não consegui vincular a conta da GC.', {
    corpo: (perfil) => ({ perfil }),
    forma: contaGc,
  }),
  gcDesvincular: fixo<[], void>('POST /gc/desvincular', 'Não consegui desvincular a conta da GC.', { forma: null }),
  faceitStatus: texto<[], ContaFaceit>('GET /faceit/status', 'Não consegui ver a sua conta da FACEIT.', {
    fresco: true,
    forma: contaFaceit,
  }),
  faceitVincular: texto<[], ContaFaceit>('POST /faceit/vincular', 'Não consegui vincular a conta da FACEIT.', {
    forma: contaFaceit,
  }),
  faceitDesvincular: fixo<[], void>('POST /faceit/desvincular', 'Não consegui desvincular a conta da FACEIT.', {
    forma: null,
  }),

  riotStatus: macia<[], ContaRiot>('GET /riot/status', { enabled: false, riotId: null }, { forma: contaRiot }),
  riotVincular: texto<[riotId: string], ContaRiot>('POST /riot/vincular', 'Não consegui vincular a conta.', {
    corpo: (riotId) => ({ riotId }),
    forma: contaRiot,
  }),
  riotDesvincular: fixo<[], void>('POST /riot/desvincular', 'Não consegui desvincular a conta.', { forma: null }),
  valorantStatus: macia<[], StatusValorant>(
    'GET /riot/valorant/status',
    { enabled: true, linked: false, riotId: null, valorant: null, sugeridoRiotId: null },
    { fresco: true, espera: DEZ_S, forma: statusValorant },
  ),
  valorantVincular: texto<[riotId: string, extra?: { perfil: PerfilValorant }], StatusValorant>(
    'POST /riot/valorant/vincular',
    'Não consegui vincular o VALORANT.',
    { corpo: (riotId, extra) => ({ riotId, ...extra }), espera: 15_000, forma: statusValorant },
  ),
  valorantSincronizar: texto<[perfil?: PerfilValorant], StatusValorant>(
    'POST /riot/valorant/sincronizar',
    'Não consegui sincronizar os dados de VALORANT.',
    { corpo: (perfil) => ({ perfil }), espera: 15_000, forma: statusValorant },
  ),
  valorantLoginUrl: texto<[], string>('POST /riot/valorant/login-url', 'O login da Riot está indisponível agora.', {
    semEfeito: true,
    espera: DEZ_S,
    forma: url,
  }),
  valorantDesvincular: texto<[], void>(
    'POST /riot/valorant/desvincular',
    'Não consegui desvincular o VALORANT. Tente novamente.',
    { espera: DEZ_S, forma: null },
  ),

  jogosStatus: macia<[], { pubg: boolean; fortniteStats: boolean }>(
    'GET /jogos/status',
    { pubg: false, fortniteStats: false },
    { espera: 8000, forma: v.object({ pubg: sim, fortniteStats: sim }) },
  ),
  jogosMinhas: fixo<[], JogosVinculados>('GET /jogos/minhas', 'Não consegui ver as suas contas de jogo.', {
    fresco: true,
    espera: DEZ_S,
    forma: jogosVinculados,
  }),
  vincularJogo: texto<[jogo: 'pubg', nome: string], ProvaDoPubg>(
    ['POST', (jogo) => rota`/jogos/${jogo}/vincular`],
    'Não consegui vincular agora.',
    { corpo: (_, nome) => ({ nome }), espera: 30_000, forma: provaDoPubg },
  ),
  conferirPubg: texto<[], ProvaDoPubg>('POST /jogos/pubg/conferir', 'Não consegui conferir agora.', {
    semEfeito: true,
    espera: 60_000,
    forma: provaDoPubg,
  }),
  inicioEpic: texto<[], string>('POST /jogos/fortnite/epic/inicio', 'Não consegui abrir o login da Epic.', {
    semEfeito: true,
    espera: DEZ_S,
    // No other site is ever opened for this sign-in.
    forma: campo('url', v.pipe(v.string(), v.startsWith(EPIC))),
  }),
  desvincularJogo: fixo<[jogo: 'pubg' | 'fortnite'], void>(
    ['POST', (jogo) => rota`/jogos/${jogo}/desvincular`],
    'Não consegui desvincular. Tente de novo.',
    { espera: DEZ_S, forma: null },
  ),
}
