/*
 * Lists three effects as plain data for names, colours, list looks and lettering, with their
 * scenes behind dynamic imports. The scene code is fetched when an entry's loader is called, so
 * showing the list doesn't need it.
 */
import { definirEfeito } from '../../ficha.ts'

/** The first effects, which paint the whole card as one scene. */
export const CLASSICOS = [
  definirEfeito({
    id: 'rajada',
    nome: 'Rajada',
    descricao: 'A mira trava, a rajada fura o cartão e as cápsulas caem.',
    cor: '#ffc24a',
    raridade: 'raro',
    lista: { cores: ['#140d00', '#6b4a08', '#ffc24a'], entrada: 'direita', particula: 'faisca', assinatura: 'raio' },
    letras: { estilo: 'embaralhar', cor: '#ffc24a', em: 0.6 },
    // The path is written out as a literal, which lets a bundler find the module and split it off.
    carregar: async () => (await import('./rajada/index.ts')).rajada,
  }),
  definirEfeito({
    id: 'tolva',
    nome: 'Tolva Elétrica',
    descricao: 'A grade do Murel, energizada. Encostou, levou choque.',
    cor: '#b28fff',
    raridade: 'raro',
    lista: { cores: ['#0b0718', '#3d2a7a', '#b28fff'], entrada: 'direita', particula: 'faisca', assinatura: 'raio' },
    letras: { estilo: 'acender', cor: '#b28fff', em: 0.5 },
    carregar: async () => (await import('./tolva/index.ts')).tolva,
  }),
  definirEfeito({
    id: 'eclipse',
    nome: 'Eclipse',
    descricao: 'A lua some, a coroa sangra e os morcegos saem.',
    cor: '#ff2d6f',
    raridade: 'raro',
    lista: { cores: ['#12000a', '#6b0a30', '#ff2d6f'], entrada: 'direita', particula: 'brasa', assinatura: 'lua' },
    letras: { estilo: 'subir', cor: '#ff2d6f', em: 0.5 },
    // What this resolves to is a function that builds the preset, not a built one, so each use can
    // get its own object.
    carregar: async () => (await import('./eclipse/index.ts')).eclipse,
  }),
]
