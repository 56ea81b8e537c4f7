import { definirEfeito } from '../../ficha.ts'

/** Films round the card, in place of the engine. */
export const EM_VIDEO = [
  definirEfeito({
    id: 'rengar',
    nome: 'Rengar',
    descricao: 'A caçada na floresta: o predador espreita por cima do seu cartão.',
    cor: '#4aa8ff',
    raridade: 'beyond',
    soAdmin: true,
    lista: { cores: ['#020a18', '#0d3a6b', '#4aa8ff'], entrada: 'direita', particula: 'poeira', assinatura: null },
  }),
]
