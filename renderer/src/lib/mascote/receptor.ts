import type { Room } from 'livekit-client'
import * as v from 'valibot'
import { cheio, talvez, texto } from '#comum/limpeza.ts'
import { type IdDeVoz, MAIOR_FALA, MASCOTE_VOZ_TOPIC, vozOuPadrao } from '#comum/mascote/vozes.ts'
import { pacotesDoServico, type Receptor } from '../chamada/pacotes.ts'

const curto = v.pipe(v.string(), v.maxLength(100))
const fala = v.object({
  t: v.literal('mascote:fala'),
  room: v.string(),
  id: curto,
  texto: v.pipe(cheio, v.maxLength(MAIOR_FALA)),
  voz: texto,
  audio: talvez(v.pipe(v.string(), v.regex(/^[0-9a-f]{32}$/))),
  servidor: talvez(curto),
})

const FALAS = { topico: MASCOTE_VOZ_TOPIC, forma: fala, lembrados: 64 }

/** A clip of the utterance, which the service holds. */
export interface Gravada {
  servidor: string
  audio: string
}

interface Opcoes {
  room: Pick<Room, 'name' | 'state'>
  falar: (texto: string, voz: IdDeVoz, gravada: Gravada | null) => unknown
}

/** Hears a room's data packets and hands on what the service has the pet say. */
export const createMascoteVozReceiver = ({ room, falar }: Opcoes): Receptor =>
  pacotesDoServico(room, FALAS, ({ texto, voz, audio, servidor }) =>
    falar(texto, vozOuPadrao(voz), audio && servidor !== undefined ? { servidor, audio } : null),
  )
