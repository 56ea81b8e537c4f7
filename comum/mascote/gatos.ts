export interface Gato {
  nome: string
  /** The portrait's background, from its centre outwards. */
  fundo: readonly [string, string, string]
  olho: string
}

/** The coats, in the order in which they are offered. */
export const GATOS = {
  noite: { nome: 'Noite', fundo: ['#6c5aa8', '#2d2352', '#120e24'], olho: '#efe7ff' },
  brasa: { nome: 'Brasa', fundo: ['#c2334f', '#5c0a1d', '#1a0006'], olho: '#ffd1d9' },
  oceano: { nome: 'Oceano', fundo: ['#3c6fb0', '#1a2f5c', '#070d1f'], olho: '#d6f0ff' },
  musgo: { nome: 'Musgo', fundo: ['#2f8a6e', '#123d33', '#04140f'], olho: '#d8fff0' },
  ouro: { nome: 'Ouro', fundo: ['#c9962e', '#5a3c0c', '#1a1204'], olho: '#fff1c9' },
  neve: { nome: 'Neve', fundo: ['#5aa5d6', '#1f4a73', '#06121f'], olho: '#e8f7ff' },
  rosa: { nome: 'Rosa', fundo: ['#c45aa8', '#5a1f4f', '#1a0616'], olho: '#ffe0f6' },
  sombra: { nome: 'Sombra', fundo: ['#3a3646', '#1a1822', '#07060a'], olho: '#c7a6ff' },
} as const satisfies Record<string, Gato>

export const ehGato = (id: string): id is keyof typeof GATOS => Object.hasOwn(GATOS, id)

/** The colours that the pet's name may have. */
export const CORES = ['#b48cff', '#ff7a8f', '#8fd3ff', '#9fe0c4', '#ffd36b', '#f0a6ff', '#ff9b5c', '#e8e6ef'] as const

/** How the pet grows: each phase begins at its `nivel`. */
export const FASES = [
  {
    id: 'filhote',
    nome: 'Filhote',
    nivel: 1,
    traz: 'Boas-vindas, respostas, avisos na call e os comandos !carinho, !petisco e !mascote.',
  },
  {
    id: 'jovem',
    nome: 'Jovem',
    nivel: 5,
    traz: 'Comemora quem sobe de elo e o aniversário do servidor. Ganha coleira.',
  },
  {
    id: 'adulto',
    nome: 'Adulto',
    nivel: 15,
    traz: 'Escreve o resumo da semana todo domingo às 20h. Ganha o pingente.',
  },
  { id: 'lenda', nome: 'Lenda', nivel: 30, traz: 'Aura dourada na lista de membros e a coroa.' },
] as const

export type Fase = (typeof FASES)[number]['id']
