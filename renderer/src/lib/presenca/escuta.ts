import { apis, hospedeiros } from '#comum/enderecos.ts'
import type { Spotify } from '#comum/tipos/pessoa.ts'
import type { Api } from '../api/index.ts'
import { SpotifyDesligado, type TokenDoSpotify } from '../api/spotify.ts'

export type { Spotify }

const FOLGA_DO_TOKEN_MS = 30_000
const ESPERA_MS = 8000
const PAUSA_MOSTRADA_MS = 15_000
const DESCANSO_MS = 30_000

/** The service sets no limit to this request, and presence waits for nobody. */
const demorou = () =>
  new Promise<never>((_, falhou) => setTimeout(() => falhou(new Error('O Spotify não respondeu.')), ESPERA_MS))

/** A token of the Spotify Web API, asked of the service only when the last one is about to end. */
export function criarToken(pedir: () => Promise<TokenDoSpotify>) {
  let guardado: { valor: string; fim: number } | undefined
  return {
    async usar(): Promise<string> {
      if (guardado && guardado.fim - Date.now() > FOLGA_DO_TOKEN_MS) return guardado.valor
      const { accessToken, expiresIn = 3600 } = await Promise.race([pedir(), demorou()])
      guardado = { valor: accessToken, fim: Date.now() + expiresIn * 1000 }
      return accessToken
    },
    esquecer() {
      guardado = undefined
    },
  }
}

interface Item {
  id?: unknown
  type?: string
  name?: string
  artists?: { name: string }[]
  album?: { images?: { url?: string }[] }
  duration_ms?: number
}

/** The smallest picture of the album, when it comes from where such pictures lie. */
function capaDe(album: Item['album']): string | null {
  const url = album?.images?.at(-1)?.url
  if (!url || !URL.canParse(url)) return null
  const { protocol, host, pathname } = new URL(url)
  const boa = protocol === 'https:' && host === hospedeiros.spotifyImagens && /^\/image\/[a-z\d]+$/i.test(pathname)
  return boa ? url : null
}

const positivo = (ms: unknown) => Math.max(0, Number(ms) || 0)

/**
 * Asks whether Spotify is linked before it asks for a token: the service refuses one with a 404, which the browser would
 * log as an error twice a minute, for most accounts.
 */
export async function tokenSeLigado(api: Pick<Api, 'spotifyStatus' | 'spotifyToken'>): Promise<TokenDoSpotify> {
  const { linked } = await api.spotifyStatus()
  if (!linked) throw new SpotifyDesligado('Spotify não vinculado.', 404)
  return api.spotifyToken()
}

/** Reads what the user listens to. Never fails: trouble counts as silence. */
export function criarEscutaSpotify({ api }: { api: { spotifyToken: () => Promise<TokenDoSpotify> } }) {
  let token = criarToken(api.spotifyToken)
  let tocou = false
  let pausadoDesde = 0
  let naoAntesDe = 0
  /** Raised by a reset: whatever began before it comes to nothing. */
  let geracao = 0

  function calar() {
    tocou = false
    pausadoDesde = 0
    return null
  }

  const pedir = async (accessToken: string) =>
    fetch(`${apis.spotify}/v1/me/player/currently-playing?market=from_token`, {
      headers: { authorization: `Bearer ${accessToken}` },
      signal: AbortSignal.timeout(ESPERA_MS),
    })

  async function ler(): Promise<Spotify | null> {
    const minha = geracao
    const meu = token
    let resposta = await pedir(await meu.usar())
    if (resposta.status === 401) {
      meu.esquecer()
      resposta = await pedir(await meu.usar())
      if (resposta.status === 401) meu.esquecer()
    }
    if (minha !== geracao) return null
    if (resposta.status === 204 || resposta.status === 202) return calar()
    if (!resposta.ok) return null
    const lido = await resposta.json().catch(() => ({}))
    return minha === geracao ? interpretar(lido) : null
  }

  function interpretar({ item, is_playing, progress_ms }: { item?: Item; is_playing?: boolean; progress_ms?: number }) {
    if (item?.type !== 'track' || typeof item.id !== 'string') return calar()
    if (is_playing) {
      tocou = true
      pausadoDesde = 0
    } else {
      // A pause is shown for a moment, and only to those who heard the music before it.
      if (!tocou) return null
      pausadoDesde ||= Date.now()
      if (Date.now() - pausadoDesde > PAUSA_MOSTRADA_MS) {
        tocou = false
        return null
      }
    }
    return {
      trackId: item.id,
      name: item.name || 'Faixa',
      artist: (item.artists ?? []).map(({ name }) => name).join(', '),
      cover: capaDe(item.album),
      isPlaying: Boolean(is_playing),
      progressMs: positivo(progress_ms),
      durationMs: positivo(item.duration_ms),
    }
  }

  async function escutar(): Promise<Spotify | null> {
    if (Date.now() < naoAntesDe) return null
    const minha = geracao
    try {
      return await ler()
    } catch (falha) {
      const desligado = (falha as SpotifyDesligado).precisaReconectar
      if (desligado && minha === geracao) naoAntesDe = Date.now() + DESCANSO_MS
      return null
    }
  }

  /** The link to Spotify has changed. */
  function reset(linked: boolean) {
    geracao++
    token = criarToken(api.spotifyToken)
    calar()
    naoAntesDe = linked ? 0 : Date.now() + DESCANSO_MS
  }

  return Object.assign(escutar, { reset })
}

/** A record with its position moved to another moment: music goes on between two readings. */
export function posicaoAgora(faixa: Spotify | null, lidoEm: number, agora = Date.now()): Spotify | null {
  if (!faixa?.isPlaying || !lidoEm) return faixa
  const posicao = Math.round(faixa.progressMs + Math.max(0, agora - lidoEm))
  return { ...faixa, progressMs: faixa.durationMs ? Math.min(posicao, faixa.durationMs) : posicao }
}
