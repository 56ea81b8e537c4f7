// Reading WebRTC's statistics, in which anything may be missing. In a line, null is written and undefined is left out.
import type { RemoteTrack } from 'livekit-client'

type Contador =
  | `bytes${'Sent' | 'Received'}`
  | `frames${'Encoded' | 'Decoded' | 'Sent' | 'Dropped'}`
  | `keyFrames${'Encoded' | 'Decoded'}`
  | `total${'EncodeTime' | 'DecodeTime' | 'FreezesDuration' | 'SamplesReceived'}`
  | `packets${'Lost' | 'Received'}`
  | `jitterBuffer${'Delay' | 'TargetDelay' | 'EmittedCount'}`
  | `${'pli' | 'nack' | 'freeze'}Count`
  | 'qpSum'
  | 'removedSamplesForAcceleration'
  | 'insertedSamplesForDeceleration'
  | 'concealedSamples'

type Medida =
  | `frame${'Width' | 'Height'}`
  | `available${'Outgoing' | 'Incoming'}Bitrate`
  | 'framesPerSecond'
  | 'targetBitrate'
  | 'currentRoundTripTime'
  | 'fractionLost'
  | 'jitter'
  | 'width'
  | 'height'

type Texto =
  | `${'codec' | 'mediaSource' | 'localCandidate'}Id`
  | `${'encoder' | 'decoder'}Implementation`
  | 'id'
  | 'kind'
  | 'state'
  | 'mimeType'
  | 'sdpFmtpLine'
  | 'protocol'
  | 'candidateType'
  | 'relayProtocol'
  | 'qualityLimitationReason'

/** The fields that are read here, of every type of entry alike. */
export interface Entrada
  extends Partial<Record<Contador | Medida, number>>,
    Partial<Record<Texto, string>>,
    Partial<Record<'nominated' | `powerEfficient${'Encoder' | 'Decoder'}`, boolean>> {
  type: string
  qualityLimitationDurations?: { cpu?: number; bandwidth?: number }
}

/** An `RTCStatsReport`: entries by their id. */
export type Relatorio = Pick<ReadonlyMap<string, Entrada>, 'get' | 'values'>

/** A track's report, copied once: the platform's own builds every entry anew each time that it is walked. */
export const lerRelatorio = async (track: Pick<RemoteTrack, 'getRTCStatsReport'>): Promise<Relatorio> =>
  new Map(await track.getRTCStatsReport())

type Talvez = number | null | undefined

const finito = (valor: Talvez): valor is number => Number.isFinite(valor)

export const inteiro = (valor: Talvez, vezes = 1): number | null => (finito(valor) ? Math.round(valor * vezes) : null)

export const umaCasa = (valor: Talvez, vezes = 1): number | null =>
  finito(valor) ? Math.round(valor * vezes * 10) / 10 : null

export const razao = (parte: Talvez, todo: Talvez): number | null => (finito(parte) && todo ? parte / todo : null)

/** A rate of 0 is one that the platform doesn't know. */
export const emKbps = (bps: Talvez): number | null => (bps ? inteiro(bps / 1000) : null)

/** How much a counter grew since the sample before. */
export type Delta = (contador: Contador) => number | null

export const deltaEntre =
  (agora: Entrada, antes: Entrada | undefined): Delta =>
  (contador) => {
    const [depois, primeiro] = [agora[contador], antes?.[contador]]
    return finito(depois) && finito(primeiro) ? depois - primeiro : null
  }

export function perdaPct(delta: Delta): number | null {
  const [perdidos, recebidos] = [delta('packetsLost'), delta('packetsReceived')]
  return perdidos !== null && recebidos ? umaCasa(razao(perdidos, perdidos + recebidos), 100) : null
}

export const doTipo = (relatorio: Relatorio, tipo: string, kind?: 'audio' | 'video'): Entrada[] =>
  [...relatorio.values()].filter((entrada) => entrada.type === tipo && (!kind || entrada.kind === kind))

/** Of a video that is sent in layers, the largest. */
export const maiorVideo = (relatorio: Relatorio, tipo: 'outbound-rtp' | 'inbound-rtp'): Entrada | undefined =>
  doTipo(relatorio, tipo, 'video')
    .sort((a, b) => (a.frameWidth ?? 0) - (b.frameWidth ?? 0))
    .at(-1)

export const paresLigados = (relatorio: Relatorio): Entrada[] =>
  doTipo(relatorio, 'candidate-pair').filter(({ state }) => state === 'succeeded')

/** How the packets leave this machine, as "udp/host". */
export function viaDe(relatorio: Relatorio, par: Entrada | undefined, campos: readonly Texto[]): string | null {
  const candidato = relatorio.get(par?.localCandidateId ?? '')
  return candidato ? campos.flatMap((campo) => candidato[campo] || []).join('/') : null
}
