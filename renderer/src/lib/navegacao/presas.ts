import { useEffect } from 'react'
import { create } from 'zustand'

/** The open tab shows something that can't be shown again: the settings neither close nor turn to another tab. */
export const usePresas = create(() => false)

export function usePrenderConfiguracoes(prender: boolean): void {
  useEffect(() => {
    if (!prender) return
    usePresas.setState(true)
    return () => usePresas.setState(false)
  }, [prender])
}
