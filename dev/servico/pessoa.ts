// Somebody with an account, for tests: speaks to the service as the app does.
import { randomBytes, randomUUID } from 'node:crypto'
import type { Page } from 'playwright-core'
import type { MurelApp } from '#comum/ponte/index.ts'
import type { Carta } from './contas/caixa.ts'
import type { Aviso } from './fluxos.ts'
import type { Servico } from './index.ts'

export const SENHA = 'uma senha bem comprida'

/** How long before its end a session is renewed. */
const FOLGA_MS = 60_000

export interface Resposta {
  status: number
  // biome-ignore lint/suspicious/noExplicitAny: each answer has its own shape, and tests say what they expect of it.
  [campo: string]: any
}

export function criarPessoa({ endereco, pecas }: Pick<Servico, 'endereco' | 'pecas'>, nome: string) {
  const id = randomUUID()
  pecas.banco.fazer('INSERT INTO conta (id, nome, criada) VALUES (?, ?, ?)', id, nome, Date.now())

  /** The same person on another machine has another session and another chat key. */
  function entrar() {
    let sessao = pecas.sessoes.abrir(id)
    const chave = randomBytes(32).toString('hex')
    const ir = (pedido: string, opcoes: RequestInit = {}) => {
      const [method = '', caminho = ''] = pedido.split(' ')
      if (sessao.expiresAt - Date.now() < FOLGA_MS) sessao = pecas.sessoes.renovar(sessao.refreshToken)
      const headers = { authorization: `Bearer ${sessao.accessToken}`, 'x-murel-chat-key': chave, ...opcoes.headers }
      return fetch(endereco + caminho, { method, ...opcoes, headers })
    }

    return {
      id,
      nome,
      ir,
      /** `pedir('POST /message', {…})`: the answer's JSON with its status. */
      async pedir(pedido: string, corpo?: unknown): Promise<Resposta> {
        const resposta = await ir(
          pedido,
          corpo === undefined ? {} : { body: JSON.stringify(corpo), headers: { 'content-type': 'application/json' } },
        )
        return { ...((await resposta.json()) as object), status: resposta.status }
      },
      /** Opens an event stream; each call of the answer waits for its next notice of one of these types. */
      async ouvir(caminho: string) {
        const resposta = await ir(`GET ${caminho}`)
        const leitor = resposta.body?.pipeThrough(new TextDecoderStream()).getReader()
        let resto = ''
        return async (...tipos: string[]): Promise<Aviso> => {
          for (;;) {
            const fim = resto.indexOf('\n')
            if (fim < 0) {
              const { done, value } = (await leitor?.read()) ?? { done: true }
              if (done) throw new Error(`${caminho} acabou à espera de ${tipos}`)
              resto += value
              continue
            }
            const linha = resto.slice(0, fim)
            resto = resto.slice(fim + 1)
            const aviso: Aviso | undefined = linha.startsWith('data:') ? JSON.parse(linha.slice(5)) : undefined
            if (aviso && tipos.includes(aviso.t)) return aviso
          }
        }
      },
    }
  }

  return { ...entrar(), entrar }
}

/** The newest code that the service sent to an address. */
export async function codigoPara({ endereco }: Pick<Servico, 'endereco'>, para: string): Promise<string> {
  const cartas: Carta[] = await (await fetch(`${endereco}/caixa`, { headers: { accept: 'application/json' } })).json()
  return cartas.find((carta) => carta.para === para)?.texto.match(/\d{8}/)?.[0] ?? ''
}

/** Signs an app up through its page's bridge, or in if the person is known, and answers the account's id. */
export async function entrarNaPagina(pagina: Page, servico: Pick<Servico, 'endereco' | 'pecas'>, nome: string) {
  const email = `${nome}@exemplo.com`
  const form = { email, password: SENHA, displayName: nome, birthDate: '2000-01-01', declaracao: true }
  const pedir = (caminho: string, corpo: object) =>
    pagina.evaluate(
      ([base, caminho, corpo]) =>
        (window as unknown as { murelApp: MurelApp }).murelApp.authAction(base, caminho, corpo) as Promise<{
          ticket: string
          account: { id: string }
        }>,
      [servico.endereco, caminho, corpo] as const,
    )
  if (servico.pecas.banco.um('SELECT 1 FROM conta WHERE email = ?', email))
    return (await pedir('login', form)).account.id
  const { ticket } = await pedir('register', form)
  return (await pedir('verify-email', { ticket, code: await codigoPara(servico, email) })).account.id
}

/** Signs in like `entrarNaPagina` and starts the page again, which then shows the app's main screen. */
export async function abrirConta(pagina: Page, servico: Pick<Servico, 'endereco' | 'pecas'>, nome: string) {
  await entrarNaPagina(pagina, servico, nome)
  await pagina.evaluate(async (tokenUrl) => {
    const { murelApp } = window as unknown as { murelApp: MurelApp }
    await murelApp.saveConfig({ ...(await murelApp.loadConfig()), tokenUrl })
  }, servico.endereco)
  await pagina.reload()
  await pagina.locator('.room').waitFor()
}

export type Pessoa = ReturnType<typeof criarPessoa>
