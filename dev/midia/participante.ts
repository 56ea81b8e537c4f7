/*
 * Keeps one client's side of a call: it answers signalling messages, takes in published tracks and
 * offers subscribed ones. Messages pass through one queue into `atender`, which changes `faixas`,
 * the two connections or `info`, and `mudou` tells the room of changes. A published track is first
 * promised by `addTrack`, then bound to its media by the next offer, and only then can others see
 * it or subscribe. The room calls back through the returned object, and must end with `fechar`.
 */
import { randomBytes } from 'node:crypto'
import {
  type AddTrackRequest,
  AudioTrackFeature,
  DataPacket,
  DataPacket_Kind,
  type DisconnectReason,
  LeaveRequest_Action,
  ParticipantInfo,
  ParticipantInfo_State,
  SignalRequest,
  SignalResponse,
  TrackInfo,
  TrackSource,
  TrackType,
} from '@livekit/protocol'
import type { WebSocket } from 'ws'
import { criarDescida, criarSubida, type Descida, type Fonte } from './conexoes.ts'
import type { Passe } from './passe.ts'
import { comEstereo, type Envio, enviosDe, enxugar } from './sdp.ts'

export type Sinal = NonNullable<NonNullable<ConstructorParameters<typeof SignalResponse>[0]>['message']>

export interface Faixa {
  info: TrackInfo
  cid: string
  /** Missing between the request to publish and the offer that brings the track. */
  fonte?: Fonte | undefined
}

/** What a participant needs of the room around it. */
export interface Arredores {
  anunciar(sinal: Sinal): void
  repassar(pacote: DataPacket): void
  acharFaixa(sid: string): { dono: string; faixa: Faixa } | undefined
  faixaAcabou(sid: string): void
}

/** The client tells kinds of ids apart by their prefix. */
export const novoSid = (prefixo: 'PA' | 'TR' | 'RM') => `${prefixo}_${randomBytes(6).toString('hex')}`

/**
 * A new track is known only by the client's own id. Once an offer has given it a `mid`, that alone
 * counts.
 */
const ehDe = ({ info, cid }: Faixa, envio: Envio) => (info.mid ? envio.mid === info.mid : envio.cid === cid)

/**
 * The codec comes from the first simulcast entry, and an empty name falls back to VP8. `responder`
 * later takes the part after the slash, such as `h264` from `video/h264`.
 */
function descrever(pedido: AddTrackRequest): TrackInfo {
  const { name, type, source, muted, width, height, stream, simulcastCodecs, audioFeatures } = pedido
  return new TrackInfo({
    ...{ name, type, source, muted, width, height, stream },
    sid: novoSid('TR'),
    mimeType: type === TrackType.AUDIO ? 'audio/opus' : `video/${simulcastCodecs[0]?.codec || 'vp8'}`,
    stereo: source === TrackSource.SCREEN_SHARE_AUDIO || audioFeatures.includes(AudioTrackFeature.TF_STEREO),
    disableRed: true,
  })
}

/** Nothing for what is no packet, or says who speaks, which is the server's to say. */
function lerPacote(bytes: Uint8Array): DataPacket | undefined {
  // Malformed bytes make `fromBinary` throw; here they just count as no packet.
  try {
    const pacote = DataPacket.fromBinary(bytes)
    return pacote.value.case === 'speaker' ? undefined : pacote
  } catch {
    return undefined
  }
}

/** One client in a room: its signalling, what it publishes and what it subscribes to. */
export function criarParticipante(socket: WebSocket, passe: Passe, sala: Arredores) {
  // A pass that leaves these out may publish and subscribe, but not change its own metadata. The
  // right to send data follows `canPublish` unless given.
  const {
    canPublish = true,
    canSubscribe = true,
    canPublishData = canPublish,
    canUpdateOwnMetadata = false,
  } = passe.video
  const info = new ParticipantInfo({
    sid: novoSid('PA'),
    identity: passe.sub ?? '',
    name: passe.name ?? '',
    state: ParticipantInfo_State.ACTIVE,
    joinedAt: BigInt(Math.floor(Date.now() / 1000)),
    joinedAtMs: BigInt(Date.now()),
    permission: { canPublish, canSubscribe, canPublishData, canUpdateMetadata: canUpdateOwnMetadata },
  })
  const faixas = new Map<string, Faixa>()
  const subida = criarSubida((bytes, confiavel) => {
    const pacote = canPublishData && lerPacote(bytes)
    if (!pacote) return
    // The channel and this connection decide kind and sender, whatever the packet says. `entregar`
    // picks the outgoing channel by that kind.
    pacote.kind = confiavel ? DataPacket_Kind.RELIABLE : DataPacket_Kind.LOSSY
    pacote.participantIdentity = info.identity
    pacote.participantSid = info.sid
    sala.repassar(pacote)
  })
  let descida: Descida | undefined
  // `no ar` waits for an answer; `vencida` also waits, but something has changed since the offer
  // was made.
  let oferta: 'nenhuma' | 'no ar' | 'vencida' = 'nenhuma'
  let fila: Promise<unknown> = Promise.resolve()
  let fechado = false

  /** One thing at a time, in order: offers and answers must not overlap. */
  function enfileirar(tarefa: () => Promise<void>): void {
    // The catch keeps the chain going, or one failed task would block all later ones. After
    // `fechar`, waiting tasks are skipped and errors stay quiet.
    fila = fila.then(() => (fechado ? undefined : tarefa())).catch((erro) => fechado || console.error('[midia]', erro))
  }

  function enviar(message: Sinal): void {
    if (socket.readyState === socket.OPEN) socket.send(new SignalResponse({ message }).toBinary())
  }

  function despedir(reason: DisconnectReason): void {
    enviar({ case: 'leave', value: { reason, action: LeaveRequest_Action.DISCONNECT } })
    socket.close()
  }

  /** The participant itself is told too: its `setMetadata` waits for that. */
  function mudou(): void {
    info.version++
    // A track without a source is left out, because nobody could subscribe to it yet.
    info.tracks = [...faixas.values()].filter(({ fonte }) => fonte).map((faixa) => faixa.info)
    sala.anunciar({ case: 'update', value: { participants: [info] } })
  }

  function silenciar(sid: string, muted: boolean): void {
    const faixa = faixas.get(sid)
    if (!faixa) return
    faixa.info.muted = muted
    mudou()
  }

  /** Unpublishing has no message: the track is just missing from the next offer. */
  async function responder(sdp: string, id: number): Promise<void> {
    const envios = enviosDe(sdp)
    const faixaDe = (envio: Envio) => [...faixas.values()].find((faixa) => ehDe(faixa, envio))?.info
    // The connection must take the offer first: only then does `subida.fonte` find the new
    // sections by their `mid`.
    const resposta = await subida.responder(enxugar(sdp, (envio) => faixaDe(envio)?.mimeType.split('/')[1] ?? 'vp8'))
    const emEstereo = envios.filter((envio) => faixaDe(envio)?.stereo).map(({ mid }) => mid)
    enviar({ case: 'answer', value: { type: 'answer', id, sdp: comEstereo(resposta, emEstereo) } })

    for (const [sid, faixa] of faixas) {
      const envio = envios.find((envio) => ehDe(faixa, envio))
      // Nothing to do when both are there, or neither, as with a track announced but not yet
      // offered. An offer without a source brings the track; a source without an offer means it
      // was unpublished.
      if (Boolean(envio) === Boolean(faixa.fonte)) continue
      if (envio) {
        faixa.info.mid = envio.mid
        faixa.fonte = subida.fonte(envio.mid)
      } else {
        faixas.delete(sid)
        sala.faixaAcabou(sid)
      }
      mudou()
    }
  }

  /** At most one offer is in flight; what changes meanwhile goes into the next. */
  async function negociar(): Promise<void> {
    // Say A is subscribed to and offered, then B before the answer: the state turns `vencida` and
    // nothing is sent. The answer resets it, and a second offer carries both.
    oferta = oferta === 'nenhuma' ? 'no ar' : 'vencida'
    if (oferta === 'no ar' && descida)
      enviar({ case: 'offer', value: { type: 'offer', sdp: await descida.oferecer() } })
  }

  function assinar(sid: string): boolean {
    // False means there is nothing to negotiate: no permission, an unknown track, one without
    // media yet, or one already included.
    const achada = sala.acharFaixa(sid)
    if (!canSubscribe || !achada?.faixa.fonte) return false
    descida ??= criarDescida()
    return descida.incluir(achada.dono, achada.faixa.info, achada.faixa.fonte)
  }

  const largar = (sid: string) => Boolean(descida?.tirar(sid))

  // The client's candidates aren't needed: its checks reach the server's own, and are answered.
  async function atender({ message }: SignalRequest): Promise<void> {
    switch (message.case) {
      case 'offer':
        return responder(message.value.sdp, message.value.id)
      case 'answer': {
        await descida?.aceitar(message.value.sdp)
        // Read before the reset, since `negociar` sends an offer only from `nenhuma`.
        const vencida = oferta === 'vencida'
        oferta = 'nenhuma'
        return vencida ? negociar() : undefined
      }
      case 'addTrack': {
        if (!canPublish) return
        const { cid } = message.value
        const track = descrever(message.value)
        faixas.set(track.sid, { info: track, cid })
        return enviar({ case: 'trackPublished', value: { cid, track } })
      }
      case 'mute':
        return silenciar(message.value.sid, message.value.muted)
      case 'subscription': {
        const { trackSids, participantTracks, subscribe } = message.value
        const sids = [...trackSids, ...participantTracks.flatMap((faixas) => faixas.trackSids)]
        // With `some` the work would stop at the first success; `map` handles each id, and one
        // negotiation covers them all.
        return sids.map(subscribe ? assinar : largar).includes(true) ? negociar() : undefined
      }
      case 'updateMetadata':
        if (!canUpdateOwnMetadata) return
        info.metadata = message.value.metadata
        info.name = message.value.name
        return mudou()
      case 'pingReq': {
        const value = { lastPingTimestamp: message.value.timestamp, timestamp: BigInt(Date.now()) }
        return enviar({ case: 'pongResp', value })
      }
      case 'leave':
        // Only the socket closes here; the connections last until `fechar`.
        return socket.close()
    }
  }

  // Decoding happens inside the task, so a malformed message ends in the queue's catch.
  socket.on('message', (bytes: Buffer) => enfileirar(() => atender(SignalRequest.fromBinary(bytes))))

  return {
    info,
    faixas,
    enviar,
    silenciar,
    despedir,
    entregar: (pacote: DataPacket) => subida.mandar(pacote.toBinary(), pacote.kind === DataPacket_Kind.RELIABLE),
    // Called from outside, so it has to queue behind any offer or answer being handled.
    largar: (sid: string) => enfileirar(async () => (largar(sid) ? negociar() : undefined)),
    /** How loud its microphone was since the last call, 0 to 1. */
    colherNivel(): number {
      const microfone = [...faixas.values()].find((faixa) => faixa.info.source === TrackSource.MICROPHONE)
      // The meter is emptied even when muted, or old sound would show up after unmuting.
      const nivel = microfone?.fonte?.colherNivel() ?? 0
      return microfone?.info.muted ? 0 : nivel
    },
    fechar(reason: DisconnectReason): void {
      // Set first, so that waiting tasks don't touch closed connections. The last `mudou` skips
      // the queue and still tells the room, with no tracks left and the reason filled in.
      fechado = true
      despedir(reason)
      subida.fechar()
      descida?.fechar()
      for (const sid of faixas.keys()) sala.faixaAcabou(sid)
      faixas.clear()
      info.state = ParticipantInfo_State.DISCONNECTED
      info.disconnectReason = reason
      mudou()
    },
  }
}

export type Participante = ReturnType<typeof criarParticipante>
