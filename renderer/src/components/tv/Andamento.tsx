import { useTv } from '../../lib/tv/useTv.ts'

/** Whether the room plays, with a dot that is lit while it does. */
export function Andamento() {
  const playing = useTv((tv) => tv.state.playing)
  return (
    <span className="tv-andamento" data-tocando={playing || undefined}>
      {playing ? 'tocando' : 'pausado'}
    </span>
  )
}
