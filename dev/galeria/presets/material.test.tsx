/*
 * Puts the ENSAIO effect and the MATERIAL records through the shared effect checks.
 */
import { MATERIAL } from '../../../renderer/src/lib/fx/presets/material/fichas.ts'
import { ENSAIO } from '../efeitos/ensaio.ts'
import { provarEfeitos } from '../efeitos/provas.ts'

provarEfeitos([ENSAIO, ...MATERIAL])
