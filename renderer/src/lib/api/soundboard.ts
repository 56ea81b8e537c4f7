import * as v from 'valibot'
import { somOuNada } from '#comum/soundboard.ts'
import type { SoundboardSound } from '#comum/tipos/som.ts'
import { murelApp } from '../../ponte.ts'
import type { Authed } from './estrada.ts'
import { consulta, operarTodas, rota, texto } from './operacoes.ts'

const FALHA = 'Não consegui carregar os efeitos. Tente novamente.'
const MAIOR_SOM = 4 * 1024 * 1024
const REGRAS = { fresco: true, soJson: true }

/** The sound of a person's entry into a call; null is the usual one, which an answer may also leave out. */
const somDeEntrada = v.object({ sound: v.pipe(v.optional(v.unknown(), null), v.transform(somOuNada)) })
export type SomDeEntrada = v.InferOutput<typeof somDeEntrada>

const linhas = {
  /** `room` is the call's: it tells whose community the sound belongs to. */
  soundboardEntry: texto<[id: string, room?: string], SomDeEntrada>(
    ['GET', (id, room) => consulta(rota`/soundboard/entry/${id}`, { room })],
    FALHA,
    { ...REGRAS, espera: 5000, forma: somDeEntrada },
  ),
  setSoundboardEntry: texto<[id: string, sound: SoundboardSound | null, room?: string], SomDeEntrada>(
    ['PATCH', (id, _, room) => consulta(rota`/soundboard/entry/${id}`, { room })],
    FALHA,
    { corpo: (_, sound) => ({ sound }), ...REGRAS, espera: 15_000, forma: somDeEntrada },
  ),
  soundboardPlay: texto<[sound: SoundboardSound, room: string, sid: string]>('POST /soundboard/play', FALHA, {
    semEfeito: true,
    corpo: (sound, room, sid) => ({ sound, room, sid }),
    ...REGRAS,
    espera: 15_000,
  }),
}

export function criarSoundboard(authed: Authed) {
  return {
    ...operarTodas(authed, linhas),
    soundboardSounds: (query = '', page = 1) => murelApp.myinstantsSearch(query, page),
    async soundboardAudio(sound: SoundboardSound, signal?: AbortSignal): Promise<ArrayBuffer> {
      signal?.throwIfAborted()
      const bytes = await murelApp.myinstantsAudio(sound)
      signal?.throwIfAborted()
      if (!bytes.length || bytes.length > MAIOR_SOM) throw new Error('Esse efeito é grande demais. Escolha outro.')
      return Uint8Array.from(bytes).buffer
    },
  }
}
