import { apis } from '#comum/enderecos.ts'
import type { Api } from '../api/index.ts'
import type { SpotifyDesligado } from '../api/spotify.ts'
import { criarToken } from './escuta.ts'
import type { Membro } from './membros.ts'

const PASSO_MS = 3000
const DERIVA_MS = 2500
const CARENCIA_MS = 4000
const CONFERIR_MS = 6000
const ANTES_DO_FIM_MS = 1000
const ESPERA_MS = 8000

const SEM_APARELHO = 'Abra o Spotify em algum aparelho e toque uma vez para ele aparecer.'

/** Listening together can't go on, for a reason that the user can do something about. */
class Motivo extends Error {}

interface Player {
  trackId: string | null
  tocando: boolean
  posicao: number
  em: number
}

/** The follower's own Spotify player, by the Web API. */
function criarPlayer(api: Pick<Api, 'spotifyToken'>) {
  const token = criarToken(api.spotifyToken)

  async function pedir(metodo: string, caminho: string, corpo?: object): Promise<Response> {
    const tentar = async () =>
      fetch(`${apis.spotify}/v1/me/player${caminho}`, {
        method: metodo,
        headers: {
          authorization: `Bearer ${await token.usar()}`,
          ...(corpo && { 'content-type': 'application/json' }),
        },
        ...(corpo && { body: JSON.stringify(corpo) }),
        signal: AbortSignal.timeout(ESPERA_MS),
      })
    const resposta = await tentar()
    if (resposta.status !== 401) return resposta
    token.esquecer()
    return tentar()
  }

  async function aparelho(): Promise<string | undefined> {
    const resposta = await pedir('GET', '/devices')
    if (!resposta.ok) return undefined
    const { devices = [] } = (await resposta.json()) as {
      devices?: { id?: string; is_restricted?: boolean; is_active?: boolean; type?: string }[]
    }
    const servem = devices.filter(({ id, is_restricted }) => id && !is_restricted)
    return (servem.find((d) => d.is_active) ?? servem.find((d) => d.type === 'Computer') ?? servem[0])?.id
  }

  return {
    esquecerToken: token.esquecer,
    async tocar(trackId: string, posicao: number): Promise<void> {
      const corpo = { uris: [`spotify:track:${trackId}`], position_ms: posicao }
      let resposta = await pedir('PUT', '/play', corpo)
      if ([404, 403, 502].includes(resposta.status)) {
        const id = await aparelho()
        if (!id && resposta.status === 404) throw new Motivo(SEM_APARELHO)
        if (id) {
          await pedir('PUT', '', { device_ids: [id], play: false }).catch(() => {})
          resposta = await pedir('PUT', `/play?device_id=${encodeURIComponent(id)}`, corpo)
        }
      }
      if (!resposta.ok) throw new Motivo(await motivoDe(resposta))
    },
    pausar: () => pedir('PUT', '/pause').catch(() => {}),
    ajustar: (posicao: number) => pedir('PUT', `/seek?position_ms=${posicao}`).catch(() => {}),
    /** What plays now; null when nothing does, undefined when it can't be told. */
    async ler(): Promise<Player | null | undefined> {
      const resposta = await pedir('GET', '')
      if (resposta.status === 204) return null
      if (!resposta.ok) return undefined
      const { item, is_playing, progress_ms } = await resposta.json()
      return item?.id ? { trackId: item.id, tocando: is_playing, posicao: progress_ms ?? 0, em: Date.now() } : null
    },
  }
}

async function motivoDe(resposta: Response): Promise<string> {
  const { error } = (await resposta.json().catch(() => ({}))) as { error?: { reason?: string; message?: string } }
  const reason = error?.reason?.toUpperCase()
  const message = error?.message?.toLowerCase() ?? ''
  if (resposta.status === 404 || reason === 'NO_ACTIVE_DEVICE' || message.includes('no active device')) {
    return SEM_APARELHO
  }
  if (message.includes('scope')) {
    return 'Reconecte seu Spotify em Configurações → Conexões para autorizar o Ouvir junto.'
  }
  if (resposta.status === 403 && (!reason || reason === 'PREMIUM_REQUIRED' || message.includes('premium'))) {
    return 'Ouvir junto precisa de Spotify Premium.'
  }
  return 'O Spotify recusou o comando. Tente de novo.'
}

interface Opcoes {
  api: Pick<Api, 'spotifyToken' | 'onSpotifyChange'>
  /** The person followed, as the member list has them now. */
  anfitriao: () => Membro | undefined
  /** Following is over: with a reason when the user has to do something. */
  onFim: (erro: string | null) => void
}

/** Keeps the user's player in step with another member's until stopped. The music itself goes on as it is. */
export function seguir({ api, anfitriao, onFim }: Opcoes): () => void {
  const player = criarPlayer(api)
  let comando: Player = { trackId: null, tocando: false, posicao: 0, em: 0 }
  let leitura = { trackId: '', progressMs: -1, vistaEm: 0 }
  let semFaixa = 0
  let conferidoEm = 0
  let andando = false
  let vivo = true

  function acabar(erro: string | null) {
    if (!vivo) return
    parar()
    onFim(erro)
  }

  async function tocar(trackId: string, posicao: number) {
    await player.tocar(trackId, posicao)
    comando = { trackId, tocando: true, posicao, em: Date.now() }
  }

  async function passo() {
    const membro = anfitriao()
    const faixa = membro?.spotify
    if (!faixa?.trackId) {
      semFaixa++
      if (!membro?.online || semFaixa >= 2) acabar(null)
      return
    }
    semFaixa = 0
    const { trackId, progressMs, durationMs, isPlaying } = faixa
    const agora = Date.now()
    if (trackId !== leitura.trackId || progressMs !== leitura.progressMs) {
      leitura = { trackId, progressMs, vistaEm: agora }
    }
    const bruta = isPlaying ? progressMs + agora - leitura.vistaEm : progressMs
    const teto = durationMs > ANTES_DO_FIM_MS ? durationMs - ANTES_DO_FIM_MS : durationMs
    const querida = Math.max(0, Math.round(teto ? Math.min(bruta, teto) : bruta))

    if (!isPlaying) {
      if (comando.trackId !== trackId) await tocar(trackId, querida)
      if (!comando.tocando) return
      await player.pausar()
      comando = { ...comando, tocando: false, em: Date.now() }
      return
    }
    if (comando.trackId !== trackId || !comando.tocando) {
      conferidoEm = agora
      return tocar(trackId, querida)
    }
    const longe = Math.abs(comando.posicao + agora - comando.em - querida) > DERIVA_MS
    if (agora - comando.em > CARENCIA_MS && (longe || agora - conferidoEm > CONFERIR_MS)) {
      conferidoEm = agora
      await conferir(trackId, querida)
    }
  }

  async function conferir(trackId: string, querida: number) {
    const real = await player.ler()
    if (real === undefined) return
    if (real?.trackId !== trackId) return tocar(trackId, querida)
    // Paused by its owner: that is theirs to end.
    if (!real.tocando) return
    if (Math.abs(real.posicao - querida) <= DERIVA_MS) {
      comando = real
      return
    }
    await player.ajustar(querida)
    comando = { ...comando, posicao: querida, em: Date.now() }
  }

  async function andar() {
    if (andando) return
    andando = true
    try {
      await passo()
    } catch (falha) {
      if (falha instanceof Motivo) acabar(falha.message)
      else if ((falha as SpotifyDesligado).precisaReconectar) {
        acabar('Conecte seu Spotify em Configurações → Conexões para ouvir junto.')
      }
    }
    andando = false
  }

  const relogio = setInterval(andar, PASSO_MS)
  const deixarDeOuvir = api.onSpotifyChange((linked) => {
    player.esquecerToken()
    if (!linked) acabar(null)
  })
  function parar() {
    vivo = false
    clearInterval(relogio)
    deixarDeOuvir()
  }
  andar()
  return parar
}
