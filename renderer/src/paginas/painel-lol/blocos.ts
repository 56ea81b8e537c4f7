/*
 * Writes the three blocks of the match panel as markup, from a model whose differences are already
 * worked out. `BLOCOS` at the end is the way in: the panel looks a block up by its id, takes its
 * name for the controls and calls its `desenhar`. The blocks share the small pieces above them,
 * such as portraits, chips and rows, which keep no state and touch no page. A missing value passes
 * through as null and ends as a dash or as nothing.
 */
import {
  type BlocoDoPainel,
  type Cartao,
  ESPACOS_DE_ITEM,
  type ModeloPainelLol,
  type Somas,
} from '#comum/lol/painel.ts'
import { decimal } from '#comum/numeros.ts'
import { html, type Marcacao } from '../marcacao.ts'
import { comSinal, lado, ouro } from './formato.ts'

/**
 * Up to and including these amounts a difference is shown in the neutral tone: 150 gold is
 * neutral, 151 is not.
 */
const FOLGA_DE_OURO = 150
const FOLGA_DE_OURO_DO_TIME = 300
const FOLGA_DE_CS = 4
/** Of the tug bar, in percent: room for a number on the losing side. */
const MENOR_FATIA = 8

/**
 * A type that isn't listed here gives an empty `data-tipo`; the title still tells it.
 */
const DRAGAO = new Map(
  Object.entries({
    Fire: 'fogo',
    Water: 'agua',
    Earth: 'terra',
    Air: 'ar',
    Hextech: 'hextec',
    Chemtech: 'quimtec',
    Elder: 'anciao',
  }),
)

/** Rows that show only once somebody has one. */
const RAROS = [
  ['Arauto', 'arautos'],
  ['Barão', 'baroes'],
  ['Atakhan', 'atakhan'],
  ['Inibidores', 'inibidores'],
] as const

/**
 * `fmt` gets the absolute value, as `comSinal` writes the sign itself. `folga` decides only the
 * tone, never the number shown.
 */
interface OpcoesDoChip {
  fmt?: (n: number) => string
  folga?: number
  sufixo?: string
}

/**
 * With a `folga` of 4 and the suffix " CS", 5 gives a good "+5 CS" and 4 a neutral "+4 CS". Null
 * gives a neutral dash, without the suffix.
 */
const chip = (n: number | null, { fmt, folga, sufixo }: OpcoesDoChip = {}) =>
  html`<span class="chip" data-tom="${lado(n, folga)}">${comSinal(n, fmt)}${n !== null && sufixo}</span>`

/**
 * Without an icon the falsy value itself comes back, which the template writes as nothing and
 * `retrato` can replace.
 */
const imagem = (icone: string | null | undefined, inicial = '') =>
  icone && html`<img src="${icone}" alt="" data-inicial="${inicial}">`

/**
 * The seconds until the return are shown only for the dead, and not once they reach zero. A null
 * or undefined icon leaves the champion's initial in its place.
 */
function retrato({ campeao, icone, morto, voltaEm }: Cartao, tamanho = '') {
  const [inicial = '?'] = campeao.trim()
  const volta = morto && voltaEm > 0 && html`<b>${voltaEm}</b>`
  return html`<span class="retrato ${tamanho}" data-morto="${String(morto)}">${imagem(icone, inicial) ?? inicial}${volta}</span>`
}

/**
 * Gives the same number of slots however few items there are, so both sides line up. The array is
 * new on each call, which lets `duelo` reverse the opponent's in place and mirror it.
 */
const espacos = ({ itens }: Cartao) =>
  Array.from({ length: ESPACOS_DE_ITEM }, (_, i) => html`<span>${imagem(itens[i]?.icone)}</span>`)

const kda = ({ abates, mortes, assistencias }: Cartao) => `${abates}/${mortes}/${assistencias}`
const porMinuto = ({ csMin }: Cartao) => html`<small>${decimal(csMin)}/min</small>`

type Celula = Marcacao | string | number
/**
 * Our value goes left and theirs right. A row without a difference has only its label in the
 * middle.
 */
const linha = (nosso: Celula, rotulo: string, deles: Celula, diferenca?: Marcacao) =>
  html`<div class="linha"><b>${nosso}</b><span>${rotulo} ${diferenca}</span><b>${deles}</b></div>`

function duelo({ eu, oponente: ele, rota }: ModeloPainelLol) {
  // All three are needed: without an opponent or a lane there is nothing to compare.
  if (!eu || !ele || !rota) return null
  const { diff } = rota
  return html`<div class="faces">
      ${retrato(eu, 'g meu')}
      <p><b>${eu.campeao}</b><small>Você · ${rota.nome}</small></p>
      <p class="vantagem"><b data-tom="${lado(diff.ouro, FOLGA_DE_OURO)}">${comSinal(diff.ouro, ouro)}</b><small>ouro em itens</small></p>
      <p class="dele"><b>${ele.campeao}</b><small>${ele.nome ?? 'Oponente'}</small></p>
      ${retrato(ele, 'g')}
    </div>
    ${[
      linha(ouro(eu.ouro), 'Ouro', ouro(ele.ouro)),
      linha(
        html`${eu.cs} ${porMinuto(eu)}`,
        'CS',
        html`${porMinuto(ele)} ${ele.cs}`,
        chip(diff.cs, { folga: FOLGA_DE_CS }),
      ),
      linha(eu.nivel, 'Nível', ele.nivel, chip(diff.nivel)),
      linha(kda(eu), 'KDA', kda(ele), chip(diff.abates + diff.mortes)),
      linha(eu.completos, 'Itens completos', ele.completos, chip(diff.completos)),
    ]}
    <div class="itens"><div>${espacos(eu)}</div><div>${espacos(ele).reverse()}</div></div>`
}

/**
 * An empty list is written as a zero, so the row keeps something on both sides.
 */
const dragoes = (time: Somas) =>
  time.dragoes.length
    ? html`${time.dragoes.map((tipo) => html`<i class="dragao" data-tipo="${DRAGAO.get(tipo)}" title="${tipo}"></i>`)}`
    : html`<small>0</small>`

function times({ times: { nos, eles, diff } }: ModeloPainelLol) {
  // Unknown gold counts as zero for the bar alone; the labels on it still show a dash.
  const total = (nos.ouro ?? 0) + (eles.ouro ?? 0)
  // Our share of the gold in percent, kept from 8 to 92. With 100 against 1900 the share is 5 and
  // the bar shows 8; with 1900 against 100 it is 95 and shows 92. When neither side has gold the
  // bar is split in half, which also avoids dividing by zero.
  const fatia = total ? Math.min(100 - MENOR_FATIA, Math.max(MENOR_FATIA, (100 * (nos.ouro ?? 0)) / total)) : 50
  return html`<header>
      <b>Seu time</b>
      <span>${diff.ouro !== null && chip(diff.ouro, { fmt: ouro, folga: FOLGA_DE_OURO_DO_TIME })} ouro em itens</span>
      <b>Inimigos</b>
    </header>
    <div class="cabo">
      <span data-lado="${nos.lado}" style="width: ${fatia}%">${ouro(nos.ouro)}</span>
      <span data-lado="${eles.lado}">${ouro(eles.ouro)}</span>
    </div>
    ${[
      linha(nos.abates, 'Abates', eles.abates),
      linha(nos.torres, 'Torres', eles.torres),
      linha(dragoes(nos), 'Dragões', dragoes(eles)),
      linha(nos.vastilarvas, 'Vastilarvas', eles.vastilarvas),
      RAROS.map(([rotulo, campo]) => nos[campo] + eles[campo] > 0 && linha(nos[campo], rotulo, eles[campo])),
    ]}`
}

function rotas({ rotas: linhas }: ModeloPainelLol) {
  // Returning null, and not a lone heading, is what lets the panel leave the whole section out.
  if (!linhas.length) return null
  return html`<header><b>Rota a rota</b></header>${linhas.map(
    ({ nome, aliado, inimigo, diff }) => html`<div class="rota" data-minha="${String(aliado.eu)}">
      ${retrato(aliado)}
      <b>${nome}</b>
      ${chip(diff.ouro, { fmt: ouro, folga: FOLGA_DE_OURO })}
      ${chip(diff.cs, { folga: FOLGA_DE_CS, sufixo: ' CS' })}
      ${chip(diff.nivel, { sufixo: ' nv' })}
      ${retrato(inimigo)}
    </div>`,
  )}`
}

/** A block answers null when the match gives it nothing to show. */
export const BLOCOS: Record<BlocoDoPainel, { nome: string; desenhar: (modelo: ModeloPainelLol) => Marcacao | null }> = {
  duelo: { nome: 'Você × oponente', desenhar: duelo },
  times: { nome: 'Time × time', desenhar: times },
  rotas: { nome: 'Rota a rota', desenhar: rotas },
}
