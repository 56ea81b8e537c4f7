import { useEffect, useState } from 'react'
import type { StatusCs2AoVivo } from '#comum/cs2/aoVivo.ts'
import { murelApp } from '../../../ponte.ts'

/** The receiver's status while a screen shows it. Asking for it is also what starts the receiver. */
export function useAoVivo() {
  const [vivo, setVivo] = useState<StatusCs2AoVivo>()
  const [instalando, setInstalando] = useState(false)

  useEffect(() => {
    murelApp.cs2AoVivo().then(setVivo, () => {})
    // A push knows nothing of the game's file.
    return murelApp.onCs2AoVivo((novo) => setVivo((antes) => ({ ...antes, ...novo })))
  }, [])

  async function onAtivar() {
    setInstalando(true)
    await murelApp.cs2InstalarAoVivo().then(setVivo, () => {})
    setInstalando(false)
  }

  return { vivo, instalando, onAtivar }
}
