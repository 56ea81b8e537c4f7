import type { RemoteTrack, Room } from 'livekit-client'
import { repetir } from '../../estado/gatilhos.ts'
import {
  anotar,
  deltaEntre,
  doTipo,
  type Entrada,
  inteiro,
  lerRelatorio,
  paresLigados,
  perdaPct,
  type Relatorio,
  razao,
  umaCasa,
  viaDe,
} from './relatorio.ts'

const INTERVALO_MS = 1000
/** A voice is sampled on every tick while its buffer settles, and seldom afterwards. */
const INICIO_S = 30
const DEPOIS_S = 10
/** Or a tick that comes a little early would put the sample off to the next one. */
const FOLGA_MS = 200

interface Microfone {
  vistoMs: number
  medidoMs: number
  rtp?: Entrada
}

/** How a received voice fared since `antes`, which is the `rtp` of the sample before; none without audio. */
export function amostra(relatorio: Relatorio, antes: Entrada | undefined) {
  const rtp = doTipo(relatorio, 'inbound-rtp', 'audio').at(-1)
  if (!rtp) return undefined

  const delta = deltaEntre(rtp, antes)
  const doSom = (parte: number | null) => umaCasa(razao(parte ?? 0, delta('totalSamplesReceived')), 100)
  const noBuffer = (espera: number | null) => inteiro(razao(espera ?? 0, delta('jitterBufferEmittedCount')), 1000)
  const pares = paresLigados(relatorio)
  const par = pares.findLast(({ nominated }) => nominated) ?? pares[0]
  const linha = {
    encolheu: doSom(delta('removedSamplesForAcceleration')),
    esticou: doSom(delta('insertedSamplesForDeceleration')),
    inventou: doSom(delta('concealedSamples')),
    bufMs: noBuffer(delta('jitterBufferDelay')),
    alvoMs: noBuffer(delta('jitterBufferTargetDelay')),
    jitterMs: inteiro(rtp.jitter, 1000),
    perdaPct: perdaPct(delta),
    rttMs: inteiro(par?.currentRoundTripTime, 1000),
    via: viaDe(relatorio, par, ['protocol', 'candidateType']),
  }
  return { linha, rtp }
}

/** Records how the others' voices arrive; answers what stops it. */
export function gravarDiagnosticoVoz(room: Room): () => void {
  const microfones = new Map<string, Microfone>()
  let parado = false

  async function medir(sid: string, track: RemoteTrack, quem: string, ms: number) {
    const microfone = microfones.get(sid) ?? { vistoMs: ms, medidoMs: 0 }
    microfones.set(sid, microfone)
    const s = (ms - microfone.vistoMs) / 1000
    if (s > INICIO_S && ms - microfone.medidoMs < DEPOIS_S * 1000 - FOLGA_MS) return

    const relatorio = await lerRelatorio(track)
    const agora = !parado && amostra(relatorio, microfone.rtp)
    if (!agora) return
    if (microfone.rtp) anotar({ tipo: 'voz', sala: room.name, quem, s: Math.round(s), ...agora.linha })
    microfone.rtp = agora.rtp
    microfone.medidoMs = ms
  }

  async function passar() {
    const ms = performance.now()
    const presentes = new Set<string>()
    for (const { identity, trackPublications } of room.remoteParticipants.values()) {
      const track = [...trackPublications.values()].find(({ source }) => source === 'microphone')?.track
      if (!track?.sid) continue
      presentes.add(track.sid)
      await medir(track.sid, track, identity, ms).catch(() => {})
    }
    for (const sid of microfones.keys()) if (!presentes.has(sid)) microfones.delete(sid)
  }

  const pararRelogio = repetir(passar, INTERVALO_MS)
  return () => {
    parado = true
    pararRelogio()
  }
}
