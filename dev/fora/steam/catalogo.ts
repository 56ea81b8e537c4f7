export type Cenario = 'serra' | 'cidade' | 'espaco' | 'mata'

// biome-ignore format: a table
const LINHAS: [nome: string, generos: string[], preco: string, matiz: number, cenario: Cenario][] = [
  ['Fronteira Zero', ['Ação', 'Tiro'], '', 18, 'cidade'],
  ['Coroa de Cinzas', ['RPG', 'Ação'], 'R$ 149,90', 345, 'serra'],
  ['Vale das Capivaras', ['Simulação', 'Casual'], 'R$ 24,99', 120, 'mata'],
  ['Órbita Fria', ['Estratégia', 'Simulação'], 'R$ 89,99', 215, 'espaco'],
  ['ROB RUN', ['Ação', 'Corrida'], 'R$ 59,99', 295, 'cidade'],
  ['A Última Fogueira', ['RPG', 'Aventura'], 'R$ 73,99', 28, 'mata'],
  ['Picos Gêmeos', ['Ação', 'Tiro'], 'R$ 46,99', 195, 'serra'],
  ['Deriva', ['RPG', 'Estratégia'], 'R$ 32,99', 262, 'espaco'],
  ['Prefeito por Acaso', ['Simulação', 'Estratégia'], 'R$ 57,99', 170, 'cidade'],
  ['Caçadores da Bruma', ['Ação', 'RPG'], 'R$ 99,90', 155, 'mata'],
  ['Estação Andrômeda', ['Simulação', 'Tiro'], '', 240, 'espaco'],
  ['Reinos do Sertão', ['Estratégia', 'RPG'], 'R$ 39,99', 38, 'serra'],
]

/** The games of the Steam that is played here, invented but for the one with a screen in the app. One without a price is free. */
export const JOGOS_DA_STEAM = LINHAS.map(([nome, generos, preco, matiz, cenario], i) => ({
  appid: 9_000_010 + 10 * i,
  nome,
  generos,
  preco,
  matiz,
  cenario,
}))

export type JogoDaSteam = (typeof JOGOS_DA_STEAM)[number]
