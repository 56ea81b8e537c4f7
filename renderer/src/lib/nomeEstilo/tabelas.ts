/** How somebody's name is drawn. The ids are those of the tables; a field that is missing leaves the name as it is. */
export interface NomeEstilo {
  fonte?: string
  paleta?: string
  /** Start and end of the gradient; only with the palette `personalizada`. */
  cores?: [string, string]
  efeito?: string
}

interface FonteNome {
  id: string
  nome: string
  texto: string
}

export const FONTES_NOME: readonly FonteNome[] = [
  { id: 'catedral', nome: 'Catedral', texto: 'Fraktur de vitral, a letra dos manuscritos.' },
  { id: 'rebelde', nome: 'Rebelde', texto: 'Gótica de jaqueta de couro: pesada e legível.' },
  { id: 'coroa', nome: 'Coroa', texto: 'A letra do Murel, com floreios de realeza.' },
]

interface PaletaNome {
  id: string
  nome: string
  /** From the start of the name to its end; none where the person brings the colours. */
  cores?: readonly string[]
}

export const PALETAS_NOME: readonly PaletaNome[] = [
  { id: 'perfil', nome: 'Cor do perfil' },
  { id: 'ametista', nome: 'Ametista', cores: ['#efe4ff', '#b48cff', '#7a4dff'] },
  { id: 'sangue', nome: 'Sangue', cores: ['#ffb0b0', '#ff2d4a', '#a8001f'] },
  { id: 'brasa', nome: 'Brasa', cores: ['#ffe79a', '#ff8a1f', '#e0262f'] },
  { id: 'gelo', nome: 'Gelo', cores: ['#ffffff', '#a8ecff', '#6a8cff'] },
  { id: 'veneno', nome: 'Veneno', cores: ['#f0ff9a', '#57e88a', '#16a37a'] },
  { id: 'ouro', nome: 'Ouro', cores: ['#fff6cf', '#f5c54e', '#c08a22', '#ffe39a'] },
  { id: 'prata', nome: 'Prata', cores: ['#ffffff', '#c3c9d8', '#7f889e', '#eef1f7'] },
  { id: 'neon', nome: 'Neon', cores: ['#5ef6ff', '#b47cff', '#ff5adc'] },
  { id: 'crepusculo', nome: 'Crepúsculo', cores: ['#ffc2dc', '#ff6aa6', '#9a6bff'] },
  { id: 'aurora', nome: 'Aurora', cores: ['#8affd6', '#62bfff', '#be86ff', '#ff86df'] },
  { id: 'personalizada', nome: 'Suas cores' },
]

interface Raridade {
  nome: string
  /** In reais, for one effect of this rarity. */
  preco: number
  /** The label that follows an effect's name: its text and what lies behind it, in dark and light themes. */
  cor: string
  fundo: string
}

export const RARIDADES_NOME = {
  comum: {
    nome: 'Comum',
    preco: 4.9,
    cor: 'light-dark(var(--text-2), #cfc6e8)',
    fundo: 'rgb(var(--tinta-rgb) / 0.07)',
  },
  raro: {
    nome: 'Raro',
    preco: 6.9,
    cor: 'light-dark(#1d4ed8, #a9d4ff)',
    fundo: 'light-dark(rgb(59 130 246 / 0.12), rgb(59 130 246 / 0.13))',
  },
  epico: {
    nome: 'Épico',
    preco: 9.9,
    cor: 'light-dark(#7e22ce, #d9b8ff)',
    fundo: 'light-dark(rgb(168 85 247 / 0.12), rgb(168 85 247 / 0.13))',
  },
  lendario: {
    nome: 'Lendário',
    preco: 12.9,
    cor: 'light-dark(#9a6700, #ffe39a)',
    fundo: 'light-dark(rgb(241 196 93 / 0.14), rgb(241 196 93 / 0.15))',
  },
} satisfies Record<string, Raridade>

interface EfeitoNome {
  id: string
  nome: string
  raridade: keyof typeof RARIDADES_NOME
  texto: string
  /** The font and palette that show the effect best, for a name that has none. */
  vitrine: Required<Pick<NomeEstilo, 'fonte' | 'paleta'>>
  /** Moves the gradient, so a name without colours gets one. */
  degrade?: true
  /** Moves letter by letter. */
  letras?: true
  /** Draws copies of the name. */
  precisaTexto?: true
}

export const EFEITOS_NOME: readonly EfeitoNome[] = [
  {
    id: 'aura',
    nome: 'Aura',
    raridade: 'comum',
    texto: 'Um brilho calmo em volta das letras.',
    vitrine: { fonte: 'coroa', paleta: 'ametista' },
  },
  {
    id: 'correnteza',
    nome: 'Correnteza',
    raridade: 'comum',
    texto: 'O degradê corre pelo nome, devagar.',
    vitrine: { fonte: 'rebelde', paleta: 'aurora' },
    degrade: true,
  },
  {
    id: 'reluz',
    nome: 'Reluzir',
    raridade: 'raro',
    texto: 'Um reflexo atravessa o nome de tempos em tempos.',
    vitrine: { fonte: 'coroa', paleta: 'ouro' },
    degrade: true,
  },
  {
    id: 'pulso',
    nome: 'Batimento',
    raridade: 'raro',
    texto: 'O nome bate como um coração.',
    vitrine: { fonte: 'rebelde', paleta: 'sangue' },
  },
  {
    id: 'mare',
    nome: 'Maré',
    raridade: 'raro',
    texto: 'As letras sobem e descem numa onda.',
    vitrine: { fonte: 'catedral', paleta: 'gelo' },
    letras: true,
  },
  {
    id: 'neon',
    nome: 'Neon',
    raridade: 'raro',
    texto: 'Tubo de neon de bar antigo: às vezes falha.',
    vitrine: { fonte: 'coroa', paleta: 'neon' },
  },
  {
    id: 'chamas',
    nome: 'Chamas',
    raridade: 'epico',
    texto: 'Fogo lambendo as letras e brasas subindo.',
    vitrine: { fonte: 'rebelde', paleta: 'brasa' },
  },
  {
    id: 'falha',
    nome: 'Falha',
    raridade: 'epico',
    texto: 'Sinal corrompido, em vermelho e ciano.',
    vitrine: { fonte: 'rebelde', paleta: 'crepusculo' },
    precisaTexto: true,
  },
  {
    id: 'assombrado',
    nome: 'Assombrado',
    raridade: 'epico',
    texto: 'Um eco do nome se solta e some no ar.',
    vitrine: { fonte: 'catedral', paleta: 'prata' },
    precisaTexto: true,
  },
  {
    id: 'possuido',
    nome: 'Possuído',
    raridade: 'epico',
    texto: 'As letras tremem, inquietas.',
    vitrine: { fonte: 'catedral', paleta: 'ametista' },
    letras: true,
  },
  {
    id: 'sangrando',
    nome: 'Sangrando',
    raridade: 'lendario',
    texto: 'Gotas escorrem das letras e pingam.',
    vitrine: { fonte: 'catedral', paleta: 'sangue' },
  },
  {
    id: 'estelar',
    nome: 'Poeira estelar',
    raridade: 'lendario',
    texto: 'Estrelinhas acendem e apagam em volta do nome.',
    vitrine: { fonte: 'coroa', paleta: 'gelo' },
  },
]

interface ComboNome {
  id: string
  nome: string
  estilo: NomeEstilo
}

export const COMBOS_NOME: readonly ComboNome[] = [
  { id: 'vampiro', nome: 'Vampiro', estilo: { fonte: 'catedral', paleta: 'sangue', efeito: 'sangrando' } },
  { id: 'rei', nome: 'Rei do servidor', estilo: { fonte: 'coroa', paleta: 'ouro', efeito: 'reluz' } },
  { id: 'espectro', nome: 'Espectro', estilo: { fonte: 'catedral', paleta: 'gelo', efeito: 'assombrado' } },
  { id: 'inferno', nome: 'Inferno', estilo: { fonte: 'rebelde', paleta: 'brasa', efeito: 'chamas' } },
  { id: 'synthwave', nome: 'Synthwave', estilo: { fonte: 'coroa', paleta: 'neon', efeito: 'neon' } },
  { id: 'bruxa', nome: 'Bruxa', estilo: { fonte: 'catedral', paleta: 'veneno', efeito: 'estelar' } },
  { id: 'corrompido', nome: 'Corrompido', estilo: { fonte: 'rebelde', paleta: 'crepusculo', efeito: 'falha' } },
  { id: 'abismo', nome: 'Abismo', estilo: { fonte: 'rebelde', paleta: 'ametista', efeito: 'possuido' } },
]

/** In reais, for a whole combination. */
export const PRECO_PACOTE_NOME = 14.9

const porId = <T extends { id: string }>(linhas: readonly T[]): ReadonlyMap<unknown, T> =>
  new Map(linhas.map((linha) => [linha.id, linha]))

export const FONTE_NOME = porId(FONTES_NOME)
export const PALETA_NOME = porId(PALETAS_NOME)
export const EFEITO_NOME = porId(EFEITOS_NOME)
