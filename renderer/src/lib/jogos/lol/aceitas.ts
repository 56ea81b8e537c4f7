import { create } from 'zustand'
import { murelApp } from '../../../ponte.ts'

/** How many matches were accepted by themselves since the page loaded. */
export const useAceitasDoLol = create(() => 0)

export const contarAceitasDoLol = (): (() => void) =>
  murelApp.onLolAceitou(() => useAceitasDoLol.setState((antes) => antes + 1))
