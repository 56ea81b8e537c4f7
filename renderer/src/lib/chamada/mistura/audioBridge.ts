import type { RemoteParticipant, RemoteTrack, RemoteTrackPublication, Room } from 'livekit-client'
import { criarEscopo, type Escopo } from '../../estado/escopo.ts'
import { useFaixas } from '../../navegacao/useFaixas.ts'
import { audioDe } from '../../preferencias/audio.ts'
import { useConfig } from '../../preferencias/configuracao.ts'
import { uprefs, volumes } from '../../preferencias/pessoas.ts'
import { useChamada } from '../../sala/estado.ts'
import { manterSoando } from '../../som/saida.ts'
import { ouvirSala } from '../sala.ts'
import { type Saida, tocarFaixa } from './faixa.ts'
import { ganhoDaTela, ganhoDaVoz } from './ganhos.ts'

const SEM_A_ESCOLHIDA = 'O fone ou alto-falante escolhido não está disponível. Usando o padrão do sistema.'

interface Faixa extends Saida {
  identity: string
  /** The sound of a shared screen. */
  isSfx: boolean
}

/** Plays all that is heard of a room through one graph: a gain for each track, the mix, and the gain that deafens. */
export function AudioBridge(escopo: Escopo, room: Room): () => void {
  const { ler } = escopo
  const chamada = escopo.store(useChamada)
  const { screenSubscriptions: telas } = chamada.getState()
  const faixas = new Map<RemoteTrack, Faixa>()

  const context = new AudioContext({ latencyHint: 'interactive' })
  const mixer = { context, destination: new GainNode(context) }
  const saida = new GainNode(context)
  mixer.destination.connect(saida).connect(context.destination)

  function ganhoDe({ identity, isSfx }: Faixa): number {
    const config = ler(useConfig)
    if (!isSfx) return ganhoDaVoz(volumes(config)[identity])
    return ganhoDaTela(uprefs(config)[identity], telas?.isWatchingParticipant(identity) ?? false)
  }

  function ligar({ track, source, trackInfo }: RemoteTrackPublication, { identity }: RemoteParticipant) {
    if (track?.kind !== 'audio' || faixas.has(track)) return
    const isSfx = source === 'screen_share_audio'
    // Chromium hands a graph every track as two channels: summing those of a mono voice would double it, and clip.
    const faixa = { ...tocarFaixa(track, !isSfx && trackInfo?.stereo ? 'somados' : 'intactos', mixer), identity, isSfx }
    faixas.set(track, faixa)
    faixa.fixar(ganhoDe(faixa))
    faixa.ensurdecer(ler(useChamada).deafened)
    const canais = track.mediaStreamTrack.getSettings().channelCount ?? '?'
    console.info(`[audio] ${identity}: canais=${canais} sfx=${isSfx}`)
  }

  function desligar(track: RemoteTrack) {
    faixas.get(track)?.soltar()
    faixas.delete(track)
  }

  // Before any element is ours: starting unmutes all that the client knows of.
  room.startAudio().catch(() => {})
  context.resume().catch(() => {})
  for (const pessoa of room.remoteParticipants.values()) {
    for (const publicacao of pessoa.audioTrackPublications.values()) ligar(publicacao, pessoa)
  }

  const { observar, aoFim, encerrar, fim } = criarEscopo(escopo.api)
  const { setVoiceNotice } = ler(useFaixas)
  const irParaASaida = manterSoando(context, fim, {
    desejada: () => audioDe(ler(useConfig)).outputId,
    aoFaltar(saidaAusente) {
      chamada.setState({ saidaAusente })
      if (saidaAusente) setVoiceNotice(SEM_A_ESCOLHIDA, (ler) => ler(useChamada).saidaAusente)
    },
  })
  aoFim(
    () => {
      for (const track of faixas.keys()) desligar(track)
      context.close().catch(() => {})
    },
    ouvirSala(room, 'trackSubscribed', (_, publicacao, pessoa) => ligar(publicacao, pessoa)),
    ouvirSala(room, 'trackUnsubscribed', desligar),
    () => chamada.setState({ mixer: null }),
  )
  if (telas) {
    aoFim(
      telas.subscribe(() => {
        for (const faixa of faixas.values()) if (faixa.isSfx) faixa.fixar(ganhoDe(faixa))
      }),
    )
  }
  observar(
    (ler) => [volumes(ler(useConfig)), uprefs(ler(useConfig))],
    () => {
      for (const faixa of faixas.values()) faixa.levar(ganhoDe(faixa))
    },
  )
  observar(
    (ler) => ler(chamada).deafened,
    (surdo) => {
      saida.gain.value = surdo ? 0 : 1
      for (const faixa of faixas.values()) faixa.ensurdecer(surdo)
    },
  )
  observar((ler) => audioDe(ler(useConfig)).outputId, irParaASaida)
  chamada.setState({ mixer })
  return encerrar
}
