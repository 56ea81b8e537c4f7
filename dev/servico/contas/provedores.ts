/*
 * Plays an OAuth sign-in from both sides: the client's requests, and the page where the provider
 * would ask who someone is. A start makes a provedor ticket, the page trades it for a troca ticket
 * and redirects, and the exchange spends that one. The account to link, if any, rides along in
 * both tickets. What comes out is an empty answer for a link, a form for an unknown Steam id, or
 * the last steps of signing in.
 */
import { createHash, randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import { html } from 'hono/html'
import * as v from 'valibot'
import { pagina } from '../pagina.ts'
import { corpo, Recusa } from '../recusa.ts'
import { ligarProvedor } from './ligarProvedor.ts'
import { criarPassos } from './passos.ts'
import type { Pecas } from './pecas.ts'
import type { Conta } from './sessoes.ts'

const PAGINAS = {
  google: 'https://accounts.google.com/o/oauth2/v2/auth',
  steam: 'https://steamcommunity.com/openid/login',
}
const NOMES = { google: 'Google', steam: 'Steam' }
/** Google knows people by their e-mail address, Steam by seventeen digits. */
const SUJEITOS = {
  google: { exemplo: 'ana@exemplo.com', forma: '.+' },
  steam: { exemplo: '76561198000000001', forma: '[0-9]{17}' },
}
type Provedor = keyof typeof PAGINAS

interface Pedido {
  provider: Provedor
  redirectUri: string
  state: string
  challenge: string
}

/**
 * The redirect may go only to the loopback address, and 43 characters are what 32 bytes make in
 * base64url without padding: 256 bits at 6 a character, rounded up.
 */
const inicio = v.strictObject({
  provider: v.picklist(['google', 'steam']),
  link: v.boolean(),
  redirectUri: v.pipe(v.string(), v.regex(/^http:\/\/127\.0\.0\.1:\d+\/murel-auth\/[\w-]{43}$/)),
  state: v.pipe(v.string(), v.regex(/^[\w-]{43}$/)),
  challenge: v.pipe(v.string(), v.regex(/^[\w-]{43}$/)),
})

/** Sign-in with Google or Steam, with the provider's own page played here. */
export function rotasDeProvedores(pecas: Pecas) {
  const { banco, sessoes, bilhetes } = pecas
  const { seguir } = criarPassos(pecas)

  const oauth = new Hono()
    .post('/start', async (c) => {
      const { link, ...pedido } = await corpo(c, inicio)
      const quem = link ? sessoes.quem(c) : undefined
      // A bearer token alone does not link a provider: that adds a lasting way in, so the sign-in
      // must be under five minutes old.
      if (quem && !sessoes.entrouAgora(quem.sessao)) {
        throw new Recusa(403, `Entre novamente para conectar ${NOMES[pedido.provider]}.`)
      }
      const { ticket } = bilhetes.fazer<Pedido>('provedor', quem?.conta.id ?? null, pedido)
      return c.json({ url: `${PAGINAS[pedido.provider]}?client_id=murel-local&state=${ticket}` })
    })
    .post('/exchange', async (c) => {
      const { code, verifier } = await corpo(c, v.strictObject({ code: v.string(), verifier: v.string() }))
      const { conta, dados } = bilhetes.ver<{ challenge: string; provedor: Provedor; sujeito: string }>(code, 'troca')
      // Spent before the verifier is compared, so a wrong one uses the code up.
      bilhetes.gastar(code)
      // The hash of the verifier must equal the challenge from the start, so the code alone, as
      // seen in the redirect, does not complete a sign-in.
      if (createHash('sha256').update(verifier).digest('base64url') !== dados.challenge) {
        throw new Recusa(400, 'Login inválido.')
      }
      return c.json(entrar(conta, dados))
    })

  function entrar(conta: string | null, { provedor, sujeito }: { provedor: Provedor; sujeito: string }) {
    const dono = banco.um<{ conta: string }>(
      'SELECT conta FROM provedor WHERE provedor = ? AND sujeito = ?',
      provedor,
      sujeito,
    )
    // Linking: a repeat for the same account passes and changes nothing in provedor, another's is
    // refused, and no session is made.
    if (conta) {
      if (dono && dono.conta !== conta) throw new Recusa(409, `Esta conta ${NOMES[provedor]} já é de outra pessoa.`)
      ligarProvedor(banco, conta, { provedor, sujeito })
      return {}
    }
    // The link decides first, so a person stays on their account after its e-mail changes; only
    // then is the subject tried as an address.
    const conhecida = dono?.conta ?? banco.um<Conta>('SELECT * FROM conta WHERE email = ?', sujeito)?.id
    // Google vouches for an e-mail address; Steam knows none.
    if (!conhecida && provedor === 'steam') {
      const { ticket } = bilhetes.fazer('sem-email', null, { provedor, sujeito })
      return { step: 'steam-email', ticket, message: 'Falta pouco: complete a sua conta.' }
    }
    const id = conhecida ?? criarConta(sujeito)
    ligarProvedor(banco, id, { provedor, sujeito })
    return seguir(sessoes.contaDe(id))
  }

  function criarConta(email: string): string {
    const id = randomUUID()
    const [nome = email] = email.split('@')
    banco.fazer('INSERT INTO conta (id, nome, email, criada) VALUES (?, ?, ?, ?)', id, nome, email, Date.now())
    return id
  }

  /** The page that the provider would show in the browser. */
  const consentimento = new Hono()
    .get('/', (c) => {
      const estado = c.req.query('state') ?? ''
      const { provider } = bilhetes.ver<Pedido>(estado, 'provedor').dados
      const { exemplo, forma } = SUJEITOS[provider]
      const pergunta = html`<form method="post">
        <label>Quem é você? <input name="sujeito" value="${exemplo}" pattern="${forma}" required /></label>
        <button>Continuar</button>
      </form>`
      return c.html(pagina(`${NOMES[provider]}, de mentira`, pergunta))
    })
    .post('/', async (c) => {
      const estado = c.req.query('state') ?? ''
      const { conta, dados } = bilhetes.ver<Pedido>(estado, 'provedor')
      const { sujeito } = await c.req.parseBody()
      bilhetes.gastar(estado)
      // Two states meet here: the query's is the ticket, this one is the client's own and goes
      // back unchanged.
      const { provider, challenge, redirectUri, state } = dados
      const { ticket } = bilhetes.fazer('troca', conta, { challenge, provedor: provider, sujeito: String(sujeito) })
      return c.redirect(`${redirectUri}?${new URLSearchParams({ state, code: ticket })}`)
    })

  return { oauth, consentimento }
}
