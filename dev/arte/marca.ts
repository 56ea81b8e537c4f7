/** The colours of one variant of the app's icon. */
interface Tinta {
  /**
   * Top colour first, then bottom.
   */
  fundo: [string, string]
  /** From the tips down to the ground. */
  ferro: string[]
  /**
   * Used twice: for the light behind the railing and, above 24 pixels, for the blurred copy of its
   * shapes.
   */
  brilho: string
  borda: string
}

/**
 * The key is the id that `marca` takes, and `icones.ts` makes a set of files for every entry, so
 * adding one here is enough to have it drawn.
 */
export const VARIANTES: Record<string, Tinta> = {
  gotico: {
    fundo: ['#2a1650', '#0a0616'],
    ferro: ['#f3ebff', '#b28fff', '#7a4df0'],
    brilho: '#8f5bff',
    borda: '#6a45c9',
  },
  prata: {
    fundo: ['#3b424e', '#12151b'],
    ferro: ['#ffffff', '#cfd6e2', '#8792a5'],
    brilho: '#aebbd0',
    borda: '#77839a',
  },
  neve: {
    fundo: ['#ffffff', '#d6e4f7'],
    ferro: ['#5f86c9', '#2f5aa6', '#1d3f80'],
    brilho: '#ffffff',
    borda: '#b6cbe8',
  },
  'arco-iris': {
    fundo: ['#201a3a', '#0a0916'],
    ferro: ['#ff5c8a', '#ffb84d', '#5be38a', '#4db5ff', '#b06bff'],
    brilho: '#7a5cff',
    borda: '#5b4a9e',
  },
  sangue: {
    fundo: ['#4a0a16', '#120206'],
    ferro: ['#ffd9d9', '#ff5468', '#b3122c'],
    brilho: '#ff2a4a',
    borda: '#a3203a',
  },
  ouro: {
    fundo: ['#43300b', '#130c02'],
    ferro: ['#fff6d2', '#f4c44f', '#b57d13'],
    brilho: '#ffc23d',
    borda: '#a77a22',
  },
}

/** Three pickets of an iron railing whose upper bar dips into an M. Drawn in a 100 × 100 box. */
export const GRADE = {
  lancas: [22, 50, 78].map((x, i) => {
    // The middle picket starts lower, leaving room for the dip of the M.
    const topo = i === 1 ? 40 : 12
    // Starts at the tip and goes round clockwise. For x = 22 and a tip at 12, the head is widest
    // at 27, from 15 to 29, and narrows at 32 to a shaft 7 wide that runs down to 88.
    return `M${x} ${topo} l7 15 l-3.5 5 V88 h-7 V${topo + 20} l-3.5 -5 Z`
  }),
  barras: ['M22 33 L50 61 L78 33 V44 L50 72 L22 44 Z', 'M12 74 H88 V81 H12 Z'],
}

/** At 16 to 24 pixels only the M itself stays legible. */
const GRADE_PEQUENA = {
  lancas: ['M24 12 l10 14 V88 h-18 V26 Z', 'M76 12 l10 14 V88 h-18 V26 Z'],
  barras: ['M24 26 L50 52 L76 26 V50 L50 76 L24 50 Z'],
}

export function marca(id: string, tamanho: number): string {
  const tinta = VARIANTES[id]
  if (!tinta) throw new Error(`Sem variante "${id}".`)
  // Of the icon sizes, 16 and 24 get the simple shape and no halo; from 32 up the full railing is
  // drawn.
  const pequena = tamanho <= 24
  const { lancas, barras } = pequena ? GRADE_PEQUENA : GRADE
  const formas = [...barras, ...lancas].map((d) => `<path d="${d}"/>`).join('')
  // Spreads the colours evenly: three fall at 0, 0.5 and 1, five at steps of 0.25. There must be
  // at least two, since a single one would divide zero by zero.
  const paradas = tinta.ferro
    .map((cor, i) => `<stop offset="${i / (tinta.ferro.length - 1)}" stop-color="${cor}"/>`)
    .join('')
  // More than three colours run from left to right across the railing, fewer from top to bottom.
  // Here only `arco-iris`, with five, goes sideways.
  const colorida = tinta.ferro.length > 3
  // The 100 × 100 drawing is scaled and moved into a 128 box so that its middle stays in the
  // middle: 9 + 1.1 × 50 = 64 across, and 8 + 1.12 × 50 = 64 for the small one. The iron's
  // gradient uses `userSpaceOnUse`, so it spans the railing as a whole; otherwise every bar and
  // picket would run through all the colours by itself.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 128 128" width="${tamanho}" height="${tamanho}">
  <defs>
    <linearGradient id="fundo" x1="0" y1="0" x2="0" y2="1">
      <stop stop-color="${tinta.fundo[0]}"/><stop offset="1" stop-color="${tinta.fundo[1]}"/>
    </linearGradient>
    <linearGradient id="ferro" gradientUnits="userSpaceOnUse" x1="${colorida ? 12 : 50}" y1="${colorida ? 50 : 10}" x2="${colorida ? 88 : 50}" y2="${colorida ? 50 : 90}">${paradas}</linearGradient>
    <radialGradient id="luz" cx=".5" cy=".62" r=".55">
      <stop stop-color="${tinta.brilho}" stop-opacity=".55"/><stop offset="1" stop-color="${tinta.brilho}" stop-opacity="0"/>
    </radialGradient>
    <filter id="halo" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="5"/></filter>
  </defs>
  <rect x="4" y="4" width="120" height="120" rx="29" fill="url(#fundo)"/>
  <rect x="4" y="4" width="120" height="120" rx="29" fill="url(#luz)"/>
  <rect x="5" y="5" width="118" height="118" rx="28" fill="none" stroke="${tinta.borda}" stroke-width="2" stroke-opacity=".8"/>
  <g transform="translate(${pequena ? '8 8) scale(1.12' : '9 7) scale(1.1'})">
    ${pequena ? '' : `<g fill="${tinta.brilho}" opacity=".55" filter="url(#halo)">${formas}</g>`}
    <g fill="url(#ferro)">${formas}</g>
  </g>
</svg>`
}
