// A Fortnite shop of invented items; what is on sale changes with the day.
import type { Colecao, LojaDoFortnite } from '#comum/tipos/fortnite.ts'
import { type Forma, imagemDoItem } from '../../fora/fortnite.ts'
import { relogio } from '../relogio.ts'

/**
 * One day in milliseconds, the unit of both the day number and the date that is sent back.
 */
const DIA_MS = 86_400_000

/**
 * Order matters: a collection takes its pieces from the front, so a count of 2 gives the traje and
 * the picareta, and a count above 5 would still give five.
 */
const PECAS: [forma: Forma, tipo: string, nome: string, preco: number][] = [
  ['traje', 'Traje', 'Sentinela', 1500],
  ['picareta', 'Picareta', 'Garra', 800],
  ['asa', 'Asa-delta', 'Voo', 1200],
  ['mochila', 'Acessório para as costas', 'Bagagem', 400],
  ['gesto', 'Gesto', 'Passinho', 500],
]

/** The shop has two collections of one name, as the real one often does. */
const COLECOES: [nome: string, tema: string, raridade: string | undefined, matiz: number, itens: number][] = [
  ['Guardiões da Aurora', 'da Aurora', 'legendary', 28, 5],
  ['Ação Noturna', 'da Meia-noite', 'epic', 272, 4],
  ['Maré Alta', 'das Marés', 'rare', 200, 5],
  ['Destaques', 'do Cerrado', 'uncommon', 105, 3],
  ['Coração de Gelo', 'da Nevasca', 'frozen', 190, 4],
  ['Forja Viva', 'do Vulcão', 'lava', 8, 5],
  ['Ícones do Baile', 'do Baile', 'icon', 320, 2],
  ['Destaques', 'do Recruta', undefined, 230, 1],
]

export function lojaDeHoje(): LojaDoFortnite {
  // Counts whole days since the epoch in UTC, so the shop stays the same until midnight UTC.
  const dia = Math.floor(relogio.agora() / DIA_MS)
  // An item is a fifth cheaper when day, collection index and item index add up to a multiple of
  // 6. On day 20000, which leaves 2, that is index 4 of the first collection: its gesto costs 400
  // instead of 500.
  const secoes = COLECOES.map(
    ([nome, tema, raridade, matiz, quantos], c): Colecao => ({
      nome,
      itens: PECAS.slice(0, quantos).map(([forma, tipo, peca, precoCheio], i) => ({
        nome: `${peca} ${tema}`,
        imagem: imagemDoItem(forma, matiz),
        raridade,
        tipo,
        preco: (dia + c + i) % 6 ? precoCheio : precoCheio * 0.8,
        precoCheio,
      })),
    }),
  )
  return { data: new Date(dia * DIA_MS).toISOString(), secoes }
}
