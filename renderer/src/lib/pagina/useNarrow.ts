import { useCallback, useMemo, useSyncExternalStore } from 'react'

/** Whether the window is at most this many pixels wide. */
export function useNarrow(breakpoint = 980): boolean {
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
