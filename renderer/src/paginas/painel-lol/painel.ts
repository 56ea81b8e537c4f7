/*
 * Keeps the match panel's page in step with the states it is told. Each state first patches the
 * top, with its clock and verdict, and then, only if something else changed, the edit strip and
 * the blocks. The markup comes from the block and edit modules and is laid over the page by
 * `remendar`, so unchanged elements stay. Clicks go the other way: one listener reads what the
 * button carries and passes it to the bridge.
 */
import type { EstadoPainelLol, ModeloPainelLol } from '#comum/lol/painel.ts'
import type { MurelApp } from '#comum/ponte/index.ts'
import { html, remendar } from '../marcacao.ts'
import { BLOCOS } from './blocos.ts'
import { controles, faixaDeEdicao } from './edicao.ts'
import { dizer, relogio } from './formato.ts'

const ATRASADO = 'O jogo demorou a responder; estes são os números de um instante atrás.'
const SEM_PRECOS = 'Sem conexão com o catálogo de itens: o ouro volta assim que ele carregar.'
const EXEMPLO = 'Partida de exemplo. Na partida de verdade, o painel aparece enquanto você segura o Tab.'

/**
 * Without a model, as before the first state, it gives the mark and a clock at 0:00.
 */
function topoDe(modelo?: ModeloPainelLol) {
  const veredito = modelo && dizer(modelo)
  return html`<h1 class="marca">Murel</h1>
    <time ${modelo?.atrasado && html`data-atrasado title="${ATRASADO}"`}>${relogio(modelo?.tempo ?? 0)}</time>
    ${veredito && html`<b class="chip veredito" data-tom="${veredito.cls}">${veredito.txt}</b>`}`
}

function corpoDe(modelo: ModeloPainelLol, { layout, editando, exemplo }: EstadoPainelLol) {
  const blocos = layout.blocos.map((id) => {
    const oculto = layout.ocultos.includes(id)
    const conteudo = BLOCOS[id].desenhar(modelo)
    // While editing, a hidden or empty block keeps its section, or there would be no controls to
    // move it or bring it back.
    if (!editando && (oculto || !conteudo)) return null
    return html`<section data-oculto="${String(oculto)}">${editando && controles(id, layout)}${
      conteudo && html`<div class="bloco">${conteudo}</div>`
    }</section>`
  })
  // The left-out blocks go first, so the first column belongs to the first block that is really
  // shown; the others share the second.
  const [primeiro, ...outros] = blocos.filter(Boolean)
  const notas = [modelo.semPrecos && SEM_PRECOS, exemplo && EXEMPLO].filter(Boolean)
  return html`<div class="colunas">${primeiro}${outros.length > 0 && html`<div>${outros}</div>`}</div>${notas.map(
    (nota) => html`<p class="nota">${nota}</p>`,
  )}`
}

export function criarPainel(ponte: Pick<MurelApp['painelLol'], 'layout' | 'concluir'>) {
  const elemento = document.createElement('main')
  const parte = (className: string) => elemento.appendChild(Object.assign(document.createElement('div'), { className }))
  const [edicao, topo, corpo] = [parte('edicao'), parte('topo'), parte('corpo')]
  let assinatura = ''

  // Gives the top its content before any state arrives.
  remendar(topo, topoDe())
  // One listener on the root serves buttons that come and go with edit mode. A disabled button
  // sends no click.
  elemento.addEventListener('click', ({ target }) => {
    const botao = target instanceof Element ? target.closest('button') : null
    if (botao?.dataset['mudanca']) ponte.layout(JSON.parse(botao.dataset['mudanca']))
    if (botao?.hasAttribute('data-concluir')) ponte.concluir()
  })

  function desenhar(mensagem: EstadoPainelLol) {
    const { estado, editando, layout } = mensagem
    // Without a match the top keeps what it last said, while the body below is emptied.
    if (estado) remendar(topo, topoDe(estado))
    // The time and the delay mark show only in the top, which is already patched. Left in, they
    // would make each tick of the clock look like a change and rebuild every block.
    const nova = JSON.stringify({ ...mensagem, estado: estado && { ...estado, tempo: 0, atrasado: false } })
    if (nova === assinatura) return
    assinatura = nova
    elemento.toggleAttribute('data-editando', editando)
    remendar(edicao, editando ? faixaDeEdicao(layout) : html``)
    remendar(corpo, estado ? corpoDe(estado, mensagem) : html``)
  }

  return { elemento, desenhar }
}
