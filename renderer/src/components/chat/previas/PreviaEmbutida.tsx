import { useState } from 'react'
import { carregarSrc, fonteDe, type PreviaDeSite } from '../../../lib/chat/previas/previas.ts'

/** A cover that a click turns into the site's own player. */
export function PreviaEmbutida({ previa }: { previa: PreviaDeSite }) {
  const { tipo, id, link, vertical } = previa
  const { rotulo, titulo, capa } = fonteDe(previa)
  const [estado, setEstado] = useState<'parado' | 'abrindo' | 'erro'>('parado')
  const [src, setSrc] = useState('')

  function tocar() {
    setEstado('abrindo')
    carregarSrc(previa).then(setSrc, () => setEstado('erro'))
  }

  if (estado === 'erro') {
    return (
      <p className="previas-falha" role="alert">
        Esse vídeo não abre aqui. Abra pelo link.
      </p>
    )
  }
  if (src) {
    return (
      <iframe
        className="previas-player"
        data-vertical={vertical || undefined}
        src={src}
        title={titulo}
        allow="autoplay; encrypted-media; picture-in-picture; fullscreen"
        referrerPolicy="strict-origin-when-cross-origin"
      />
    )
  }
  return (
    <button
      type="button"
      className="previas-capa"
      data-tipo={tipo}
      data-vertical={vertical || undefined}
      aria-label={`Tocar ${rotulo} aqui`}
      title={link}
      disabled={estado === 'abrindo'}
      onClick={tocar}
    >
      {capa && id && <img src={capa(id)} alt="" loading="lazy" referrerPolicy="no-referrer" draggable={false} />}
      <span className="previas-marca">{estado === 'abrindo' ? '…' : '▶'}</span>
      <small>{rotulo}</small>
    </button>
  )
}
