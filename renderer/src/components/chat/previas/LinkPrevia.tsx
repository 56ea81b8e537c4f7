import { chaveDaPrevia, previasDoTexto } from '../../../lib/chat/previas/previas.ts'
import { PreviaEmbutida } from './PreviaEmbutida.tsx'
import { PreviaVideo } from './PreviaVideo.tsx'
import './LinkPrevia.css'

/** The videos that a message links. Only a click loads anything of their sites but a cover. */
export function LinkPrevia({ texto }: { texto: string }) {
  const previas = previasDoTexto(texto)
  if (!previas.length) return null
  return (
    <div className="previas">
      {previas.map((previa) =>
        previa.tipo === 'video' ? (
          <PreviaVideo key={previa.link} link={previa.link} />
        ) : (
          <PreviaEmbutida key={chaveDaPrevia(previa)} previa={previa} />
        ),
      )}
    </div>
  )
}
