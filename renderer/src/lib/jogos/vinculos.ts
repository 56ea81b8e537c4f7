import { create } from 'zustand'
import { atualizarPresenca } from '../presenca/useMembros.ts'

/** How often the user's linked accounts have changed: what a game's screen knows of one loads again with it. */
export const useVinculos = create(() => 0)

/** Says that an account was linked or unlinked, which others see too. */
export function vinculoMudou(): void {
  useVinculos.setState((antes) => antes + 1)
  atualizarPresenca()
}
