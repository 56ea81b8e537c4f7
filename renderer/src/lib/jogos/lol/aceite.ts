import { create } from 'zustand'
import type { Aceite } from '#comum/ponte/jogos.ts'
import { murelApp } from '../../../ponte.ts'

const DESLIGADO: Aceite = { aceitar: false, soPresente: false }

/** Whether League matches are accepted by themselves. The privileged process keeps the choice; this only shows it. */
export const useAceiteDoLol = create(() => DESLIGADO)

/** Reads the stored choice, and answers what forgets it. */
export function lerAceiteDoLol(): () => void {
  let vivo = true
  murelApp.loadConfig().then(
    ({ lolAutoAceitar, lolSoPresente }) => {
      if (vivo) useAceiteDoLol.setState({ aceitar: Boolean(lolAutoAceitar), soPresente: Boolean(lolSoPresente) })
    },
    () => {},
  )
  return () => {
    vivo = false
    useAceiteDoLol.setState(DESLIGADO)
  }
}

export function mudarLol(mudanca: Partial<Aceite>): void {
  useAceiteDoLol.setState(mudanca)
  murelApp.lolAutoAceitar(mudanca).then(useAceiteDoLol.setState, () => {})
}
