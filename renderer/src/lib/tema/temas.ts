/** One look of the whole app. Personal: it is never sent anywhere. */
export interface TemaDoApp {
  nome: string
  descricao: string
  /** Light backgrounds, dark text, no dark scene art. */
  claro?: true
  /** One of the two plain modes, listed apart from the special themes. */
  modo?: true
  /** No scene art, only a soft light of the accent. */
  liso?: true
  /** An animated background: a scene and the three colours it is drawn in. */
  fundo?: { cena: string; cores: readonly [string, string, string] }
  /** The custom properties that the theme sets on the page's root. */
  vars: Readonly<Record<string, string>>
}

/** The channels of a hex colour, so that styles can add transparency: "126 88 255". */
const canais = (hex: string): string => [1, 3, 5].map((i) => Number.parseInt(hex.slice(i, i + 2), 16)).join(' ')

const CORES = ['bg-0', 'bg-1', 'bg-2', 'bg-3', 'bg-hover', 'accent', 'accent-2']

/** Seven colours in the order of `CORES`, the channels of lines, then hue and saturation of the scene art. */
function paleta(cores: string, linha: string, hue: string, sat: string): Record<string, string> {
  const vars: Record<string, string> = {}
  for (const [i, cor] of cores.split(' ').entries()) {
    vars[`--${CORES[i]}`] = cor
    vars[`--${CORES[i]}-rgb`] = canais(cor)
  }
  return { ...vars, '--arte-hue': hue, '--arte-sat': sat, '--linha-rgb': linha }
}

/** Ink (hover veils, shadows, scrollbars) and the three tones of text, where the usual light ones don't serve. */
const tinta = (rgb: string, texto: string, texto2: string, texto3: string) => ({
  '--tinta-rgb': rgb,
  '--text': texto,
  '--text-2': texto2,
  '--text-3': texto3,
})

export const TEMA_PADRAO = 'gotico'

/** All themes, in the order in which every list shows them. */
export const TEMAS: Readonly<Record<string, TemaDoApp>> = {
  gotico: {
    nome: 'Gótico',
    descricao: 'o roxo de sempre',
    vars: paleta('#04060b #070a11 #0b0f1a #10151f #161c2b #7e58ff #b28fff', '196 205 255', '0deg', '1'),
  },
  sangue: {
    nome: 'Sangue',
    descricao: 'vermelho profundo',
    vars: paleta('#0b0304 #14070a #1d0b10 #260f15 #35161d #e0384e #ff7a8a', '255 200 205', '95deg', '1.05'),
  },
  esmeralda: {
    nome: 'Esmeralda',
    descricao: 'verde escuro',
    vars: paleta('#020906 #04120d #071b14 #0a241a #0f3325 #2fbf7a #6fe0ab', '200 255 225', '-106deg', '1.1'),
  },
  cobre: {
    nome: 'Cobre',
    descricao: 'âmbar quente',
    // Orange, not gold: a gold accent would pass for a warning.
    vars: paleta('#0b0603 #150d05 #1e1408 #271b0c #372711 #e5762b #ffa766', '255 225 200', '128deg', '1.05'),
  },
  aurora: {
    nome: 'Aurora',
    descricao: 'luz do norte, viva',
    fundo: { cena: 'aurora', cores: ['#1fe0b0', '#3a7bff', '#a45cff'] },
    vars: paleta('#02090c #041116 #07191f #0a2229 #0f3038 #1fbfae #7cebdc', '190 245 238', '-95deg', '1'),
  },
  galaxia: {
    nome: 'Galáxia',
    descricao: 'estrelas passando',
    fundo: { cena: 'galaxia', cores: ['#9fb4ff', '#ffc7ec', '#6fe3ff'] },
    vars: paleta('#03040b #060817 #0a0d21 #0e122b #161b3b #5773ff #a3b3ff', '200 210 255', '-25deg', '1'),
  },
  neon: {
    nome: 'Neon',
    descricao: 'véu rosa e ciano',
    fundo: { cena: 'veu', cores: ['#ff3fae', '#33d2ff', '#14061f'] },
    vars: paleta('#09040d #110716 #190b20 #210f2a #2e163a #f0409f #ff94cf', '255 205 235', '60deg', '1.1'),
  },
  catedral: {
    nome: 'Catedral',
    descricao: 'luz de vitral, prata',
    fundo: { cena: 'raios', cores: ['#eef2ff', '#6f82ad', '#ffffff'] },
    vars: paleta('#050608 #0a0c10 #0f1217 #15191f #1e232c #6379ab #c3cfea', '215 222 240', '0deg', '0.15'),
  },
  vigilia: {
    nome: 'Vigília',
    descricao: 'tem alguém olhando',
    fundo: { cena: 'olhos', cores: ['#ff2414', '#ffd08a', '#16080a'] },
    vars: paleta('#050203 #0b0506 #12080a #1a0b0e #261114 #b8211a #ff7a5c', '255 205 200', '160deg', '1.1'),
  },
  visceral: {
    nome: 'Visceral',
    descricao: 'veias que batem',
    fundo: { cena: 'veias', cores: ['#ff2246', '#5c0012', '#1a0306'] },
    vars: paleta('#070102 #0f0304 #170507 #20070a #2c0b0f #c4122f #ff6680', '255 200 208', '150deg', '1.3'),
  },
  cinzas: {
    nome: 'Cinzas',
    descricao: 'névoa e cinza caindo',
    fundo: { cena: 'nevoa', cores: ['#8e949c', '#ff7a2e', '#0d0f12'] },
    vars: paleta('#050607 #0a0b0d #101215 #16191c #1f2327 #8a6a55 #d8b39a', '220 222 226', '0deg', '0.2'),
  },
  sinal: {
    nome: 'Sinal Perdido',
    descricao: 'a fita que não devia existir',
    fundo: { cena: 'estatica', cores: ['#8dffb0', '#ff1f3a', '#040806'] },
    vars: paleta('#030504 #070b09 #0b110e #101814 #16211b #3f9f63 #9df0b8', '200 245 215', '-60deg', '0.8'),
  },
  light: {
    nome: 'Light Mode',
    descricao: 'claro limpo e confortável',
    claro: true,
    modo: true,
    liso: true,
    vars: {
      ...paleta('#ffffff #f4f5f8 #ffffff #eaecf2 #e1e4ee #6340eb #4c2bc9', '20 24 40', '0deg', '1'),
      ...tinta('17 20 34', '#141620', '#454b5e', '#646b82'),
    },
  },
  dark: {
    nome: 'Dark Mode',
    descricao: 'escuro neutro e limpo',
    modo: true,
    liso: true,
    vars: {
      ...paleta('#0b0c10 #111319 #171a22 #1f232e #272c3a #7e58ff #b28fff', '210 216 235', '0deg', '0.35'),
      ...tinta('255 255 255', '#f3f4f8', '#aeb4c4', '#7c8399'),
    },
  },
  sakura: {
    nome: 'Sakura',
    descricao: 'pétalas caindo, rosa claro',
    claro: true,
    fundo: { cena: 'sakura', cores: ['#f4a3c0', '#ffe4ee', '#fffafc'] },
    vars: {
      ...paleta('#fff7fa #fcebf2 #ffffff #f5dbe6 #eeccd9 #c8326a #9e2052', '135 40 80', '0deg', '1'),
      ...tinta('105 24 60', '#2a111c', '#5c3647', '#7d5466'),
    },
  },
  neve: {
    nome: 'Neve',
    descricao: 'branco gelado, roxo do Murel',
    claro: true,
    vars: {
      ...paleta('#f8faff #edf1f9 #ffffff #e2e7f3 #d7deee #5e3de8 #4828c9', '36 42 78', '0deg', '1'),
      ...tinta('26 30 62', '#141624', '#42475e', '#616780'),
    },
  },
  papel: {
    nome: 'Papel',
    descricao: 'minimalista, só preto e branco',
    claro: true,
    vars: {
      ...paleta('#fafaf9 #f1f1ef #ffffff #e7e7e4 #dcdcd8 #181818 #333333', '0 0 0', '0deg', '0'),
      ...tinta('0 0 0', '#121212', '#454545', '#666666'),
      // The theme that strips everything drops the gothic titles too.
      '--font-display': 'Inter, "Segoe UI", system-ui, sans-serif',
    },
  },
}

export const temaDe = (id: string | undefined): TemaDoApp =>
  (id && Object.hasOwn(TEMAS, id) ? TEMAS[id] : undefined) ?? (TEMAS[TEMA_PADRAO] as TemaDoApp)
