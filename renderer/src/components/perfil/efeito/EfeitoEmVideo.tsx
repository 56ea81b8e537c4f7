import { useEffect, useRef, useState } from 'react'
import type { Video } from '../../../lib/fx/ficha.ts'
import { useOrcamento } from '../../../lib/fx/orcamento.ts'
import './EfeitoEmVideo.css'

/** A film that is paused before it has begun shows this second, which tells more than its first. */
const QUADRO_PARADO_S = 2
const COMECO_S = 0.1

/** Kept for the page's life: they are few and small. */
const copias = new Map<string, Promise<string>>()

/** The page server answers no byte ranges, so a film can seek only in a copy. Without one it still plays. */
function useCopiaDoFilme(original: string): string | undefined {
  const [src, setSrc] = useState<string>()
  useEffect(() => {
    const copia =
      copias.get(original) ??
      fetch(original)
        .then(async (resposta) => URL.createObjectURL(await resposta.blob()))
        .catch(() => original)
    copias.set(original, copia)
    copia.then(setSrc)
  }, [original])
  return src
}

function Filme({ original, className, parado }: { original: string; className: string; parado: boolean }) {
  const src = useCopiaDoFilme(original)
  const filme = useRef<HTMLVideoElement>(null)
  useEffect(() => {
    const video = filme.current
    if (!video || !src) return
    // One that may not play stays still.
    if (!parado) return void video.play().catch(() => {})
    video.pause()
    if (video.currentTime < COMECO_S) video.currentTime = QUADRO_PARADO_S
  }, [parado, src])
  return <video ref={filme} className={className} src={src} muted loop playsInline disablePictureInPicture />
}

/** An effect made of films, behind and in front of the card's content. */
export function EfeitoEmVideo({ id, video, pausado }: { id: string; video: Video; pausado: boolean }) {
  const reduzido = useOrcamento((o) => o.reduzido)
  const naFrente = useOrcamento((o) => o.naFrente)
  const camada = (nome: keyof Video) =>
    reduzido ? (
      <img className={nome} src={video.parado} alt="" />
    ) : (
      <Filme className={nome} original={video[nome]} parado={pausado || !naFrente} />
    )

  return (
    <div className="efeito-camadas-raiz" data-efeito={id} aria-hidden="true">
      <div className="efeito-camadas atras">{camada('fundo')}</div>
      <div className="efeito-camadas frente">
        {camada('topo')}
        {camada('moldura')}
        {!reduzido && camada('brilhos')}
      </div>
    </div>
  )
}
