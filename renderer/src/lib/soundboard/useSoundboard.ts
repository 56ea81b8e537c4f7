import type { Room } from 'livekit-client'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { SoundboardSound } from '#comum/tipos/som.ts'
import { aCadaSala, naSala, ouvirSala } from '../chamada/sala.ts'
import { definirStore } from '../estado/escopo.ts'
import { juntos } from '../estado/gatilhos.ts'
import { ouvirOMascote } from '../mascote/naChamada.ts'
import { calarMascote } from '../mascote/voz.ts'
import { onConfigChange, useConfig } from '../preferencias/configuracao.ts'
import { type Mixer, useChamada } from '../sala/estado.ts'
import { sfxJoin, sfxSelfJoin } from '../som/tons.ts'
import { createEntrySoundReceiver } from './entrada.ts'
import { createSoundboardPlayer, type SoundboardPlayer, type Tocando, type Tocar } from './player.ts'
import { effectsMuted, type SoundboardPreferences, soundboardPreferences } from './preferencias.ts'
import { createSoundboardReceiver } from './receptor.ts'

/** How long the play buttons rest after a play for everybody. */
const DESCANSO_MS = 1600

const INICIO = {
  prefs: soundboardPreferences(),
  /** Nothing of the soundboard reaches the user: muted, at volume 0 or deafened. */
  quiet: false,
  active: null as Tocando | null,
  busy: false,
  error: '',
}

const conectada = (room: Room | null): room is Room => room?.state === 'connected'

/** The call's sound effects and greetings. The service says what plays; each page plays it by itself, into its own mix. */
export const useSoundboard = definirStore(INICIO, ({ set, get, escopo }) => {
  const { api, ler, observar } = escopo
  let player: SoundboardPlayer | undefined
  /** Moves when the room changes, drops or reconnects: answers from before then change nothing. */
  let generation = 0
  let descanso: ReturnType<typeof setTimeout> | undefined

  const tocarAqui: Tocar = (sound, details) => player?.play(sound, details)

  function bindMixer(mixer: Mixer) {
    player = createSoundboardPlayer({
      ...mixer,
      load: api.soundboardAudio,
      onState: (active) => set({ active }),
      onError: (error) => set({ error }),
    })
    player.configure(get().prefs, ler(useChamada).deafened)
    return () => {
      player?.dispose()
      player = undefined
      set({ active: null })
    }
  }

  function tomDeEntrada(self: boolean) {
    const { mixer } = ler(useChamada)
    const tom = self ? sfxSelfJoin : sfxJoin
    if (mixer && !get().quiet) tom({ ...mixer, volume: get().prefs.volume / 100 })
  }

  /** The pet speaks softly: at half the effects' volume. */
  const volumeDoMascote = () => (get().quiet ? 0 : get().prefs.volume / 200)

  function acompanhar(room: Room) {
    const entradas = createEntrySoundReceiver({
      room,
      load: (id) => api.soundboardEntry(id, room.name),
      play: tocarAqui,
      fallback: tomDeEntrada,
    })
    function pararTudo() {
      generation++
      entradas.reset()
      player?.stop()
      clearTimeout(descanso)
      set({ busy: false })
    }
    entradas.joined(room.localParticipant, true)
    return juntos(
      ouvirSala(room, 'participantConnected', (pessoa) => entradas.joined(pessoa)),
      ouvirSala(room, 'dataReceived', createSoundboardReceiver({ room, play: tocarAqui })),
      ouvirOMascote(escopo, room, volumeDoMascote),
      naSala(room, ['disconnected', 'reconnecting'], pararTudo),
      entradas.stop,
      pararTudo,
      () => set({ error: '' }),
    )
  }

  async function play(sound: SoundboardSound): Promise<void> {
    if (get().busy) return
    const { room } = ler(useChamada)
    if (!conectada(room)) return set({ error: 'Entre na chamada para tocar um efeito.' })
    const esta = generation
    const { sid } = room.localParticipant
    set({ busy: true, error: '' })
    try {
      // What can't be fetched is never sent to the room; the privileged process keeps the bytes for the packet's return.
      await api.soundboardAudio(sound)
      if (esta !== generation) return
      // Resuming the signal connection leaves the room unconnected without moving the generation.
      if (!conectada(room) || room.localParticipant.sid !== sid) return set({ busy: false })
      await api.soundboardPlay(sound, room.name, sid)
      if (esta === generation) descanso = setTimeout(() => set({ busy: false }), DESCANSO_MS)
    } catch (falha) {
      if (esta === generation) set({ error: textoDaFalha(falha), busy: false })
    }
  }

  observar(
    (ler) => ({ ...soundboardPreferences(ler(useConfig).soundboard), deafened: ler(useChamada).deafened }),
    ({ deafened, ...prefs }) => {
      set({ prefs, quiet: deafened || effectsMuted(prefs) })
      player?.configure(prefs, deafened)
      if (get().quiet) calarMascote()
    },
  )
  observar(
    (ler) => ler(useChamada).mixer,
    (mixer) => mixer && bindMixer(mixer),
  )
  aCadaSala(escopo, acompanhar)

  return {
    /** For everybody in the call. */
    play,
    /** For the user alone. */
    preview(sound: SoundboardSound): void {
      const pode = player && conectada(ler(useChamada).room)
      set({ error: pode ? '' : 'Entre na chamada para ouvir a prévia.' })
      if (pode) tocarAqui(sound, { preview: true })
    },
    /** The others go on hearing it. */
    stop: () => player?.stop(),
    configure: (patch: Partial<SoundboardPreferences>) => onConfigChange({ soundboard: { ...get().prefs, ...patch } }),
    clearError: () => set({ error: '' }),
  }
})
