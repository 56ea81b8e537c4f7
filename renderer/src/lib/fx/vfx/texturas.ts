/*
 * Maps each particle picture's name to its imported file. `carregarTexturas` walks the whole table
 * and waits until every picture is decoded, so one that fails rejects the load.
 */
import anel from '../../../assets/particulas/anel.png'
import anelFino from '../../../assets/particulas/anelFino.png'
import brilho from '../../../assets/particulas/brilho.png'
import espiral from '../../../assets/particulas/espiral.png'
import fumaca1 from '../../../assets/particulas/fumaca1.png'
import fumaca2 from '../../../assets/particulas/fumaca2.png'
import fumaca3 from '../../../assets/particulas/fumaca3.png'
import garra from '../../../assets/particulas/garra.png'
import heptagrama from '../../../assets/particulas/heptagrama.png'
import pentagrama from '../../../assets/particulas/pentagrama.png'
import ponto from '../../../assets/particulas/ponto.png'
import raio1 from '../../../assets/particulas/raio1.png'
import raio2 from '../../../assets/particulas/raio2.png'

/** White, with the shape in the alpha; `npm run particulas` draws them. */
export const TEXTURAS = {
  fumaca1,
  fumaca2,
  fumaca3,
  brilho,
  ponto,
  anelFino,
  anel,
  pentagrama,
  heptagrama,
  raio1,
  raio2,
  espiral,
  garra,
}

/**
 * Derived from the table's keys, so a new entry is at once a valid name for `tex`, and a misspelt
 * one fails to compile.
 */
export type Textura = keyof typeof TEXTURAS
