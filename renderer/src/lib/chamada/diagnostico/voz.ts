import type { Participant, Room } from 'livekit-client'
import { publicacaoDe } from '../sala.ts'
import { amostrar, type Fluxo, type Gravador } from './amostrar.ts'
import { anotar } from './anotar.ts'
import {
  deltaEntre,
  doTipo,
  type Entrada,
  inteiro,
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

function gravarVoz(sala: string, quem: string, vistoMs: number): Gravador {
  let antes: Entrada | undefined
  let medidoMs = 0
  const segundos = (ms: number) => (ms - vistoMs) / 1000
  return {
    pula: (ms) => segundos(ms) > INICIO_S && ms - medidoMs < DEPOIS_S * 1000 - FOLGA_MS,
    medir(relatorio, ms) {
      const agora = amostra(relatorio, antes)
      if (!agora) return
      if (antes) anotar({ tipo: 'voz', sala, quem, s: Math.round(segundos(ms)), ...agora.linha })
      antes = agora.rtp
      medidoMs = ms
    },
  }
}

function vozDe(pessoa: Participant): Fluxo[] {
  const track = publicacaoDe(pessoa, 'microphone')?.audioTrack
  return track?.sid ? [{ chave: track.sid, quem: pessoa.identity, track }] : []
}

/** Records how the others' voices arrive; answers what stops it. */
export const gravarDiagnosticoVoz = (room: Room): (() => void) =>
  amostrar(
    INTERVALO_MS,
    () => [...room.remoteParticipants.values()].flatMap(vozDe),
    ({ quem }, ms) => gravarVoz(room.name, quem, ms),
  )
