import type { Registro } from '#comum/json.ts'
import { murelApp } from '../../../ponte.ts'

/** Adds a line to the day's file. The order of its keys is the file's format. */
export const anotar = (linha: Registro): void => murelApp.diagnosticoTela({ t: new Date().toISOString(), ...linha })
