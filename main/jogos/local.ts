import { readFile } from 'node:fs/promises'
import { Agent, request } from 'node:https'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'

/** Riot's clients and League itself sign their own certificates. Only this agent, which never leaves the machine, takes them. */
const agente = new Agent({ keepAlive: true, rejectUnauthorized: false })

/** The password goes to the client itself and nowhere else: no log, no page, no file. */
export interface Credenciais {
  porta: number
  senha: string
}

export const credenciaisDe = (porta: string | undefined, senha: string | undefined): Credenciais | null =>
  Number.isInteger(Number(porta)) && Number(porta) > 0 && senha ? { porta: Number(porta), senha } : null

/** What a client of Riot's says of itself in the file `lockfile` of a folder, while it runs. */
export async function lockfileEm(pasta: string): Promise<Credenciais | null> {
  const [, , porta, senha] = (await readFile(join(pasta, 'lockfile'), 'utf8').catch(() => '')).trim().split(':')
  return credenciaisDe(porta, senha)
}

interface Pedido {
  porta: number
  /** The game itself asks for none. */
  senha?: string
  caminho: string
  /** For the whole answer. */
  prazoMs: number
  metodo?: string
  corpo?: unknown
}

export interface Resultado<T> {
  ok: boolean
  /** 0 when nobody answered. */
  status: number
  /** Null for a body that is empty or no JSON. */
  dados: T | null
  vazio?: boolean
}

function lerJson<T>(texto: string): T | null {
  try {
    return JSON.parse(texto)
  } catch {
    return null
  }
}

/** One request to one of those programs on this machine. Never fails. */
export function pedirLocal<T>({ porta, senha, caminho, prazoMs, metodo, corpo }: Pedido): Promise<Resultado<T>> {
  return new Promise<Resultado<T>>((pronto, falhou) => {
    const auth = senha && `riot:${senha}`
    const destino = { host: '127.0.0.1', port: porta, path: caminho, method: metodo, auth, agent: agente }
    const pedido = request({ ...destino, signal: AbortSignal.timeout(prazoMs) }, (resposta) => {
      const status = resposta.statusCode ?? 0
      const ok = status >= 200 && status < 300
      text(resposta).then((texto) => pronto({ ok, status, dados: lerJson<T>(texto), vazio: !texto }), falhou)
    })
    if (corpo !== undefined) pedido.setHeader('content-type', 'application/json')
    pedido.on('error', falhou).end(JSON.stringify(corpo))
  }).catch(() => ({ ok: false, status: 0, dados: null }))
}
