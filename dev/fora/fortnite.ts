/*
 * Draws shop item pictures from their address alone: imagemDoItem writes a shape name and a hue
 * into a path, and imagensDoFortnite reads both back out of it and colours the matching drawing.
 * No list of items is kept, so the two must agree on the form of the path.
 */
import { API_DO_FORTNITE } from '#comum/enderecos.ts'
import { responderDesenho } from './respostas.ts'
import type { Site } from './site.ts'

/** Each kind of item, in a dark, a middle and a light tone and a contrasting one. */
const FORMAS = {
  traje: `<path d="M16 128c0-26 12-36 30-41h36c18 5 30 15 30 41z" class="m"/><path d="M46 87h36l-6 41H52z" class="e"/>
    <path d="M12 110c2-14 12-22 28-23l-4 21zM116 110c-2-14-12-22-28-23l4 21z" class="c"/><path d="m64 98 7 9-7 9-7-9z" class="x"/>
    <path d="M40 34 34 8l22 15zM88 34l6-26-22 15z" class="c"/><rect x="37" y="20" width="54" height="64" rx="25" class="m"/>
    <path d="M42 44h44v14c0 9-10 14-22 14s-22-5-22-14z" class="e"/><path d="m48 51 12 4-2 5-9-2zM80 51l-12 4 2 5 9-2z" class="x"/>`,
  picareta: `<g transform="rotate(32 64 64)"><rect x="59" y="22" width="10" height="100" rx="5" class="m"/>
    <path d="M58 88h12v6H58zM58 98h12v6H58zM58 108h12v6H58z" class="x"/><path d="M10 52C28 10 100 10 118 52 92 34 36 34 10 52z" class="c"/>
    <path d="M10 52c26-28 82-28 108 0-26-14-82-14-108 0z" class="m"/><rect x="53" y="14" width="22" height="30" rx="6" class="m"/><circle cx="64" cy="29" r="6" class="x"/></g>`,
  asa: `<path d="m24 64 28 40h24l28-40" fill="none" stroke="#889" stroke-width="3"/><rect x="46" y="100" width="36" height="8" rx="4" class="x"/>
    <path d="M64 20C34 20 10 40 4 72c12-9 22-9 30-2 10-9 20-9 30-2 10-7 20-7 30 2 8-7 18-7 30 2-6-32-30-52-60-52z" class="m"/>
    <path d="M64 20C46 28 36 48 34 70c10-9 20-9 30-2 10-7 20-7 30 2-2-22-12-42-30-50z" class="c"/><path d="m64 20-8 44 8 4 8-4z" class="e"/>`,
  mochila: `<path d="M50 28c0-20 28-20 28 0h-7c0-10-14-10-14 0z" class="e"/><rect x="18" y="66" width="92" height="38" rx="10" class="e"/>
    <rect x="30" y="26" width="68" height="90" rx="22" class="m"/><path d="M30 54c0-38 68-38 68 0-8 16-60 16-68 0z" class="c"/>
    <rect x="42" y="80" width="44" height="27" rx="8" class="e"/><circle cx="64" cy="64" r="8" class="x"/><path d="M48 88h32v4H48z" class="x"/>`,
  gesto: `<circle cx="64" cy="64" r="54" class="e"/><circle cx="66" cy="34" r="10" class="c"/><path d="M98 40v14a5 5 0 1 1-3-4V34l10 4v5z" class="x"/>
    <path d="m34 38 10 16 20-2 16 8-6 12M64 52l-4 24-14 10-2 16M60 76l18 8 6 18" fill="none" stroke="#fff" stroke-width="9" stroke-linecap="round" stroke-linejoin="round"/>`,
}

/**
 * Follows the keys of FORMAS, so a new drawing is accepted once it is added there. Its key must be
 * lower-case letters alone, or the pattern in imagensDoFortnite won't match it.
 */
export type Forma = keyof typeof FORMAS

/**
 * The hue has to be a whole number from 0 up, since a sign or a decimal point would not match on
 * the way back.
 */
export const imagemDoItem = (forma: Forma, matiz: number): string =>
  `${API_DO_FORTNITE}/images/cosmetics/br/${forma}_${matiz}/icon.png`

/** The pictures of the shop's items. */
export const imagensDoFortnite: Site = ({ pathname }, resposta) => {
  // For asa_200 this gives 'asa' and '200'. Another path gives an empty list and leaves both
  // undefined; then no drawing is found and the styles built below go unused.
  const [, forma, matiz] = pathname.match(/^\/images\/cosmetics\/br\/([a-z]+)_(\d+)\/icon\.png$/) ?? []
  const tons = `<style>.e{fill:hsl(${matiz} 45% 24%)}.m{fill:hsl(${matiz} 62% 52%)}.c{fill:hsl(${matiz} 80% 76%)}
    .x{fill:hsl(${Number(matiz) + 160} 95% 68%)}</style>`
  // Searching the entries finds own keys alone; FORMAS[forma] would also find inherited names such
  // as 'constructor'.
  const desenho = Object.entries(FORMAS).find(([nome]) => nome === forma)?.[1]
  responderDesenho(resposta, '128 128', desenho && tons + desenho)
}
