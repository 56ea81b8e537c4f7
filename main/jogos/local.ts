import { Agent, request } from 'node:https'
import { text } from 'node:stream/consumers'

/** Riot's clients and League itself sign their own certificates. Only this agent, which never leaves the machine, takes them. */
const agente = new Agent({ keepAlive: true, rejectUnauthorized: false })

interface Pedido {
  porta: number
  caminho: string
  /** For the whole answer. */
  prazoMs: number
  metodo?: string
  /** `user:password`. */
  auth?: string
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
export function pedirLocal<T>({ porta, caminho, prazoMs, metodo, auth, corpo }: Pedido): Promise<Resultado<T>> {
  return new Promise<Resultado<T>>((pronto, falhou) => {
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
