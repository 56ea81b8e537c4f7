/*
 * Lists four effects as plain data, each passed through `definirEfeito` with its texts, colours,
 * phases and list styling. The drawing code stays out of this list: `carregar` imports an effect's
 * own module on demand, so reading the names and colours does not load the scenes. The static
 * import above is therefore the only one that runs with the list.
 */
import { definirEfeito } from '../../ficha.ts'

/** Petals, ribbons and festival nights, in 2D. */
export const SHOUJO = [
  definirEfeito({
    id: 'sakura-fubuki',
    nome: 'Sakura Fubuki',
    descricao:
      'Um galho de cerejeira floresce sobre a capa e o vento traz a tempestade de pétalas. Elas pousam nos seus painéis até o vento, ou o seu mouse, soprar de novo.',
    cor: '#ffb3c8',
    raridade: 'beyond',
    fases: ['Yoshino', 'Yozakura', 'Yaezakura', 'Ume'],
    momentos: [{ nome: 'fubuki', a: [12, 26], dura: 1.6 }],
    lista: { cores: ['#1a0d1c', '#6a3a5e', '#ffc2d4'], entrada: 'direita', particula: null, assinatura: 'sakura' },
    letras: { estilo: 'subir', cor: '#ffd3e0', em: 0.5 },
    // The import starts when `carregar` is called. A later call gets the same module instance, and
    // a failed load rejects the promise, so the caller has to handle that.
    carregar: async () => (await import('./sakura/index.ts')).sakuraFubuki,
  }),
  definirEfeito({
    id: 'laco-magico',
    nome: 'Laço Mágico',
    descricao:
      'A transformação de garota mágica: o flash, duas fitas de cetim rodopiam em volta do cartão e dão um laço no topo. O seu mouse vira varinha; falando, o laço pula e solta estrelas.',
    cor: '#ff8ab8',
    raridade: 'mitico',
    fases: ['Rosa', 'Lavanda', 'Menta', 'Celeste'],
    momentos: [{ nome: 'giro', a: [11, 24], dura: 1 }],
    lista: { cores: ['#1a0814', '#7a2a5c', '#ff9cc6'], entrada: 'centro', particula: null, assinatura: 'laco' },
    letras: { estilo: 'subir', cor: '#ffc4dc', em: 0.9 },
    // Resolves to the named export itself, not to the module's namespace, so renaming `lacoMagico`
    // in its module means changing it here too.
    carregar: async () => (await import('./laco/index.ts')).lacoMagico,
  }),
  definirEfeito({
    id: 'manga-shoujo',
    nome: 'Mangá Shoujo',
    descricao:
      'A capa vira a página do mangá na cena da paixão: raios de nanquim, retícula, rosas e bolhas de sabão. Falando, o coração dispara.',
    cor: '#f478a8',
    raridade: 'epico',
    fases: ['Rosa', 'Lilás', 'Pêssego', 'Nanquim'],
    lista: { cores: ['#1c0a14', '#6e2a4c', '#ffd6e6'], entrada: 'direita', particula: null, assinatura: 'manga' },
    letras: { estilo: 'acender', cor: '#ffd6e6', em: 0.4 },
    // This entry gives no `momentos`, unlike the other three, so code that reads the list must
    // allow for its absence.
    carregar: async () => (await import('./manga/index.ts')).mangaShoujo,
  }),
  definirEfeito({
    id: 'hanabi',
    nome: 'Hanabi',
    descricao:
      'A noite do festival de verão: lanternas de papel balançam sobre o cartão e os fogos estouram em crisântemo, salgueiro dourado e coração. Passe o mouse na capa para soltar um.',
    cor: '#ffb347',
    raridade: 'mitico',
    fases: ['Matsuri', 'Sakura', 'Kin', 'Hotaru'],
    momentos: [{ nome: 'final', a: [14, 28], dura: 1.4 }],
    lista: { cores: ['#060818', '#22285a', '#ffc46b'], entrada: 'centro', particula: 'faisca', assinatura: 'hanabi' },
    letras: { estilo: 'acender', cor: '#ffe2b0', em: 0.8 },
    // The path is a literal, which lets a bundler find the module and split it off; a path built
    // at run time would lose that.
    carregar: async () => (await import('./hanabi/index.ts')).hanabi,
  }),
]
