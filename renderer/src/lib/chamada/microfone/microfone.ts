import type { Room, TrackPublishOptions } from 'livekit-client'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { Audio } from '#comum/tipos/configuracao.ts'
import type { Escopo } from '../../estado/escopo.ts'
import { ateAbortar, criarFila } from '../../estado/gatilhos.ts'
import { useFaixas } from '../../navegacao/useFaixas.ts'
import { atalhosDe } from '../../preferencias/atalhos.ts'
import { audioDe, limiarDe, salvarAudio } from '../../preferencias/audio.ts'
import { useConfig } from '../../preferencias/configuracao.ts'
import { useChamada } from '../../sala/estado.ts'
import { publicarFaixa } from '../sala.ts'
import type { FaixaDeVoz } from '../sessao/cliente.ts'
import type { MicStream } from './micStream.ts'

/** Where the voice goes, from before that room is connected. */
interface Destino {
  room: Room
  /** Settles once the room takes publications, which is before it is connected. */
  pronta: Promise<void>
  conexao: Promise<void>
  /** What the others receive. It stays while one microphone takes another's place in it. */
  faixa?: FaixaDeVoz | undefined
  /** What is done to `faixa` is done in turn. */
  emOrdem: ReturnType<typeof criarFila>
}

/** One opening of the microphone. Aborting it closes all that it opened. */
interface Voz {
  vida: AbortController
  /** From when it takes its place in the room. */
  mic?: MicStream
}

/** The user's voice in the call: always published, and muted whenever it shouldn't be heard. */
export function criarMicrofone(escopo: Escopo) {
  const { ler } = escopo
  const { getState: get, setState: set } = escopo.store(useChamada)
  const { setError, retirar } = ler(useFaixas)
  const audio = () => audioDe(ler(useConfig))
  const porTecla = () => atalhosDe(ler(useConfig)).modo === 'ptt'
  const falarAgora = () => get().micOn && (!porTecla() || get().pttApertado)

  let destino: Destino | null = null
  /** Those that are open or opening, the oldest first: one speaks until a newer one is ready. */
  const vozes = new Set<Voz>()
  let micBeforeDeafen = true
  /** Why the user wasn't heard the last time. */
  let ultimaPerda = ''

  /** Makes the running voices follow the user's wish and the gate's setting. */
  async function aplicarMic(): Promise<void> {
    const falar = falarAgora()
    for (const { mic } of vozes) {
      if (!mic) continue
      // This is what silences the voice, at once and whatever becomes of telling the others.
      mic.track.enabled = falar
      mic.repousar(!falar)
      mic.mudarLimiar(limiarDe(audio()))
    }
    await destino?.faixa?.calar(!falar).catch(() => {})
  }

  function encerrar(quais: Iterable<Voz>) {
    for (const voz of quais) {
      vozes.delete(voz)
      voz.vida.abort()
    }
  }
  const anterioresA = (esta: Voz) => [...vozes].slice(0, [...vozes].indexOf(esta))

  async function unpublishMic(): Promise<void> {
    encerrar(vozes)
    if (!destino?.faixa) return
    const { room, faixa, emOrdem } = destino
    destino.faixa = undefined
    await emOrdem(() => room.localParticipant.unpublishTrack(faixa, true)).catch(() => {})
  }

  /** A microphone that doesn't open, or breaks, ends the user's voice only if no other goes on. */
  function perder(esta: Voz, motivo: string) {
    const substituida = [...vozes].at(-1) !== esta
    encerrar([esta])
    if (substituida) return
    ultimaPerda = motivo
    setError(motivo)
    if (vozes.size) return
    set({ micOn: false })
    unpublishMic()
  }

  /** A moderator may turn the microphone off; only the user turns it on. */
  function obedecer(mudo: boolean) {
    if (mudo) set({ micOn: false })
    else aplicarMic()
  }

  async function publicar(destino: Destino, faixa: FaixaDeVoz, opcoes: TrackPublishOptions, fim: AbortSignal) {
    destino.faixa = faixa
    try {
      await ateAbortar(fim, Promise.all([aplicarMic(), destino.pronta]))
      await publicarFaixa(destino.room.localParticipant, faixa, opcoes)
    } catch (falha) {
      destino.faixa = undefined
      faixa.stop()
      throw falha
    }
  }

  async function abrirVoz(esta: Voz, destino: Destino) {
    const { signal } = esta.vida
    const [{ createMicStream }, { FaixaDeVoz, micPublishOptions }] = await ateAbortar(
      signal,
      Promise.all([import('./micStream.ts'), import('../sessao/cliente.ts')]),
    )
    const ceder = () => encerrar(anterioresA(esta))
    const mic = await createMicStream(
      // With push-to-talk the key already decides when the voice goes out.
      { ...audio(), ...(porTecla() && { gate: false }) },
      {
        signal,
        onStatus: ({ warning }) => warning && setError(warning),
        onError: ({ message }) => perder(esta, message),
        ceder: anterioresA(esta).length ? ceder : undefined,
      },
    )
    signal.throwIfAborted()
    if (mic.trocou) {
      salvarAudio({ inputId: '' })
      setError(
        `O microfone escolhido não está disponível. Usando ${mic.trocou}. Escolha outro em Configurações → Áudio.`,
      )
    }
    await destino.emOrdem(async () => {
      signal.throwIfAborted()
      esta.mic = mic
      aplicarMic()
      if (destino.faixa) await destino.faixa.replaceTrack(mic.track)
      else await publicar(destino, new FaixaDeVoz(mic.track, obedecer), micPublishOptions(audio().bitrate), signal)
      signal.throwIfAborted()
      retirar(ultimaPerda)
      ceder()
      await aplicarMic()
    })
  }

  /** Has the user heard through a microphone built from the settings as they are by now. Never fails. */
  async function publishMic(): Promise<void> {
    if (!destino) return
    const { conexao } = destino
    encerrar([...vozes].filter(({ mic }) => !mic))
    const esta = { vida: new AbortController() }
    vozes.add(esta)
    try {
      await abrirVoz(esta, destino)
    } catch (falha) {
      // When the room never connects, that is the failure, and the user's wish stands.
      const [resultado] = await Promise.allSettled([conexao])
      if (!vozes.has(esta) || resultado.status === 'rejected') return
      perder(esta, `Falha ao abrir o microfone: ${textoDaFalha(falha, 'microfone')}`)
    }
  }

  /** The mix follows the setting by itself; this is for the elements that the media client made. */
  async function applyOutput(outputId: string): Promise<void> {
    if (outputId) await destino?.room.switchActiveDevice('audiooutput', outputId).catch(() => {})
  }

  async function setMic(micOn: boolean): Promise<void> {
    set({ micOn })
    if (micOn && !vozes.size) await publishMic()
  }

  escopo.observar((ler) => {
    const config = ler(useConfig)
    return [ler(useChamada).micOn, ler(useChamada).pttApertado, atalhosDe(config).modo, limiarDe(audioDe(config))]
  }, aplicarMic)
  escopo.observar(
    (ler) => atalhosDe(ler(useConfig)).modo,
    () => vozes.size && audio().gate && publishMic(),
  )

  return {
    preparar() {
      import('./micStream.ts').then(
        ({ prepararMicStream }) => prepararMicStream(audio()),
        () => {},
      )
    },
    abrir(room: Room, conexao: Promise<void>) {
      const pronta = new Promise<void>((pronta) => room.once('signalConnected', pronta))
      destino = { room, conexao, pronta, emOrdem: criarFila(1) }
      return Promise.all([publishMic(), applyOutput(audio().outputId)])
    },
    fechar() {
      destino = null
      encerrar(vozes)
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
      const { outputId, gateThreshold: _, ...daCaptura } = patch
      await Promise.all([applyOutput(outputId ?? ''), Object.keys(daCaptura).length > 0 && publishMic()])
    },
  }
}
