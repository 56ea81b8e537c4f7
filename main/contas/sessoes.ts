import type { Conta, Sessao } from '#comum/tipos/sessao.ts'
import { criarCofre, type Protecao } from './cofre.ts'
import { criarLoginDeProvedor } from './provedor.ts'
import { authBase, FalhaDoServico, horaDoServico, type Resposta, request, SEM_RESPOSTA, SEM_SESSAO } from './servico.ts'

/** What a page may ask without a session, and what goes with its access token. */
const PUBLIC = new Set([
  'config',
  'register',
  'verify-email',
  'login',
  'forgot-password',
  'reset-password',
  'mfa/verify',
  'mfa/finish',
  'steam/email',
  'account/delete/cancel',
])
const PRIVATE = new Set([
  'me',
  'sessions',
  'birth-date',
  'mfa/step-up',
  'logout',
  'mfa/start',
  'mfa/disable',
  'socket-ticket',
  'contacts/config',
  'contacts/start',
  'contacts/approve',
  'contacts/finish',
  'contacts/cancel',
  'account/delete',
])
const LEITURAS = new Set(['config', 'me', 'sessions', 'contacts/config'])

const MAIOR_CORPO = 14_000
/** A token that ends sooner is renewed before it is used. */
const FOLGA_MS = 30_000

interface Guardada extends Sessao {
  refreshToken: string
}

interface Renovacao {
  /** The service's own answer, for a sign-out that overtakes the renewal. */
  pedido: Promise<Resposta>
  sessao: Promise<Sessao>
}

interface Opcoes {
  pasta: string
  protecao: Protecao
  abrirNavegador: (url: string) => Promise<void>
  desenvolvimento: boolean
  /** `recusada`: the service ended the session, not the user here. */
  onExpired: (base: string, recusada?: boolean) => void
}

const publicResult = ({ refreshToken: _, ...resto }: Resposta): Resposta => resto

/** Keeps the user's sessions, one per service, so that no page ever holds a refresh token. */
export function createAuthClient({ pasta, protecao, abrirNavegador, desenvolvimento, onExpired }: Opcoes) {
  const cofre = criarCofre(pasta, protecao)
  const sessions = new Map<string, Guardada>()
  const refreshing = new Map<string, Renovacao>()
  const changingContacts = new Map<string, Promise<Resposta>>()
  /** Counts the sessions that a base has had: an answer to an earlier one may not touch a later one. */
  const vezes = new Map<string, number>()
  const vezDe = (base: string) => vezes.get(base) ?? 0

  function virar(base: string) {
    vezes.set(base, vezDe(base) + 1)
    refreshing.delete(base)
    changingContacts.delete(base)
    largarVinculo(base)
  }

  function lembrar(base: string, refreshToken: string, resposta: Resposta): Resposta {
    const { account, accessToken, expiresAt } = resposta as { account: Conta; accessToken: string; expiresAt: number }
    sessions.set(base, { account, accessToken, refreshToken, expiresAt })
    return publicResult(resposta)
  }

  /** Stores the tokens that an answer brings to the session that asked, if it brings any. */
  function renew(base: string, resposta: Resposta): Resposta {
    const { refreshToken } = resposta
    if (!refreshToken) return resposta
    cofre.trocar(base, refreshToken)
    return lembrar(base, refreshToken, resposta)
  }

  /** The answer to a sign-in: once stored, its session takes the place of the one before. */
  function accept(base: string, resposta: Resposta): Resposta {
    const { refreshToken } = resposta
    if (!refreshToken) return resposta
    cofre.guardar(base, refreshToken)
    virar(base)
    return lembrar(base, refreshToken, resposta)
  }

  function erase(base: string) {
    virar(base)
    sessions.delete(base)
    cofre.apagar(base)
  }

  function encerrar(base: string) {
    erase(base)
    onExpired(base)
  }

  const normalizar = (endereco: string) => authBase(endereco, desenvolvimento)
  const tokenDe = (base: string) => sessions.get(base)?.refreshToken ?? cofre.ler(base)

  /** The session in memory, while its access token still lasts. */
  function fresca(base: string): Sessao | undefined {
    const guardada = sessions.get(base)
    if (!guardada || guardada.expiresAt - horaDoServico() <= FOLGA_MS) return undefined
    const { refreshToken: _, ...sessao } = guardada
    return sessao
  }

  async function access(endereco: string, force = false): Promise<Sessao> {
    const base = normalizar(endereco)
    // It renews the session, unless its code was wrong or the session has ended meanwhile.
    const renovada = await changingContacts.get(base)?.catch(() => undefined)
    return (force && !renovada ? undefined : fresca(base)) ?? renovar(base)
  }

  function renovar(base: string): Promise<Sessao> {
    const emVoo = refreshing.get(base)
    if (emVoo) return emVoo.sessao
    const refreshToken = tokenDe(base)
    if (!refreshToken) return Promise.reject(new FalhaDoServico(SEM_SESSAO, 401))
    const pedido = request(base, 'refresh', { refreshToken })
    const renovacao = { pedido, sessao: receberRenovacao(base, pedido) }
    refreshing.set(base, renovacao)
    const esquecer = () => {
      if (refreshing.get(base) === renovacao) refreshing.delete(base)
    }
    renovacao.sessao.then(esquecer, esquecer)
    return renovacao.sessao
  }

  async function receberRenovacao(base: string, pedido: Promise<Resposta>): Promise<Sessao> {
    const vez = vezDe(base)
    try {
      const resposta = await pedido
      if (!resposta['accessToken']) throw new Error(SEM_RESPOSTA)
      if (vezDe(base) === vez) return renew(base, resposta) as Sessao
    } catch (erro) {
      if (vezDe(base) === vez) {
        if ((erro as FalhaDoServico).status === 401) {
          erase(base)
          onExpired(base, true)
        }
        throw erro
      }
    }
    // The session that asked has ended meanwhile; the one in its place answers, if there is one.
    return access(base)
  }

  /** The stored session at the start of the app; a session that can't be had now is none. */
  const restore = (endereco: string): Promise<Sessao | null> =>
    Promise.resolve()
      .then(() => access(endereco))
      .catch(() => null)

  async function action(endereco: string, caminho: string, corpo: unknown): Promise<Resposta> {
    const base = normalizar(endereco)
    const privado = PRIVATE.has(caminho)
    if (!privado && !PUBLIC.has(caminho)) throw new Error('Operação inválida.')
    const enviado = corpo ?? {}
    if (JSON.stringify(enviado).length > MAIOR_CORPO) throw new Error('Solicitação muito grande.')
    if (caminho === 'contacts/finish') return concluirContato(base, enviado)

    const leitura = LEITURAS.has(caminho)
    const pedir = (sessao?: Sessao) => request(base, caminho, leitura ? undefined : enviado, sessao?.accessToken)
    const sessao = privado ? await access(base) : undefined
    const vez = vezDe(base)
    const resposta = await pedir(sessao).catch(async (erro) => {
      // A contact change whose answer was lost has replaced the session.
      if (!sessao || !leitura || erro.status !== 401) throw erro
      return pedir(await access(base, true))
    })
    if (!privado) return accept(base, resposta)
    if (vezDe(base) !== vez) return publicResult(resposta)
    if (acabaCom(caminho, enviado)) encerrar(base)
    return renew(base, resposta)
  }

  /** Finishing a contact change renews the session, so every call that needs a token waits for it. */
  async function concluirContato(base: string, corpo: unknown): Promise<Resposta> {
    if (changingContacts.has(base)) throw new Error('Aguarde a confirmação do contato.')
    const credencial = refreshing.get(base)?.sessao ?? access(base)
    const conclusao = credencial.then(async ({ accessToken }) => {
      const vez = vezDe(base)
      const resposta = await request(base, 'contacts/finish', corpo, accessToken)
      return vezDe(base) === vez ? renew(base, resposta) : publicResult(resposta)
    })
    changingContacts.set(base, conclusao)
    try {
      return await conclusao
    } finally {
      if (changingContacts.get(base) === conclusao) changingContacts.delete(base)
    }
  }

  /** Signs out here at once, whatever the network does; then the service is told. */
  async function logout(endereco: string): Promise<void> {
    const base = normalizar(endereco)
    const emVoo = refreshing.get(base)?.pedido
    const accessToken = fresca(base)?.accessToken
    let refreshToken: string | undefined
    try {
      refreshToken = tokenDe(base)
    } finally {
      encerrar(base)
    }
    if (!refreshToken) throw new FalhaDoServico(SEM_SESSAO, 401)
    // A refresh token works once: a renewal under way has used it, and its answer has the token that still counts.
    const renovada = emVoo ?? (accessToken ? undefined : request(base, 'refresh', { refreshToken }))
    const token = renovada ? String((await renovada)['accessToken']) : accessToken
    await request(base, 'logout', {}, token)
  }

  const { provider, cancelProvider, largarVinculo } = criarLoginDeProvedor({
    normalizar,
    access,
    accept,
    abrirNavegador,
  })
  return { access, restore, action, logout, provider, cancelProvider, regravar: cofre.regravar }
}

/** Operations after which the service no longer knows this device's session. */
function acabaCom(caminho: string, corpo: unknown): boolean {
  if (caminho === 'mfa/disable' || caminho === 'account/delete') return true
  const { id, all } = corpo as { id?: unknown; all?: unknown }
  return caminho === 'logout' && (!id || Boolean(all))
}
