// Runs in the page: the Fortnite screen, and its shop's cards as plain elements.
import { createElement as h, type ReactNode } from 'react'
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import { limpar } from '#comum/limpeza.ts'
import { type Colecao, type ItemDoFortnite, lojaDoFortnite } from '#comum/tipos/fortnite.ts'
import LojaFortnite from '../../../renderer/src/components/jogos/fortnite/LojaFortnite.tsx'
import { createApi } from '../../../renderer/src/lib/api/index.ts'
import { criarEscopo, EscopoContext } from '../../../renderer/src/lib/estado/escopo.ts'

/**
 * `montar` needs a multiple of this: 400 items make 40 collections. With a remainder fewer cards
 * would exist than `abrir` waits for, and it would never finish.
 */
const POR_COLECAO = 10
/**
 * Inline, so no card's picture goes to the network.
 */
const imagem = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 2 2"><circle r="1"/></svg>'

/**
 * Every sixth item is on offer: item 6 costs 1200 instead of 1500, the 20% that the plain card
 * writes out, while item 7 costs the full 1500.
 */
const itemDe = (i: number): ItemDoFortnite => ({
  nome: `Item ${i}`,
  imagem,
  raridade: ['rare', 'epic', 'legendary'][i % 3],
  tipo: 'Traje',
  preco: i % 6 ? 1500 : 1200,
  precoCheio: 1500,
})

/** Nothing is cleaned, formatted or tinted. */
function cartao({ nome, imagem, tipo, preco, precoCheio }: ItemDoFortnite) {
  const emOferta = precoCheio > preco
  const arte = h('img', { loading: 'lazy', src: imagem, alt: '' })
  return h(
    'li',
    { key: nome, className: 'fn-item' },
    h('div', { className: 'fn-item-arte' }, arte, emOferta && h('span', null, '-20%')),
    h('b', { title: nome }, nome),
    h('small', null, tipo),
    h('p', null, h('i', null, 'V'), preco, emOferta && h('s', null, precoCheio)),
  )
}

const vitrine = ({ nome, itens }: Colecao) =>
  h('section', { key: nome, className: 'fn-loja-colecao' }, h('h4', null, nome), h('ul', null, itens.map(cartao)))

const quadro = () => new Promise(requestAnimationFrame)

/** For each of the two, what opens it from the service's text until it is on screen, and closes it. */
export function montar(itens: number) {
  const secoes = Array.from({ length: itens / POR_COLECAO }, (_, c) => ({
    nome: `Coleção ${c}`,
    itens: Array.from({ length: POR_COLECAO }, (_, i) => itemDe(c * POR_COLECAO + i)),
  }))
  // Kept as text, so that both sides parse it again at each opening.
  const resposta = JSON.stringify({ secoes })
  const escopo = criarEscopo({
    ...createApi({ tokenUrl: '', name: 'eu' }),
    // These two come after the spread so that they replace the real calls; the shop is then
    // answered from the text above.
    jogosMinhas: async () => ({}),
    lojaFortnite: async () => limpar(lojaDoFortnite, JSON.parse(resposta)) ?? { secoes: [] },
  })
  const raiz = createRoot(document.body.appendChild(document.createElement('div')))

  const abrir = (tela: () => ReactNode) => async () => {
    // Renders at once instead of leaving it to React's scheduler; cards that depend on an answer
    // still come later, hence the loop below.
    flushSync(() => raiz.render(tela()))
    while (document.querySelectorAll('.fn-item').length < itens) await quadro()
    // The first frame callback runs before the paint, so only the second shows that the cards were
    // drawn.
    await quadro().then(quadro)
    // Empties the root, so the next opening can't count old cards; this removal is part of the
    // measured cost on both sides.
    flushSync(() => raiz.render(null))
  }
  return {
    loja: abrir(() => h(EscopoContext, { value: escopo }, h(LojaFortnite))),
    simples: abrir(() => JSON.parse(resposta).secoes.map(vitrine)),
  }
}
