import brilhos from '../../../../assets/cacada/brilhos.webm'
import fundo from '../../../../assets/cacada/fundo.webm'
import moldura from '../../../../assets/cacada/moldura.webm'
import parado from '../../../../assets/cacada/parado.webp'
import topo from '../../../../assets/cacada/topo.webm'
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
    video: { fundo, topo, moldura, brilhos, parado },
  }),
]
