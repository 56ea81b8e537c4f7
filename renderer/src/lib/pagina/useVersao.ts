import { murelApp } from '../../ponte.ts'
import { useCarga } from './useCarga.ts'

/** The program's version; empty until it is known. */
export const useVersao = (): string => useCarga(murelApp.version).dado ?? ''
