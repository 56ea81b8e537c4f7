import { type Participant, type Room, Track, type TrackPublication } from 'livekit-client'
import type { PreferenciasDePessoa } from '#comum/tipos/configuracao.ts'

/** A screen keeps its id whether it is shown or only offered. */
export interface ItemTela {
  tipo: 'tela'
  id: string
  p: Participant
  pub: TrackPublication
  track: Track
}

export interface ItemConvite extends Omit<ItemTela, 'tipo' | 'track'> {
  tipo: 'convite'
}

export interface ItemPessoa {
  tipo: 'pessoa'
  id: string
  p: Participant
  camera: Track | undefined
  cameraPub: TrackPublication | undefined
}

export type Item = ItemTela | ItemConvite | ItemPessoa

export const temVideo = (item: Item): boolean =>
  item.tipo === 'tela' || (item.tipo === 'pessoa' && Boolean(item.camera))
export const ehTelaDeOutro = (item: Item): item is ItemTela => item.tipo === 'tela' && !item.p.isLocal

const imagemDe = (p: Participant, pub: TrackPublication) =>
  !pub.isMuted && (p.isLocal || pub.isSubscribed) ? pub.track : undefined

/** What the stage shows of a room: a tile for each shared screen, and one for each person, the user first. */
export function coletar(
  room: Room,
  prefs: Record<string, PreferenciasDePessoa>,
  screenSubscriptions: { isWatching(sid: string): boolean } | null,
  showOwnShare: boolean,
) {
  const telas: (ItemTela | ItemConvite)[] = []
  const gente = [room.localParticipant, ...room.remoteParticipants.values()].map((p: Participant) => {
    const pessoa: ItemPessoa = { tipo: 'pessoa', id: `p:${p.identity}`, p, camera: undefined, cameraPub: undefined }
    if (!p.isLocal && prefs[p.identity]?.video === false) return pessoa
    for (const pub of p.videoTrackPublications.values()) {
      const track = imagemDe(p, pub)
      if (pub.source === Track.Source.ScreenShare) {
        const id = pub.trackSid
        const vista = p.isLocal ? showOwnShare : screenSubscriptions?.isWatching(id)
        telas.push(vista && track ? { tipo: 'tela', id, p, pub, track } : { tipo: 'convite', id, p, pub })
      } else if (track) {
        pessoa.camera = track
        pessoa.cameraPub = pub
      }
    }
    return pessoa
  })
  return { telas, gente }
}
