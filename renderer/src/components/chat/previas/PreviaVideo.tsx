import { useState } from 'react'
import { nomeVisivel } from '../../../lib/chat/mensagem.ts'
import { nomeDoArquivo } from '../../../lib/chat/previas/links.ts'

/** A link to a video file, which the page's own player plays at a click. */
export function PreviaVideo({ link }: { link: string }) {
  const [estado, setEstado] = useState<'parado' | 'tocando' | 'erro'>('parado')
  const [vertical, setVertical] = useState(false)

  if (estado === 'erro') {
    return (
      <p className="previas-falha" role="alert">
        Esse vídeo não toca aqui. Abra pelo link.
      </p>
    )
  }
  if (estado === 'tocando') {
    return (
      // biome-ignore lint/a11y/useMediaCaption: somebody else's file, which brings none
      <video
        className="previas-video"
        data-vertical={vertical || undefined}
        src={link}
        controls
        autoPlay
        playsInline
        onLoadedMetadata={({ currentTarget: video }) => setVertical(video.videoHeight > video.videoWidth)}
        onError={() => setEstado('erro')}
      />
    )
  }
  const url = new URL(link)
  return (
    <button type="button" className="previas-arquivo" title={link} onClick={() => setEstado('tocando')}>
      <span className="previas-marca">▶</span> <b>Tocar vídeo aqui</b>
      <small>{`${url.host} · ${nomeVisivel(nomeDoArquivo(url))}`}</small>
    </button>
  )
}
