import type { LocalParticipant } from 'livekit-client'
import { textoDaFalha } from '../../../../../comum/ponte/falha.ts'
import type { Escopo } from '../../estado/escopo.ts'
import { useFaixas } from '../../navegacao/useFaixas.ts'
import { useConfig } from '../../preferencias/configuracao.ts'
import { useChamada } from '../estado.ts'
import { aCadaSala } from '../sala.ts'
import { isConversa } from '../salas.ts'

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

  aCadaSala(escopo, () => () => {
    fila = Promise.resolve()
    set({ camOn: false })
  })

  async function toggleCam(): Promise<void> {
    const { room, channel, camOn } = get()
    if (!room) return
    const ligar = !camOn
    if (ligar && escopo.ler(useConfig).account?.faixa === 'menor' && !isConversa(channel))
      return setError(SO_COM_AMIGOS)

    set({ camOn: ligar })
    const eu = room.localParticipant
    fila = fila.then(async () => {
      if (get().room !== room) return
      try {
        await (ligar ? eu.setCameraEnabled(true) : desligar(eu))
      } catch (falha) {
        if (get().room !== room) return
        setError(`Não consegui mexer na câmera: ${textoDaFalha(falha)}`)
        set({ camOn: !ligar })
      }
    })
    return fila
  }

  return { toggleCam }
}
