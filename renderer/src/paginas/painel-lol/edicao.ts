// The controls of edit mode. Each button carries the change that it asks for; the privileged process decides.
import type { BlocoDoPainel, LayoutPainelLol, MudancaDeLayout } from '#comum/lol/painel.ts'
import { html } from '../marcacao.ts'
import { BLOCOS } from './blocos.ts'

/** Without a change to ask for, it is disabled. */
const botao = (texto: string, dica: string, falado: string, mudanca: MudancaDeLayout | undefined) =>
  html`<button type="button" title="${dica}" aria-label="${falado}" ${
    mudanca ? html`data-mudanca="${JSON.stringify(mudanca)}"` : 'disabled'
  }>${texto}</button>`

/**
 * Each button holds the scale it would lead to, not a step, so the strip must be written again
 * after every change.
 */
export function faixaDeEdicao({ escala }: LayoutPainelLol) {
  // Counting in whole tenths keeps the scale exact: from 1.1 the next is 12 / 10 = 1.2, where 1.1
  // + 0.1 gives 1.2000000000000002.
  const decimos = Math.round(escala * 10)
  return html`<span class="dica">Arraste para mover · a borda muda a largura</span>
    <span role="group" aria-label="Tamanho">
      ${botao('−', 'Menor', 'Diminuir', { escala: (decimos - 1) / 10 })}
      <output>${Math.round(escala * 100)}%</output>
      ${botao('+', 'Maior', 'Aumentar', { escala: (decimos + 1) / 10 })}
    </span>
    ${botao('Restaurar', 'Volta ordem, blocos, tamanho e largura ao padrão', 'Restaurar', { padrao: true })}
    <button type="button" data-concluir>Pronto</button>`
}

/**
 * `id` must be in `blocos`, as it is when the panel walks that list: its place there is the base
 * of both moves.
 */
export function controles(id: BlocoDoPainel, { blocos, ocultos }: LayoutPainelLol) {
  const { nome } = BLOCOS[id]
  const lugar = blocos.indexOf(id)
  // Swaps with a neighbour in a copy of the order, as `with` leaves the layout alone: moving
  // "rotas" up in duelo, times, rotas gives duelo, rotas, times.
  const trocarCom = (outro: number) => {
    // Past either end this is undefined, and the button comes out disabled.
    const vizinho = blocos[outro]
    return vizinho && { blocos: blocos.with(lugar, vizinho).with(outro, id), ocultos }
  }
  const oculto = ocultos.includes(id)
  const verbo = oculto ? 'Mostrar' : 'Esconder'
  // Only the hidden list changes, so a block that is shown again returns to its old place.
  const alternado = oculto ? ocultos.filter((outro) => outro !== id) : [...ocultos, id]
  return html`<div class="controles" role="group" aria-label="${nome}">
    <span>${nome}${oculto && ' · escondido'}</span>
    ${botao('↑', 'Subir', `Subir ${nome}`, trocarCom(lugar - 1))}
    ${botao('↓', 'Descer', `Descer ${nome}`, trocarCom(lugar + 1))}
    ${botao(verbo, verbo, `${verbo} ${nome}`, { blocos, ocultos: alternado })}
  </div>`
}
