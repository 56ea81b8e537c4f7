import { TOLERANCIA, type WatchState } from '#comum/tipos/tv.ts'
import { repetir } from '../estado/gatilhos.ts'
import type { WatchClient } from './watchClient.ts'
import { carregarApiYouTube, textoDoErro } from './youtube.ts'

/** For this long after a state was applied, what the player does is taken as its echo. */
const GUARDA_MS = 400
const TIQUE_MS = 5000
const ALARME_MS = 10_000
const PARAMETROS: YT.PlayerVars = { autoplay: 0, controls: 1, modestbranding: 1, rel: 0 }

export interface SituacaoDoPlayer {
  pronto: boolean
  /** It wasn't ready in time. */
  travado: boolean
  erro: string
}

export const SEM_PLAYER: SituacaoDoPlayer = { pronto: false, travado: false, erro: '' }

interface Opcoes {
  /** An empty element, for the player's frame. */
  lugar: HTMLElement
  sala: Pick<WatchClient, 'play' | 'pause' | 'tick' | 'ready'>
  aoMudar: (situacao: SituacaoDoPlayer) => void
}

const tempoDe = (player: YT.Player) => player.getCurrentTime() || 0

/** Answers whether the player had to be moved. */
function alcancar(player: YT.Player, { position = tempoDe(player), playing }: WatchState): boolean {
  const { PLAYING, BUFFERING, ENDED } = YT.PlayerState
  const agora = player.getPlayerState()
  const duracao = player.getDuration()
  // Told to play, a video that has ended would start over.
  if (agora === ENDED && position >= duracao - TOLERANCIA) return false
  const longe = Math.abs(tempoDe(player) - position) > TOLERANCIA
  // A duration that isn't known yet reads 0.
  const acabou = duracao > 0 && position >= duracao
  if (longe) player.seekTo(position, true)
  if (playing && agora !== PLAYING && !acabou) player.playVideo()
  // A seek starts a video that wasn't paused, and one that buffers is about to play.
  if (!playing && (longe || agora === PLAYING || agora === BUFFERING)) player.pauseVideo()
  return longe
}

export type Player = ReturnType<typeof criarPlayer>

/** Keeps one embedded player in step with the room, and tells the room what the user does to it. */
export function criarPlayer({ lugar, sala, aoMudar }: Opcoes) {
  let situacao = SEM_PLAYER
  let player: YT.Player | undefined
  let ultimo: WatchState = {}
  /** The video that the player was last given. */
  let carregado: string | undefined
  let ecoAte = 0
  /** Whose word is missing before the player's time is the room's again. Told meanwhile, it would drag the room back. */
  let esperando: 'sala' | 'player' | undefined
  let alarme: ReturnType<typeof setTimeout> | undefined
  let vivo = true

  function mudar(mudanca: Partial<SituacaoDoPlayer>) {
    situacao = { ...situacao, ...mudanca }
    aoMudar(situacao)
  }

  function aplicar() {
    const { videoId, position = 0, playing } = ultimo
    // Until it is ready the player has no methods.
    if (!player || !situacao.pronto || !videoId) return
    ecoAte = performance.now() + GUARDA_MS
    if (videoId === carregado) {
      if (alcancar(player, ultimo)) esperando = 'player'
      return
    }
    carregado = videoId
    esperando = 'player'
    if (playing) player.loadVideoById(videoId, position)
    else player.cueVideoById(videoId, position)
  }

  const events: YT.Events = {
    onReady() {
      clearTimeout(alarme)
      mudar({ pronto: true, travado: false })
      aplicar()
      sala.ready(true)
    },
    onError({ data }) {
      if (carregado !== ultimo.videoId) return
      clearTimeout(alarme)
      mudar({ erro: textoDoErro(data) })
    },
    onStateChange({ target, data }) {
      if (data === YT.PlayerState.PLAYING && esperando === 'player') esperando = undefined
      if (!situacao.pronto || performance.now() < ecoAte) return
      if (data === YT.PlayerState.PLAYING) sala.play(tempoDe(target))
      if (data === YT.PlayerState.PAUSED) sala.pause(tempoDe(target))
    },
  }

  async function abrir() {
    clearTimeout(alarme)
    alarme = setTimeout(() => mudar({ travado: true }), ALARME_MS)
    const { Player } = await carregarApiYouTube()
    if (!vivo || player) return
    carregado = ultimo.videoId
    // The API replaces the element that it is given, so that one is never React's.
    const elemento = lugar.appendChild(document.createElement('div'))
    player = new Player(elemento, { videoId: carregado, playerVars: PARAMETROS, events })
  }

  // A player that refused its video stands at zero, and as the host's it would drag the room there.
  const pararTiques = repetir(() => {
    if (player && situacao.pronto && !situacao.erro && !esperando) sala.tick(tempoDe(player))
  }, TIQUE_MS)

  return {
    /** The user gave the room another video: its next state tells of it. */
    trocar(): void {
      esperando = 'sala'
    },
    seguir(state: WatchState): void {
      if (state.mode !== 'youtube' || !state.videoId) return
      const outroVideo = state.videoId !== ultimo.videoId
      ultimo = state
      if (esperando === 'sala') esperando = undefined
      if (outroVideo) mudar({ travado: false, erro: '' })
      if (outroVideo && !situacao.pronto) abrir()
      aplicar()
    },
    destruir(): void {
      vivo = false
      clearTimeout(alarme)
      pararTiques()
      player?.destroy()
    },
  }
}
