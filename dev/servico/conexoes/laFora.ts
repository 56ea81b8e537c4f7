// The page that plays what happens elsewhere: a channel goes live, a challenge is done, a site is switched off.
import { Hono } from 'hono'
import { html } from 'hono/html'
import * as v from 'valibot'
import { sites } from '#comum/enderecos.ts'
import { contaPubg } from '../jogos/amostras.ts'
import type { RegistrosDeJogo } from '../jogos/registros.ts'
import { pagina } from '../pagina.ts'
import type { Pecas } from '../pecas.ts'
import { conferir, Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import { INTEGRACOES, type Integracao } from './integracoes.ts'
import { NA_RIOT, NA_STEAM, NO_PUBG } from './jogadores.ts'

/**
 * The base of the routes, the form actions and the redirects alike, so they have to change
 * together.
 */
const CAMINHO = '/la-fora'
const LIVE = { titulo: 'Subindo de elo com a galera', jogo: 'Counter-Strike 2', espectadores: 128 }
const TODAS = Object.keys(INTEGRACOES) as Integracao[]

/** What can happen to somebody now, by the words of its button, and what it changes. */
function possiveis({ twitch, youtubeCanal, aoVivo, pubg }: RegistrosDeJogo) {
  // The key is both the button's label and the value it posts, and the order of insertion is the
  // order of the buttons.
  const fatos = new Map<string, RegistrosDeJogo>()
  if (aoVivo) fatos.set('Encerrar a live', { aoVivo: undefined })
  // An account has one live at a time: with both channels linked, either can open one, and then
  // only the button that ends it is offered.
  if (twitch && !aoVivo) {
    const url = `${sites.twitch}/${twitch.login}`
    fatos.set('Abrir live na Twitch', { aoVivo: { ...LIVE, plataforma: 'twitch', url } })
  }
  if (youtubeCanal && !aoVivo) {
    const url = `${sites.youtube}/watch?v=aoVivoAgora`
    fatos.set('Abrir live no YouTube', { aoVivo: { ...LIVE, plataforma: 'youtube', url } })
  }
  // Without a challenge the deadline counts as 0, which has passed, so neither button appears.
  if (pubg?.apelido && (pubg.desafio?.expira ?? 0) > relogio.agora()) {
    fatos.set('Cumprir o desafio do PUBG', { pubg: contaPubg(pubg.apelido) })
    // The deadline becomes the present moment. The check above asks for a strictly later one, so
    // both challenge buttons are gone on the next load.
    fatos.set('Deixar o desafio vencer', { pubg: { ...pubg, desafio: { expira: relogio.agora() } } })
  }
  return fatos
}

/**
 * Built once when the module loads, which is enough because the tables are constants.
 */
const CONHECIDOS = html`<h2>Quem os sites conhecem</h2>
  <p>Riot: ${NA_RIOT.map(({ riotId }) => riotId).join(', ')}</p>
  <p>PUBG: ${NO_PUBG.join(', ')}</p>
  ${NA_STEAM.map(
    ({ steamId, faceit, gc }) =>
      html`<p>Steam ${steamId}: ${faceit ? 'com' : 'sem'} FACEIT, ${gc ? `gamersclub.com.br/player/${gc.id}` : 'sem GC'}</p>`,
  )}`

export function rotasDeLaFora({ banco, jogos, pessoas, integracoes }: Pecas) {
  // The label names what a click will do, so it is the opposite of the current state.
  const chave = (qual: Integracao) =>
    html`<button name="qual" value="${qual}">${integracoes.ligada(qual) ? 'Desligar' : 'Ligar'} ${INTEGRACOES[qual]}</button>`

  function linha({ conta }: { conta: string }) {
    const botoes = [...possiveis(jogos.ler(conta)).keys()].map(
      (fato) => html`<button name="fato" value="${fato}">${fato}</button>`,
    )
    // An account to which nothing can happen now gets no row on the page.
    if (!botoes.length) return ''
    return html`<form method="post" action="${CAMINHO}/contas/${conta}"><b>${pessoas.nome(conta)}</b>${botoes}</form>`
  }

  return new Hono()
    .basePath(CAMINHO)
    .get('/', (c) => {
      const conteudo = html`<h2>Lives e desafios</h2>
        ${banco.todos<{ conta: string }>('SELECT conta FROM jogos').map(linha)}
        <h2>Integrações</h2>
        <form method="post" action="${CAMINHO}/integracoes">${TODAS.map(chave)}</form>
        ${CONHECIDOS}`
      return c.html(pagina('O que acontece lá fora', conteudo))
    })
    .post('/integracoes', async (c) => {
      // Names outside the list are refused. The value is flipped and not set, so posting the same
      // form twice restores the first state.
      integracoes.alternar(conferir(v.strictObject({ qual: v.picklist(TODAS) }), await c.req.parseBody()).qual)
      return c.redirect(CAMINHO)
    })
    .post('/contas/:conta', async (c) => {
      const conta = c.req.param('conta')
      const { fato } = conferir(v.strictObject({ fato: v.string() }), await c.req.parseBody())
      // The possible events are worked out again from the current records, so a button from an
      // outdated page, such as ending a live that is already over, gets 409 and changes nothing.
      const mudanca = possiveis(jogos.ler(conta)).get(fato)
      if (!mudanca) throw new Recusa(409, 'Isso já não pode acontecer.')
      jogos.guardar(conta, mudanca)
      return c.redirect(CAMINHO)
    })
}
