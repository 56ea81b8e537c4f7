import { createHash, randomBytes } from 'node:crypto'
import { createServer, type IncomingMessage, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Provedor, Sessao } from '#comum/tipos/sessao.ts'
import { type Resposta, request } from './servico.ts'

const PRAZO_MS = 5 * 60_000
const ESPERA_DO_PEDIDO_MS = 5000
const CANCELADO = 'Login cancelado.'
const CODIGO = /^[\w-]{43}$/

/** Where each provider's own sign-in page is: the service may send the browser nowhere else. */
const PAGINAS: Record<Provedor, string> = {
  google: 'https://accounts.google.com/o/oauth2/v2/auth',
  steam: 'https://steamcommunity.com/openid/login',
}

const token = () => randomBytes(32).toString('base64url')

function conferirPagina(endereco: unknown, provedor: Provedor): string {
  const url = typeof endereco === 'string' && URL.canParse(endereco) ? new URL(endereco) : undefined
  const certa =
    url && !url.username && !url.password && !url.port && `${url.origin}${url.pathname}` === PAGINAS[provedor]
  if (!certa) throw new Error('Endereço de login inválido.')
  return url.href
}

/** The one-time code of a request that is exactly the browser's way back, or nothing. */
function codigoDe(
  { method, headers, url = '' }: IncomingMessage,
  esperado: { host: string; caminho: string; state: string },
) {
  if (method !== 'GET' || headers.host !== esperado.host || !URL.canParse(url, 'http://x')) return undefined
  const { pathname, searchParams } = new URL(url, 'http://x')
  const [state, ...outrosState] = searchParams.getAll('state')
  const [code, ...outrosCode] = searchParams.getAll('code')
  const certo =
    pathname === esperado.caminho && state === esperado.state && !outrosState.length && !outrosCode.length && code
  return certo && CODIGO.test(code) ? code : undefined
}

interface Volta {
  redirectUri: string
  codigo: Promise<string>
  fechar: () => void
}

/** A listener on loopback that the browser comes back to, once, under an address that nobody can guess. */
async function esperarVolta(state: string): Promise<Volta> {
  const caminho = `/murel-auth/${token()}`
  let entregar: (codigo: string) => void = () => {}
  const codigo = new Promise<string>((pronto) => {
    entregar = pronto
  })
  const servidor: Server = createServer(
    { headersTimeout: ESPERA_DO_PEDIDO_MS, requestTimeout: ESPERA_DO_PEDIDO_MS },
    (pedido, resposta) => {
      const code = codigoDe(pedido, { host, caminho, state })
      if (!code) {
        resposta.writeHead(400).end()
        return
      }
      resposta.writeHead(200, {
        'content-type': 'text/plain; charset=utf-8',
        'cache-control': 'no-store',
        'content-security-policy': "default-src 'none'",
        'referrer-policy': 'no-referrer',
      })
      resposta.end('Login recebido. Pode voltar ao Murel.')
      entregar(code)
    },
  )
  servidor.maxHeadersCount = 20
  await new Promise<void>((pronto, falhou) => {
    servidor.once('error', falhou)
    servidor.listen(0, '127.0.0.1', pronto)
  })
  const host = `127.0.0.1:${(servidor.address() as AddressInfo).port}`
  return {
    redirectUri: `http://${host}${caminho}`,
    codigo,
    fechar: () => {
      servidor.closeAllConnections()
      servidor.close()
    },
  }
}

interface Opcoes {
  normalizar: (endereco: string) => string
  access: (base: string) => Promise<Sessao>
  accept: (base: string, resposta: Resposta) => Resposta
  abrirNavegador: (url: string) => Promise<void>
}

/** Sign-in with Google or Steam, in the user's own browser. One at a time in the whole process. */
export function criarLoginDeProvedor({ normalizar, access, accept, abrirNavegador }: Opcoes) {
  let providerBusy = false
  let cancelProviderFn: (() => void) | undefined
  /** The service whose session is being linked, while that session lasts. */
  let vinculando: string | undefined

  async function provider(endereco: string, provedor: Provedor, link = false): Promise<Resposta> {
    if (providerBusy) throw new Error('Já existe um login aberto no navegador.')
    if (!Object.hasOwn(PAGINAS, provedor)) throw new Error('Provedor inválido.')
    const base = normalizar(endereco)
    providerBusy = true
    if (link) vinculando = base

    let relogio: NodeJS.Timeout | undefined
    /** Ends the sign-in from outside: every step is over with it, so that no browser opens afterwards. */
    const fim = new Promise<never>((_, falhou) => {
      cancelProviderFn = () => falhou(new Error(CANCELADO))
      relogio = setTimeout(() => falhou(new Error('O login expirou. Tente novamente.')), PRAZO_MS)
    })
    fim.catch(() => {})
    const ou = <T>(passo: Promise<T>) => Promise.race([passo, fim])

    const state = token()
    const verifier = token()
    const challenge = createHash('sha256').update(verifier).digest('base64url')
    let volta: Volta | undefined
    try {
      volta = await esperarVolta(state)
      const { redirectUri, codigo } = volta
      const sessao = link ? await ou(access(base)) : undefined
      const pedido = { provider: provedor, link, redirectUri, state, challenge }
      const { url } = await ou(request(base, 'oauth/start', pedido, sessao?.accessToken))
      await ou(abrirNavegador(conferirPagina(url, provedor)))
      const code = await ou(codigo)
      const resposta = await request(base, 'oauth/exchange', { code, verifier })
      if (link && !vinculando) throw new Error(CANCELADO)
      return accept(base, resposta)
    } finally {
      clearTimeout(relogio)
      volta?.fechar()
      cancelProviderFn = undefined
      vinculando = undefined
      providerBusy = false
    }
  }

  /** This service's session has ended: a link that it began must not bring it back. */
  function largarVinculo(base: string) {
    if (vinculando !== base) return
    vinculando = undefined
    cancelProviderFn?.()
  }

  return { provider, largarVinculo, cancelProvider: () => cancelProviderFn?.() }
}
