import {
  type Participant,
  RemoteParticipant,
  RemoteTrackPublication,
  RemoteVideoTrack,
  Room,
  RoomEvent,
  Track,
  VideoQuality,
} from 'livekit-client'

function imagem(sid: string): RemoteVideoTrack | undefined {
  const [faixa] = document.createElement('canvas').captureStream().getTracks()
  // It has no connection, and so no receiver.
  return faixa && new RemoteVideoTrack(faixa, sid, undefined as never)
}

/** The media client's own objects without a server: Ana's room, in which the test plays the others. */
export function salaDeTeste() {
  const room = new Room()
  room.localParticipant.identity = 'ana'

  /** As the client tells it: whoever leaves while speaking stays in its list. */
  function falar(p: Participant, fala = true) {
    const outros = room.activeSpeakers.filter((outro) => outro !== p)
    room.activeSpeakers = fala ? [...outros, p] : outros
    room.emit(RoomEvent.ActiveSpeakersChanged, room.activeSpeakers)
  }

  function chegar(nome: string) {
    const p = new RemoteParticipant(room.engine.client, `PA_${nome}`, nome, nome)
    room.remoteParticipants.set(nome, p)
    room.emit(RoomEvent.ParticipantConnected, p)

    /** A video arrives as soon as it is subscribed to. */
    function publicar(fonte: `${Track.Source}`) {
      const sid = `TR_${nome}_${fonte}`
      const ehVideo = fonte === 'camera' || fonte === 'screen_share'
      const camadas: string[] = []
      const pub = new RemoteTrackPublication(ehVideo ? Track.Kind.Video : Track.Kind.Audio, { sid } as never, true)
      Object.assign(pub, {
        source: fonte,
        track: ehVideo ? imagem(sid) : undefined,
        setVideoQuality: (camada: VideoQuality) => camadas.push(VideoQuality[camada]),
      })
      p.trackPublications.set(sid, pub)
      if (ehVideo) p.videoTrackPublications.set(sid, pub)
      room.emit(RoomEvent.TrackPublished, pub, p)
      return {
        /** The layers that were asked of it, oldest first. */
        camadas,
        mutar(metadataMuted: boolean) {
          Object.assign(pub, { metadataMuted })
          room.emit(metadataMuted ? RoomEvent.TrackMuted : RoomEvent.TrackUnmuted, pub, p)
        },
      }
    }

    return {
      p,
      publicar,
      falar: (fala?: boolean) => falar(p, fala),
      sair() {
        room.remoteParticipants.delete(nome)
        room.emit(RoomEvent.ParticipantDisconnected, p)
      },
    }
  }

  return { room, chegar, falar }
}
