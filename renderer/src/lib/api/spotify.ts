import * as v from 'valibot'
import { campo, cheio, contagem } from '#comum/limpeza.ts'
import { type StatusDaLigacao, statusDaLigacao } from '#comum/tipos/conexoes.ts'
import type { Authed } from './estrada.ts'
import { FalhaDaApi, operarTodas, texto } from './operacoes.ts'

const INDISPONIVEL = 'Spotify indisponível.'
const DEZ_S = 10_000

const tokenDoSpotify = v.object({
  accessToken: cheio,
  /** Seconds. */
  expiresIn: contagem,
})
export type TokenDoSpotify = v.InferOutput<typeof tokenDoSpotify>

/** The connection to Spotify has to be made again. */
export class SpotifyDesligado extends FalhaDaApi {
  readonly precisaReconectar = true
}

const linhas = {
  status: texto<[], StatusDaLigacao>('GET /spotify/status', 'Não consegui verificar a conexão com o Spotify.', {
    fresco: true,
    forma: statusDaLigacao,
    espera: DEZ_S,
  }),
  spotifyLoginUrl: texto<[], string>('POST /spotify/login-url', INDISPONIVEL, {
    semEfeito: true,
    espera: DEZ_S,
    forma: campo('url', cheio),
  }),
  token: texto<[], TokenDoSpotify>('GET /spotify/token', INDISPONIVEL, { forma: tokenDoSpotify }),
  unlink: texto<[], void>('POST /spotify/unlink', 'Não consegui desvincular o Spotify. Tente novamente.', {
    espera: DEZ_S,
    forma: null,
  }),
}

/** Spotify's link, and who wants to know when it changes. */
export function criarSpotify(authed: Authed) {
  const { status, token, unlink, spotifyLoginUrl } = operarTodas(authed, linhas)
  const ouvintes = new Set<(linked: boolean) => void>()
  let ligado: boolean | undefined

  function saber(novo: boolean) {
    if (novo === ligado) return
    ligado = novo
    for (const ouvir of [...ouvintes]) ouvir(novo)
  }

  return {
    spotifyLoginUrl,
    onSpotifyChange(listener: (linked: boolean) => void): () => void {
      ouvintes.add(listener)
      return () => {
        ouvintes.delete(listener)
      }
    },
    async spotifyStatus(): Promise<StatusDaLigacao> {
      const resposta = await status()
      saber(resposta.linked)
      return resposta
    },
    spotifyToken: (): Promise<TokenDoSpotify> =>
      token().catch((falha) => {
        const { status, message } = falha as FalhaDaApi
        throw status === 401 || status === 404 ? new SpotifyDesligado(message, status) : falha
      }),
    async spotifyUnlink(): Promise<void> {
      await unlink()
      saber(false)
    },
  }
}
