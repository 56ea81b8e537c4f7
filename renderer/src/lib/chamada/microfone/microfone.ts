import type { LocalAudioTrack, Room } from 'livekit-client'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { Audio } from '#comum/tipos/configuracao.ts'
import type { Escopo } from '../../estado/escopo.ts'
import { aoAbortar, ateAbortar } from '../../estado/gatilhos.ts'
import { useFaixas } from '../../navegacao/useFaixas.ts'
import { atalhosDe } from '../../preferencias/atalhos.ts'
import { audioDe, salvarAudio } from '../../preferencias/audio.ts'
import { useConfig } from '../../preferencias/configuracao.ts'
import { useChamada } from '../../sala/estado.ts'
import { publicarFaixa } from '../sala.ts'
import type { Repousar } from './tratamento.ts'

/** Where the voice goes, from before that room is connected. */
interface Destino {
  room: Room
  /** Settles once the room takes publications, which is before it is connected. */
  pronta: Promise<void>
  conexao: Promise<void>
}

/** One opening of the microphone. Aborting it closes all that it opened. */
interface Pedido extends Destino {
  vida: AbortController
  track?: LocalAudioTrack
  repousar?: Repousar
}

/** The user's voice in the call: always published, and muted whenever it shouldn't be heard. */
export function criarMicrofone(escopo: Escopo) {
  const { ler } = escopo
  const { getState: get, setState: set } = escopo.store(useChamada)
  const { setError } = ler(useFaixas)
  const audio = () => audioDe(ler(useConfig))
  const porTecla = () => atalhosDe(ler(useConfig)).modo === 'ptt'
  const falarAgora = () => get().micOn && (!porTecla() || get().pttApertado)

  let destino: Destino | null = null
  let pedido: Pedido | null = null
  /** Mutes and unmutes of our own that are under way; any other came from the media server. */
  let emCurso = 0
  let micBeforeDeafen = true

  async function aplicarMic(): Promise<void> {
    const track = pedido?.track
    if (!track) return
    const falar = falarAgora()
    // This is what silences the voice, at once and whatever becomes of telling the others.
    track.mediaStreamTrack.enabled = falar
    pedido?.repousar?.(!falar)
    emCurso++
    await (falar ? track.unmute() : track.mute()).catch(() => {})
    emCurso--
  }

  function largar(): Pedido | null {
    const fechado = pedido
    pedido = null
    fechado?.vida.abort()
    return fechado
  }

  async function retirar({ room, track }: Pedido) {
    const publicada = [...room.localParticipant.audioTrackPublications.values()].some((p) => p.track === track)
    if (track && publicada) await room.localParticipant.unpublishTrack(track, true).catch(() => {})
  }

  async function unpublishMic(): Promise<void> {
    const fechado = largar()
    if (fechado) await retirar(fechado)
  }

  function desistir(motivo: string) {
    setError(motivo)
    set({ micOn: false })
    unpublishMic()
  }

  async function publicar(este: Pedido, anterior: Promise<void>) {
    const { signal } = este.vida
    const pronto = Promise.all([import('./micStream.ts'), import('../sessao/cliente.ts'), anterior])
    const [{ createMicStream }, { FaixaDeVoz, micPublishOptions }] = await ateAbortar(signal, pronto)
    const mic = await createMicStream(
      // With push-to-talk the key already decides when the voice goes out.
      { ...audio(), ...(porTecla() && { gate: false }) },
      { signal, onStatus: ({ warning }) => warning && setError(warning), onError: ({ message }) => desistir(message) },
    )
    signal.throwIfAborted()
    if (mic.trocou) {
      salvarAudio({ inputId: '' })
      setError(
        `O microfone escolhido não está disponível. Usando ${mic.trocou}. Escolha outro em Configurações → Áudio.`,
      )
    }

    const track = new FaixaDeVoz(mic.track)
    este.track = track
    este.repousar = mic.repousar
    aoAbortar(signal, () => track.stop())
    // A moderator may turn the microphone off; only the user turns it on.
    track.on('muted', () => emCurso || set({ micOn: false }))
    track.on('unmuted', () => emCurso || aplicarMic())
    await ateAbortar(signal, Promise.all([aplicarMic(), este.pronta]))
    await publicarFaixa(este.room.localParticipant, track, micPublishOptions(audio().bitrate))
    if (signal.aborted) await retirar(este)
    else await aplicarMic()
  }

  /** Replaces the published microphone by one built from the settings and the wish as they are by then. Never fails. */
  async function publishMic(): Promise<void> {
    if (!destino) return
    const anterior = unpublishMic()
    const este = { ...destino, vida: new AbortController() }
    pedido = este
    try {
      await publicar(este, anterior)
    } catch (falha) {
      // When the room never connects, that is the failure, and the user's wish stands.
      const [conexao] = await Promise.allSettled([este.conexao])
      if (pedido !== este || conexao.status === 'rejected') return
      desistir(`Falha ao abrir o microfone: ${textoDaFalha(falha, 'microfone')}`)
    }
  }

  /** The mix follows the setting by itself; this is for the elements that the media client made. */
  async function applyOutput(outputId: string): Promise<void> {
    if (outputId) await destino?.room.switchActiveDevice('audiooutput', outputId).catch(() => {})
  }

  async function setMic(micOn: boolean): Promise<void> {
    set({ micOn })
    if (micOn && !pedido) await publishMic()
  }

  escopo.observar(
    (ler) => [ler(useChamada).micOn, ler(useChamada).pttApertado, atalhosDe(ler(useConfig)).modo],
    aplicarMic,
  )
  escopo.observar(
    (ler) => atalhosDe(ler(useConfig)).modo,
    () => pedido && audio().gate && publishMic(),
  )

  return {
    preparar() {
      import('./micStream.ts').then(
        ({ prepararMicStream }) => prepararMicStream(audio()),
        () => {},
      )
    },
    abrir(room: Room, conexao: Promise<void>) {
      destino = { room, conexao, pronta: new Promise((pronta) => room.once('signalConnected', pronta)) }
      return Promise.all([publishMic(), applyOutput(audio().outputId)])
    },
    fechar() {
      destino = null
      largar()
    },
    setMic,
    /** Turning the microphone on also ends a deafening. */
    toggleMic(): Promise<void> {
      const ligar = !get().micOn
      if (ligar) set({ deafened: false })
      return setMic(ligar)
    },
    toggleDeafen(): Promise<void> {
      const { deafened, micOn } = get()
      if (!deafened) micBeforeDeafen = micOn
      set({ deafened: !deafened })
      return setMic(deafened && (micBeforeDeafen || micOn))
    },
    async onAudioChange(patch: Partial<Audio>): Promise<void> {
      salvarAudio(patch)
      const { outputId, ...daCaptura } = patch
      await Promise.all([applyOutput(outputId ?? ''), Object.keys(daCaptura).length > 0 && publishMic()])
    },
  }
}
