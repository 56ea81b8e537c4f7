// A moderator drags a person from one room of the sidebar onto another.
import type { DragEvent } from 'react'
import { definirStore, derivar, useEscopo } from '../../../lib/estado/escopo.ts'
import { useModeracao } from '../../../lib/moderacao.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { useCommunity } from '../../../lib/servidores/useCommunity.ts'

const VOICE_DRAG_TYPE = 'application/x-murel-voice-user'

interface Arrasto {
  /** A drop acts on this, never on the payload: only a drag that began here moves anybody. */
  emCurso: { target: string; source: string } | null
  /** The room that would take the drop. */
  sobre: string | null
}

const PARADO: Arrasto = { emCurso: null, sobre: null }
const useArrasto = definirStore(PARADO, ({ set }) => ({ mudar: set }))

const usePodeMover = derivar((ler) => {
  const ocupado = ler(useModeracao).movingUser || ler(useChamada).connectingTo
  return { pode: ler(useCommunity).permissions.includes('voice.move') && !ocupado }
})

/** What makes a person's row draggable, while the user may move people. A row outside the sidebar names no `source`. */
export function useDragProps(target: string, source: string | undefined) {
  const mudar = useArrasto((a) => a.mudar)
  const draggable = usePodeMover((p) => p.pode)
  if (!source) return { draggable: false }
  return {
    draggable,
    onDragStart(e: DragEvent) {
      e.stopPropagation()
      e.dataTransfer.setData(VOICE_DRAG_TYPE, JSON.stringify({ target, source }))
      e.dataTransfer.effectAllowed = 'move'
      mudar({ emCurso: { target, source } })
    },
    onDragEnd: () => mudar(PARADO),
  }
}

/** What makes a room's block take people; it carries `data-alvo` while one is held over it. */
export function useAlvoDeArrasto(sala: string) {
  const { ler } = useEscopo()
  const mudar = useArrasto((a) => a.mudar)

  function aceito(e: DragEvent) {
    const { emCurso } = ler(useArrasto)
    // A row that goes away in mid-drag never reports its end, and the next drag may be a file's.
    const nosso = e.dataTransfer.types.includes(VOICE_DRAG_TYPE)
    return nosso && ler(usePodeMover).pode && emCurso?.source !== sala ? emCurso : null
  }

  return {
    'data-voice-channel': sala,
    'data-alvo': useArrasto((a) => a.sobre === sala) || undefined,
    onDragOver(e: DragEvent) {
      if (!aceito(e)) return
      e.preventDefault()
      e.stopPropagation()
      e.dataTransfer.dropEffect = 'move'
      mudar({ sobre: sala })
    },
    onDragLeave({ currentTarget, relatedTarget }: DragEvent) {
      const dentro = relatedTarget instanceof Node && currentTarget.contains(relatedTarget)
      if (!dentro && ler(useArrasto).sobre === sala) mudar({ sobre: null })
    },
    onDrop(e: DragEvent) {
      e.preventDefault()
      e.stopPropagation()
      const arrastado = aceito(e)
      mudar(PARADO)
      if (arrastado) void ler(useModeracao).moveUser(arrastado.target, arrastado.source, sala)
    },
  }
}
