import { session } from 'electron'
import { registroDoJson, textoDoServico } from '#comum/json.ts'
import { CONFIRA, DEMOROU, SEM_REDE } from '#comum/ponte/falha.ts'

const ESPERA_MS = 20_000
const MAIOR_TEXTO = 300

export const SEM_SESSAO = 'Entre na sua conta.'
export const SEM_RESPOSTA = 'Não foi possível falar com o servidor.'

/** What may be done though its answer is lost. All else may simply be asked again. */
const COM_EFEITO = new Set([
  'verify-email',
  'reset-password',
  'mfa/finish',
  'mfa/disable',
  'logout',
  'contacts/approve',
  'account/delete',
  'account/delete/cancel',
])

/** A refusal of the service, in its own words where it has any. */
export class FalhaDoServico extends Error {
  readonly status: number
  constructor(texto: string, status: number) {
    super(texto)
    this.status = status
  }
}

/** Any answer of the account service: a session, the next step of a sign-in, or a few fields. */
export interface Resposta {
  refreshToken?: string
  [campo: string]: unknown
}

/** The origin of a service address. Plain http is for a local service and a development run. */
export function authBase(endereco: string, desenvolvimento: boolean): string {
  const { protocol, hostname, username, password, search, hash, pathname, origin } = new URL(endereco)
  const local = desenvolvimento && protocol === 'http:' && hostname === '127.0.0.1'
  if (username || password || search || hash || pathname !== '/' || (protocol !== 'https:' && !local)) {
    throw new Error('Use o endereço HTTPS do servidor.')
  }
  return origin
}

/** What the service's clock last showed, and when that was by one that nobody sets. */
let vista = { hora: Date.now(), em: performance.now() }

/** The service's time: this machine's own may be hours off. */
export const horaDoServico = (): number => vista.hora + performance.now() - vista.em

/** One call below `/auth/`: without a body it asks, with one it sends. */
export async function request(base: string, caminho: string, corpo?: unknown, accessToken?: string): Promise<Resposta> {
  const semResposta = (texto: string) => (COM_EFEITO.has(caminho) ? `${texto} ${CONFIRA}` : texto)
  const semChegar = (erro: Error): never => {
    // Not the service's answer: the page that asked has words for it.
    if (erro instanceof SyntaxError) throw erro
    throw new Error(semResposta(erro.name === 'TimeoutError' ? DEMOROU : SEM_REDE))
  }
  // The shell's own client knows the system's proxy and certificates; Node's doesn't.
  const resposta = await session.defaultSession
    .fetch(`${base}/auth/${caminho}`, {
      method: corpo === undefined ? 'GET' : 'POST',
      headers: {
        'content-type': 'application/json',
        ...(accessToken && { authorization: `Bearer ${accessToken}` }),
      },
      ...(corpo !== undefined && { body: JSON.stringify(corpo) }),
      redirect: 'error',
      credentials: 'omit',
      cache: 'no-store',
      signal: AbortSignal.timeout(ESPERA_MS),
    })
    .catch(semChegar)
  const hora = Date.parse(resposta.headers.get('date') ?? '')
  if (hora) vista = { hora, em: performance.now() }
  if (resposta.ok) return registroDoJson(await textoDoServico(resposta).catch(semChegar))
  const { status } = resposta
  const { error } = registroDoJson(await resposta.text().catch(() => ''))
  if (typeof error === 'string') throw new FalhaDoServico(error.slice(0, MAIOR_TEXTO), status)
  throw new FalhaDoServico(status >= 500 ? semResposta(SEM_RESPOSTA) : SEM_RESPOSTA, status)
}
