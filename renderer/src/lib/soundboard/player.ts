import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { SoundboardSound } from '#comum/tipos/som.ts'
import type { Mixer } from '../sala/estado.ts'
import { criarCache } from './cache.ts'
import { effectsMuted, soundboardPreferences } from './preferencias.ts'

const MAIOR_EFEITO_S = 20
const MAIOR_ENTRADA_S = 8
const PRAZO_MS = 15_000
const SUAVIDADE_S = 0.015
const SEM_SOM = 'Não consegui reproduzir esse efeito.'

export interface Detalhes {
  /** The account id of who played it, or of who came in. */
  by?: string
  /** Only the user hears it. */
  preview?: boolean
  entry?: boolean
}

export type Tocando = SoundboardSound & Detalhes & { loading: boolean }
export type Tocar = (sound: SoundboardSound, details: Detalhes) => unknown

interface Opcoes extends Mixer {
  load: (sound: SoundboardSound, signal: AbortSignal) => Promise<ArrayBuffer>
  onState: (active: Tocando | null) => void
  onError: (texto: string) => void
}

export type SoundboardPlayer = ReturnType<typeof createSoundboardPlayer>

/** Plays one sound at a time into the call's mix. A play that loses its race with anything ends without a word. */
export function createSoundboardPlayer({ context, destination, load, onState, onError }: Opcoes) {
  const ganho = new GainNode(context, { gain: 0 })
  ganho.connect(destination)
  const cache = criarCache()
  let enabled = false
  let disposed = false
  /** The play that counts; its controller cancels its download. */
  let atual: AbortController | undefined
  let fonte: AudioBufferSourceNode | undefined

  function stop(notify = true): void {
    atual?.abort()
    atual = undefined
    if (fonte) {
      fonte.onended = null
      fonte.stop()
      fonte.disconnect()
      fonte = undefined
    }
    if (notify) onState(null)
  }

  function configure(valor?: unknown, deafened = false): void {
    const prefs = soundboardPreferences(valor)
    enabled = !disposed && !deafened && !effectsMuted(prefs)
    ganho.gain.setTargetAtTime(enabled ? prefs.volume / 100 : 0, context.currentTime, SUAVIDADE_S)
    if (!enabled) stop()
  }

  async function baixar(sound: SoundboardSound, este: AbortController): Promise<AudioBuffer | undefined> {
    const prazo = setTimeout(() => este.abort(), PRAZO_MS)
    const bytes = await load(sound, este.signal).finally(() => clearTimeout(prazo))
    if (atual !== este) return undefined
    const buffer = await context.decodeAudioData(bytes).catch(() => {
      // The browser's own words for it are English, and say no more.
      throw new Error(SEM_SOM)
    })
    if (atual === este) cache.guardar(sound.file, buffer)
    return buffer
  }

  async function play(sound: SoundboardSound, details: Detalhes = {}): Promise<void> {
    if (!enabled) return
    stop(false)
    const este = new AbortController()
    atual = este
    try {
      // A sound that is kept starts within the event that brought it.
      let buffer = cache.ler(sound.file)
      if (!buffer || context.state !== 'running') {
        onState({ ...sound, ...details, loading: true })
        buffer ??= await baixar(sound, este)
        if (atual === este) await context.resume()
        if (atual !== este || !buffer) return
      }
      fonte = new AudioBufferSourceNode(context, { buffer })
      fonte.onended = () => stop()
      fonte.connect(ganho)
      fonte.start(0, 0, Math.min(buffer.duration, details.entry ? MAIOR_ENTRADA_S : MAIOR_EFEITO_S))
      onState({ ...sound, ...details, loading: false })
    } catch (falha) {
      if (atual !== este) return
      const demorou = este.signal.aborted
      stop()
      onError(demorou ? 'O efeito demorou para carregar. Tente novamente.' : textoDaFalha(falha) || SEM_SOM)
    }
  }

  configure()
  return {
    configure,
    stop,
    play,
    dispose(): void {
      disposed = true
      enabled = false
      stop(false)
      cache.esvaziar()
      ganho.disconnect()
    },
  }
}
