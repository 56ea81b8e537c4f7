// Links that are made on the other site's own page, which is played here.
import { createHash } from 'node:crypto'
import { type Context, Hono } from 'hono'
import { html } from 'hono/html'
import { autorizacoes } from '#comum/enderecos.ts'
import type { StatusDaLigacao } from '#comum/tipos/conexoes.ts'
import { criarBilhetes } from '../contas/bilhetes.ts'
import { contaFortnite } from '../jogos/amostras.ts'
import { pagina } from '../pagina.ts'
import type { Pecas } from '../pecas.ts'
import { Recusa } from '../recusa.ts'
import { INTEGRACOES } from './integracoes.ts'

type Site = keyof typeof autorizacoes

/**
 * The field that holds each site's channel in the game records, which for YouTube differs from the
 * site's name.
 */
const CANAIS = { twitch: 'twitch', youtube: 'youtubeCanal' } as const
const MAIOR_LOGIN = 25

/**
 * Anything but ASCII letters, digits and underscores becomes an underscore: "Ana Clara!" gives
 * "ana_clara_".
 */
const loginDe = (nome: string) => nome.toLowerCase().replace(/\W/g, '_').slice(0, MAIOR_LOGIN)
/**
 * Derived from the name alone, so linking again under the same name gives the same channel id:
 * "UC" and 22 characters of the hash.
 */
const canalDe = (nome: string) => `UC${createHash('sha256').update(nome).digest('base64url').slice(0, 22)}`

export function rotasDeAutorizacao({ banco, sessoes, jogos, pessoas, integracoes }: Pecas) {
  const bilhetes = criarBilhetes(banco)
  const eu = (c: Context) => sessoes.quem(c).conta.id
  const temSpotify = (conta: string) =>
    Boolean(banco.um("SELECT 1 FROM ligacao WHERE conta = ? AND site = 'spotify'", conta))

  // What a granted permission stores for each site. Spotify is a bare row in `ligacao`, where a
  // second link changes nothing; the others keep an account made from the typed name in the game
  // records.
  const ligar: Record<Site, (conta: string, nome: string) => unknown> = {
    spotify: (conta) => banco.fazer("INSERT OR IGNORE INTO ligacao VALUES (?, 'spotify')", conta),
    twitch: (conta, nome) => jogos.guardar(conta, { twitch: { login: loginDe(nome), nome } }),
    youtube: (conta, nome) => jogos.guardar(conta, { youtubeCanal: { id: canalDe(nome), nome } }),
    epic: (conta, nome) => jogos.guardar(conta, { fortnite: contaFortnite(nome) }),
  }

  // Returns the handler that starts a link. The ticket carries the account and the site through
  // the `state` parameter, which is how `/provedor` knows later whom to link and where. A site
  // that is switched off is refused before a ticket is made.
  const comecar = (site: Site) => (c: Context) => {
    const conta = eu(c)
    integracoes.exigir(site)
    const { ticket } = bilhetes.fazer('conexao', conta, { site })
    const { origem, caminho } = autorizacoes[site]
    return c.json({ url: `${origem}${caminho}?client_id=murel-local&state=${ticket}` })
  }

  /** Google's page serves the sign-in too: a ticket that is no link's is left to that. */
  function pedidoDe(c: Context) {
    // A ticket that cannot be read and one without an account both give undefined, and the two
    // `/provedor` handlers then pass the request on with `seguir`.
    try {
      const { conta, dados } = bilhetes.ver<{ site: Site }>(c.req.query('state'), 'conexao')
      return conta ? { conta, ...dados } : undefined
    } catch {
      return undefined
    }
  }

  const rotas = new Hono()
  for (const site of ['twitch', 'youtube'] as const) {
    rotas
      .get(`/${site}/status`, (c) => {
        const canal = jogos.ler(eu(c))[CANAIS[site]]
        return c.json({ enabled: integracoes.ligada(site), linked: Boolean(canal), canal } satisfies StatusDaLigacao)
      })
      .post(`/${site}/login-url`, comecar(site))
      .post(`/${site}/unlink`, (c) => {
        const { aoVivo } = jogos.ler(eu(c))
        // A live on this same site ends together with the link; a live on the other site is handed
        // back unchanged.
        jogos.guardar(eu(c), { [CANAIS[site]]: undefined, aoVivo: aoVivo?.plataforma === site ? undefined : aoVivo })
        return c.json({})
      })
  }

  return rotas
    .get('/spotify/status', (c) => c.json({ enabled: integracoes.ligada('spotify'), linked: temSpotify(eu(c)) }))
    .get('/spotify/token', (c) => {
      if (!temSpotify(eu(c))) throw new Recusa(404, 'Conecte o seu Spotify.')
      // The token names the account, so that each has its own player in the stand-in of the site.
      return c.json({ accessToken: `spotify-${eu(c)}`, expiresIn: 3600 })
    })
    .post('/spotify/login-url', comecar('spotify'))
    .post('/spotify/unlink', (c) => {
      banco.fazer("DELETE FROM ligacao WHERE conta = ? AND site = 'spotify'", eu(c))
      return c.json({})
    })
    .post('/jogos/fortnite/epic/inicio', comecar('epic'))
    .get('/provedor', async (c, seguir) => {
      const pedido = pedidoDe(c)
      if (!pedido) return seguir()
      // The form has no action, so it posts to the current address and the ticket in the query
      // goes along. `formnovalidate` lets somebody refuse with the name left empty.
      const pergunta = html`<p>O Murel pede acesso à sua conta.</p>
        <form method="post">
          <label>Seu nome aqui <input name="nome" value="${pessoas.nome(pedido.conta)}" required /></label>
          <button name="resposta" value="sim">Permitir</button>
          <button name="resposta" value="nao" formnovalidate>Recusar</button>
        </form>`
      return c.html(pagina(`${INTEGRACOES[pedido.site]}, de mentira`, pergunta))
    })
    .post('/provedor', async (c, seguir) => {
      const pedido = pedidoDe(c)
      if (!pedido) return seguir()
      // Spent before the answer is read, so a refusal uses up the ticket just as a permission
      // does.
      bilhetes.gastar(c.req.query('state'))
      const { resposta, nome } = await c.req.parseBody()
      // A form field can also arrive as a file or not at all, hence the type check; a yes without
      // a name counts as a refusal.
      const permitiu = resposta === 'sim' && typeof nome === 'string' && nome !== ''
      if (permitiu) ligar[pedido.site](pedido.conta, nome)
      return c.html(pagina(permitiu ? 'Acesso permitido' : 'Acesso recusado', html`<p>Pode voltar ao Murel.</p>`))
    })
}
