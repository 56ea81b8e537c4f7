// The one place of the session that needs the media client's code. It is loaded by the first join.
import {
  DisconnectReason,
  LocalAudioTrack,
  Room,
  type RoomOptions,
  setLogLevel,
  Track,
  type TrackPublishOptions,
} from 'livekit-client'

// It would tell every step and dump its statistics twice a minute, and the console keeps whatever it is shown.
setLogLevel('warn')

export const voiceRoomOptions: RoomOptions = {
  adaptiveStream: false,
  // Screens are watched on demand: pausing one that nobody watches yet would restart its encoder mid-game.
  dynacast: false,
  singlePeerConnection: false,
  publishDefaults: { red: true, backupCodec: false },
}

export const criarSala = (): Room => new Room(voiceRoomOptions)

/** A moderator, or the same account on another device, took the user's place. */
export const foiTirado = (motivo?: DisconnectReason): boolean =>
  motivo === DisconnectReason.PARTICIPANT_REMOVED || motivo === DisconnectReason.DUPLICATE_IDENTITY

export const foiExcluida = (motivo?: DisconnectReason): boolean => motivo === DisconnectReason.ROOM_DELETED

export class FaixaDeVoz extends LocalAudioTrack {
  readonly #aoMandarem: (mudo: boolean) => void

  /** Marked as ours, or the client would open the raw device in its place on an unmute or a reconnection. */
  constructor(tratada: MediaStreamTrack, aoMandarem: (mudo: boolean) => void) {
    super(tratada, undefined, true)
    this.#aoMandarem = aoMandarem
  }

  /** By the user's wish. The client's own `mute` and `unmute` are left to the media server's orders. */
  async calar(mudo: boolean): Promise<void> {
    await (mudo ? super.mute() : super.unmute())
  }

  override async mute(): Promise<this> {
    // Told first: one that a released key has muted already would hear of nothing.
    this.#aoMandarem(true)
    return super.mute()
  }

  override async unmute(): Promise<this> {
    await super.unmute()
    this.#aoMandarem(false)
    return this
  }

  /** A graph's track claims two channels until its first block; announced so, the others would sum it with itself. */
  override getSourceTrackSettings(): MediaTrackSettings {
    return { ...super.getSourceTrackSettings(), channelCount: 1 }
  }
}

export const micPublishOptions = (maxBitrate: number): TrackPublishOptions => ({
  source: Track.Source.Microphone,
  dtx: false,
  red: true,
  forceStereo: false,
  audioPreset: { maxBitrate },
})
