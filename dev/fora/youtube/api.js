// The page's side of the player. As on the real site it takes its element's place, speaks to its frame by messages,
// answers from what the frame last told, and has no methods but `destroy` until it is ready.
{
  const ORIGEM = 'https://www.youtube.com'
  const COMANDOS = ['playVideo', 'pauseVideo', 'seekTo', 'loadVideoById', 'cueVideoById']
  const PlayerState = { UNSTARTED: -1, ENDED: 0, PLAYING: 1, PAUSED: 2, BUFFERING: 3, CUED: 5 }

  class Player {
    #quadro = document.createElement('iframe')
    #vida = new AbortController()
    #dito

    constructor(elemento, { videoId, playerVars, events = {} }) {
      Object.assign(this.#quadro, {
        src: `${ORIGEM}/embed/${videoId}?${new URLSearchParams({ ...playerVars, enablejsapi: 1 })}`,
        title: 'YouTube video player',
        width: 640,
        height: 360,
      })
      elemento.replaceWith(this.#quadro)
      const ouvir = ({ source, data: { evento, data, dito } }) => {
        if (source !== this.#quadro.contentWindow) return
        this.#dito = dito
        if (evento === 'onReady') this.#aprontar()
        events[evento]?.({ target: this, data })
      }
      addEventListener('message', ouvir, { signal: this.#vida.signal })
    }

    #aprontar() {
      for (const comando of COMANDOS) {
        this[comando] = (...args) => this.#quadro.contentWindow?.postMessage({ comando, args }, ORIGEM)
      }
      this.getPlayerState = () => this.#dito.estado
      this.getDuration = () => this.#dito.duracao
      this.getCurrentTime = () => {
        const { estado, posicao, desde } = this.#dito
        return posicao + (estado === PlayerState.PLAYING ? (Date.now() - desde) / 1000 : 0)
      }
    }

    destroy() {
      this.#vida.abort()
      this.#quadro.remove()
    }
  }

  setTimeout(() => {
    window.YT = { Player, PlayerState }
    window.onYouTubeIframeAPIReady?.()
  })
}
