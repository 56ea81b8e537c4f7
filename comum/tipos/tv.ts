// What passes on the socket of a watch-together room. Positions are in seconds.
import * as v from 'valibot'
import { cru, finito, marca, talvez, texto, textoAte } from '../limpeza.ts'

/** The largest gap between a player and its room that is left alone, in seconds. */
export const TOLERANCIA = 1.5

/** The room that shows what people play in their own browsers, and has no player. */
export const CINEMA = 'cinema'

const videoId = v.pipe(v.string(), v.regex(/^[\w-]{11}$/))
const position = v.pipe(finito, v.minValue(0))

export const watchCommand = v.variant('t', [
  v.strictObject({ t: v.literal('load'), mode: v.literal('youtube'), videoId }),
  v.strictObject({ t: v.picklist(['play', 'pause', 'tick']), position }),
  v.strictObject({ t: v.literal('ready'), ready: v.boolean() }),
])
export type WatchCommand = v.InferOutput<typeof watchCommand>

export const watchState = v.object({
  /** The player follows only "youtube". */
  mode: texto,
  videoId: talvez(videoId),
  position: talvez(position),
  playing: marca,
  /** The account id of who controls the playback. */
  host: texto,
  title: textoAte(200),
  /** In the cinema: the streaming service, and the link that opens the same title there. */
  service: texto,
  url: talvez(v.pipe(cru, v.regex(/^https?:\/\//i), v.url())),
})
export type WatchState = v.InferOutput<typeof watchState>
