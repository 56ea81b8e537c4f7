import { type ChildProcess, spawn } from 'node:child_process'
import { EventEmitter } from 'node:events'
import type { Readable, Writable } from 'node:stream'

/** DevTools' messages are many and read field by field. */
// biome-ignore lint/suspicious/noExplicitAny: typing the whole protocol would buy nothing here
export type Dados = any

interface Espera {
  resolver(valor: Dados): void
  recusar(erro: Error): void
}

/** One DevTools session: the browser's own, or that of one page. Emits the protocol's events by name. */
export class Cdp extends EventEmitter {
  readonly id: string | undefined
  readonly #chromium: Chromium

  constructor(chromium: Chromium, id?: string) {
    super()
    this.#chromium = chromium
    this.id = id
    this.setMaxListeners(0)
  }

  send(metodo: string, params: object = {}): Promise<Dados> {
    return this.#chromium.pedir(metodo, params, this.id)
  }
}

/** Chromium as a child process, spoken to over a pipe: JSON messages, each ended by a zero byte. */
export class Chromium {
  readonly processo: ChildProcess
  readonly navegador = new Cdp(this)
  readonly #sessoes = new Map<string, Cdp>()
  readonly #esperas = new Map<number, Espera>()
  readonly #saida: Writable
  #ultimo = 0

  constructor(binario: string, opcoes: string[]) {
    const erros = process.env['MUREL_CHROMIUM_LOG'] ? 'inherit' : 'ignore'
    this.processo = spawn(binario, ['--remote-debugging-pipe', ...opcoes], {
      stdio: ['ignore', 'ignore', erros, 'pipe', 'pipe'],
    })
    this.#saida = this.processo.stdio[3] as Writable
    this.#saida.on('error', () => {})
    this.#ler(this.processo.stdio[4] as Readable)
  }

  #ler(entrada: Readable) {
    let resto: Buffer[] = []
    entrada.on('data', (chegou: Buffer) => {
      let pedaco = chegou
      for (let fim = pedaco.indexOf(0); fim >= 0; fim = pedaco.indexOf(0)) {
        const texto = Buffer.concat([...resto, pedaco.subarray(0, fim)]).toString()
        resto = []
        pedaco = pedaco.subarray(fim + 1)
        this.#receber(JSON.parse(texto))
      }
      if (pedaco.length) resto.push(pedaco)
    })
    entrada.on('close', () => {
      for (const { recusar } of this.#esperas.values()) recusar(new Error('O Chromium fechou.'))
      this.#esperas.clear()
    })
  }

  pedir(method: string, params: object, sessionId?: string): Promise<Dados> {
    const id = ++this.#ultimo
    this.#saida.write(`${JSON.stringify({ id, method, params, sessionId })}\0`)
    return new Promise((resolver, recusar) => this.#esperas.set(id, { resolver, recusar }))
  }

  sessao(id: string): Cdp {
    let sessao = this.#sessoes.get(id)
    if (!sessao) {
      sessao = new Cdp(this, id)
      this.#sessoes.set(id, sessao)
    }
    return sessao
  }

  #receber({ id, sessionId, method, params, result, error }: Dados) {
    if (!id) {
      ;(sessionId ? this.sessao(sessionId) : this.navegador).emit(method, params)
      return
    }
    const espera = this.#esperas.get(id)
    this.#esperas.delete(id)
    if (error) espera?.recusar(new Error(error.message))
    else espera?.resolver(result)
  }
}
