import type { LocalParticipant } from 'livekit-client'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { Escopo } from '../../estado/escopo.ts'
import { aoAbortar } from '../../estado/gatilhos.ts'
import { useFaixas } from '../../navegacao/useFaixas.ts'
import { useConfig } from '../../preferencias/configuracao.ts'
import { useChamada } from '../../sala/estado.ts'
import { isConversa } from '../../sala/salas.ts'
import { aCadaSala, publicarFaixa } from '../sala.ts'

const SO_COM_AMIGOS =
  'Para quem tem menos de 18 anos, a câmera funciona só com amigos: numa ligação ou num grupo. Em servidor, dá para falar e compartilhar a tela.'

/** Unpublished, not muted: the device is let go and its light goes out. */
function desligar(eu: LocalParticipant): Promise<unknown> {
  const track = [...eu.videoTrackPublications.values()].find(({ source }) => source === 'camera')?.track
  return track ? eu.unpublishTrack(track, true) : eu.setCameraEnabled(false)
}

export function criarCamera(escopo: Escopo) {
  const { getState: get, setState: set } = escopo.store(useChamada)
  const { setError } = escopo.ler(useFaixas)
  /** One change at a time, so that a camera turned off while it opens really closes. */
  let fila = Promise.resolve()
  let fimDaSala = AbortSignal.abort()

  aCadaSala(escopo, (_, fim) => {
    fila = Promise.resolve()
    fimDaSala = fim
  })

  /** Left to the media client, a camera that opens after its room ended would stay lit while it waits for that room. */
  async function abrir(eu: LocalParticipant, fim: AbortSignal): Promise<void> {
    const [track] = await eu.createTracks({ video: true })
    if (fim.aborted || !get().camOn || !track) return track?.stop()
    aoAbortar(fim, () => track.stop())
    await publicarFaixa(eu, track).catch((falha) => {
      track.stop()
      throw falha
    })
  }

  async function toggleCam(): Promise<void> {
    const { room, channel, camOn } = get()
    if (!room) return
    const ligar = !camOn
    if (ligar && escopo.ler(useConfig).account?.faixa === 'menor' && !isConversa(channel))
      return setError(SO_COM_AMIGOS)

    set({ camOn: ligar })
    const eu = room.localParticipant
    const fim = fimDaSala
    fila = fila.then(async () => {
      if (fim.aborted) return
      try {
        await (ligar ? abrir(eu, fim) : desligar(eu))
      } catch (falha) {
        if (fim.aborted) return
        setError(`Não consegui mexer na câmera: ${textoDaFalha(falha, 'camera')}`)
        set({ camOn: !ligar })
      }
    })
    return fila
  }

  return { toggleCam }
}
