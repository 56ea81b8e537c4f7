// What the tiles have in common.
import type { Track } from 'livekit-client'
import { type MouseEvent, useLayoutEffect, useRef } from 'react'
import { IconMaximize } from '../../icons/index.ts'

/** Where a tile stands. In the cinema view all but one are `fora`: kept, and not shown. */
export type Lugar = 'grade' | 'foco' | 'fita' | 'cinema' | 'fora'

/** What a click on a tile with video does. */
export interface Acao {
  rotulo: string
  clique: (e: MouseEvent) => void
}

interface PropsDoVideo {
  track: Track
  espelhar?: boolean
  /** Shows the whole picture, where otherwise it fills the tile. */
  contain?: boolean
}

/**
 * Always muted: a call's sound comes from the mix. The element lies in a shadow root, out of which its events don't
 * travel: React would look into every `timeupdate` of every tile.
 */
export function Video({ track, espelhar = false, contain = false }: PropsDoVideo) {
  const moldura = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    if (!moldura.current) return
    const video = Object.assign(document.createElement('video'), { part: 'video', disablePictureInPicture: true })
    const sombra = moldura.current.shadowRoot ?? moldura.current.attachShadow({ mode: 'open' })
    // Attaching also makes it play by itself, inline and muted.
    sombra.replaceChildren(track.attach(video))
    return () => void track.detach(video)
  }, [track])
  return (
    <div
      ref={moldura}
      className="ladrilho-video"
      data-espelhar={espelhar || undefined}
      data-contain={contain || undefined}
    />
  )
}

/** The button that covers a tile with video; `de` says whose it is. */
export function Ampliar({ acao: { rotulo, clique }, de }: { acao: Acao; de: string }) {
  return (
    <button
      type="button"
      className="ladrilho-alvo"
      aria-label={`${rotulo}: ${de}`}
      title={rotulo}
      data-cada-clique
      onClick={clique}
    >
      <span className="ladrilho-chip">
        <IconMaximize size={13} />
        {rotulo}
      </span>
    </button>
  )
}
