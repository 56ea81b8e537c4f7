/*
 * Draws the counter card over the game and turns its buttons into actions. The whole card is
 * written again from the current texts on every state and every tick of the clock, and `remendar`
 * applies only what differs. That is why the listeners can be attached once, right after the first
 * painting. The card adds nothing up itself: a click only asks for a sum, and the numbers change
 * when the next state arrives.
 */
import { decimal } from '#comum/numeros.ts'
import type { AcaoRobrun } from '#comum/robrun/contadores.ts'
import type { EstadoPainelRobrun } from '#comum/robrun/painel.ts'
import { html, type Marcacao, remendar } from '../marcacao.ts'
import { PRIMEIROS_TEXTOS, relogio, type Textos, textosDe } from './textos.ts'

/**
 * The key is the button's label and also the `name` by which its listener is attached, so keys
 * must differ from one another and hold no double quote.
 */
const BOTOES_RAPIDOS = {
  '+1 Kill': { kills: 1 },
  '+1 Morte': { mortes: 1 },
  '+1 Saque': { saques: 1 },
  '+ $10k': { dinheiro: 10_000 },
  '+ $50k': { dinheiro: 50_000 },
  '+ $100k': { dinheiro: 100_000 },
}

const PULSO_MS = 360
/**
 * With a single keyframe the browser takes the start and end from the element's own style: it
 * grows until 40% of the time, 144 ms, and then goes back.
 */
const PULSO = [{ offset: 0.4, scale: 1.04, color: 'var(--verde)' }]

const icone = (traco: string) => html`<svg viewBox="0 0 24 24" aria-hidden="true"><path d="${traco}" /></svg>`
const MOVER = icone('M12 3v18M3 12h18M9 6l3-3 3 3M9 18l3 3 3-3M6 9l-3 3 3 3M18 9l3 3-3 3')
const MASCARA = icone(
  'M2 8c3-2 7-1 10 0 3-1 7-2 10 0 0 5-2 9-5.5 9-2.5 0-3-2.5-4.5-2.5S10 17 7.5 17C4 17 2 13 2 8ZM6 11.5l3 1M18 11.5l-3 1',
)
const CIFRAO = icone('M12 2v20M17 6h-7a3 3 0 0 0 0 6h4a3 3 0 0 1 0 6H6.5')

const celula = (tom: string, rotulo: string, valor: string, ficha: string) =>
  html`<li data-tom="${tom}"><small>${rotulo}</small><b>${valor}</b><span>${ficha}</span></li>`

/**
 * No element here depends on a condition. Patching goes by position, so one that came and went
 * would shift those after it, and a button could end up with its neighbour's listener.
 */
const cartao = (t: Textos, tempo: string): Marcacao => html`
  <div class="edicao">
    ${MOVER}<span>Arraste o HUD · teste o contador abaixo</span><button type="button" name="concluir">Concluir</button>
  </div>
  <header>
    <span class="mascara">${MASCARA}</span>
    <div><h1>ROB RUN</h1><small>ROB RUN · SEM BAN</small></div>
    <time title="Tempo da sessão atual">${tempo}</time>
    <span class="tecla" title="Botão ao lado do 1, em cima do Tab"><kbd>'</kbd>${t.tecla}</span>
  </header>
  <section class="cofre">
    <span class="fundo" aria-hidden="true">$</span>
    <h2>${CIFRAO}DINHEIRO JÁ FEITO</h2>
    <span class="recorde">${t.recorde}</span>
    <strong>${t.dinheiro}</strong>
    <p><span>${t.media}</span> · <span>${t.ultima}</span></p>
  </section>
  <ul class="celulas">
    ${celula('kills', 'KILLS', t.kills, t.kd)}
    ${celula('mortes', 'MORTES', t.mortes, t.partidas)}
    ${celula('saques', 'SAQUES', t.saques, `${decimal(t.taxa)}% extr.`)}
  </ul>
  <div class="taxa">
    <span>Taxa de extração com vida</span><b>${decimal(t.taxa)}%</b>
    <div><i style="width: ${t.taxa}%"></i></div>
  </div>
  <div class="rapidos">
    ${Object.keys(BOTOES_RAPIDOS).map((rotulo) => html`<button type="button" name="${rotulo}">${rotulo}</button>`)}
  </div>`

interface Opcoes {
  acao: (acao: AcaoRobrun) => void
  concluir: () => void
}

/** The card over the game. Its elements stay for as long as the page; a state only changes what they say. */
export function criarPainel({ acao, concluir }: Opcoes) {
  const elemento = document.createElement('main')
  // Also serves as the mark that no state has come yet; `desenhar` compares against this very
  // object.
  let textos = PRIMEIROS_TEXTOS
  let inicioSessao = Date.now()

  // The elapsed time is worked out from the start at each painting, so a late tick doesn't make
  // the clock drift.
  const pintar = () => remendar(elemento, cartao(textos, relogio(Date.now() - inicioSessao)))
  // A name that isn't found is passed over in silence, so a button and its name must change
  // together.
  const aoClicar = (nome: string, fazer: () => void) =>
    elemento.querySelector(`[name="${nome}"]`)?.addEventListener('click', fazer)

  // Must come before the listeners, because the buttons don't exist until the card is painted.
  pintar()
  aoClicar('concluir', concluir)
  for (const [rotulo, soma] of Object.entries(BOTOES_RAPIDOS)) {
    // The fields of `soma` are spread last and replace their zeros: "+ $10k" sends a `dinheiro` of
    // 10,000 and zero for the rest.
    aoClicar(rotulo, () => acao({ tipo: 'somar', kills: 0, mortes: 0, saques: 0, dinheiro: 0, ...soma }))
  }

  return {
    elemento,
    andarRelogio: pintar,
    desenhar(estado: EstadoPainelRobrun) {
      const antes = textos
      textos = textosDe(estado)
      inicioSessao = estado.inicioSessao
      // Set on the root itself, whose attributes the patching of its children doesn't touch.
      elemento.toggleAttribute('data-editando', estado.editando)
      pintar()
      // The first state only fills the card in and isn't a gain. After it the written texts are
      // compared, so two amounts that read the same don't pulse.
      if (antes === PRIMEIROS_TEXTOS || antes.dinheiro === textos.dinheiro) return
      elemento.querySelector('.cofre strong')?.animate(PULSO, PULSO_MS)
    },
  }
}
