import type { Room } from 'livekit-client'
import { juntos } from '../../estado/gatilhos.ts'
import { gravarDiagnosticoTela } from './tela.ts'
import { gravarDiagnosticoVoz } from './voz.ts'

/** Writes into the day's file how a room's screens and voices behave on this machine; answers what stops it. */
export const gravarDiagnosticos = (room: Room): (() => void) =>
  juntos(gravarDiagnosticoTela(room), gravarDiagnosticoVoz(room))
