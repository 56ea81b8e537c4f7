import { useEffect, useId, useRef } from 'react'
import { Botao } from '../../base/controles/Botao.tsx'
import { Modal } from '../../base/dialogos/Modal.tsx'
import { IconEye } from '../../icons/index.ts'
import './SharePreview.css'

interface Props {
  stream: MediaStream
  onCancel: () => void
  onGoLive: () => void
}

const tocar = (video: HTMLVideoElement) => void video.play().catch(() => {})

/** What the call would get, before anybody does. */
export function SharePreview({ stream, onCancel, onGoLive }: Props) {
  const id = useId()
  const imagem = useRef<HTMLVideoElement>(null)

  useEffect(() => {
    const video = imagem.current
    if (!video) return
    video.srcObject = stream
    tocar(video)
    return () => {
      video.pause()
      video.srcObject = null
    }
  }, [stream])

  return (
    <Modal papel="dialog" titulo={id} texto={`${id}-dica`} ocupado={false} onFechar={onCancel} largura={860}>
      <span id={id} hidden>
        Prévia do compartilhamento
      </span>
      <div className="previa-tela">
        <h2>
          <IconEye size={20} />
          Prévia — só você está vendo isso
        </h2>
        <video ref={imagem} muted playsInline autoPlay onLoadedMetadata={(e) => tocar(e.currentTarget)} />
        <footer>
          <p id={`${id}-dica`}>Confira se é a tela certa antes de compartilhar com a call.</p>
          <Botao onClick={onCancel}>Cancelar</Botao>
          <Botao estilo="cheio" onClick={onGoLive}>
            Ir ao vivo
          </Botao>
        </footer>
      </div>
    </Modal>
  )
}
