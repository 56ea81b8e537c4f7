/*
 * Registers four anime effects as plain data, each with a loader for its scenes. The list can be
 * read for names, colours and rarity without running any scene code, because that code sits behind
 * a dynamic import. The order of `fases` matches the order of the palettes in the effect's own
 * `FASES` table, and a name in `momentos` is the key under which the scenes look the moment up in
 * `p.momento`.
 */
import { definirEfeito } from '../../ficha.ts'

/** A scene from each genre of anime, in 2D. */
export const ANIME = [
  definirEfeito({
    id: 'ceu-de-verao',
    nome: 'Céu de Verão',
    descricao:
      'A tarde de férias vista da varanda: o cúmulo-nimbo gigante, o poste com os pardais e o sino de vento. Chegue o mouse perto e os pardais fogem; falando, o furin toca.',
    cor: '#5fb4ff',
    raridade: 'mitico',
    fases: ['Natsu', 'Tasogare', 'Hoshizora', 'Ame-agari'],
    momentos: [{ nome: 'revoada', a: [14, 28], dura: 3 }],
    lista: { cores: ['#0b2a6e', '#2f86ec', '#d6efff'], entrada: 'direita', particula: null, assinatura: 'verao' },
    letras: { estilo: 'subir', cor: '#e6f4ff', em: 0.6 },
    // The import is inside the function, so the module is fetched when the loader is called and
    // not when this list is read. The path stays a literal so that a bundler can find it.
    carregar: async () => (await import('./verao/index.ts')).ceuDeVerao,
  }),
  definirEfeito({
    id: 'kitsune-bi',
    nome: 'Kitsune-bi',
    descricao:
      'O caminho dos mil torii numa noite de lua, com os fogos da raposa flutuando em volta. Eles são curiosos: pare o mouse e eles chegam perto. Passe o mouse num ofuda e ele queima.',
    cor: '#5cc4ff',
    raridade: 'beyond',
    fases: ['Aoi', 'Kin', 'Shiro', 'Yami'],
    momentos: [{ nome: 'kitsune', a: [14, 30], dura: 2.4 }],
    lista: { cores: ['#03040f', '#1d2e5c', '#5cc4ff'], entrada: 'centro', particula: 'alma', assinatura: 'kitsune' },
    letras: { estilo: 'acender', cor: '#bfe8ff', em: 0.5 },
    carregar: async () => (await import('./kitsune/index.ts')).kitsuneBi,
  }),
  definirEfeito({
    id: 'despertar',
    nome: 'Despertar',
    descricao:
      'O power-up de anime de luta: o kiai racha o chão, a aura pega fogo em volta do avatar e as pedras sobem flutuando. Falando, a aura cresce; o mouse empurra as pedras.',
    cor: '#ffb21e',
    raridade: 'beyond',
    fases: ['Ki', 'Azul', 'Sombrio', 'Rubro'],
    momentos: [{ nome: 'kiai', a: [12, 26], dura: 1.2 }],
    forte: true,
    lista: { cores: ['#0b0602', '#5c3008', '#ffc94a'], entrada: 'baixo', particula: 'brasa', assinatura: 'aura' },
    letras: { estilo: 'acender', cor: '#ffe9a8', em: 0.4 },
    // The moment's name above has to stay `kiai`, since `kiaiDe` reads that key and falls back to
    // 0 when it is absent.
    carregar: async () => (await import('./despertar/index.ts')).despertar,
  }),
  definirEfeito({
    id: 'invocacao',
    nome: 'Invocação',
    descricao:
      'Você acabou de chegar em outro mundo: o círculo mágico se desenha na capa, o pilar de luz sobe e a janela avisa a habilidade nova. Falando, o círculo acelera; o mouse leva um selo.',
    cor: '#50c8ff',
    raridade: 'mitico',
    fases: ['Arcano', 'Sagrado', 'Proibido', 'Élfico'],
    momentos: [{ nome: 'nivel', a: [16, 32], dura: 1.4 }],
    lista: { cores: ['#020414', '#10265a', '#8fdcff'], entrada: 'centro', particula: 'faisca', assinatura: 'circulo' },
    letras: { estilo: 'embaralhar', cor: '#cfefff', em: 0.6 },
    // `surtoDe` reads the key `nivel`. Its 1.4 seconds must stay below the window's pause of 3
    // seconds between levels, or one moment could open the window twice.
    carregar: async () => (await import('./invocacao/index.ts')).invocacao,
  }),
]
