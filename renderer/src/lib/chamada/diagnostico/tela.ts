import type { LocalVideoTrack, Participant, RemoteVideoTrack, Room } from 'livekit-client'
import { amostra, type Lado, type LinhaDaTela } from './amostraDaTela.ts'
import { amostrar, type Fluxo, type Gravador } from './amostrar.ts'
import { anotar } from './anotar.ts'
import { type Entrada, emKbps, inteiro, razao, umaCasa } from './relatorio.ts'

const INTERVALO_MS = 2000

interface Tela extends Fluxo {
  lado: Lado
  track: LocalVideoTrack | RemoteVideoTrack
}

/** What the capture and its sender really are, whatever was asked of them. */
export function configDaCaptura({ mediaStreamTrack, sender }: LocalVideoTrack) {
  try {
    const { width, height, frameRate, displaySurface } = mediaStreamTrack.getSettings()
    const parametros = sender?.getParameters()
    const envio = parametros?.encodings[0]
    return {
      w: width,
      h: height,
      fps: frameRate,
      superficie: displaySurface ?? null,
      dica: mediaStreamTrack.contentHint || null,
      degradacao: parametros?.degradationPreference ?? null,
      maxKbps: emKbps(envio?.maxBitrate),
      maxFps: envio?.maxFramerate ?? null,
    }
  } catch {
    return null
  }
}

/** Adds up the samples of one of the user's shares. */
function criarResumo() {
  const inicio = performance.now()
  const somas = { fps: 0, comFps: 0, cpu: 0, banda: 0 }
  const encoders = new Set<string>()
  const perfis = new Set<string>()
  return {
    somar(linha: LinhaDaTela) {
      if (!('presoCpuS' in linha)) return
      somas.fps += linha.fps ?? 0
      somas.comFps += Number(linha.fps !== null)
      somas.cpu += linha.presoCpuS ?? 0
      somas.banda += linha.presoBandaS ?? 0
      if (linha.impl) encoders.add(linha.impl)
      if (linha.perfil) perfis.add(linha.perfil)
    },
    fechar() {
      const duracaoS = Math.round((performance.now() - inicio) / 1000)
      return {
        duracaoS,
        fpsMedio: umaCasa(razao(somas.fps, somas.comFps)),
        presoCpuPct: inteiro(razao(somas.cpu, duracaoS), 100),
        presoBandaPct: inteiro(razao(somas.banda, duracaoS), 100),
        encoders: [...encoders],
        perfis: [...perfis],
      }
    },
  }
}

function gravarTela(sala: string, { lado, quem, track }: Tela): Gravador {
  let anterior: { rtp: Entrada; ms: number; impl: string | undefined } | undefined
  let resumo: ReturnType<typeof criarResumo> | undefined
  return {
    medir(relatorio, ms) {
      const antes = anterior
      const agora = amostra(relatorio, lado, antes?.rtp, antes ? (ms - antes.ms) / 1000 : 0)
      if (!agora) return
      const { linha, rtp } = agora
      const { codec, perfil, perfilNome, impl, hw } = linha
      anterior = { rtp, ms, impl }

      if (antes) anotar({ sala, quem, ...linha, implAntes: impl && antes.impl !== impl ? antes.impl : undefined })
      if (!('sender' in track)) return
      if (!antes) {
        const captura = configDaCaptura(track)
        return anotar({ sala, quem, lado, inicio: true, codec, perfil, perfilNome, impl, hw, captura })
      }
      resumo ??= criarResumo()
      resumo.somar(linha)
    },
    fechar() {
      if (resumo) anotar({ sala, lado, tipo: 'resumo', ...resumo.fechar() })
    },
  }
}

/** Somebody else's screen has a track only while the user watches it. */
const telasDe = (pessoa: Participant, lado: Lado): Tela[] =>
  [...pessoa.videoTrackPublications.values()].flatMap(({ source, videoTrack: track }) =>
    source === 'screen_share' && track
      ? { chave: track.sid ?? pessoa.identity + lado, lado, quem: pessoa.identity, track }
      : [],
  )

/** Records how the user's share and the watched ones fare; answers what stops it. */
export const gravarDiagnosticoTela = (room: Room): (() => void) =>
  amostrar(
    INTERVALO_MS,
    () => [
      ...telasDe(room.localParticipant, 'envia'),
      ...[...room.remoteParticipants.values()].flatMap((pessoa) => telasDe(pessoa, 'assiste')),
    ],
    (tela) => gravarTela(room.name, tela),
  )
