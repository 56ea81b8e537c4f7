// Pictures in the place of the game's own: a masked figure for a champion, an emblem for anything else.
import type { Adorno, Campeao } from './campeoes.ts'
import type { Forma } from './itens.ts'

/** On 64 units, around a face that lies between 22 and 42 across, 18 and 44 down. */
const ADORNOS: Record<Adorno, { atras?: string; frente: string }> = {
  elmo: {
    atras: 'M29 14 32 2l3 12z',
    frente: 'M19 42V26q0-14 13-14t13 14v16l-6 4V34l4-2v-5l-9 2-2 7-2-7-9-2v5l4 2v12z',
  },
  capuz: { atras: 'M32 5Q12 16 12 52h40Q52 16 32 5z', frente: 'M20 30q2-14 12-17 10 3 12 17-6-7-12-5-6-2-12 5z' },
  orelhas: {
    atras: 'M18 24 14 3l15 12h6L50 3l-4 21q6 18 5 32H13q-1-14 5-32z',
    frente: 'M20 32q-1-18 12-18t12 18q-8-3-12-11-4 8-12 11z',
  },
  chifres: {
    atras: 'M23 25Q6 22 10 3q4 12 16 13h12Q50 15 54 3q4 19-13 22z',
    frente: 'M20 30q0-16 12-16t12 16l-7-5-5 5-5-5z',
  },
  coroa: { atras: 'M20 22q-5 14-3 26h30q2-12-3-26z', frente: 'M20 26 16 9l9 8 7-13 7 13 9-8-4 17-12-3z' },
  trancas: {
    atras: 'M20 22Q9 40 11 66h7q0-16 6-28h16q6 12 6 28h7q2-26-9-44z',
    frente: 'M19 36q-2-23 13-23t13 19q-6-4-7-10-7 11-19 14z',
  },
  faixa: {
    atras: 'M42 23q12-3 18 7-8-3-11-1 6 4 6 11-5-9-13-12zM28 17q-1-11 4-11t4 11z',
    frente: 'M21 22q11-4 22 0v6q-11-3-22 0z',
  },
  chapeu: { atras: 'M21 24q-6 16-5 28h32q1-12-5-28z', frente: 'M10 26q6-4 12-5L20 3h24l-2 18q6 1 12 5-22 3-44 0z' },
}

/**
 * Outlines on 64 by 64 units. Inner outlines become holes through the even-odd rule in sinal: orbe
 * nests three, which gives a ring, a gap and a solid core. The Record type demands a path for each
 * Forma, so a new shape has to be added here too.
 */
const FORMAS: Record<Forma, string> = {
  espada: 'M52 12l-2 11-20 19-8-8 19-20zM17 31l16 16-3 3-6-5-7 7-5-5 7-7-5-6z',
  machado: 'M13 48l24-25 4 4-25 24zM31 11q17 0 22 22-9-4-14 1l-9-9q5-5 1-14z',
  arco: 'M16 11q38-1 37 37l-4 1Q46 18 15 15zM12 50l27-27-3-3 11-3-3 11-3-3-27 27zM17 14l33 33-1 1-33-33z',
  cajado: 'M12 49l22-23 4 4-23 22zM43 9l4 8 8 4-8 4-4 8-4-8-8-4 8-4z',
  orbe: 'M32 10l17 13v18L32 54 15 41V23zm0 10-8 7v10l8 7 8-7V27zm0 6 4 6-4 6-4-6z',
  livro: 'M11 17q11-3 19 3v29q-8-6-19-3zM53 17q-11-3-19 3v29q8-6 19-3z',
  escudo: 'M32 10q9 6 18 6 1 27-18 39Q13 43 14 16q9 0 18-6zm0 11-7 10 7 12 7-12z',
  bota: 'M18 12h20v6H18zM20 20h16l-1 14q4 5 12 7 5 2 5 9H32l-4-3v3H17q4-16 3-30z',
  pocao: 'M26 10h12v5h-2v8q12 5 12 16 0 14-16 14T16 39q0-11 12-16v-8h-2z',
  olho: 'M8 32q24-28 48 0-24 28-48 0zm24-9a9 9 0 1 0 .1 0zm0 5a4 4 0 1 1-.1 0z',
  chama: 'M33 8q1 11 10 19 13 22-11 28-22-5-12-25 2 5 5 5-3-16 8-27zm-1 27q-9 11 0 15 9-4 0-15z',
  raio: 'M39 8 16 36h13l-5 20 24-29H35z',
}

/**
 * Wraps a drawing with the three gradients it refers to by name, so ceu, luz and sombra must keep
 * their ids. Hues may pass 360, since hsl wraps around: 356 + 25 is 381, the same as 21.
 */
const svg = (
  caixa: string,
  matiz: number,
  miolo: string,
) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${caixa}">
  <radialGradient id="ceu" cy=".38" r=".75"><stop stop-color="hsl(${matiz} 70% 44%)"/><stop offset="1" stop-color="hsl(${matiz + 25} 60% 8%)"/></radialGradient>
  <linearGradient id="luz" x2=".5" y2="1"><stop stop-color="hsl(${matiz} 95% 92%)"/><stop offset="1" stop-color="hsl(${matiz} 80% 62%)"/></linearGradient>
  <linearGradient id="sombra" x2="1" y2=".7"><stop stop-color="hsl(${matiz} 45% 30%)"/><stop offset="1" stop-color="hsl(${matiz + 20} 50% 9%)"/></linearGradient>
  ${miolo}</svg>`

/**
 * Order is depth here: the back of the headgear, then the face, then the front, with the eyes last
 * so that no helmet or hood covers them. The body runs down to 100, below both views that use it,
 * so its lower edge stays out of sight.
 */
function figura({ adorno, matiz }: Campeao) {
  const { atras, frente } = ADORNOS[adorno]
  const traco = `stroke="hsl(${matiz} 90% 78%)" stroke-width=".6" stroke-linejoin="round"`
  return `<circle cx="32" cy="28" r="25" fill="none" ${traco} opacity=".4"/>
    <g fill="url(#sombra)" ${traco}>
      <path d="M-4 100 2 60l6-9 16-3 3-8h10l3 8 16 3 6 9 6 40z"/><path d="M24 48l8 12 8-12M32 60v40" fill="none"/>
      <path d="${atras}"/><path d="M22 26q0-10 10-10t10 10q0 13-10 19-10-6-10-19z" fill="url(#luz)" stroke="none"/><path d="${frente}"/>
    </g>
    <path d="M24.500 30.500l6 2q-4 2.500-6-2zM39.500 30.500l-6 2q4 2.500 6-2z" fill="hsl(${matiz} 70% 14%)"/>`
}

/**
 * Covers -10 to 74 across and -20 to 100 down, more than either view shows. The gradient is
 * measured on this box, so its centre falls at -20 + 0.38 * 120 = 25.6, behind the face; resizing
 * the box moves the glow.
 */
const CEU = '<rect x="-10" y="-20" width="84" height="120" fill="url(#ceu)"/>'

export const retrato = (campeao: Campeao): string => svg('3 0 58 58', campeao.matiz, CEU + figura(campeao))

/** Upright, as on the loading screen. */
export const arte = (campeao: Campeao): string => svg('0 -14 64 112', campeao.matiz, CEU + figura(campeao))

/**
 * Items, spells, runes and rune trees carry both fields, so they can be passed as they are.
 */
interface Emblema {
  forma: Forma
  matiz: number
}

/**
 * The outline is painted before the fill, which hides its inner half and leaves 1.5 of the 3 units
 * around the shape.
 */
const sinal = (forma: Forma) =>
  `<path d="${FORMAS[forma]}" fill="url(#luz)" fill-rule="evenodd" stroke="#0008" stroke-width="3" paint-order="stroke"/>`

export const emblema = ({ forma, matiz }: Emblema): string =>
  svg(
    '0 0 64 64',
    matiz,
    `<rect width="64" height="64" fill="url(#sombra)"/><circle cx="32" cy="32" r="30" fill="url(#ceu)" opacity=".55"/>${sinal(forma)}`,
  )

/**
 * Round, with clear corners. The rim reaches 37 + 1.5 = 38.5 from the centre at 32, so from -6.5
 * to 70.5, and the wider view from -8 to 72 keeps it from being cut.
 */
export const medalha = ({ forma, matiz }: Emblema): string =>
  svg(
    '-8 -8 80 80',
    matiz,
    `<circle cx="32" cy="32" r="37" fill="url(#sombra)" stroke="url(#luz)" stroke-width="3"/>${sinal(forma)}`,
  )
