import { murelApp } from '../../ponte.ts'
import { moverArquivo } from './moverArquivo.ts'

/** Sends one request to the service with a token that is good now. */
export type Authed = (path: string, opts?: RequestInit, retry?: boolean) => Promise<Response>

/** Paths that also say which installation speaks. */
const DO_CHAT = /^\/(history|message|upload)(?=[/?]|$)/
/** Paths that answer a file of any size when they are read. */
const DE_ARQUIVO = /^\/(media|servers\/[^/]+\/imagem)\//

/** The one road from the page to the service: every call asks the privileged process for the current token. */
export function criarEstrada(tokenUrl: string) {
  let token = ''
  let renovando: Promise<void> | undefined
  let perguntando: ReturnType<typeof murelApp.authAccess> | undefined
  let pedindoChave: ReturnType<typeof murelApp.chatCredential> | undefined
  let chaveRecebida: Awaited<ReturnType<typeof murelApp.chatCredential>> | undefined

  /** Kept for good once it is here; one that couldn't be read is asked for again by the next who needs it. */
  function chaveDoChat() {
    pedindoChave ??= murelApp.chatCredential(tokenUrl).then(
      (recebida) => {
        chaveRecebida = recebida
        return recebida
      },
      (falha) => {
        pedindoChave = undefined
        throw falha
      },
    )
    return pedindoChave
  }

  const setToken = (novo: string): void => {
    token = novo
  }

  /** Asks for a new token, once for all who found the old one refused. */
  function renovar(): Promise<void> {
    renovando ??= murelApp
      .authAccess(tokenUrl, true)
      .then(({ accessToken }) => setToken(accessToken))
      .finally(() => {
        renovando = undefined
      })
    return renovando
  }

  /** A screen that opens makes a dozen calls in one go, and periodic ones fall due together: they share the trip. */
  function acesso() {
    perguntando ??= murelApp.authAccess(tokenUrl).finally(() => {
      perguntando = undefined
    })
    return perguntando
  }

  const chave = () =>
    chaveDoChat().catch(() => {
      throw new Error('Não consegui carregar sua identificação do chat. Reinicie o Murel e tente novamente.')
    })

  const authed: Authed = async (path, opts = {}, retry = true) => {
    setToken((await acesso()).accessToken)
    const headers = new Headers(opts.headers)
    if (DO_CHAT.test(path)) {
      // Waiting for a key that is here would send the chat to the back of the queue.
      const credencial = chaveRecebida ?? (await chave())
      if (credencial) headers.set('x-murel-chat-key', credencial)
    }
    const usado = token
    headers.set('authorization', `Bearer ${usado}`)
    const arquivo = opts.body instanceof Blob ? opts.body : undefined
    const resposta =
      arquivo || (!opts.method && DE_ARQUIVO.test(path))
        ? await moverArquivo(tokenUrl + path, { ...opts, headers, body: arquivo })
        : await fetch(tokenUrl + path, { ...opts, headers })
    if (resposta.status !== 401 || !retry) return resposta
    // A refusal of a token that was replaced meanwhile must not replace its successor under everybody else.
    await (usado === token ? renovar() : renovando)
    return authed(path, opts, false)
  }

  /** Settles once the calls of this turn have their token, or have failed to get it. */
  const aCaminho = (): Promise<unknown> => Promise.allSettled([acesso(), chaveDoChat()])

  renovar().catch(() => {})
  // Without the key only the chat fails, and it says so then.
  chaveDoChat().catch(() => {})
  return { authed, setToken, aCaminho }
}
