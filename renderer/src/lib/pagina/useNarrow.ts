import { useCallback, useMemo, useSyncExternalStore } from 'react'

/** Up to this width the members are a drawer; `RoomView.css` has the same figure. */
export const ESTREITA_PX = 980
/** Up to this width there is no channel column, and the conversations are a drawer. Style sheets have the same figure. */
export const SEM_CANAIS_PX = 760

/** Whether the window is at most this many pixels wide. */
export function useNarrow(breakpoint = ESTREITA_PX): boolean {
  const estreita = useMemo(() => matchMedia(`(max-width: ${breakpoint}px)`), [breakpoint])
  const assinar = useCallback(
    (ouvir: () => void) => {
      estreita.addEventListener('change', ouvir)
      return () => estreita.removeEventListener('change', ouvir)
    },
    [estreita],
  )
  return useSyncExternalStore(assinar, () => estreita.matches)
}
