import { aurora } from './cenas/aurora.ts'
import { estatica } from './cenas/estatica.ts'
import { galaxia } from './cenas/galaxia.ts'
import { nevoa } from './cenas/nevoa.ts'
import { olhos } from './cenas/olhos.ts'
import { raios } from './cenas/raios.ts'
import { sakura } from './cenas/sakura.ts'
import { veias } from './cenas/veias.ts'
import { veu } from './cenas/veu.ts'

export interface Cena {
  /** The drawing buffer's size as a part of the canvas's size on screen. */
  escala: number
  frag: string
}

/** The live backgrounds. A scene is a shape and a motion: its colours come from the theme. */
export const FUNDOS: Record<string, Cena> = { aurora, galaxia, veu, raios, olhos, veias, nevoa, estatica, sakura }
