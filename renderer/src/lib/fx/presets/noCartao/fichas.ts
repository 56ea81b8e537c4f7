/*
 * Describes the effects that play on the card itself as plain data, so that they can be listed
 * without their drawing code. Each entry holds its texts, colours, phases and timed moments, and a
 * `carregar` that imports the effect's folder only when called. What that resolves to is the
 * preset's factory, not yet called, so whoever loads it makes the preset.
 */
import { definirEfeito } from '../../ficha.ts'

/** Things that happen to the card itself, in 2D. */
export const NO_CARTAO = [
  definirEfeito({
    id: 'gatos-goticos',
    nome: 'Gatos Góticos',
    descricao:
      'A noite cai e os gatos pretos tomam o cartão: sentam nos painéis, seguem o seu mouse com os olhos e pulam de um painel para o outro. Chegou perto demais? Eles fogem.',
    cor: '#c58bff',
    raridade: 'mitico',
    fases: ['Meia-noite', 'Absinto', 'Ametista', 'Sangue'],
    momentos: [{ nome: 'salto', a: [9, 20], dura: 0.7 }],
    lista: { cores: ['#07040d', '#2a1440', '#c58bff'], entrada: 'centro', particula: 'poeira', assinatura: 'gatos' },
    letras: { estilo: 'acender', cor: '#c58bff', em: 0.9 },
    // `bando.ts` asks for the moment 'salto' by that name, so renaming it only here would leave no
    // cat answering it.
    carregar: async () => (await import('./gatos/index.ts')).gatosGoticos,
  }),
  definirEfeito({
    id: 'vidro-partido',
    nome: 'Vidro Partido',
    descricao:
      'Alguém acertou o seu cartão: a trinca corre pelo vidro e os cacos caem na sua direção. Falando, as trincas acendem.',
    cor: '#9fdcff',
    raridade: 'mitico',
    fases: ['Cristal', 'Ametista', 'Sangue', 'Ouro'],
    momentos: [{ nome: 'estalo', a: [14, 30], dura: 0.7 }],
    lista: { cores: ['#05060c', '#2a3550', '#dfe8ff'], entrada: 'centro', particula: 'faisca', assinatura: 'raio' },
    letras: { estilo: 'acender', cor: '#e6eeff', em: 0.45 },
    // The scene listens for 'estalo' and grows the new crack over its own 0.45 s, less than the
    // 0.7 given above.
    carregar: async () => (await import('./vidro/index.ts')).vidroPartido,
  }),
  definirEfeito({
    id: 'correntes',
    nome: 'Correntes',
    descricao:
      'Duas correntes prendem o seu cartão com um cadeado. Ele abre, tudo despenca, e o que sobra fica pendurado nas bordas. Falando, elas chacoalham.',
    cor: '#b9b3cc',
    raridade: 'beyond',
    fases: ['Ferro', 'Prata', 'Ouro velho', 'Ferrugem'],
    momentos: [{ nome: 'tranco', a: [16, 34], dura: 0.5 }],
    lista: { cores: ['#08070b', '#3b3748', '#d8d2ea'], entrada: 'direita', particula: 'faisca', assinatura: 'raio' },
    letras: { estilo: 'subir', cor: '#d8d2ea', em: 0.3 },
    // The names in `fases` stand in the order of `FASES` in `correntes/tema.ts`; reorder both
    // together.
    carregar: async () => (await import('./correntes/index.ts')).correntes,
  }),
  definirEfeito({
    id: 'chuva-na-vidraca',
    nome: 'Chuva na Vidraça',
    descricao:
      'O seu cartão vira janela numa noite de tempestade: gotas escorrem pelo vidro e o raio acende tudo. Passe o mouse para limpar o vidro.',
    cor: '#8fb8ff',
    raridade: 'epico',
    fases: ['Tempestade', 'Neon', 'Sangue', 'Ácido'],
    momentos: [{ nome: 'relampago', a: [10, 22], dura: 0.9 }],
    lista: { cores: ['#04070d', '#1d3150', '#cfe0ff'], entrada: 'centro', particula: 'poeira', assinatura: 'gotas' },
    letras: { estilo: 'acender', cor: '#dfe9ff', em: 0.95 },
    carregar: async () => (await import('./chuva/index.ts')).chuvaNaVidraca,
  }),
]
