/*
 * Lists the four loud effects as plain data: their texts, colours, phases, recurring moments and
 * look in a list. No preset is imported up front; each entry's carregar imports its module when
 * called, so reading this list does not load the scenes. Some strings here are also keys
 * elsewhere: a scene finds its moment by the name given in momentos.
 */
import { definirEfeito } from '../../ficha.ts'

/** The loud ones, in 2D. */
export const FORTES = [
  definirEfeito({
    id: 'tempestade-oni',
    nome: 'Tempestade Oni',
    descricao:
      'Quatro golpes de katana rasgam o cartão, a máscara Oni desperta na lua sangrenta e pétalas de sakura em brasa redemoinham em 3D. Passe o mouse para cortar o ar.',
    cor: '#ff2644',
    raridade: 'beyond',
    fases: ['Carmesim', 'Espírito', 'Ouro amaldiçoado', 'Abismo'],
    momentos: [{ nome: 'corte', a: [10, 22], dura: 0.7 }],
    forte: true,
    lista: { cores: ['#0c0105', '#3a0412', '#ff2644'], entrada: 'direita', particula: 'brasa', assinatura: 'oni' },
    letras: { estilo: 'acender', cor: '#ff2644', em: 0.35 },
    // Resolves to the factory function, not to a finished preset, so the caller still has to call
    // it. The moment name 'corte' above must stay equal to the one that cortes.ts passes to
    // inicioDe, or the extra cuts lose their cue.
    carregar: async () => (await import('./oni/index.ts')).tempestadeOni,
  }),
  definirEfeito({
    id: 'supernova',
    nome: 'Supernova',
    descricao:
      'O cartão inteiro colapsa e explode num quasar com disco de acreção 3D e cometas em órbita. O seu mouse vira um poço gravitacional que curva as órbitas.',
    cor: '#ffa834',
    raridade: 'beyond',
    fases: ['Quasar', 'Nebulosa', 'Pulsar', 'Gigante vermelha'],
    momentos: [{ nome: 'pulsar', a: [12, 26], dura: 0.8 }],
    forte: true,
    lista: {
      cores: ['#04030c', '#1c1036', '#ffa834'],
      entrada: 'centro',
      particula: 'alma',
      assinatura: 'singularidade',
    },
    letras: { estilo: 'subir', cor: '#ffd996', em: 0.45 },
    // A failed import is not caught here, so it rejects the promise that the caller holds.
    carregar: async () => (await import('./supernova/index.ts')).supernova,
  }),
  definirEfeito({
    id: 'dragao-astral',
    nome: 'Dragão Astral',
    descricao:
      'Um dragão oriental de fogo espiritual mergulha no cartão, fecha a Pérola no avatar e serpenteia entre os painéis. Passe o mouse e ele segue a sua mão.',
    cor: '#2eeea8',
    raridade: 'mitico',
    fases: ['Jade imperial', 'Chama azul', 'Sol dourado', 'Lua de sangue'],
    momentos: [{ nome: 'rugido', a: [11, 24], dura: 0.9 }],
    forte: true,
    lista: { cores: ['#020d09', '#0b3828', '#2eeea8'], entrada: 'direita', particula: 'brasa', assinatura: 'dragao' },
    letras: { estilo: 'acender', cor: '#2eeea8', em: 0.4 },
    // The names in fases follow the order of FASES in dragao/tema.ts, so reorder both together.
    // 'rugido' is likewise the name that voo.ts listens for.
    carregar: async () => (await import('./dragao/index.ts')).dragaoAstral,
  }),
  definirEfeito({
    id: 'overclock',
    nome: 'Overclock',
    descricao:
      'Um scanner laser mapeia o cartão, liga trilhas de placa-mãe nos painéis e um equalizador tático no avatar. Falando ou jogando, os circuitos entram em sobrecarga.',
    cor: '#ffe024',
    raridade: 'mitico',
    fases: ['Cyberpunk', 'Redline', 'Matrix', 'Synth'],
    momentos: [{ nome: 'sobrecarga', a: [10, 22], dura: 0.65 }],
    forte: true,
    reage: ['voz', 'jogando'],
    lista: {
      cores: ['#060911', '#102438', '#ffe024'],
      entrada: 'direita',
      particula: 'faisca',
      assinatura: 'overclock',
    },
    letras: { estilo: 'embaralhar', cor: '#ffe024', em: 0.35 },
    // The export is picked by name after the await, so renaming it in its module means renaming it
    // here.
    carregar: async () => (await import('./overclock/index.ts')).overclock,
  }),
]
