import type { LocalParticipant } from 'livekit-client'
import { aoAbortar } from '../../estado/gatilhos.ts'
import { publicarFaixa } from '../sala.ts'
import type { Captura } from './captura.ts'
import { type AudioDaTela, criarAudioDaTela } from './somDaTela.ts'

/** What a share tells while it lasts; after its end, nothing. */
interface Noticias {
  noAr(): void
  /** The picture goes on alone. */
  semSom(): void
  falhou(falha: unknown): void
}

/**
 * Sends a capture to the room until `fim`, the picture first and then the computer's sound. The end may come during any
 * wait: whatever arrives after it is taken back at once.
 */
export async function transmitir(
  eu: LocalParticipant,
  { videoTrack, withAudio, options }: Captura,
  fim: AbortSignal,
  noticias: Noticias,
): Promise<void> {
  async function publicar(track: MediaStreamTrack, opcoes: Captura['options']['publish']) {
    aoAbortar(fim, () => track.stop())
    if (fim.aborted) return
    await publicarFaixa(eu, track, opcoes)
    // A room that is going away takes its publications with it, and may refuse this.
    aoAbortar(fim, () => eu.unpublishTrack(track, true).catch(() => {}))
  }

  async function publicarSom(som: Promise<AudioDaTela>) {
    try {
      await publicar((await som).track, options.publishAudio)
    } catch (falha) {
      if (fim.aborted) return
      soltar(som)
      console.warn('[murel] áudio da tela indisponível:', (falha as Error).message)
      noticias.semSom()
    }
  }

  // Started beside the picture, so that it is ready about when that is live.
  const som = withAudio ? criarAudioDaTela() : null
  if (som) {
    // Its failure is looked at once the picture is live.
    som.catch(() => {})
    aoAbortar(fim, () => soltar(som))
  }

  try {
    await publicar(videoTrack, options.publish)
  } catch (falha) {
    if (fim.aborted) return
    console.error('[murel] ir ao vivo falhou:', falha)
    return noticias.falhou(falha)
  }
  if (fim.aborted) return
  noticias.noAr()
  if (som) await publicarSom(som)
}

/** Ends the computer's sound as soon as there is one to end. */
async function soltar(som: Promise<AudioDaTela>): Promise<void> {
  const pronto = await som.catch(() => null)
  pronto?.cleanup()
  pronto?.track.stop()
}
